#include "game/fight/game_events_screen.h"

#include "engine/core/random.h"
#include "engine/render/camera.h"
#include "game/arena/pause_menu_screen.h"
#include "game/fight/controls/input_buffer.h"
#include "game/fight/mini_games/rip_off_bubbles.h"
#include "game/fight/mini_games/special_move_qte_handler.h"
#include "tests/engine/input/tap_screen.h"
#include "tests/game/arena/in_game_controller_test.h"

namespace {

struct GameEventsScreenTest : InGameControllerTest {
  GameEventsScreenTest() {
    Begin(eGameModes::TOURNAMENT);
    menu->m_bCountDownTimerOver = true;
    player.machine->hIGM = opponent.machine->hIGM = menu;
  }
  Object& Part(const char* name) const { return menu->object->Need(name); }
  bool IsSeen(const char* name) const { return Part(name).IsActive(); }
  std::string TextOf(const char* name) const { return Part(name).GetBelow<Label>(true)->Text(); }
  static void PressKey(const char* key) {
    QueueInputEvent({.kind = InputEvent::Kind::KeyDown, .text = key});
    Run(2);
    QueueInputEvent({.kind = InputEvent::Kind::KeyUp, .text = key});
    Run(2);
  }

  GameEventsScreen& Events() const { return *Ref<GameEventsScreen>(menu->m_objGameEventsScreen); }
};

// ---- Messages ----

TEST_F(GameEventsScreenTest, ANewMessageSendsTheOneBeforeItAway) {
  Events().ShowPlayerFirstAttack();
  Events().ShowPlayerCounterHit();  // in another row
  Run(5);
  Events().ShowPlayerComboInfo(2);
  EXPECT_EQ(TextOf("player_combo_hit"), "2");
  Run(13);
  EXPECT_FALSE(IsSeen("first_attack_by_player"));
  EXPECT_TRUE(IsSeen("player_combo_hit"));
  EXPECT_TRUE(IsSeen("player_counter_hit"));
  Events().ShowPlayerComboInfo(3);
  Run(40);
  EXPECT_TRUE(IsSeen("player_combo_hit"));
  Run(25);
  EXPECT_FALSE(IsSeen("player_combo_hit"));
}

TEST_F(GameEventsScreenTest, NamesSpecialMovesAndWhatTheDuelBrings) {
  const auto built = std::make_shared<RobotInfo>("custom_robot_1_0");
  built->m_bIsCustomRobot = true;
  built->CustomRobotData = std::make_shared<CustomRobotData>();
  built->CustomRobotData->m_custom_robot_anim_info[3] = "dunmere";
  Globals::opponentRobot = built;
  Events().ShowOpponentSpecialName(SpecialMove3);
  EXPECT_EQ(TextOf("opponent_special_name"), "Ultra Landslide");
  for (const auto& [factor, text] : {std::pair(0.5f, "+150% of normal damage"),
                                     {0.0f, "+100% of normal damage"},
                                     {-0.5f, "+50% of normal damage"}}) {
    Events().ShowPlayerSpecialDamage(factor);
    EXPECT_EQ(TextOf("player_special_damage"), text);
  }
}

// ---- The duel of a special move ----

struct DuelTest : GameEventsScreenTest {
  DuelTest() { SpecialMoveQTEHandler::m_fOppnSpeedBase = 0; }  // the opponent does nothing
  ~DuelTest() override { SpecialMoveQTEHandler::m_fOppnSpeedBase = 2; }
  void Begin(CharacterState move, Robot& attacker) {
    for (Robot* robot : {&player, &opponent}) {
      robot->health->SetCurrentHealth(100);
      robot->machine->SetState(Stance);
    }
    attacker.gauge->SetBattleGaugePoints(300);
    attacker.machine->PerformSpecialMove(move);
  }
  static void Pull(CharacterState move) {
    if (move == SpecialMove1) return TapScreen({0.5f, 0.4f});
    InputBuffer::AddInputToBuffer(move == SpecialMove2 ? InputControl::Right : InputControl::Up, true);
    Run(1);
  }
};

TEST_F(DuelTest, FollowsThePlayersTapsAndSwipes) {
  const SpecialMoveQTEHandler& duel = *menu->object->GetBelow<SpecialMoveQTEHandler>(true);
  for (const auto& [move, pulls, progress, hint] : {std::tuple(SpecialMove1, 0, 0.0f, "qte_tap_anim_attack"),
                                                    {SpecialMove1, 1, 0.1f, "qte_tap_anim_attack"},
                                                    {SpecialMove2, 1, 0.13f, "progressbar_right_attack"},
                                                    {SpecialMove3, 1, 0.17f, "progressbar_up_attack"}}) {
    InputBuffer::bIsSpecialMoveSwipeActive = true;  // by a flick of the stick, after a move that missed
    Begin(move, player);
    EXPECT_TRUE(IsSeen(hint));
    EXPECT_TRUE(IsSeen("special_move_text_bg"));
    EXPECT_FALSE(IsSeen("controls"));
    for (int i = 0; i < pulls; ++i) Pull(move);
    Run(8);
    EXPECT_FLOAT_EQ(duel.Progress(), progress);
    EXPECT_FLOAT_EQ(Events().SpecaialMoveHealthDamageFactor(), progress - 0.5f);
    Run(60);
    EXPECT_FALSE(IsSeen("specialmove_qte"));
    EXPECT_TRUE(IsSeen("controls"));
    EXPECT_FLOAT_EQ(duel.Progress(), progress) << "it stays";
  }
}

TEST_F(DuelTest, FollowsKeysOfAPC) {
  const SpecialMoveQTEHandler& duel = *menu->object->GetBelow<SpecialMoveQTEHandler>(true);
  for (const auto& [move, key, progress] : {std::tuple(SpecialMove1, "J", 0.1f),
                                            {SpecialMove1, "D", 0.0f},
                                            {SpecialMove2, "D", 0.13f},
                                            {SpecialMove3, "Up", 0.17f}}) {
    Begin(move, player);
    PressKey(key);
    Run(8);
    EXPECT_FLOAT_EQ(duel.Progress(), progress) << key;
    Run(60);
  }
}

TEST_F(DuelTest, SharesOutTheDamage) {
  Begin(SpecialMove1, player);
  Run(22);
  EXPECT_NEAR(opponent.health->CurrentHealth(), 95, 1e-3) << "half of it without a tap";
  Run(60);
  Begin(SpecialMove1, opponent);
  Run(22);
  EXPECT_NEAR(player.health->CurrentHealth(), 85, 1e-3) << "half more without a defence";
}

TEST_F(DuelTest, EndsWithTheMaximum) {
  Begin(SpecialMove3, player);
  for (int i = 0; i < 8; ++i) Pull(SpecialMove3);
  EXPECT_EQ(TextOf("special_move_status_bg"), "Maximum damage");
  EXPECT_FALSE(IsSeen("special_move_text_bg"));
  World::Get().RunFrame(1);
  EXPECT_FLOAT_EQ(Events().SpecaialMoveHealthDamageFactor(), 0.5f);
}

TEST_F(DuelTest, IsHiddenByAPause) {
  Begin(SpecialMove1, player);
  menu->ShowScreen(InGameScreenNames::PAUSESCREEN);
  EXPECT_FALSE(IsSeen("specialmove_qte"));
  Run(10);
  menu->ResumeFight();
  EXPECT_TRUE(IsSeen("qte_tap_anim_attack"));
  EXPECT_TRUE(IsSeen("special_move_text_bg"));
  EXPECT_FALSE(IsSeen("controls"));
}

// ---- The bubbles before a finisher ----

struct RipOffBubblesTest : GameEventsScreenTest {
  RipOffBubblesTest() {
    camera->Robot1 = player.object;
    camera->Robot2 = opponent.object;
    player.machine->m_objGameCamera = camera;
    player.machine->Move(RipOff).nextState = Win;
    opponent.health->SetCurrentHealth(0);
    opponent.machine->SetState(LeftPunchReaction);
  }
  static bool RunUntil(const std::function<bool()>& condition) {
    for (int i = 0; i < 120 && !condition(); ++i) Run(1);
    return condition();
  }
  static bool IsBubbleThere() { return FindTapPoint(kBubble).has_value(); }
  static void Hit() { TapScreen(*FindTapPoint(kBubble)); }
  static constexpr const char* kBubble = "ripoff_bubble(Clone)";

  GameCamera* camera = Object::Make("Game Camera")->Add<GameCamera>();
  Camera* lens = camera->object->Add<Camera>();
};

TEST_F(RipOffBubblesTest, FourHitsTearTheOpponentApart) {
  EXPECT_EQ(opponent.State(), WeakStance);
  for (int bubble = 0; bubble < 4; ++bubble) {
    ASSERT_TRUE(RunUntil([] { return IsBubbleThere(); }));
    EXPECT_FALSE(player.object->IsActive());
    EXPECT_NEAR(lens->fieldOfView, 20, 2);
    bubble % 2 ? PressKey("J") : Hit();
    Run(9);  // the next one comes soon
  }
  EXPECT_EQ(player.State(), RipOff);
  EXPECT_EQ(opponent.State(), RipOffReaction);
  EXPECT_EQ(lens->fieldOfView, 60);
}

TEST_F(RipOffBubblesTest, OneMissAndTheOpponentJustFalls) {
  ASSERT_TRUE(RunUntil([] { return IsBubbleThere(); }));
  Hit();
  ASSERT_TRUE(RunUntil([this] { return opponent.State() == FallDown; }));
  EXPECT_EQ(camera->Theta_Deg, GameCameraView().Theta_Deg);
  EXPECT_EQ(lens->fieldOfView, 60);
  EXPECT_TRUE(RunUntil([this] { return player.State() == Win; }));
}

TEST_F(RipOffBubblesTest, WaitForThePlayerInAPause) {
  ASSERT_TRUE(RunUntil([] { return IsBubbleThere(); }));
  World::Get().Pause(true);
  EXPECT_EQ(GameStateMachine::GetState(), GameState::Fight_With_AI) << "a call doesn't open the menu";
  World::Get().Pause(false);
  World::Get().RunFrame(5);
  menu->ShowScreen(InGameScreenNames::PAUSESCREEN);
  for (int i = 0; i < 5; ++i) World::Get().RunFrame(1);
  menu->ResumeFight();
  Run(2);
  EXPECT_TRUE(Events().RipOffBubblePopQTEventsON());
  EXPECT_FALSE(IsShown(InGameScreenNames::HUDSCREEN));
  for (int bubble = 0; bubble < 3; ++bubble) {
    ASSERT_TRUE(RunUntil([] { return IsBubbleThere(); }));
    Hit();
    Run(9);
  }
  // The menu opens in the moment of the last hit.
  FindObject(kBubble)->Get<Button>()->pointerDown(*FindObject(kBubble)->Get<Button>());
  menu->ShowScreen(InGameScreenNames::PAUSESCREEN);
  Run(5);
  EXPECT_EQ(GameStateMachine::GetState(), GameState::GamePaused);
  menu->ResumeFight();
  Run(5);
  EXPECT_EQ(player.State(), RipOff);
}

}  // namespace

// A player's way through fights of teams: into the arena, on with the next team, out by a victory, a defeat or the
// pause menu.
#include "game/tagteam/tag_fight.h"

#include "engine/app/input_events.h"
#include "engine/core/clock.h"
#include "engine/core/world.h"
#include "engine/scene/scenes.h"
#include "engine/ui/controls/button.h"
#include "game/arena/hud/hud_screen.h"
#include "game/arena/in_game_controller.h"
#include "game/fight/animation_controller.h"
#include "game/fight/game_state_machine.h"
#include "game/fight/robot_health_system.h"
#include "game/fight/tag_team_controller.h"
#include "game/gallery/lone_start.h"
#include "game/menu/popup_message_screen.h"
#include "game/robots/owned_robots_info.h"
#include "game/state/fight_analysis_data.h"
#include "game/state/globals.h"
#include "game/state/globals_saved.h"
#include "game/state/purse/user_data.h"
#include "game/state/save/custom_player_pref.h"
#include "game/state/scene_change.h"
#include "game/state/screen_return.h"
#include "game/tagteam/tag_progression_controller.h"
#include "tests/game/robots/catalogue.h"

namespace {

using enum ePlayerType;

class TagFightTest : public CatalogueTest {
 protected:
  TagFightTest() {
    LoneStart::Run();
    Globals::DISABLEDFTUE();
    Globals::BYORTutorialModeActive = false;
    for (const char* robot : {"hexley", "vantor", "dunmere", "razuvad"}) {
      COwnedRobotsInfo::Instance().AddRobotInOwnedList(robot, eLeague::BRONZE);
    }
    CustomPlayerPref::SetString("TAG_LADDER_0", "0|hexley,vantor,dunmere,razuvad", true);
    progress.LoadTagLadder();
  }
  ~TagFightTest() override { Time::SetScale(1); }

  static void Run(int frames) {
    for (int i = 0; i < frames; ++i) World::Get().RunFrame(1.0 / 30);
  }
  static void RunUntil(const std::function<bool()>& condition) {
    for (int i = 0; i < 900 && !condition(); ++i) Run(1);
    ASSERT_TRUE(condition());
  }
  static void PressBack() {
    QueueInputEvent({.kind = InputEvent::Kind::KeyDown, .text = "Escape"});
    QueueInputEvent({.kind = InputEvent::Kind::KeyUp, .text = "Escape"});
    Run(3);
  }

  static InGameController* Menu() { return FindComponent<InGameController>(); }
  static const TagTeamController::Team& Team(ePlayerType side) {
    return Ref(TagTeamController::Instance_TagteamController)->TeamOf(side);
  }
  static float HealthOf(ePlayerType side, int robot) {
    return Team(side).Robot(robot).m_objHealthSystem->CurrentHealth();
  }
  void Begin(int fight) {
    progress.ladderProgress = fight;
    TagFight::Prepare();
    TagFight::Begin();
    RunUntil([] { return Menu() && Menu()->m_acPlayer; });
  }
  static void ComeToTheBell() {
    for (int i = 0; i < 40 && !IsFighting(); ++i) {
      Run(15);
      if (GameStateMachine::GetState() == GameState::Init) PressBack();  // the intros
    }
    ASSERT_TRUE(IsFighting());
  }
  static bool IsFighting() {
    const Ref<HUDScreen>& display = Menu()->m_objHUDScreen;
    return display && display->object->IsActive();
  }
  static void Beat(ePlayerType side) {
    for (size_t i = Team(side).robots.size(); i > 0; --i) {
      RunUntil([] { return GameStateMachine::GetState() == GameState::Fight_With_AI; });
      AnimationController& robot = Team(side).InRing();
      robot.SetState(CharacterState::Stance);  // the computer may go from one blow to the next until it has won
      robot.m_objHealthSystem->SetCurrentHealth(0);
      robot.SetState(CharacterState::LeftPunchReaction);
      RunUntil([&, i] { return i == 1 || &Team(side).InRing() != &robot; });
    }
  }
  static void Answer(const char* button) {
    RunUntil([] { return PopupMessageScreen::m_bIsPopUpActive(); });
    Run(3);
    Menu()->object->Need<Button>(button).Tap();
  }

  TagProgressionController& progress = TagProgressionController::Instance();
};

TEST_F(TagFightTest, TheNextTeamMeetsTheSameWoundedOpponents) {
  Begin(3);
  EXPECT_EQ(Team(USER_ROBOT).robots.size(), 3u);
  ASSERT_EQ(Team(OPPONENT_ROBOT).robots.size(), 2u);
  ComeToTheBell();
  Team(OPPONENT_ROBOT).Robot(0).m_objHealthSystem->SetCurrentHealth(40);
  Beat(USER_ROBOT);
  const int inRing = Team(OPPONENT_ROBOT).current;
  Answer("no_button");
  Answer("no_button");
  Answer("yes_button");
  const float time = HUDScreen::TagMatchEndTime;
  RunUntil([] { return Menu() && Menu()->m_acPlayer && Team(USER_ROBOT).robots.size() == 1; });
  EXPECT_NEAR(HealthOf(OPPONENT_ROBOT, inRing == 0 ? 0 : 1), 40, 0.01f);
  EXPECT_EQ(progress.GetRosterRobot("vantor")->health, 0);
  ComeToTheBell();
  EXPECT_GE(Menu()->m_objHUDScreen->MatchTimer(), time) << "the clock goes on";

  const int coins = UserData::Instance().m_objBalance.Coins();
  Beat(OPPONENT_ROBOT);
  RunUntil([] { return Globals::NextLeveltoLoad == "Menu3Dscene"; });
  EXPECT_EQ(Globals::LastScreenInfo::m_CurrentScreen, "TagResultScreen");
  // The game ends on the loading screen, and starts again with what is saved.
  CustomPlayerPref::OnSaveReplaced();
  EXPECT_EQ(UserData::Instance().m_objBalance.Coins(), coins + 420 + 500) << "for the fight, and from the box";
  progress.LoadTagLadder();
  EXPECT_EQ(progress.ladderProgress, 4);
  EXPECT_EQ(progress.GetRosterRobot("vantor")->health, progress.GetRosterRobot("vantor")->FullHealth());
}

TEST_F(TagFightTest, WhoLeavesTheRingForgetsItsOpponents) {
  Begin(1);
  ComeToTheBell();
  PressBack();
  Menu()->object->Need<Button>("quit_button").Tap();
  Answer("yes_button");
  EXPECT_EQ(Globals::LastScreenInfo::m_CurrentScreen, "TagMapScreen");
  EXPECT_EQ(progress.ladderProgress, 0);
  EXPECT_TRUE(progress.carryForwardOpponents.empty());

  // Another way than the teams' own menu has led to the career.
  FightAnalysisData::Instance().m_eFightModePlayed = eGameModes::TOURNAMENT;
  Scenes::Load("airplane_hanger");
  Run(3);
  EXPECT_FALSE(Globals::isTagMode);
  EXPECT_FALSE(FindComponent<TagTeamController>());
}

}  // namespace

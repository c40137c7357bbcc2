#include "engine/app/input_events.h"
#include "engine/content/text_file.h"
#include "engine/render/screen.h"
#include "engine/scene/template.h"
#include "game/fight/controls/action_button.h"
#include "game/fight/controls/basic_gestures_sample.h"
#include "game/fight/controls/dpad_joystick.h"
#include "game/fight/controls/fight_keys.h"
#include "game/fight/controls/user_input_controller.h"
#include "game/state/globals.h"
#include "game/state/table_lines.h"
#include "tests/game/fight/ring_test.h"

namespace {

using Kind = InputEvent::Kind;

/// The player's robot, driven by the controls that lie over a fight.
class ControlsTest : public RingTest {
 protected:
  ControlsTest() {
    Object* controls = MakeFromTemplate("ingame_menuprefabs/controls/controls");
    controls->SetParent(screens->object, false);
    for (ActionButton* button : controls->GetAllBelow<ActionButton>()) button->bIsControlEnabled = true;
    player.object->Add<UserInputController>()->InitController("Player_alpha", "Opponent_beta");
    stick = controls->GetBelow<DpadJoystick>();
    for (const CharacterState state : {Stance, Forward, Backward, ForwardBlock, BackwardBlock, UpperBlock}) {
      player.machine->Move(state).animOverFrameTime = 0;
    }
    Run(1);
  }
  static void Key(Kind kind, const char* key) { QueueInputEvent({kind, 0, {}, key}); }
  static void Press(const char* key) {
    Key(Kind::KeyDown, key);
    Run(1);
  }
  static void Release(const char* key) {
    Key(Kind::KeyUp, key);
    Run(1);
  }
  static void Tap(const char* key) {
    Press(key);
    Release(key);
  }
  /// At a part of the widget's radius, in degrees from its right side.
  static void Touch(Kind kind, const Component& control, float radius, float angle, int finger = 0) {
    const auto& widget = *control.object->Get<Widget>();
    const glm::vec2 way(std::cos(glm::radians(angle)), std::sin(glm::radians(angle)));
    const glm::vec2 pixel = widget.ToScreen(way * radius * widget.Size().x / 2.0f);
    QueueInputEvent({kind, finger, pixel / glm::vec2(Screen::Width(), Screen::Height())});
    Run(1);
  }
  CharacterState After(std::initializer_list<const char*> keys) {
    for (const char* key : keys) Key(Kind::KeyDown, key);
    Run(1);
    const CharacterState state = player.State();
    for (const char* key : keys) Key(Kind::KeyUp, key);
    Run(30);
    return state;
  }

  DpadJoystick* stick;
};

TEST_F(ControlsTest, StickHasFourSidesAndADeadMiddle) {
  stick->TouchRadiusScale = 1;
  const std::tuple<float, float, ANALOG_STATE> cases[] = {
      {0.5f, 0, ANALOG_STATE::RIGHT},   {0.5f, 44, ANALOG_STATE::RIGHT},  {0.5f, 46, ANALOG_STATE::UP},
      {0.98f, 180, ANALOG_STATE::LEFT}, {0.5f, -136, ANALOG_STATE::LEFT}, {0.5f, -134, ANALOG_STATE::DOWN},
      {0.15f, 0, ANALOG_STATE::NONE},   {1.05f, 0, ANALOG_STATE::NONE},
  };
  for (const auto& [radius, angle, state] : cases) {
    Touch(Kind::TouchBegan, *stick, radius, angle);
    EXPECT_EQ(stick->GetAnalogState(), state) << radius << " " << angle;
    EXPECT_EQ(stick->GetDown(), state != ANALOG_STATE::NONE);
    Touch(Kind::TouchEnded, *stick, radius, angle);
    Run(1);
  }
}

TEST_F(ControlsTest, TwoShortTapsToTheSameSideAreADash) {
  Tap("D");
  Tap("A");
  EXPECT_NE(player.State(), DashBackward) << "another side begins anew";
  Run(5);
  Tap("A");
  EXPECT_EQ(player.State(), DashBackward);
  Run(30);
  Press("D");
  Run(12);
  Release("D");
  Tap("D");
  EXPECT_NE(player.State(), DashForward) << "a long step is no tap";
}

TEST_F(ControlsTest, FingersHoldSeveralControls) {
  ActionButton* block = nullptr;
  for (ActionButton* button : screens->object->GetAllBelow<ActionButton>()) {
    if (button->object->Name() == "BlockButton") block = button;
  }
  Touch(Kind::TouchBegan, *stick, 0.5f, 0, 1);
  Touch(Kind::TouchBegan, *block, 0, 0, 2);
  EXPECT_TRUE(block->GetPress() && block->GetDown() && stick->GetDown());
  EXPECT_EQ(player.State(), ForwardBlock);
  Touch(Kind::TouchMoved, *block, 1.5f, 0, 2);
  EXPECT_FALSE(block->GetDown()) << "the finger has slid off";
  block->bIsControlEnabled = false;
  Touch(Kind::TouchMoved, *block, 0, 0, 2);
  EXPECT_FALSE(block->GetDown());
  EXPECT_EQ(block->GetButtonState(), ActionButtonState::Disabled);
}

TEST_F(ControlsTest, HiddenControlsAreReleased) {
  Object* controls = stick->object->GetInParents<FightKeys>()->object;
  for (const auto& [key, move] : {std::pair("D", Forward), std::pair("L", UpperBlock)}) {
    Press(key);
    EXPECT_EQ(player.State(), move);
    controls->SetActive(false);
    Run(2);
    EXPECT_EQ(player.State(), Stance) << key;
    controls->SetActive(true);
    Release(key);
  }
}

TEST_F(ControlsTest, ButtonsMeanMoves) {
  EXPECT_EQ(After({"J"}), LeftPunch);
  EXPECT_EQ(After({"K"}), LeftUppercut);
  EXPECT_EQ(After({"L"}), UpperBlock);
  EXPECT_EQ(After({"D"}), Forward);
  EXPECT_EQ(After({"W"}), Stance);
  EXPECT_TRUE(FightStates::IsHeavyAttack(After({"J", "K"}))) << "the right button goes before the left one";
  EXPECT_FALSE(record.m_bIsHPButtonPress || record.m_bIsLPButtonPress);
}

TEST_F(ControlsTest, SpecialMovesNeedTheGauge) {
  player.gauge->SetBattleGaugePoints(99);
  EXPECT_EQ(After({"Space", "J"}), LeftPunch) << "the press is dropped, the frame goes on";
  player.gauge->SetBattleGaugePoints(200);
  EXPECT_EQ(After({"Space", "J"}), SpecialMove2);
}

TEST_F(ControlsTest, EarlyPunchesFollowWhenTheOpponentReels) {
  opponent.machine->SetState(LeftUppercutReaction);
  opponent.machine->Move(LeftUppercutReaction).animOverFrameTime = 5;
  for (const auto& [framesEarly, next] : {std::pair(18, Stance), std::pair(9, RightPunch)}) {
    player.machine->Move(LeftPunch).animOverFrameTime = 19 / Clip::kFrameRate;
    player.machine->SetState(Stance);
    player.machine->SetState(LeftPunch);
    opponent.machine->SetState(LeftUppercutReaction);
    Run(19 - framesEarly);
    Tap("J");
    Run(framesEarly + 1);
    EXPECT_EQ(player.State(), next) << framesEarly;
  }
}

TEST_F(ControlsTest, EveryBlowCanBeReached) {
  std::set<CharacterState> reached{LeftPunch, LeftUppercut};
  for (const char* table :
       {"basic_controls_mapping", "current_state_based_controls_mapping", "buffer_controls_mapping"}) {
    ReadTable(
        table, LoadText(std::string("data/input_control/") + table).value(),
        [&](const TableLine& line) { reached.insert(line.Enum<CharacterState>(1)); }, '-');
  }
  for (int i = static_cast<int>(LeftPunch); i <= static_cast<int>(PowerfulTurbo); ++i) {
    EXPECT_TRUE(reached.contains(static_cast<CharacterState>(i))) << NameOf(static_cast<CharacterState>(i));
  }
}

TEST_F(ControlsTest, LongerSequencesGoFirstAndInputsAge) {
  InputBuffer buffer;
  buffer.ReadBufferControlMappingFile();
  const auto push = [&](std::initializer_list<InputControl> inputs) {
    for (const InputControl input : inputs) buffer.PushInputBuffer(input);
  };
  using enum InputControl;
  push({InputControl::LeftPunch, InputControl::Block, InputControl::RightPunch});
  EXPECT_EQ(buffer.CheckInputBufferMove(), AggressiveRightPunch);
  push({Left, Right, Right, InputControl::RightPunch});
  EXPECT_EQ(buffer.CheckInputBufferMove(), PowerfulTurbo);
  Run(15);
  buffer.UpdateInputBuffer();
  EXPECT_EQ(buffer.GetInputBuffer()[5], InputControl::Block) << "half a second is not too old";
  Run(1);
  buffer.UpdateInputBuffer();
  EXPECT_EQ(buffer.GetInputBuffer()[0], InputControl::None);
}

TEST_F(ControlsTest, ASwipeCountsOnScreensOfAllSizes) {
  player.object->Add<BasicGesturesSample>();
  const glm::ivec2 usual(Screen::Width(), Screen::Height());
  for (const int height : {360, 720, 1440}) {
    Screen::SetSize(height * 16 / 9, height);
    Globals::bIsSwipeEnable = true;
    Globals::currSpecialMoveState = SpecialMove2;
    for (const float up : {0.05f, 0.15f}) {  // the second one goes too far aside
      QueueInputEvent({Kind::TouchBegan, 0, {0.4f, 0.5f}});
      QueueInputEvent({Kind::TouchEnded, 0, {0.6f, 0.5f + up}});
      Run(2);
    }
    EXPECT_EQ(Globals::m_swipeCount, 1) << height;
    InputBuffer::ResetSpecialMoveSwipeData();
  }
  Screen::SetSize(usual.x, usual.y);
}

}  // namespace

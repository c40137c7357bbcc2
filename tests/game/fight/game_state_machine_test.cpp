#include "game/fight/game_state_machine.h"

#include <gtest/gtest.h>

#include "engine/core/clock.h"
#include "game/fight/console.h"

namespace {

TEST(GameStateMachineTest, TimeFollowsTheStateOnlyWhenItChanges) {
  using enum GameState;
  Console::TimeScaleValue = 0.8f;
  struct {
    GameState next;
    float scale;
  } course[] = {{Fight_With_AI, 0.8f}, {GamePaused, 0}, {GetIn_GetOut, 0}, {Win_Animation, 0.8f}, {GameOver, 0}};
  for (const auto& step : course) {
    GameStateMachine::SetState(step.next);
    EXPECT_EQ(Time::Scale(), step.scale) << NameOf(step.next);
  }
  GameStateMachine::SetState(Fight_With_AI);
  Time::SetScale(0.3f);  // slow motion
  GameStateMachine::SetState(Fight_With_AI);
  EXPECT_EQ(Time::Scale(), 0.3f);
}

}  // namespace

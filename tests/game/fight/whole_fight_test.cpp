#include <gtest/gtest.h>

#include "engine/core/clock.h"
#include "engine/core/random.h"
#include "engine/core/world.h"
#include "engine/scene/scenes.h"
#include "game/fight/animation_controller.h"
#include "game/fight/game_state_machine.h"

namespace {

/// The game's own robots, clips and tables, with blows so strong that it is soon over.
TEST(WholeFightTest, EndsWithAWinner) {
  Random::SetSeed(1);
  Scenes::Load("gallery_fight");
  for (int i = 0; i < 2; ++i) World::Get().RunFrame(1.0 / 30);
  const auto robots = FindComponents<AnimationController>();
  ASSERT_EQ(robots.size(), 2u);
  for (AnimationController* robot : robots) robot->m_fATTACK_Buff_Multiplier = 8;
  for (int i = 0; i < 3000 && GameStateMachine::GetState() != GameState::GameOver; ++i) {
    World::Get().RunFrame(1.0 / 30);
    for (AnimationController* robot : robots) {
      const glm::vec3 place = robot->object->Position();
      ASSERT_LT(glm::length(glm::vec2(place.x, place.z)), 5) << "out of the ring in " << NameOf(robot->GetState());
    }
  }
  EXPECT_EQ(GameStateMachine::GetState(), GameState::GameOver);
  EXPECT_EQ(std::ranges::count(robots, CharacterState::Win, &AnimationController::GetState), 1);
  Time::SetScale(1);
}

}  // namespace

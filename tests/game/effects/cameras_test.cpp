#include <gtest/gtest.h>

#include "engine/app/input_events.h"
#include "engine/core/world.h"
#include "engine/render/camera.h"
#include "game/effects/showroom/animate_camera.h"
#include "game/effects/showroom/dealer_camera_controller.h"
#include "tests/game/effects/written_objects.h"

namespace {

using Kind = InputEvent::Kind;

void Frame() { World::Get().RunFrame(1.0 / 30); }

struct ShowroomTest : testing::Test {
  ShowroomTest() {
    camera->SetPosition({0, 1, -5});
    camera->Add<Camera>();
    showroom = camera->Add<DealerCameraController>();
    showroom->InitCameraController({0, 1, 0}, -1.5f, -2, 1.5f, 1.5f, 0);
    Frame();
  }
  /// Moves a finger to the right over the robot.
  void Swipe() {
    QueueInputEvent({Kind::TouchBegan, 0, {0.4f, 0.5f}});
    Frame();
    for (int i = 1; i <= 8; ++i) {
      QueueInputEvent({Kind::TouchMoved, 0, {0.4f + static_cast<float>(i) * 0.02f, 0.5f}});
      Frame();
    }
    QueueInputEvent({Kind::TouchEnded, 0, {0.56f, 0.5f}});
    Frame();
  }

  Object* camera = Object::Make("ArenaCamera");
  DealerCameraController* showroom = nullptr;
};

TEST_F(ShowroomTest, GoesRoundTheRobotAfterASwipe) {
  Swipe();
  const glm::vec3 position = camera->Position();
  EXPECT_LT(position.x, -0.5f) << "the robot's front goes with the finger";
  EXPECT_NEAR(glm::distance(position, {0, 1, 0}), 5, 0.01f);
  EXPECT_GT(glm::dot(camera->Forward(), glm::normalize(glm::vec3(0, 1, 0) - position)), 0.999f);
  Frame();
  EXPECT_LT(camera->Position().x, position.x) << "and runs out";
  showroom->StopCameraController();
  const glm::vec3 rest = camera->Position();
  Frame();
  EXPECT_LT(glm::distance(camera->Position(), rest), 0.001f);
}

TEST_F(ShowroomTest, TurnsAgainAfterACameraMove) {
  Object* marked =
      Show("<Object><AnimateCamera name='flight' endTrans='end'/><Object name='end' position='0 4 0'/></Object>");
  auto* flight = marked->FindChild("flight")->Get<AnimateCamera>();
  flight->StartRoutine(flight->StartAnim(true, true));
  for (int i = 0; i < 8; ++i) Frame();
  EXPECT_NEAR(flight->object->Position().y, 2, 0.5f);
  EXPECT_FALSE(showroom->IsSwipeControllerEnabled());
  for (int i = 0; i < 10; ++i) Frame();
  EXPECT_EQ(flight->object->Position().y, 4);
  Swipe();
  EXPECT_LT(camera->Position().x, -0.5f);
}

}  // namespace

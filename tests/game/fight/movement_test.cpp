#include "engine/core/layers.h"
#include "game/fight/game_camera.h"
#include "tests/game/fight/ring_test.h"

namespace {

class MovementTest : public RingTest {
 protected:
  MovementTest() {
    player.AddClip(Forward, true, {0, 0, 1});
    player.AddClip(Backward, true, {0, 0, -1});
    opponent.AddClip(LeftPunchReaction, false, {0, 0, -1});
  }
  static float Z(const Robot& robot) { return robot.object->Position().z; }
};

TEST_F(MovementTest, RobotsStopAtEachOtherAndAtTheRopes) {
  player.machine->SetState(Forward);
  Run(60);
  EXPECT_GT(Z(player), 0.2f);
  EXPECT_LE(Z(player), 0.3f);  // two capsules of 0.6 metres

  Object* ropes = Object::Make("ropes");
  ropes->SetLayer(Layers::Of("Ring"));
  ropes->SetPosition({0, 1, -1.5f});
  ropes->Add<BoxCollider>()->size = {10, 2, 0.2f};
  player.machine->SetState(Backward);
  Run(60);
  EXPECT_LT(Z(player), 0);
  EXPECT_GT(Z(player), -0.8f);
}

TEST_F(MovementTest, WhoIsDrivenIntoTheRopesPushesTheAttackerBack) {
  Object* ropes = Object::Make("ropes");
  ropes->SetLayer(Layers::Of("Ring"));
  ropes->SetPosition({0, 1, 2.25f});
  ropes->Add<BoxCollider>()->size = {10, 2, 0.2f};
  opponent.machine->SetState(LeftPunchReaction);
  Run(21);
  EXPECT_NEAR(Z(opponent), 1.5f, 0.06f);
  EXPECT_NEAR(Z(player), -1, 0.15f);
}

TEST_F(MovementTest, RobotsOutsideTheirReachCanComeBack) {
  opponent.object->SetPosition({0, 0, 9});
  player.machine->SetState(Backward);
  Run(10);
  EXPECT_EQ(Z(player), 0);
  player.machine->SetState(Forward);
  Run(22);
  EXPECT_NEAR(Z(player), 1, 0.1f);

  opponent.object->SetPosition({0, 0, Z(player) + 0.5f});  // nearer than the bodies allow
  player.machine->SetState(Backward);
  Run(42);
  EXPECT_LT(Z(player), -0.5f);
}

TEST_F(MovementTest, SomeStatesBeginWithAPushBack) {
  player.machine->Move(DashBackward).dashBackDistance = 0.5f;
  player.machine->SetState(DashBackward);
  Run(20);
  EXPECT_NEAR(Z(player), -0.4f, 0.1f);  // for a sixth of a second
}

TEST_F(MovementTest, TheCameraGoesBackAsTheRobotsPart) {
  auto* camera = Object::Make("Game Camera")->Add<GameCamera>();
  EXPECT_EQ(camera->Radius(0.5f), 4);
  EXPECT_FLOAT_EQ(camera->Radius(5), 7);
  EXPECT_EQ(camera->Radius(12), 10);
  camera->bIsSpecificRadius = true;
  EXPECT_EQ(camera->Radius(5), 2);
  EXPECT_EQ(camera->Radius(12), 10);

  camera->Robot1 = player.object;
  camera->Robot2 = opponent.object;
  camera->Phi_Deg = 0;
  camera->Snap();
  // The robots stand along z; a quarter turn further is -x.
  EXPECT_NEAR(glm::distance(camera->object->Position(), glm::vec3(-2, 1, 0.75f)), 0, 1e-4);
  opponent.object->SetPosition({0, 0, 2.5f});
  Run(1);
  EXPECT_LT(glm::distance(camera->GetCurrentLookAtPt(), glm::vec3(0, 1, 0.75f)), 1.0f / 30 + 1e-4);
  Run(60);
  EXPECT_NEAR(glm::distance(camera->GetCurrentLookAtPt(), glm::vec3(0, 1, 1.25f)), 0, 0.01);
}

}  // namespace

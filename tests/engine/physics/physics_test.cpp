#include "engine/physics/physics.h"

#include <gtest/gtest.h>

#include "engine/core/layers.h"
#include "engine/core/object.h"
#include "engine/core/world.h"
#include "engine/physics/collider.h"
#include "engine/physics/rigid_body.h"

namespace {

void Frames(int count) {
  for (int i = 0; i < count; ++i) World::Get().RunFrame(1.0 / 30);
}

Object* MakeRobot(const char* name, const glm::vec3& position) {
  Object* robot = Object::Make(name);
  robot->SetPosition(position);
  robot->SetLayer(Layers::Of("Robots"));
  robot->Add<RigidBody>()->isKinematic = true;
  auto* capsule = robot->Add<CapsuleCollider>();
  capsule->radius = 0.6f;
  capsule->height = 2.4f;
  return robot;
}

TEST(CapsuleCast, HitsWhatIsInItsWay) {
  Object* caster = MakeRobot("caster", {0, 1.2f, 0});
  Object* other = MakeRobot("other", {0, 1.2f, 3});
  Object* ropes = Object::Make("ropes");
  ropes->SetPosition({-2, 1, 0});
  ropes->SetLayer(Layers::Of("Ropes"));
  ropes->Add<BoxCollider>()->size = {0.1f, 2, 10};

  // Between the skins of two robots that stand 3 m apart are 1.8 m.
  const struct {
    const char* what;
    glm::vec3 direction;
    float distance, radius;
    const char* layer;
    bool hits;
  } cases[] = {
      {"just reaches", {0, 0, 1}, 1.81f, 0.6f, "Robots", true},
      {"falls just short", {0, 0, 1}, 1.79f, 0.6f, "Robots", false},
      {"a thin line must go further", {0, 0, 1}, 2.39f, 0, "Robots", false},
      {"a thin line", {0, 0, 1}, 2.41f, 0, "Robots", true},
      {"the direction's length does not count", {0, 0, 5}, 1.79f, 0.6f, "Robots", false},
      {"away from it", {0, 0, -1}, 5, 0.6f, "Robots", false},
      {"no direction", {0, 0, 0}, 5, 0.6f, "Robots", false},
      {"no distance", {0, 0, 1}, 0, 0.6f, "Robots", false},
      {"another layer", {0, 0, 1}, 5, 0.6f, "Ropes", false},
      {"the ropes", {-1, 0, 0}, 1.36f, 0.6f, "Ropes", true},
      {"short of the ropes", {-1, 0, 0}, 1.34f, 0.6f, "Ropes", false},
  };
  const auto cast = [&](const glm::vec3& direction, float distance, float radius, const char* layer) {
    const glm::vec3 middle = caster->Position(), up{0, 0.6f, 0};
    return Physics::CapsuleCast(middle - up, middle + up, radius, direction, distance, Layers::Mask(layer), caster);
  };
  for (const auto& c : cases) EXPECT_EQ(cast(c.direction, c.distance, c.radius, c.layer), c.hits) << c.what;

  const auto reaches = [&](float distance) { return cast({0, 0, 1}, distance, 0.6f, "Robots"); };
  auto* capsule = other->Get<CapsuleCollider>();
  capsule->radius = 0;
  EXPECT_FALSE(reaches(2.39f)) << "a smaller body is further away";
  EXPECT_TRUE(reaches(2.41f));
  capsule->height = 0;
  EXPECT_TRUE(reaches(2.41f));
  capsule->radius = 0.6f;
  capsule->height = 2.4f;
  capsule->SetEnabled(false);
  EXPECT_FALSE(reaches(5));
  capsule->SetEnabled(true);
  EXPECT_TRUE(reaches(1.81f)) << "as before";
  other->SetPosition({0, 1.2f, 4});
  EXPECT_FALSE(reaches(1.81f)) << "it has moved in this frame";

  other->SetPosition({0, 1.2f, 1.1f});
  EXPECT_TRUE(reaches(0.05f)) << "never deeper into what it touches already";
  EXPECT_FALSE(cast({0, 0, -1}, 0.05f, 0.6f, "Robots")) << "out of it";
  EXPECT_FALSE(cast({1, 0, 0}, 0.05f, 0.6f, "Robots")) << "along it";
}

TEST(RigidBody, ATornOffArmFallsAndRestsOnTheFloorInOnePiece) {
  Object* floor = Object::Make("floor");
  floor->SetPosition({0, -0.5f, 0});
  floor->Add<BoxCollider>()->size = {20, 1, 20};
  MakeRobot("robot", {0, 1.2f, 0});
  Physics::LetPass("BodyPart", "Robots");

  // Three bones below each other, as in a robot's skeleton, each with a mesh piece that carries the collider.
  std::vector<Object*> bones;
  for (int i = 0; i < 3; ++i) {
    Object* bone = Object::Make("bone", bones.empty() ? nullptr : bones.back());
    bone->SetLayer(Layers::Of("BodyPart"));
    bone->SetLocalPosition(bones.empty() ? glm::vec3(0.3f, 2, 0) : glm::vec3(0.5f, 0, 0));
    Object* piece = Object::Make("piece", bone);
    piece->Add<BoxCollider>()->FitTo({0, -0.1f, -0.1f}, {0.5f, 0.1f, 0.1f});
    auto* body = bone->Add<RigidBody>();
    body->isContinuous = true;
    if (!bones.empty()) bone->Add<CharacterJoint>()->connectedBody = bones.back()->Get<RigidBody>();
    bones.push_back(bone);
  }
  bones[0]->Get<RigidBody>()->AddImpulse({0, 0, -10});
  Frames(6);
  EXPECT_LT(bones[0]->Position().z, -0.3f) << "the blow carries it off";
  Frames(200);
  for (Object* bone : bones) {
    EXPECT_NEAR(bone->Position().y, 0.1f, 0.05f);
    EXPECT_LT(glm::length(bone->Get<RigidBody>()->velocity), 0.05f);
  }
  EXPECT_NEAR(glm::distance(bones[0]->Position(), bones[1]->Position()), 0.5f, 0.03f);
  EXPECT_NEAR(glm::distance(bones[1]->Position(), bones[2]->Position()), 0.5f, 0.03f);

  bones[0]->SetPosition({0, 5, 0});
  Frames(3);
  EXPECT_GT(bones[2]->Position().y, 4.0f) << "put somewhere else, it falls from there";
}

}  // namespace

#include "game/picture/realtime_reflections.h"

#include <gtest/gtest.h>

#include "engine/app/window.h"
#include "engine/core/world.h"
#include "engine/render/mesh_renderer.h"
#include "engine/render/picture.h"

namespace {

Object* MakeCard(const char* name, const Color& color, const glm::vec3& place, const glm::vec3& angles) {
  const glm::vec3 corners[] = {{-2, -2, 0}, {-2, 2, 0}, {2, 2, 0}, {2, -2, 0}};
  const uint32_t triangles[] = {0, 1, 2, 0, 2, 3, 0, 2, 1, 0, 3, 2};
  auto* card = Object::Make(name)->Add<MeshRenderer>();
  card->SetMesh(Mesh::Make(corners, triangles));
  card->SetSharedMaterial(Material::Make("robot_glow"));
  card->SharedMaterial()->SetColor("_Color", color);
  card->object->SetPosition(place);
  card->object->SetAngles(angles);
  return card->object;
}

TEST(RealtimeReflections, ShowTheSceneFromBelowTheFloor) {
  Window::Open(true);
  auto* camera = Object::Make("Game Camera")->Add<Camera>();
  camera->object->SetPosition({0, 5, -10});
  camera->object->SetAngles({30, 0, 0});
  Object* floor = MakeCard("floor", {1, 1, 1, 1}, {0, 0, -1}, {90, 0, 0});
  floor->Add<RealtimeReflections>();
  MakeCard("robot", {0, 1, 0, 1}, {0, 2, 2}, {})->SetLayer(Layers::Of("Reflection"));
  MakeCard("cellar", {1, 0, 0, 1}, {0, -4, -2}, {})->SetLayer(Layers::Of("Reflection"));
  World::Get().RunFrame(1.0 / 30);
  camera->TakePicture(64, 64);

  Object* mirrored = FindObject("ReflectionCam");
  ASSERT_TRUE(mirrored);
  EXPECT_NEAR(glm::distance(mirrored->Position(), glm::vec3(0, -5, -10)), 0, 1e-4f);
  EXPECT_NEAR(mirrored->Angles().x, 330, 0.01f);
  const auto seen = std::dynamic_pointer_cast<RenderTexture>(
      floor->Get<MeshRenderer>()->SharedMaterial()->GetTexture("_ReflectionTexture"));
  ASSERT_TRUE(seen);
  // Straight ahead the camera looks at the floor, and there the robot's foot is mirrored; what is under the floor is
  // not.
  const glm::vec4 light = seen->ReadLight(seen->Width() / 2, seen->Height() / 2);
  EXPECT_GT(light.g, 0.5f);
  EXPECT_LT(light.r, 0.1f);

  floor->SetLayer(Layers::Of("Reflection"));
  EXPECT_TRUE(camera->TakePicture(64, 64)) << "the mirror sees itself, but not without end";
}

}  // namespace

/*
 * Draws one lit red cube and checks that it appears to the right of and above the middle, in the
 * colour of its material, with black elsewhere. The place to read comes from the camera's own
 * projection, which is first checked to lie in that quarter.
 */
#include <gtest/gtest.h>

#include "engine/app/window.h"
#include "engine/core/world.h"
#include "engine/render/camera.h"
#include "engine/render/lamp.h"
#include "engine/render/mesh_renderer.h"
#include "engine/render/quality.h"

namespace {

std::shared_ptr<Mesh> Cube() {
  std::vector<glm::vec3> positions;
  std::vector<uint32_t> corners;
  for (int axis = 0; axis < 3; ++axis) {
    for (float side : {-1.0f, 1.0f}) {
      glm::vec3 out(0), u(0), v(0);
      out[axis] = side;
      u[(axis + 1) % 3] = side;
      v[(axis + 2) % 3] = 1;
      const auto first = static_cast<uint32_t>(positions.size());
      // s and t walk round the face, and halving the sum gives corners at ±0.5. As u carries the
      // sign of the side, the same walk winds opposite faces outwards.
      for (auto [s, t] : {std::pair(-1.f, -1.f), std::pair(1.f, -1.f), std::pair(1.f, 1.f), std::pair(-1.f, 1.f)}) {
        positions.push_back((out + u * s + v * t) * 0.5f);
      }
      for (uint32_t corner : {0, 1, 2, 0, 2, 3}) corners.push_back(first + corner);
    }
  }
  return Mesh::Make(positions, corners);
}

Camera* MakeCamera() {
  auto* camera = Object::Make("Game Camera")->Add<Camera>();
  camera->object->SetPosition({0, 0, -5});
  camera->fieldOfView = 30;
  return camera;
}

TEST(Drawing, ARedCubeUnderWhiteLightIsRedWhereItShouldBe) {
  Window::Open(true);
  Camera* camera = MakeCamera();
  auto* lamp = Object::Make("lamp")->Add<Lamp>();
  lamp->object->SetPosition({0, 0, -4});
  auto* cube = Object::Make("cube")->Add<MeshRenderer>();
  cube->SetMesh(Cube());
  auto material = Material::Make("plain_color");
  material->SetColor("_Color", {1, 0, 0, 1});
  cube->SetSharedMaterial(material);
  cube->object->SetPosition({0.6f, 0.4f, 0});  // to the right and up
  const auto picture = camera->TakePicture(160, 120);
  // Leaves the picture on disk to be looked at. A stream that can't open its file stays silent, so
  // the checks below run either way.
  std::ofstream("/tmp/render_cube.png") << picture->ToPng();
  const glm::vec3 seen = camera->WorldToViewport({0.6f, 0.4f, -0.5f});
  EXPECT_GT(seen.x, 0.5f);
  EXPECT_GT(seen.y, 0.5f);
  const Color red = picture->At(int(seen.x * 160), int(seen.y * 120));
  EXPECT_GT(red.r, 0.5f);
  EXPECT_LT(red.g, 0.2f);
  EXPECT_EQ(picture->At(20, 20), (Color{0, 0, 0, 1}));
}

}  // namespace

/*
 * Builds small scenes of cameras, cubes and lamps, draws them and checks single pixels, so that
 * projection, layers, effects and drawing order are tested together. MakeCamera and MakeCube set
 * the scene up, and ColorAt asks the camera where a place in the world lands before it reads the
 * pixel there. To read the screen, a test calls LookAtNextFrame, then RunFrame, then
 * Screen::TakePicture. Tests that draw open the window first; those of pure geometry or materials
 * do without it.
 */
#include "engine/render/camera.h"

#include <gtest/gtest.h>

#include "engine/app/window.h"
#include "engine/core/world.h"
#include "engine/render/camera_hooks.h"
#include "engine/render/drawing.h"
#include "engine/render/lamp.h"
#include "engine/render/mesh_renderer.h"
#include "engine/render/screen.h"
#include "engine/render/world_quads.h"

namespace {

// Six faces with four corners of their own, 24 positions in all. u takes the sign of the side and
// v doesn't, so u × v points outwards on both sides: for axis 0 it runs to +x at 0.5 and to -x at
// -0.5. Without that, one of two opposite faces would be wound inwards.
std::shared_ptr<Mesh> Cube() {
  std::vector<glm::vec3> positions;
  std::vector<uint32_t> corners;
  for (int axis = 0; axis < 3; ++axis) {
    for (float side : {-0.5f, 0.5f}) {
      glm::vec3 out(0), u(0), v(0);
      out[axis] = side;
      u[(axis + 1) % 3] = side;
      v[(axis + 2) % 3] = 0.5f;
      const auto first = static_cast<uint32_t>(positions.size());
      for (const glm::vec3& corner : {out - u - v, out + u - v, out + u + v, out - u + v}) positions.push_back(corner);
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

MeshRenderer* MakeCube(const char* name, const Color& color, const glm::vec3& place) {
  auto* cube = Object::Make(name)->Add<MeshRenderer>();
  cube->SetMesh(Cube());
  auto material = Material::Make("plain_color");
  material->SetColor("_Color", color);
  cube->SetSharedMaterial(material);
  cube->object->SetPosition(place);
  return cube;
}

// Picture rows count from below like the viewport, so y isn't turned over: (0.5, 0.5) in 160 by 90
// reads pixel (80, 45). WorldToViewport isn't told the picture's size, so places off the middle
// need a picture with the proportions the camera counts with.
Color ColorAt(const Picture& picture, const Camera& camera, const glm::vec3& place) {
  const glm::vec3 seen = camera.WorldToViewport(place);
  return picture.At(static_cast<int>(seen.x * static_cast<float>(picture.Width())),
                    static_cast<int>(seen.y * static_cast<float>(picture.Height())));
}

TEST(Camera, ARedCubeUnderWhiteLightIsRedWhereItShouldBe) {
  Window::Open(true);
  Camera* camera = MakeCamera();
  Object::Make("lamp")->Add<Lamp>()->object->SetPosition({0, 0, -4});
  MeshRenderer* cube = MakeCube("cube", {1, 0, 0, 1}, {0.6f, 0.4f, 0});
  const auto picture = camera->TakePicture(160, 90);
  const Color red = ColorAt(*picture, *camera, {0.6f, 0.4f, -0.5f});
  EXPECT_GT(red.r, 0.8f);
  EXPECT_LT(red.g, 0.1f);
  // Fixed numbers, because ColorAt can't notice an error that projection and drawing share. Column
  // 100 and row 57 lie to the right of and above the middle, (80, 45).
  EXPECT_GT(picture->At(100, 57).r, 0.8f) << "+x is to the right and +y up";
  EXPECT_EQ(picture->At(20, 20), (Color{0, 0, 0, 1}));

  // The cube stays where it is and changes only its layer, so black at the same place means that
  // the camera's mask left it out.
  cube->object->SetLayer(Layers::Of("Hidden"));
  camera->layers = Layers::kAll & ~Layers::Mask("Hidden");
  EXPECT_EQ(ColorAt(*camera->TakePicture(160, 90), *camera, {0.6f, 0.4f, -0.5f}), (Color{0, 0, 0, 1}));
}

TEST(Camera, AReplacementShaderTakesAllSurfaces) {
  Window::Open(true);
  Camera* camera = MakeCamera();
  MakeCube("cube", {1, 0, 0, 1}, {});
  // The swizzle gbra turns the material's red (1, 0, 0, 1) into blue (0, 0, 1, 1), so the result
  // shows both that this shader ran and that it got the cube's own _Color.
  camera->replacementShader = std::make_shared<Shader>(ShaderText::Parse("blue", R"(
#ifdef VERTEX_STAGE
layout(location = 0) in vec3 aPosition;
uniform mat4 uClipFromWorld;
uniform mat4 uWorldFromObject;
void main() { gl_Position = uClipFromWorld * uWorldFromObject * vec4(aPosition, 1.0); }
#else
uniform vec4 _Color;
out vec4 outColor;
void main() { outColor = _Color.gbra; }
#endif
)",
                                                                         {}));
  const auto light = RenderTexture::Temporary(32, 32, 24);
  camera->DrawInto(light);
  EXPECT_EQ(light->ReadLight(16, 16), glm::vec4(0, 0, 1, 1)) << "a target of light gets no tone step";
}

TEST(Camera, SeesLinesAndSprites) {
  Window::Open(true);
  Camera* camera = MakeCamera();
  auto* line = Object::Make("line")->Add<LineRenderer>();
  line->points = {{-2, 0.5f, 0}, {2, 0.5f, 0}};
  line->startWidth = line->endWidth = 0.2f;
  line->startColor = line->endColor = {0, 1, 0, 1};
  auto* sprite = Object::Make("sprite")->Add<SpriteRenderer>();
  sprite->object->SetPosition({0, -0.5f, 0});
  sprite->object->SetAngles({0, 180, 0});  // seen from behind, left and right change places
  sprite->picture = Picture::Make(2, 2);
  sprite->picture->SetFilter(Texture::Filter::Nearest);
  for (int y = 0; y < 2; ++y) {
    sprite->picture->Set(0, y, {1, 0, 0, 1});
    sprite->picture->Set(1, y, {0, 0, 1, 1});
  }
  const auto picture = camera->TakePicture(160, 90);
  EXPECT_GT(ColorAt(*picture, *camera, {1, 0.5f, 0}).g, 0.7f);
  // The half turn carries local x = -0.25, in the red column 0, to x = 0.25 in the world.
  EXPECT_GT(ColorAt(*picture, *camera, {0.25f, -0.5f, 0}).r, 0.7f);
  EXPECT_GT(ColorAt(*picture, *camera, {-0.25f, -0.5f, 0}).b, 0.7f);
}

TEST(Camera, PlacesGoToTheScreenAndBack) {
  Camera* camera = MakeCamera();
  camera->object->SetPosition({1, 2, 3});
  camera->object->SetAngles({10, 70, 0});
  for (bool isOrthographic : {false, true}) {
    camera->isOrthographic = isOrthographic;
    // Half a unit right, a quarter up and 4 ahead of the camera. The depth in screen.z is
    // therefore 4, counted along the view direction, and not the 4.04 of the slanted line to the
    // point.
    const glm::vec3 ahead = camera->object->ToWorld({0.5f, 0.25f, 4});
    const glm::vec3 screen = camera->WorldToScreen(ahead);
    EXPECT_GT(screen.x, 640) << "the right half";
    EXPECT_GT(screen.y, 360) << "the upper half";
    EXPECT_NEAR(screen.z, 4, 1e-4);
    EXPECT_LT(glm::distance(camera->ScreenToWorld(screen), ahead), 1e-3f);
    const Camera::Ray ray = camera->ScreenRay(screen);
    // The cross product vanishes when the place lies on the ray. Orthographic rays run parallel,
    // so one that started at the camera's own centre would miss the place by √(0.5² + 0.25²) =
    // 0.56.
    EXPECT_LT(glm::length(glm::cross(ray.direction, ahead - ray.from)), 2e-3f);
  }
}

/// Multiplies the picture's light by its colour.
class Tint : public Component, public PictureEffect {
 public:
  glm::vec4 factor{1};
  glm::vec4 sourceLight{0};
  void Apply(Camera&, const std::shared_ptr<RenderTexture>& source,
             const std::shared_ptr<RenderTexture>& destination) override {
    sourceLight = source->ReadLight(0, 0);
    destination->Clear(sourceLight * factor);
  }
};
const RegisterComponent<Tint> s_tint;

// 0.5 to the power of 2.2 is 0.2176. The first effect makes 2.176 of that red and the second,
// added later, reads just this number, so effects run in the order of adding and the target
// between them holds light above 1.
TEST(Camera, EffectsChainInLinearLightAndTheToneStepComesLast) {
  Window::Open(true);
  Camera* camera = MakeCamera();
  camera->backgroundColor = {0.5f, 0.5f, 0.5f, 1};
  auto* first = camera->object->Add<Tint>();
  auto* second = camera->object->Add<Tint>();
  first->factor = {10, 1, 0, 1};
  const Color shown = camera->TakePicture(8, 8)->At(4, 4);
  EXPECT_NEAR(first->sourceLight.r, 0.2176f, 0.001f) << "half grey on the screen is a fifth of the light";
  EXPECT_NEAR(second->sourceLight.r, 2.176f, 0.01f);
  EXPECT_GT(shown.r, 0.9f);
  EXPECT_LT(shown.b, 0.1f);
}

/// Prepares its object's colour in two steps: the second has to come before the camera draws.
class PaintedWhenSeen final : public Component, public SeenHook {
 public:
  // The returned function is the second step and does the painting. It goes through OwnMaterial,
  // so other renderers that share the material would keep their colour.
  std::function<void()> BeforeSeen(Camera&) override {
    return [this] { object->Get<MeshRenderer>()->OwnMaterial()->SetColor("_Color", {0, 1, 0, 1}); };
  }
};

TEST(Camera, ThingsPrepareBeforeItDrawsThem) {
  Window::Open(true);
  Camera* camera = MakeCamera();
  MakeCube("cube", {1, 0, 0, 1}, {0, 0, 0})->object->Add<PaintedWhenSeen>();
  World::Get().RunFrame(1.0 / 30);
  const Color seen = ColorAt(*camera->TakePicture(64, 64), *camera, {0, 0, 0});
  EXPECT_GT(seen.g, 0.5f);
  EXPECT_LT(seen.r, 0.1f);
}

TEST(Camera, LaterCamerasDrawOverEarlierOnes) {
  Window::Open(true);
  Camera* back = MakeCamera();
  back->backgroundColor = {0, 0, 1, 1};
  back->layers = 0u;
  Camera* front = MakeCamera();
  // The greater depth puts this camera after the first, and Earlier keeps what is already drawn,
  // which is why column 10, beside the cube, is still blue.
  front->depth = 1;
  front->background = Camera::Background::Earlier;
  MakeCube("cube", {0, 1, 0, 1}, {0, 0, 0});
  Object::Make("lamp")->Add<Lamp>()->object->SetPosition({0, 0, -4});
  Screen::SetSize(320, 180);
  Window::LookAtNextFrame();
  World::Get().RunFrame(1.0 / 30);
  const auto picture = Screen::TakePicture();
  ASSERT_EQ(picture->Width(), 320);
  EXPECT_GT(picture->At(160, 90).g, 0.8f);
  EXPECT_LT(picture->At(160, 90).b, 0.1f);
  EXPECT_GT(picture->At(10, 90).b, 0.5f);
}

// Were the 30 degrees kept from top to bottom, a window half as wide as high would show only 4.5 ·
// tan 15° · 0.5 = 0.6 units to each side at the cube's distance. The cube reaches from x = 1 to 2
// and would be out of sight, so green means that the camera takes in more.
TEST(Camera, ANarrowWindowLosesNothingAtTheSides) {
  Window::Open(true);
  Camera* camera = MakeCamera();
  const glm::vec3 place(1.5f, 0, -0.5f);
  MakeCube("cube", {0, 1, 0, 1}, place);
  Object::Make("lamp")->Add<Lamp>()->object->SetPosition({0, 0, -4});
  Screen::SetSize(100, 200);
  Window::LookAtNextFrame();
  World::Get().RunFrame(1.0 / 30);
  EXPECT_GT(ColorAt(*Screen::TakePicture(), *camera, place).g, 0.5f);
}

// The first OwnMaterial call copies the shared material and puts the copy in its place. From then
// on SharedMaterial of that renderer returns the copy as well, while the other renderer keeps the
// red one.
TEST(Renderer, MaterialsAreSharedUntilOwnOnesAreAskedFor) {
  MeshRenderer* one = MakeCube("one", {1, 0, 0, 1}, {});
  MeshRenderer* other = MakeCube("other", {}, {});
  one->SharedMaterial()->name = "vantor_head_mat";
  other->SetSharedMaterials(one->SharedMaterials());
  one->OwnMaterial()->SetColor("_Color", {0, 1, 0, 1});
  EXPECT_EQ(other->SharedMaterial()->GetColor("_Color"), (Color{1, 0, 0, 1}));
  EXPECT_EQ(one->SharedMaterial()->GetColor("_Color"), (Color{0, 1, 0, 1}));
  EXPECT_EQ(one->OwnMaterial()->name, "vantor_head_mat");
  EXPECT_EQ(one->OwnMaterial(), one->OwnMaterial()) << "copied once";
  Object* copy = Object::Copy(*one->object);
  EXPECT_EQ(copy->Get<MeshRenderer>()->GetMesh(), one->GetMesh()) << "copies keep what was made at run time";
}

}  // namespace

#include "game/picture/post_processing.h"

#include <gtest/gtest.h>

#include "engine/app/platform.h"
#include "engine/app/window.h"
#include "engine/core/world.h"
#include "engine/render/camera.h"
#include "engine/render/mesh_renderer.h"
#include "engine/render/picture.h"
#include "game/picture/quality_level.h"
#include "game/state/globals.h"

namespace {

constexpr int kWidth = 320, kHeight = 180;

/// A lamp in the dark, and dark stripes far behind it.
class Look : public testing::Test {
 protected:
  Look() {
    Window::Open(true);
    QualityLevel::Initialize();
    m_camera->fieldOfView = 40;
    MakeCard("lamp", 8, {0, 0, 5}, {0.4f, 0.4f});
    for (int i = -6; i <= 6; ++i) MakeCard("stripe", 0.3f, {i * 1.5f, 5, 40}, {0.75f, 4});
  }

  static void MakeCard(const char* name, float strength, const glm::vec3& place, const glm::vec2& size) {
    const glm::vec3 corners[] = {{-0.5f, -0.5f, 0}, {-0.5f, 0.5f, 0}, {0.5f, 0.5f, 0}, {0.5f, -0.5f, 0}};
    const uint32_t triangles[] = {0, 1, 2, 0, 2, 3};
    auto* card = Object::Make(name)->Add<MeshRenderer>();
    card->SetMesh(Mesh::Make(corners, triangles));
    auto material = Material::Make("robot_glow");
    material->SetFloat("_Strength", strength);
    card->SetSharedMaterial(material);
    card->object->SetPosition(place);
    card->object->SetLocalScale({size, 1});
  }

  std::shared_ptr<Picture> Take() {
    World::Get().RunFrame(1.0 / 30);
    return m_camera->TakePicture(kWidth, kHeight);
  }
  PostProcessing* AddLook() {
    auto* look = m_camera->object->Add<PostProcessing>();
    look->IsGameCam = true;
    look->UseGodRays = false;
    look->FlareMultiplier = 0;
    look->BloomThreshold = 1.1f;
    look->BlurSizeLowQuality = 1.3f;
    return look;
  }
  /// How much neighbours among the stripes differ.
  static float Contrast(const Picture& picture) {
    float sum = 0;
    for (int x = 60; x < 260; ++x) sum += std::abs(picture.At(x + 1, 121).g - picture.At(x, 121).g);
    return sum;
  }
  static float BesideLamp(const Picture& picture) { return picture.At(kWidth / 2 + 16, kHeight / 2).g; }

  Camera* m_camera = Object::Make("Game Camera")->Add<Camera>();
};

TEST_F(Look, OnWeakPhonesIsThePlainPicture) {
  const auto plain = Take();
  Globals::m_iQualityLevel = 1;
  PostProcessing* look = AddLook();
  look->UseBloom = look->UseDOF = true;
  EXPECT_TRUE(std::ranges::equal(Take()->Pixels(), plain->Pixels()));
  EXPECT_FALSE(look->IsEnabled());
}

TEST_F(Look, LetsLampsGlow) {
  const auto plain = Take();
  AddLook()->UseBloom = true;
  const auto glowing = Take();
  EXPECT_GT(BesideLamp(*glowing), BesideLamp(*plain) + 0.05f);
  EXPECT_NEAR(Contrast(*glowing), Contrast(*plain), Contrast(*plain) * 0.1f) << "only the lamp glows";
}

TEST_F(Look, BlursTheBackgroundOnAllStrongerPhones) {
  const float plain = Contrast(*Take());
  PostProcessing* look = AddLook();
  look->UseDOF = look->UseBokehDOF = true;
  look->DofBlurSize = 1;
  look->BokehSize = 2;
  look->DofFocusDistance = -0.1f;
  look->DofApature = 5;
  for (const char* chip : {"Adreno (TM) 640", "Adreno (TM) 320"}) {
    Platform::GetGraphics().chip = chip;
    QualityLevel::Initialize();
    look->OnEnableSPCam();
    EXPECT_LT(Contrast(*Take()), plain * 0.6f) << chip;
  }
  look->DofFocusDistance = -0.6f;
  EXPECT_NEAR(Contrast(*Take()), plain, plain * 0.2f) << "all up to there is sharp";
}

TEST_F(Look, BlursTheSceneBehindAnOpenMenu) {
  const float plain = Contrast(*Take());
  PostProcessing* look = AddLook();
  look->OnPause();
  EXPECT_LT(Contrast(*Take()), plain * 0.6f);
  look->OnResume();
  EXPECT_NEAR(Contrast(*Take()), plain, plain * 0.1f);
}

TEST_F(Look, OfTheGameCameraGoesToSpecialCameras) {
  PostProcessing* game = AddLook();
  auto* special = Object::Make("special")->Add<PostProcessing>();
  special->CopyValuesFromGameCam();
  EXPECT_EQ(special->BloomThreshold, 1.1f);
  EXPECT_TRUE(special->UseDOF && special->UseBokehDOF);
  game->UseGodRays = true;
  game->vignetteTexture = LoadAsset<Picture>("effects/lens/sun");
  special->CopyValuesFromCam(game);
  EXPECT_FALSE(special->UseDOF || special->UseBokehDOF);
  EXPECT_TRUE(special->vignetteTexture) << "there are no rays without it";
}

TEST_F(Look, OfAHiddenCameraLeavesNoColoursParted) {
  const auto isParted = [] { return ShaderValues::Global().IsKeywordOn("USE_CHROMATIC_ABERRATION"); };
  PostProcessing* look = AddLook();
  look->Distort(5, 1);
  World::Get().RunFrame(1.0 / 30);
  EXPECT_TRUE(isParted());
  look->object->SetActive(false);
  EXPECT_FALSE(isParted());
  EXPECT_EQ(look->ColorOffset(), glm::vec2(0));
}

}  // namespace

#include "game/picture/post_processing_scriptable.h"

#include <gtest/gtest.h>

#include "engine/app/window.h"
#include "engine/core/log.h"
#include "engine/core/world.h"
#include "engine/render/material.h"
#include "engine/render/picture.h"
#include "engine/scene/scenes.h"

namespace {

/// A camera that swings, with everything that such a look can do.
TEST(PostProcessingScriptable, DrawsALookFromAFile) {
  AddLogReader([](LogLevel level, std::string_view line) { EXPECT_NE(level, LogLevel::Error) << line; });
  Window::Open(true, {}, {320, 180});
  Scenes::Load("gallery_scriptable");
  for (int i = 0; i < 3; ++i) World::Get().RunFrame(1.0 / 30);
  Camera* camera = Camera::Main();
  ASSERT_TRUE(camera);
  auto* look = camera->object->Get<PostProcessingScriptable>();
  const auto edgesIn = [&] {
    const auto picture = camera->TakePicture(320, 180);
    float sum = 0;
    for (int x = 40; x < 280; ++x) sum += std::abs(picture->At(x + 1, 100).g - picture->At(x, 100).g);
    return sum;
  };
  const float sharp = edgesIn();
  EXPECT_GT(sharp, 0.5f) << "a robot stands there";
  look->OnPause(true);
  EXPECT_LT(edgesIn(), sharp * 0.7f);
  EXPECT_TRUE(look->IsEnabled());
}

TEST(PostProcessingScriptable, EndsWithoutACamera) {
  auto* look = Object::Make("no camera")->Add<PostProcessingScriptable>();
  look->m_PPSettingsPath = "looks/warm_evening";
  World::Get().RunFrame(1.0 / 30);
  EXPECT_FALSE(look->IsEnabled());
}

}  // namespace

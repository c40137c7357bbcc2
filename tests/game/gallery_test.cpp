#include <gtest/gtest.h>

#include "engine/core/log.h"
#include "engine/core/world.h"
#include "engine/render/mesh_renderer.h"
#include "engine/scene/scenes.h"

namespace {

class Gallery : public testing::TestWithParam<const char*> {};

TEST_P(Gallery, RunsWithoutComplaint) {
  AddLogReader([](LogLevel level, std::string_view line) {
    if (level != LogLevel::Info) ADD_FAILURE() << line;
  });
  Scenes::Load(GetParam());
  for (int i = 0; i < 60; ++i) World::Get().RunFrame(1.0 / 30);
  EXPECT_GT(FindComponents<MeshRenderer>().size(), 30u);
}
INSTANTIATE_TEST_SUITE_P(All, Gallery, testing::Values("gallery", "gallery_bout", "effects"));

}  // namespace

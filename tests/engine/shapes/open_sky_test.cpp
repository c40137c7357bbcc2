/*
 * Bakes the open sky for two stacked boxes while the cache folder can't be used, and expects dark
 * corners in the gap, bright ones on top and not one line in the log.
 */
#include "engine/shapes/open_sky.h"

#include <gtest/gtest.h>

#include "engine/core/log.h"
#include "engine/shapes/rest_meshes.h"

namespace {

TEST(OpenSky, DarkensGapsAlsoWithoutACache) {
  setenv("XDG_CACHE_HOME", "/dev/null", 1);  // nothing can be written there
  AddLogReader([](LogLevel, std::string_view line) { ADD_FAILURE() << line; });
  ShapeModel model = ReadShapeModel("a.model", R"(
mesh tower bone Tower
on tower
 box 1 1 1 A
 box 1 1 1 A at 0 1.05 0
)");
  ASSERT_EQ(model.meshes.size(), 1u);
  // The skeleton is empty and has no Tower, so the mesh is cut loose from its bone.
  model.meshes[0].bone.clear();
  std::vector<MeshAtRest> meshes = MakeRestMeshes(model, Skeleton(), {});
  BakeOpenSky(meshes);
  const auto& corners = meshes[0].mesh.corners;
  const auto [darkest, brightest] = std::ranges::minmax(corners, {}, &ShapeCorner::openSky);
  EXPECT_LT(darkest.openSky, 0.7f) << "between the boxes";
  EXPECT_GT(brightest.openSky, 0.9f) << "on top";
}

}  // namespace

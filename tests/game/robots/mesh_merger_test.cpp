#include "game/robots/model/mesh_merger.h"

#include <gtest/gtest.h>

#include "engine/render/mesh_renderer.h"
#include "engine/scene/template.h"

namespace {

TEST(MeshMerger, DrawsAllPiecesOfAMaterialWhereTheirNodesStand) {
  Object* robot = MakeFromTemplate("robots_ab/vantor/fbx/vantor");
  const Ref<MeshRenderer> foot = robot->FindDescendant("L_Foot")->Get<MeshRenderer>();
  const glm::vec3 corner = foot->GetMesh()->Positions().front();
  MeshCombiner::CombineMesh(*robot);
  EXPECT_FALSE(foot->IsEnabled());
  robot->SetPosition({3, 0, 0});
  foot->object->Parent()->SetAngles({0, 0, 40});
  auto* merger = robot->FindChild("vantor_legs_mat_")->Get<MeshMerger>();
  merger->LateUpdate();
  const auto* merged = merger->object->Get<MeshRenderer>();
  const glm::vec3 place = foot->object->ToWorld(corner);
  const auto corners = merged->GetMesh()->Positions();
  EXPECT_TRUE(std::ranges::any_of(
      corners, [&](const glm::vec3& each) { return glm::distance(merged->object->ToWorld(each), place) < 1e-4f; }));
  MeshCombiner::BreakMesh(*robot);
  EXPECT_TRUE(foot->IsEnabled());
  EXPECT_FALSE(merged->IsEnabled());
}

}  // namespace

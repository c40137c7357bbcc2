#include "game/robots/model/mesh_effect_replicator.h"

#include <gtest/gtest.h>

#include "engine/render/mesh_renderer.h"

namespace {

TEST(MeshEffectReplicator, WrapsEachPieceOnce) {
  Object* robot = Object::Make("robot");
  for (const char* piece : {"Head", "Neck"})
    Object::Make(piece, robot)->Add<MeshRenderer>()->SetMesh(Mesh::Make(piece));
  auto* effect = robot->Add<MeshEffectReplicator>();
  effect->ReplicateMeshEffect(*robot);
  effect->ReplicateMeshEffect(*robot);
  const auto countShown = [&] { return robot->GetAllBelow<MeshRenderer>().size(); };
  EXPECT_EQ(robot->GetAllBelow<MeshRenderer>(true).size(), 4u);
  EXPECT_EQ(countShown(), 2u) << "it is off at first";
  robot->FindChild("Head")->DestroyNow();
  effect->EnableDisableMeshEffect(true);
  EXPECT_EQ(countShown(), 2u) << "the neck and its glow";
  EXPECT_EQ(robot->FindChild("Neck/Mesh_MeshEffect")->Get<MeshRenderer>()->GetMesh()->name, "Neck");
  effect->EnableDisableMeshEffect(false);
  EXPECT_EQ(countShown(), 1u);
}

}  // namespace

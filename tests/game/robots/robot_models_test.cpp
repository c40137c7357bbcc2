/*
 * Loads the model of each robot and checks that it has the meshes, materials and names the game
 * looks up by text. The first test runs once for each id in the list at its end and walks the
 * meshes in kMeshes, adding up triangles as it goes. The second looks at single parts, which are
 * loaded by a path made from the robot's name and must fit where the bare frame has its own.
 */
#include <gtest/gtest.h>

#include "engine/core/log.h"
#include "engine/core/object.h"
#include "engine/render/mesh_renderer.h"
#include "engine/scene/template.h"

namespace {

// The pieces expected in a model, 22 in number. They are looked up by these exact names, so
// renaming one in a model breaks the test.
const char* const kMeshes[] = {"Head",       "Neck",       "UpperSpine", "MidSpine", "LowerSpine", "Pelvis",
                               "R_Clavicle", "R_UpperArm", "R_Forearm",  "R_Hand",   "L_Clavicle", "L_UpperArm",
                               "L_Forearm",  "L_Hand",     "R_Thigh",    "R_Calf",   "R_Foot",     "R_Toe",
                               "L_Thigh",    "L_Calf",     "L_Foot",     "L_Toe"};

class RobotModels : public testing::TestWithParam<const char*> {
 protected:
  RobotModels() {
    // Turns whatever is logged into a failure. It is set up before the model is loaded, so
    // complaints from the loading itself are caught as well.
    AddLogReader([](LogLevel, std::string_view line) { ADD_FAILURE() << line; });
  }
};

TEST_P(RobotModels, HaveWhatTheGameLooksFor) {
  const std::string id = GetParam();
  const bool isFrame = id == "skeleton";
  // The bare frame lies in a prefab folder, while the robots have theirs under fbx, with the id as
  // both folder and file name.
  Object* robot = MakeFromTemplate(isFrame ? "robots_ab/skeleton/prefab/skeleton" : "robots_ab/" + id + "/fbx/" + id);
  ASSERT_TRUE(robot);
  const std::string skeleton = id == "tundrel" ? "Tundrel" : "Robot";
  EXPECT_EQ(robot->ChildAt(0)->Name(), skeleton) << "the pelvis, with clips of its own";
  bool hasGlow = false;
  int triangles = 0;
  for (const char* name : kMeshes) {
    Object* mesh = robot->FindDescendant(name);
    // This has to stop the test, since the lines below use the mesh and its renderer without
    // asking again.
    ASSERT_TRUE(mesh && mesh->Get<MeshRenderer>()) << name;
    EXPECT_TRUE(mesh->Parent()->Name().starts_with(skeleton + " ")) << name;
    const auto& materials = mesh->Get<MeshRenderer>()->SharedMaterials();
    EXPECT_TRUE(materials.front()->name.starts_with(id + "_")) << materials.front()->name;
    // Not each mesh needs a glow. One whose second material is the robot's own glow is enough for
    // the whole model.
    if (materials.size() > 1) hasGlow |= materials[1]->name == id + "_glow_mat";
    for (int part = 0; part < mesh->Get<MeshRenderer>()->GetMesh()->PartCount(); ++part) {
      // Three indices make a triangle, so 300 of them add 100. The sum runs over all parts of all
      // meshes.
      triangles += static_cast<int>(mesh->Get<MeshRenderer>()->GetMesh()->Triangles(part).size() / 3);
    }
  }
  EXPECT_TRUE(hasGlow);
  EXPECT_LT(triangles, 18000) << "two robots must be drawn in a few milliseconds";
  EXPECT_EQ(robot->FindDescendant("L_Hand")->Get<MeshRenderer>()->SharedMaterial()->name, id + "_hands_mat");
  // The left hand has to lie on the negative side of x, which a mirrored model would fail.
  EXPECT_LT(robot->FindDescendant("L_Hand")->Position().x, 0);
}
INSTANTIATE_TEST_SUITE_P(All, RobotModels,
                         testing::Values("vantor", "kordath", "hexley", "dunmere", "razuvad", "grimbolt", "marrowick",
                                         "ravelin", "hestor", "skelder", "pellor", "quillon", "selkhorn", "harrowgate",
                                         "pyrrhon", "vexmoor", "velkanor", "zaroriz", "daraz", "zozav", "zerog",
                                         "anubis", "pulsewright", "highvoltage", "vesuvius", "chiller", "gemstone",
                                         "ironchord", "morvath", "grenholm", "tundrel", "brackmoor", "quantum",
                                         "ormund", "skeleton"));

TEST(RobotParts, FollowFromTheRobot) {
  Object* arm = MakeFromTemplate("robots_ab/kordath2/byor_parts/prefabs/kordath2_l_hands");
  ASSERT_TRUE(arm);
  // Four pieces, as many as kMeshes names for a left arm from clavicle to hand.
  EXPECT_EQ(arm->GetAllBelow<MeshRenderer>().size(), 4u);
  Object* hand = arm->FindDescendant("L_Hand");
  ASSERT_TRUE(hand);
  EXPECT_EQ(hand->Get<MeshRenderer>()->SharedMaterial()->name, "kordath2_hands_mat");
  // Its pieces stand where those of the bare frame do, so that they can change places.
  Object* frame = MakeFromTemplate("robots_ab/skeleton/prefab/skeleton");
  EXPECT_EQ(hand->Position(), frame->FindDescendant("L_Hand")->Position());
  const Color gold = hand->Get<MeshRenderer>()->SharedMaterial()->GetColor("_SecondPaint");
  EXPECT_EQ(gold.Text(), "#f0c24b");
  // Capitals in the path are accepted. A file must carry the name of its own folder, though, so
  // kordath_torso is not found under kordath2.
  EXPECT_TRUE(LoadAsset<Template>("robots_ab/Kordath/byor_parts/fbx/Kordath_torso"));
  EXPECT_FALSE(LoadAsset<Template>("robots_ab/nobody/byor_parts/fbx/nobody_torso"));
  EXPECT_FALSE(LoadAsset<Template>("robots_ab/kordath2/byor_parts/prefabs/kordath_torso"));
}

}  // namespace

#include "game/robots/model/custom_robot.h"

#include "engine/animation/clip_player.h"
#include "engine/core/world.h"
#include "engine/render/mesh_renderer.h"
#include "game/effects/blows/dynamic_vfx.h"
#include "game/robots/custom_robot_data.h"
#include "tests/game/robots/catalogue.h"

namespace {

using enum eBodyPartType;
using Move = eCustomRobotAnimTypes;

class CustomRobotTest : public CatalogueTest {
 protected:
  /// Head, torso, right hand, left hand, right leg, left leg.
  static std::shared_ptr<CustomRobotData> Build(const std::array<std::string, 6>& parts) {
    auto data = std::make_shared<CustomRobotData>();
    data->m_custom_robot_part_info = parts;
    return data;
  }
  static const Material& MaterialOf(const CustomRobot& robot, const char* piece) {
    return *robot.GetRobotTransform()->FindDescendant(piece)->Get<MeshRenderer>()->SharedMaterial();
  }
  static void Run(int frames) {
    for (int i = 0; i < frames; ++i) World::Get().RunFrame(1.0 / 30);
  }
};

TEST_F(CustomRobotTest, WearsPartsInTheLookOfTheirLeagues) {
  const auto data = Build({"vantor", "kordath", "hexley", "", "grimbolt", "dunmere"});
  data->m_custom_robot_part_league = {eLeague::GOLD, eLeague::BRONZE, eLeague::ELEMENTAL};
  data->m_custom_robot_part_element[2] = eElement::ICE;
  const CustomRobot robot(data, "byor_arena");
  EXPECT_EQ(robot.GetRobotTransform()->Name(), "custom_robot_1_0");
  EXPECT_EQ(MaterialOf(robot, "Head").name, "vantor2_head_mat");
  EXPECT_EQ(MaterialOf(robot, "Pelvis").name, "kordath_torso_mat");
  EXPECT_EQ(MaterialOf(robot, "R_Forearm").name, "hexley3_hands_mat");
  EXPECT_EQ(MaterialOf(robot, "L_Hand").name, "skeleton_hands_mat") << "nothing was built on";
  Run(1);
  EXPECT_TRUE(MaterialOf(robot, "R_Hand").IsKeywordOn("ICE_ON"));
  EXPECT_FALSE(MaterialOf(robot, "R_Foot").IsKeywordOn("ICE_ON"));
  EXPECT_EQ(Errors(), "");
}

TEST_F(CustomRobotTest, TwoHeadsBurnTwice) {
  const auto data = Build({"brackmoor", "vantor", "vantor", "vantor", "vantor", "vantor"});
  data->m_custom_robot_part_league.fill(eLeague::ELEMENTAL);
  data->m_custom_robot_part_element.fill(eElement::FIRE);
  const CustomRobot robot(data, "byor_arena");
  const auto flames = [&](const char* piece) {
    return robot.GetRobotTransform()->FindDescendant(piece)->Need<DynamicVFX>().spawnVFXOnMeshes.size();
  };
  EXPECT_EQ(flames("Head"), 2u);
  EXPECT_EQ(flames("Neck"), 1u);
}

TEST_F(CustomRobotTest, ChangesPartsWhileItMoves) {
  m_pack.Write("robots_ab/neckless/byor_parts/prefabs/neckless_head.model",
               "use robots_ab/vantor/fbx/vantor\nkeep Head\n");
  CustomRobot robot(Build({"vantor", "vantor", "vantor", "vantor", "vantor", "vantor"}), "byor_arena");
  robot.SetAnimation(Move::HEAVY_MOVE_2, "vantor");
  Run(12);
  robot.ChangeRobotPart(R_HANDS, "kordath", eLeague::BRONZE, eElement::NONE, true);
  robot.ChangeRobotPart(HEAD, "neckless", eLeague::BRONZE, eElement::NONE, false);
  Object* hand = robot.GetRobotTransform()->FindDescendant("R_Hand");
  EXPECT_EQ(MaterialOf(robot, "R_Hand").name, "kordath_hands_mat");
  EXPECT_EQ(hand->Parent()->Name(), "Robot R Hand");
  EXPECT_EQ(hand->Position(), hand->Parent()->Position()) << "it goes where the arm is now";
  EXPECT_TRUE(robot.GetRobotTransform()->FindDescendant("Neck")) << "the next head will look for it";

  robot.ChangeRobotPart(L_LEGS, "nobody", eLeague::GOLD, eElement::NONE, false);
  robot.ChangeRobotPart(MAX, "vantor", eLeague::GOLD, eElement::NONE, false);
  EXPECT_EQ(MaterialOf(robot, "L_Foot").name, "vantor_legs_mat");
  robot.DestroyRobot();
  robot.ChangeRobotPart(HEAD, "vantor", eLeague::GOLD, eElement::NONE, false);
  robot.ApplyEquippedColor();
  EXPECT_FALSE(robot.GetRobotTransform());
}

TEST_F(CustomRobotTest, IsPainted) {
  CustomRobot robot("Vantor", "byor_arena");
  robot.SetPaintcolor(eRobotBodyColorOptions::THIRD_COLOR, {1, 1, 1, 0.5f});
  const auto& materials = robot.GetRobotTransform()->FindDescendant("Head")->Get<MeshRenderer>()->SharedMaterials();
  EXPECT_EQ(materials[0]->GetColor("_ThirdColor"), (Color{0.75f, 0.75f, 0.75f, 0.5f}));
  EXPECT_EQ(materials[0]->GetFloat("_ThirdColorMultiplier"), 1);
  EXPECT_EQ(materials[0]->GetFloat("_FirstColorMultiplier"), 0);
  EXPECT_FALSE(materials[1]->Has("_ThirdColor")) << "lamps keep their light";
  robot.SetTextureType(eTextureType::MATTE);
  EXPECT_TRUE(materials[0]->IsKeywordOn("MATTE"));
  EXPECT_FALSE(materials[0]->IsKeywordOn("METALLIC"));

  robot.ChangeSelection(HEAD, L_HANDS, false);
  robot.ChangeSelection(L_HANDS, R_HANDS, false);
  EXPECT_FALSE(MaterialOf(robot, "L_Hand").IsKeywordOn("OUTLINE_OVERLAY"));
  EXPECT_TRUE(MaterialOf(robot, "R_Clavicle").IsKeywordOn("OUTLINE_OVERLAY"));
  robot.ChangeSelection(R_HANDS, R_HANDS, true);
  EXPECT_FALSE(MaterialOf(robot, "R_Clavicle").IsKeywordOn("OUTLINE_OVERLAY"));
}

TEST_F(CustomRobotTest, ShowsMovesAndThenIdles) {
  CustomRobot robot("hexley", "byor_arena");
  auto& player = *robot.GetRobotTransform()->Get<ClipPlayer>();
  const std::tuple<eCustomRobotAnimTypes, const char*, const char*> moves[] = {
      {Move::SPECIAL_MOVE_3, "KORDATH", "kordath_specialmove1"},
      {Move::HEAVY_MOVE_1, "vantor", "leftuppercut"},
      {Move::HEAVY_MOVE_2, "vantor", "aggressiverightpunch"},
      {Move::WIN, "ruvuzod", "ruvuzod_win"},
      {Move::RIPOFF, "nobody", "byorinstance"},
  };
  for (const auto& [move, owner, clip] : moves) {
    robot.SetAnimation(move, owner);
    EXPECT_TRUE(player.IsPlaying(clip)) << clip;
  }
  robot.SetAnimation(Move::HEAVY_MOVE_3, "vantor");
  const auto vantors = player.State("powerfulrighthook")->GetClip();
  robot.SetAnimation(Move::HEAVY_MOVE_3, "ruvuzod");
  EXPECT_NE(player.State("powerfulrighthook")->GetClip(), vantors) << "that one has the moves of all";
  for (int i = 0; i < 120; ++i) {
    Run(1);
    robot.Update();
  }
  EXPECT_TRUE(player.IsPlaying("byorinstance"));
}

}  // namespace

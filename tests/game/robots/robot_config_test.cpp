#include "game/robots/model/robot_config.h"

#include "engine/animation/clip_player.h"
#include "engine/core/world.h"
#include "engine/physics/rigid_body.h"
#include "engine/render/mesh_renderer.h"
#include "game/fight/clip_events/torn_part.h"
#include "game/robots/model/animate_parts.h"
#include "game/robots/model/intro_part_animation_data.h"
#include "game/robots/model/normal_robot_config.h"
#include "game/robots/model/prefight_animation_events.h"
#include "game/robots/model/robot_bones.h"
#include "game/robots/robot_info.h"
#include "game/state/fight_analysis_data.h"
#include "game/state/globals.h"
#include "game/state/upper_game.h"
#include "tests/game/robots/catalogue.h"

namespace {

using enum CharacterState;
using Scene = eGameAnimationCategoryMode;

class RobotConfigTest : public CatalogueTest {
 protected:
  RobotConfigTest() { Catalogue(); }

  static std::shared_ptr<RobotConfig> Stock(const std::string& name, Scene scene = Scene::NORMAL_GAMEPLAY,
                                            const FighterOptions& options = {}) {
    return RobotConfig::Make(std::make_shared<RobotInfo>(name), "byor_arena", scene, options);
  }
  /// All parts are vantor's but the left arm, which is missing; all moves are hexley's.
  static std::shared_ptr<RobotInfo> Built() {
    auto info = std::make_shared<RobotInfo>("custom_robot_1_2");
    info->CustomRobotData = std::make_shared<CustomRobotData>();
    info->CustomRobotData->m_custom_robot_part_info.fill("vantor");
    info->CustomRobotData->m_custom_robot_part_info[3].clear();
    info->CustomRobotData->m_custom_robot_anim_info.fill("hexley");
    return info;
  }
  static ClipPlayer& Clips(const RobotConfig& robot) { return *robot.Torso->Get<ClipPlayer>(); }
  static std::vector<std::string> MissingClips(const RobotConfig& robot) {
    std::vector<std::string> missing;
    for (const auto* names : {&robot.UniqueAnimNames, &robot.UniqueReactionNames}) {
      for (const auto& [state, name] : *names) {
        if (!Clips(robot).State(name)) missing.push_back(name);
      }
    }
    return missing;
  }
  static const Material& MaterialOf(const RobotConfig& robot, const char* piece, size_t part = 0) {
    return *robot.Torso->FindDescendant(piece)->Get<MeshRenderer>()->SharedMaterials().at(part);
  }
};

TEST_F(RobotConfigTest, FightersKnowTheirMovesAndWhatTheOthersDoToThem) {
  const auto info = Built();
  info->CustomRobotData->m_custom_robot_anim_info[2] = "kordath";  // the second special move
  info->CustomRobotData->m_custom_robot_anim_info[6] = "vantor";   // the first heavy move with owners
  const auto built = RobotConfig::Make(info, "byor_arena", Scene::NORMAL_GAMEPLAY);
  const auto grimbolt = Stock("grimbolt");
  EXPECT_EQ(built->UniqueAnimNames[SpecialMove2], "kordath_specialmove1");
  EXPECT_EQ(grimbolt->UniqueAnimNames[SpecialMove2Fail], "grimbolt_specialmove2fail");
  built->LoadUniqueReactionInfo(*grimbolt);
  built->LoadUniqueReactions();
  grimbolt->LoadUniqueReactionInfo(*built);
  grimbolt->LoadUniqueReactions();
  EXPECT_EQ(built->UniqueReactionNames[SpecialMove3BlockReaction], "grimbolt_specialmove3blockreaction");
  EXPECT_EQ(grimbolt->UniqueReactionNames.size(), 7u);
  for (const auto& robot : {built, grimbolt}) {
    EXPECT_EQ(MissingClips(*robot), std::vector<std::string>());
    for (const char* name : {"leftpunchreaction", "getup", "knockdown", "infighttaunt", "doubleuppercut"}) {
      EXPECT_TRUE(Clips(*robot).State(name)) << name;
    }
    EXPECT_TRUE(Clips(*robot).IsPlaying("stance"));
  }
  const auto heavy = [](const RobotConfig& robot) { return Clips(robot).State("aggressiverightpunch")->GetClip(); };
  EXPECT_NE(heavy(*built), heavy(*grimbolt)) << "it bought vantor's own";
}

TEST_F(RobotConfigTest, TundrelMovesAndFallsApartOnASkeletonOfItsOwn) {
  const auto tundrel = Stock("tundrel"), vantor = Stock("vantor");
  tundrel->LoadUniqueReactionInfo(*vantor);
  tundrel->LoadUniqueReactions();
  for (const char* clip : {"stance", "rightpunch", "powerfulturbo", "knockdown", "infighttaunt", "tundrel_win",
                           "vantor_specialmove1reaction", "vantor_specialmove1blockreaction"}) {
    const ClipState* state = Clips(*tundrel).State(clip);
    ASSERT_TRUE(state) << clip;
    EXPECT_EQ(state->GetClip()->hips, "Tundrel") << clip;
  }
  World::Get().RunFrame(1.0 / 30);
  EXPECT_LT(RobotBones::Find(*tundrel->Torso, "R Hand")->Position().y, 0.5f) << "it stands on its knuckles";

  constexpr const char* kArm[] = {"L Clavicle", "L UpperArm", "L Forearm", "L Hand"};
  const RigidBody* arm = TearOff(*tundrel->Torso, kArm);
  ASSERT_TRUE(arm);
  EXPECT_EQ(arm->object->GetAllBelow<CharacterJoint>().size(), 3u) << "in one piece";
  EXPECT_FALSE(tundrel->L_Arm->IsActive());
}

TEST_F(RobotConfigTest, EachHeadWearsAHat) {
  Globals::bIsChristmaxFestivalFlag = true;
  for (const auto& [name, bones] : {std::pair("tundrel", "Tundrel Head"), {"brackmoor", "Head 2,Robot Head"}}) {
    const auto robot = Stock(name, Scene::NONE);
    dynamic_cast<NormalRobotConfig&>(*robot).LoadChristmaxDecorationHat();
    std::string heads;
    float places = 0;
    for (const MeshRenderer* mesh : robot->Neck->GetAllBelow<MeshRenderer>()) {
      if (mesh->GetMesh() != LoadAsset<Mesh>("robots/festive_hat")) continue;
      heads += (heads.empty() ? "" : ",") + mesh->object->Parent()->Name();
      places += mesh->object->Position().x;
    }
    EXPECT_EQ(heads, bones);
    EXPECT_NEAR(places, 0, 1e-4) << "two heads stand on both sides of the neck";
  }
  Globals::bIsChristmaxFestivalFlag = false;
}

TEST_F(RobotConfigTest, PaintDependsOnTheKindOfRobot) {
  const auto paint = [](RobotInfo& info) {
    for (int i = 0; i < 3; ++i) {
      const auto option = static_cast<eRobotBodyColorOptions>(i);
      info.m_objRobotColorPackInfo.GetSelectedColorProperties(option) = {option, COLOR_PACK_ID::COMMON_COLOR_PACK_2,
                                                                         i + 1};
    }
  };
  const auto built = Built();
  const auto stock = std::make_shared<RobotInfo>("vantor");
  paint(*built);
  paint(*stock);
  const Color blue = stock->m_objRobotColorPackInfo.MainColor();
  const auto first = RobotConfig::Make(stock, "byor_arena", Scene::NONE);
  const auto second = RobotConfig::Make(built, "byor_arena", Scene::NONE);
  EXPECT_EQ(MaterialOf(*first, "Head").GetColor("_Color"), blue);
  EXPECT_FLOAT_EQ(MaterialOf(*second, "Head").GetColor("_Color").b, blue.b * 0.75f);
  EXPECT_EQ(MaterialOf(*first, "Head", 1).GetColor("_Color"), stock->m_objRobotColorPackInfo.ThirdColor());
  EXPECT_FALSE(MaterialOf(*second, "L_Hand").Has("_Color")) << "the bare skeleton is not painted";
}

TEST_F(RobotConfigTest, ShowsOneTintAtATime) {
  const auto robot = Stock("vantor", Scene::NONE);
  robot->ApplyTappableBuffColor(eTappableBuff::DOUBLE_DAMAGE);
  EXPECT_EQ(MaterialOf(*robot, "L_Hand").GetColor("_RimColor").r, 1);
  robot->ApplyBuffColor(eBuff::DEFENSE_PLUSPLUS);
  EXPECT_EQ(MaterialOf(*robot, "L_Hand").GetColor("_RimColor"), (Color{0, 0, 0, 1}));
  EXPECT_EQ(MaterialOf(*robot, "Pelvis").GetColor("_RimColor").r, 1);
  robot->ApplyBuffColor(eBuff::INVALID);
  EXPECT_EQ(MaterialOf(*robot, "Pelvis").GetColor("_RimColor").r, 1);
  robot->ResetBuffAllBodyDefaultColor();
  EXPECT_EQ(MaterialOf(*robot, "Pelvis").GetColor("_RimColor"), (Color{0, 0, 0, 1}));
}

TEST_F(RobotConfigTest, WeaponsAreHiddenUntilAMoveShowsThem) {
  const auto robot = Stock("quillon", Scene::NONE);
  const Object* sword = robot->Torso->FindDescendant("Robot R Hand Weapon Dummy");
  ASSERT_TRUE(sword);
  EXPECT_FALSE(sword->IsActive());
  robot->ShowWeapons(eWeaponBodyPart::All);
  EXPECT_TRUE(sword->IsActive());
  robot->HideWeapons(eWeaponBodyPart::All);
  EXPECT_TRUE(sword->IsActive()) << "one at a time";
  robot->HideWeapons(eWeaponBodyPart::R_Hand);
  EXPECT_FALSE(sword->IsActive());
  robot->ShowSpike(eWeaponBodyPart::L_Hand);  // it has none
}

TEST_F(RobotConfigTest, LampsGoOnAndOff) {
  for (const auto& [name, lamp] : {std::pair("ormund", "Lantern"), {"quantum", "Charge"}}) {
    const auto robot = Stock(name);
    const Object* light = robot->Torso->FindDescendant(lamp);
    for (const auto& [state, isLit] : {std::pair("Light_Off", false), {"Light_On", true}}) {
      ASSERT_TRUE(robot->Pelvis->Get<ClipPlayer>()->Play(robot->LightAnimNames[state])) << name;
      for (int i = 0; i < 15; ++i) World::Get().RunFrame(1.0 / 30);
      EXPECT_EQ(light->LocalScale().x > 0.9f, isLit) << name;
    }
    EXPECT_TRUE(robot->Pelvis->Get<ClipPlayer>()->Play(robot->LightAnimNames["Light_Glow"])) << name;
  }
}

TEST_F(RobotConfigTest, TheLastBossCopiesAPlayerWithoutParts) {
  FightAnalysisData::Instance().m_eFightModePlayed = eGameModes::TOURNAMENT;
  UpperGame::IsItVorivFight = [] { return true; };
  Globals::playerRobot = std::make_shared<RobotInfo>("vantor");
  EXPECT_EQ(Stock("kordath", Scene::NONE)->Robot_Name, "kordath") << "vantor has parts";
  Globals::playerRobot = std::make_shared<RobotInfo>("ravelin");
  const auto boss = RobotConfig::Make(Built(), "byor_arena", Scene::NORMAL_GAMEPLAY, {.isAnimatedParts = true});
  EXPECT_EQ(boss->UniqueAnimNames[Win], "ravelin_win");
  const auto& suitUp = *boss->Torso->Get<AnimateParts>();
  ASSERT_EQ(suitUp.newParts.size(), 22u);
  ASSERT_EQ(suitUp.tempParts.size(), 23u);
  for (size_t i = 0; i < suitUp.newParts.size(); ++i) {
    EXPECT_EQ(suitUp.oldParts[i]->Name(), suitUp.newParts[i]->Name());
    EXPECT_EQ(suitUp.oldParts[i]->Parent(), suitUp.newParts[i]->Parent());
    EXPECT_EQ(suitUp.newParts[i]->Get<MeshRenderer>()->SharedMaterial()->name.substr(0, 8), "ravelin_");
    EXPECT_GT(suitUp.tempParts[i + 1]->Position().y, 99);
  }
}

TEST_F(RobotConfigTest, PresentsItselfWithoutAnEnd) {
  const auto robot = Stock("hexley", Scene::PREFIGHT);
  const auto other = Stock("vantor", Scene::PREFIGHT);
  robot->Torso->Add<PrefightAnimationEvents>();
  ClipState* entry = Clips(*robot).Play("prefight_entry2_flip");
  ASSERT_TRUE(entry);
  EXPECT_EQ(entry->GetClip()->Events().size(), 1u) << "both robots share the clip";
  for (int i = 0; i <= entry->GetClip()->frames + 1; ++i) World::Get().RunFrame(1.0 / 30);
  EXPECT_TRUE(Clips(*robot).IsPlaying("prefight_entry2_loop_flip"));
}

TEST_F(RobotConfigTest, PutsOnItsPartsDuringItsIntro) {
  const auto& intros = IntroPartAnimationData::Instance();
  EXPECT_EQ(intros.GetFrameData("kordath_intro").endFrame, intros.GetFrameData("kordath").endFrame);
  EXPECT_GT(intros.GetFrameData("kordath").startFrame, 0);
  for (const std::string late : {"anubis", "vesuvius", "morvath"}) {
    const auto intro = LoadAsset<ClipHolder>("robots_ab/" + late + "/animation/unique/robot@" + late + "_intro");
    ASSERT_TRUE(intro) << late;
    EXPECT_GE(intro->clips.front()->frames, intros.GetFrameData(late).endFrame + 51) << late;
  }
  EXPECT_EQ(Errors(), "");
  EXPECT_EQ(intros.GetFrameData("nobody_intro").freezeFrame, 10);
  EXPECT_NE(Errors(), "");
}

}  // namespace

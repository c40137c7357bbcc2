#include "game/robots/model/normal_robot_config.h"

#include "engine/content/content_check.h"
#include "engine/render/mesh_renderer.h"
#include "engine/scene/template.h"
#include "game/assets/asset_bundles.h"
#include "game/robots/built_robots.h"
#include "game/robots/model/animate_parts.h"
#include "game/robots/model/custom_robot.h"
#include "game/robots/model/robot_bones.h"
#include "game/robots/robot_info.h"
#include "game/state/globals.h"
#include "game/state/globals_robots.h"
#include "game/state/labels/globals_text.h"
#include "game/state/utility_scene.h"

using enum CharacterState;

namespace {

constexpr const char* kFestiveHat = "robots/festive_hat";

const ContentQuestions s_questions([](ContentCheck& check) { check.WantsAsset<Template>(kFestiveHat); });

/// Puts the hat on the head around `middle`, all in the space of the mesh. Most of the head counts: horns and antennas
/// stand out.
void FitHat(Object& hat, const Mesh& heads, float middle) {
  std::vector<glm::vec3> corners = heads.Positions();
  std::erase_if(corners, [middle](const glm::vec3& corner) { return corner.x * middle < 0; });  // of the other head
  const auto most = [&corners](size_t percent, auto&& measure) {
    std::vector<float> sizes;
    for (const glm::vec3& corner : corners) sizes.push_back(measure(corner));
    const auto place = sizes.begin() + static_cast<std::ptrdiff_t>(sizes.size() * percent / 100);
    std::nth_element(sizes.begin(), place, sizes.end());
    return *place;
  };
  hat.SetLocalPosition({middle, most(95, [](const glm::vec3& corner) { return corner.y; }), 0});
  hat.SetLocalScale(glm::vec3(2 * most(90, [&](const glm::vec3& corner) { return std::abs(corner.x - middle); })));
}

/// From a bone of an arm or leg down to the next joint.
float LengthOf(const Object& bone) {
  const auto children = bone.Children();
  const auto joint = std::ranges::find_if(children, [](const Object* child) { return !child->Get<MeshRenderer>(); });
  return joint == children.end() ? 0 : -(*joint)->LocalPosition().y;
}

/// A bare skeleton within the robot, which its parts will cover.
void AddSkeleton(Object& robot) {
  const CustomRobot frame("byor_arena");
  Object* skeleton = frame.GetRobotTransform();
  if (!skeleton) return;
  auto* suitUp = robot.Add<AnimateParts>();
  for (MeshRenderer* mesh : robot.GetAllBelow<MeshRenderer>()) {
    Object* piece = skeleton->FindDescendant(mesh->object->Name());
    if (!piece) continue;
    Object* bone = mesh->object->Parent();
    const float length = LengthOf(*piece->Parent());
    if (length > 0) piece->SetLocalScale({1, LengthOf(*bone) / length, 1});
    piece->SetParent(bone, false);
    piece->SetLayerOfTree(mesh->object->Layer());
    suitUp->AddPart(*piece, *mesh->object);
  }
  skeleton->Destroy();
}

}  // namespace

NormalRobotConfig::NormalRobotConfig(std::shared_ptr<RobotInfo> info, const std::string& cubeMap,
                                     eGameAnimationCategoryMode category, const FighterOptions& options)
    : RobotConfig(std::move(info), eRobotPaintKind::STOCK_FIGHTER) {
  CustomRobot model(m_objRobotInfo->m_strRobotName, cubeMap, options.element, options.elementalRobotName, false);
  model.SetName(Robot_Name);
  if (options.isAnimatedParts && model.GetRobotTransform()) AddSkeleton(*model.GetRobotTransform());
  SetUp(model.GetRobotTransform(), category);
}

std::map<CharacterState, std::string> NormalRobotConfig::NameUniqueAnims() const {
  std::map<CharacterState, std::string> names;
  for (int state = static_cast<int>(Intro); state <= static_cast<int>(RipOffFail); ++state) {
    const auto move = static_cast<CharacterState>(state);
    names[move] = Robot_Name + "_" + Globals::ToLower(NameOf(move));
  }
  return names;
}

std::string NormalRobotConfig::OwnerOfHeavyMove(const std::string& /*move*/) const {
  return Globals::IsDifferentBones(Robot_Name) ? Globals::GetAnimName(Robot_Name)
                                               : Globals::HeavyMovesAreOf(Robot_Name);
}

void NormalRobotConfig::ApplyBuffColor(eBuff eEquippedBuff) {
  using enum eBuff;
  struct Tint {
    eBuff buff;
    const char* materials;  // "" for all
    float r, g, b;
  };
  constexpr Tint kTints[] = {
      {DAMAGE_PLUSPLUS, "_hands", 255, 25, 0},
      {DAMAGE_PLUS, "_hands", 255, 135, 0},
      {DEFENSE_PLUSPLUS, "_torso", 255, 230, 0},
      {DEFENSE_PLUS, "_torso", 255, 255, 155},
      {COINS_PLUSPLUS, "", 0, 0, 0},
      {COINS_PLUS, "", 0, 0, 0},
      {REPAIR_PLUSPLUS, "", 0, 200, 0},
      {REPAIR_PLUS, "", 0, 125, 0},
      {BOOST_PLUSPLUS, "", 0, 50, 255},
      {BOOST_PLUS, "", 0, 210, 255},
  };
  for (const Tint& tint : kTints) {
    if (tint.buff == eEquippedBuff) SetTint(tint.materials, {tint.r / 255, tint.g / 255, tint.b / 255, 1});
  }
}

void NormalRobotConfig::ChangeRobotTexture(eRobotStage eRstage) {
  // Which look each part has: head, hands, torso and legs.
  constexpr std::string_view kLooks[] = {"0000", "0100", "0110", "1111", "1211", "1221", "1222", "2222"};
  const std::string_view looks = kLooks[static_cast<size_t>(eRstage)];
  const RobotPaint::Meshes* parts[] = {&m_paint.HeadPartUpgrade, &m_paint.HandsPartUpgrade, &m_paint.TorsoPartUpgrade,
                                       &m_paint.LegsPartUpgrade};
  for (size_t i = 0; i < std::size(parts); ++i) {
    for (const MeshRenderer* mesh : *parts[i]) {
      if (!mesh) continue;
      for (const char look : {'0', '1', '2'}) {
        const bool hasLook = mesh->object->Name().find({'_', look}) != std::string::npos;
        if (hasLook) mesh->object->SetActive(look == looks[i]);
      }
    }
  }
}

void NormalRobotConfig::LoadChristmaxDecorationHat() {
  if (!Globals::bIsChristmaxFestivalFlag || !Neck) return;
  auto hat = AssetBundles::LoadResource<Template>(fmt::format("robots_ab/{0}/x-mas_hats/{0}_hat", Robot_Name));
  if (!hat) hat = LoadAsset<Template>(kFestiveHat);
  Object* head = RobotBones::Find(*Torso, "Head");
  const MeshRenderer* mesh = head ? head->GetBelow<MeshRenderer>() : nullptr;
  if (!hat || !mesh) return;
  // Two heads are one mesh, with its joint between them.
  Object* second = head->FindDescendant("Head 2");
  const float apart = second ? second->LocalPosition().x : 0;
  for (Object* bone : {head, second}) {
    if (!bone) continue;
    Object* worn = Object::Copy(hat->Root(), head);
    FitHat(*worn, *mesh->GetMesh(), bone == second ? apart : -apart);
    worn->SetParent(bone);
    Utility::SetRobotLightProbes(worn, true);
  }
}

#include "game/robots/model/normal_robot_config.h"

#include "engine/render/mesh_renderer.h"
#include "game/robots/built_robots.h"
#include "game/robots/model/animate_parts.h"
#include "game/robots/model/custom_robot.h"
#include "game/robots/robot_info.h"
#include "game/state/globals_robots.h"
#include "game/state/labels/globals_text.h"

using enum CharacterState;

namespace {

/// A bare skeleton within the robot, which its parts will cover.
void AddSkeleton(Object& robot) {
  const CustomRobot frame("byor_arena");
  Object* skeleton = frame.GetRobotTransform();
  if (!skeleton) return;
  auto* suitUp = robot.Add<AnimateParts>();
  for (MeshRenderer* mesh : robot.GetAllBelow<MeshRenderer>()) {
    Object* piece = skeleton->FindDescendant(mesh->object->Name());
    if (!piece) continue;
    piece->SetParent(mesh->object->Parent(), false);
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

#include "game/robots/model/robot_config.h"

#include "engine/animation/clip_player.h"
#include "game/robots/built_robots.h"
#include "game/robots/model/animate_parts.h"
#include "game/robots/model/new_custom_robot_config.h"
#include "game/robots/model/normal_robot_config.h"
#include "game/robots/model/robot_bones.h"
#include "game/robots/robot_info.h"
#include "game/state/globals.h"
#include "game/state/upper_game.h"

namespace {

// By eWeaponBodyPart.
constexpr const char* kWeapons[] = {
    "Robot R Hand Weapon Dummy",     "Robot L Hand Weapon Dummy", "Robot R Clavicle Weapon Dummy",
    "Robot L Clavicle Weapon Dummy", "UpperSpine Weapon Dummy",   "Robot L Forearm Weapon Dummy",
    "Robot Spine2 Weapon Dummy",     "Robot Head Weapon Dummy",   "Robot Torso Weapon Dummy",
    "Robot R Calf Weapon Dummy",     "Robot L Calf Weapon Dummy"};
constexpr const char* kSpikes[] = {"Robot R Hand Spike Dummy", "Robot L Hand Spike Dummy"};

void SetActive(Object* object, bool isActive) {
  if (object) object->SetActive(isActive);
}

}  // namespace

std::shared_ptr<RobotConfig> RobotConfig::Make(std::shared_ptr<RobotInfo> info, const std::string& cubeMap,
                                               eGameAnimationCategoryMode category, FighterOptions options) {
  const bool isCopy = Globals::IsCopyOfPlayerRobot(*info);
  if (isCopy) {
    options.element = UpperGame::GetFight().tier == 3 ? eElement::DARKMATTER : eElement::ELECTRIC;
    options.elementalRobotName = Globals::playerRobot->m_strRobotName;
  }
  if (info->m_bIsCustomRobot && !isCopy) {
    return std::make_shared<NewCustomRobotConfig>(std::move(info), cubeMap, category, options);
  }
  return std::make_shared<NormalRobotConfig>(std::move(info), cubeMap, category, options);
}

RobotConfig::RobotConfig(std::shared_ptr<RobotInfo> info, eRobotPaintKind paintKind)
    : Robot_Name(Globals::IsCopyOfPlayerRobot(*info) ? Globals::playerRobot->m_strRobotName : info->m_strRobotName),
      m_objRobotInfo(std::move(info)),
      m_paint(paintKind) {
  if (Robot_Name == "ftue_vantor") Robot_Name = "vantor";  // of the first tutorial
}

void RobotConfig::SetUp(Object* robot, eGameAnimationCategoryMode category) {
  if (!robot) return;
  Torso = robot;
  Pelvis = robot->ChildAt(0);
  Neck = RobotBones::Find(*robot, "Neck");
  L_Arm = RobotBones::Find(*robot, "L Clavicle");
  R_Arm = RobotBones::Find(*robot, "R Clavicle");
  L_Leg = RobotBones::Find(*robot, "L Thigh");
  R_Leg = RobotBones::Find(*robot, "R Thigh");
  std::ranges::transform(kWeapons, m_weapons.begin(), [&](const char* name) { return robot->FindDescendant(name); });
  std::ranges::transform(kSpikes, m_spikes.begin(), [&](const char* name) { return robot->FindDescendant(name); });
  HideAllWeapons();
  HideAllSpike();

  m_paint.UpdateMeshRenderers(*robot);
  m_paint.Apply(m_objRobotInfo->m_objRobotColorPackInfo);
  LoadAnimations(category);
  if (auto* suitUp = robot->Get<AnimateParts>()) suitUp->MakeFlyingParts();
}

// ---- Weapons ----

void RobotConfig::ShowWeapons(eWeaponBodyPart part) {
  for (size_t i = 0; i < m_weapons.size(); ++i) {
    if (part == eWeaponBodyPart::All || part == static_cast<eWeaponBodyPart>(i)) SetActive(m_weapons[i], true);
  }
}

void RobotConfig::HideWeapons(eWeaponBodyPart part) {
  if (part < eWeaponBodyPart::All) SetActive(m_weapons.at(static_cast<size_t>(part)), false);
}

void RobotConfig::HideAllWeapons() {
  for (Object* weapon : m_weapons) SetActive(weapon, false);
}

void RobotConfig::ShowSpike(eWeaponBodyPart part) {
  if (part <= eWeaponBodyPart::L_Hand) SetActive(m_spikes.at(static_cast<size_t>(part)), true);
}

void RobotConfig::HideSpike(eWeaponBodyPart part) {
  if (part <= eWeaponBodyPart::L_Hand) SetActive(m_spikes.at(static_cast<size_t>(part)), false);
}

void RobotConfig::HideAllSpike() {
  for (Object* spike : m_spikes) SetActive(spike, false);
}

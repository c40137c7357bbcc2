#pragma once
#include <map>
#include <memory>
#include <string>

#include "game/state/game_enums.h"

class RobotInfo;

NAMED_ENUM(eWeaponBodyPart, R_Hand, L_Hand, R_Clavicle, L_Clavicle, UpperSpine, L_Forearm, Spine2, Head, Torso, R_Leg,
           L_Leg, All)

/// The model of a robot in a fight: its names of clips and its weapons.
class RobotConfig {
 public:
  virtual ~RobotConfig() = default;

  std::string Robot_Name;
  std::shared_ptr<RobotInfo> m_objRobotInfo;
  std::map<CharacterState, std::string> UniqueAnimNames;
  std::map<CharacterState, std::string> UniqueReactionNames;
  std::map<std::string, std::string> LightAnimNames;

  void ShowWeapons(eWeaponBodyPart /*part*/) {}
  void HideAllWeapons() {}
};

#pragma once
#include <string_view>

#include "game/state/game_enums.h"

/// The ability of one robot with its numbers, as the fight works with them. Which numbers count depends on the ability.
struct RobotAbilityValues {
  /// Takes the numbers from a text like "12|0.5|4". Those that the ability doesn't have, or the text lacks, stay.
  void LoadValues(std::string_view values, eRobotAbility ability);

  float m_primaryVal = 0;    ///< of the simple abilities: a damage factor, seconds or points of the gauge
  float m_secondaryVal = 0;  ///< their second number
  eRobotAbility m_eRobotAbility = eRobotAbility::None;
  int m_iHPLimit = 0;             ///< percent of health below which an invincible robot doesn't fall
  int m_iTimeInSecs = 0;          ///< how long the effect lasts
  int m_iPlayerHitCntFactor = 0;  ///< how many of the robot's own hits bring it on
  int m_iPlayerHitCnt = 0;
  int m_iOppHitCnt = 0;       ///< every so many hits bring it on; for an invincible robot, those that heal it
  int m_iHPIncreaseFact = 0;  ///< percent of health that they heal
  int m_iPlayCnt = 0;         ///< times in one fight
  float m_fProbability = 0;   ///< 1 is always
  float m_factor = 0;         ///< of damage
};

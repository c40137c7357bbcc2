#pragma once
#include <array>
#include <string>

#include "game/robots/aps.h"
#include "game/state/game_enums.h"

/// A robot that was built from parts: by the player, or by the game for an opponent. Parts and moves are named by the
/// robots from which they come. What is said of leagues, elements and strength holds for the copies that the player
/// owns.
class CustomRobotData {
 public:
  static constexpr size_t kParts = static_cast<size_t>(eBodyPartType::MAX);
  static constexpr size_t kMoves = static_cast<size_t>(eCustomRobotAnimTypes::MAX);

  CustomRobotData() {
    m_custom_robot_part_index.fill(-1);
    m_custom_robot_part_element.fill(eElement::NONE);
  }

  /// "custom_robot_1_2" for the first tier and slot 2: the name under which the rest of the game knows it.
  std::string CustomRobotName() const;
  /// Takes strength, leagues and elements from the player's copies of the parts.
  void CalculateAPSnLeague();
  /// The strength that they give now.
  const APS& CustomRobotHPS();

  bool IsRobotCreationComplete() const { return GetTotalPartCount() == static_cast<int>(kParts); }
  int GetTotalPartCount() const;
  /// Stages of all parts, and seven for each league.
  int GetUpgradeCount() const;
  int GetSilverPartsCount() const { return CountOf(eLeague::SILVER); }
  int GetGoldPartsCount() const { return CountOf(eLeague::GOLD); }
  int GetPlatinumPartsCount() const { return CountOf(eLeague::PLATINUM); }
  int GetElementPartsCount() const { return GetTotalPartCount() - GetElementCount(eElement::NONE); }
  int GetElementCount(eElement element) const;
  /// The element of the first part that has one.
  eElement IsAnyPartElement() const;
  /// No part has another one.
  bool AllPartsElement(eElement element) const { return GetElementCount(element) == GetTotalPartCount(); }
  /// The one in which all six parts are, with all their upgrades; else NONE.
  eLeague GetFullyUpgradedLeague() const;
  /// Modules that another element takes; 0 while parts are missing.
  int GetConversionCost() const;
  /// For the slots without a move. Those whose move the catalogue doesn't know at the moment keep it.
  void FillMoves(const std::string& move);

  eTier m_custom_robot_tier = eTier::UW1;
  int m_custom_robot_slot = 0;
  std::string m_custom_robot_display_name;
  APS m_custom_robot_HPS;
  // By eBodyPartType.
  std::array<std::string, kParts> m_custom_robot_part_info;  ///< empty: no part
  std::array<int, kParts> m_custom_robot_part_index;         ///< of the player's copy, or -1
  std::array<eLeague, kParts> m_custom_robot_part_league = {};
  std::array<eElement, kParts> m_custom_robot_part_element;
  /// By eCustomRobotAnimTypes.
  std::array<std::string, kMoves> m_custom_robot_anim_info;

 private:
  friend class CustomRobotHandler;
  int CountOf(eLeague league) const;

  // Robots that the catalogue did not know when the save was read. They are written back if nothing takes their place.
  std::array<std::string, kParts> m_unknownParts;
  std::array<std::string, kMoves> m_unknownMoves;
};

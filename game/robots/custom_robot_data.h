#pragma once
#include <array>
#include <string>

#include "game/robots/aps.h"
#include "game/state/game_enums.h"

/// A robot that was built from parts: by the player, or by the game for an opponent. Parts and moves are named by the
/// robots from which they come.
class CustomRobotData {
 public:
  static constexpr size_t kParts = static_cast<size_t>(eBodyPartType::MAX);
  static constexpr size_t kMoves = static_cast<size_t>(eCustomRobotAnimTypes::MAX);

  /// "custom_robot_1_2" for the first tier and slot 2: the name under which the rest of the game knows it.
  std::string CustomRobotName() const;
  bool IsRobotCreationComplete() const;
  /// The element of the first part that has one.
  eElement IsAnyPartElement() const;

  eTier m_custom_robot_tier = eTier::UW1;
  int m_custom_robot_slot = 0;
  std::string m_custom_robot_display_name;
  APS m_custom_robot_HPS;
  // By eBodyPartType.
  std::array<std::string, kParts> m_custom_robot_part_info;                      ///< empty: no part
  std::array<int, kParts> m_custom_robot_part_index = {-1, -1, -1, -1, -1, -1};  ///< which of the player's copies
  std::array<eLeague, kParts> m_custom_robot_part_league = {};                   ///< BRONZE
  std::array<eElement, kParts> m_custom_robot_part_element;
  /// By eCustomRobotAnimTypes.
  std::array<std::string, kMoves> m_custom_robot_anim_info;

  CustomRobotData() { m_custom_robot_part_element.fill(eElement::NONE); }
};

#pragma once
#include <array>
#include <string>

#include "game/robots/aps.h"
#include "game/state/game_enums.h"

class TableLine;

/// A robot that offers sell ready-made from parts of the catalogue.
struct RobotOfferInfo {
  static constexpr size_t kParts = static_cast<size_t>(eBodyPartType::MAX);

  /// From this column on a robot and a league for each part: "kordath,GOLD" or "kordath,ELEMENTAL-ICE". Throws when the
  /// catalogue has no such part.
  RobotOfferInfo(const TableLine& line, size_t firstColumn);

  /// The player gets the parts, and the robot that is built from them under this name. Answers its slot; -1: none was
  /// free, so he got only the parts.
  int Give(const std::string& name) const;
  /// Of the first part that has one.
  eElement GetElement() const;

  // By eBodyPartType.
  std::array<std::string, kParts> m_arrParts;  ///< robots whose parts these are
  std::array<eLeague, kParts> m_arrPartLeague = {};
  std::array<eElement, kParts> m_arrPartElement = {};

  int m_iCost = 0;        ///< cash for all parts
  int m_iRankOfEach = 0;  ///< the ranks of the new parts, added
  APS m_objAPS;           ///< their strength together
};

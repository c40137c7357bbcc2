#pragma once
#include <map>
#include <string>
#include <vector>

#include "game/state/catalogue/starter_pack_item.h"

class TableLine;

/// Reads what packs of the store hold. Their tables name parts and moves by ids, which two more tables in the same
/// folder explain.
class PackItems {
 public:
  /// "custompack"
  explicit PackItems(const std::string& folder);

  /// Up to eight things from this column on, each with its type, quantity and what it is. Throws when one of them
  /// can't be had.
  std::vector<StarterPackItem> Read(const TableLine& line, size_t firstColumn) const;
  static constexpr size_t kColumns = 3 * 8;

 private:
  using Table = std::map<std::string, std::vector<std::string>>;
  std::vector<std::string> ReadInfo(eStaterPackItemType type, const std::string& info) const;

  // By ids in capitals.
  Table m_dictParts;       ///< body part, robot, league, element
  Table m_dictAnimations;  ///< move, robot
};

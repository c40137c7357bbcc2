#pragma once
#include <initializer_list>
#include <string>

#include "engine/core/ordered_map.h"

namespace QV_Async {

class Attributes;

/// What records of a player's and of a clan's numbers have in common.
class ScoreRecord {
 public:
  int rank = 0, level = 0;
  int wins = 0, losses = 0, played = 0;
  int aWins = 0, aLosses = 0;  ///< of fights that he, or a member, began
  int pWins = 0, pLosses = 0;  ///< of those that others began
  std::string country;
  double latitude = 0, longitude = 0;
  double xp = 0, hp = 0, rp = 0;
  double x1 = 0, x2 = 0, x3 = 0, x4 = 0, x5 = 0;

 protected:
  /// Takes over what is known. Whole numbers stop where their member ends.
  void ReadScores(const Attributes& attributes, const OrderedMap<double>& scores);
  static void Take(const OrderedMap<double>& scores, std::initializer_list<std::pair<const char*, double*>> amounts);
  void DescribeScores(Members& m);
};

}  // namespace QV_Async

#pragma once
#include <map>
#include <string>

/// How often a player wins, by his way to box and the ranks of both robots. It knows that from fights: chances.txt
/// beside it is what `play_fights --chances` has written.
class Hand {
 public:
  /// "quick masher", or another way that the table's first line names.
  explicit Hand(const std::string& way);
  /// Of a win, 0 to 1.
  double Chance(double rank, double opponentsRank) const;

 private:
  using ByStrength = std::map<double, double>;  // the player's rank divided by his opponent's, and his chance
  std::map<double, ByStrength> m_byRank;        // of the opponent
};

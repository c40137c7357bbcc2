#pragma once
#include <optional>
#include <string>

#include "game/garage/parts/part_key.h"

class ChChallenge;
class CRobot;

/// What a challenge sells to a player who lacks the robot or part that its first condition asks for. It is cheaper than
/// in the garage's stores. Used by the screen of a challenge. Main thread only.
struct ChallengeOffer {
  /// Nothing: that condition asks for something else, or the catalogue has no such thing.
  static std::optional<ChallengeOffer> Find(const ChChallenge& challenge);
  /// `factor` as the price list has it: "0.75". An unusable one changes nothing, and nothing becomes free.
  static int Discounted(int price, const std::string& factor);

  const CRobot* robot = nullptr;  ///< null: it is the part
  PartKey part;
  // 0: it isn't sold for that.
  int cash = 0;
  int coins = 0;

  /// Takes the price, and gives and equips every robot and part that the conditions of the challenge ask for. False:
  /// the player hasn't enough.
  bool Buy(const ChChallenge& challenge, bool withCash) const;
};

#pragma once
#include <vector>

#include "game/career/upper_offers.h"

/// The rules by which players are offered a reward for a video before or after a fight: the tables
/// Admonetization/grind_users.txt and, for those who pay, Admonetization/paid_users.txt. Screens ask through
/// `UpperOffers::IsAdAvailable`. Main thread only.
class AdMonetizationHandler {
 public:
  static const AdMonetizationHandler& Instance();
  /// By the texts of the tables.
  AdMonetizationHandler(const std::string& grindUsers, const std::string& paidUsers);

  /// The first rule that fits, which may be switched off. With attempts it goes by all of a rule and by what the player
  /// has spent; without them by mode, fight and zone alone, and by whether he has ever paid.
  std::optional<AdMonetizationInfo> IsAdAvailable(const UpperOffers::AdQuestion& question) const;

 private:
  std::vector<AdMonetizationInfo> m_lstPaidUsers, m_lstGrindUsers;
};

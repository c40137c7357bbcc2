#pragma once
#include <vector>

/// The order in which the store shows packs of coins or cash: first those that cost at least as much as the player's
/// largest purchase, then the cheaper ones, the dearest first. `weightages` are the packs' prices in whole dollars.
std::vector<int> GetSortedCashIapIndex(const std::vector<int>& weightages, int largestPurchase);

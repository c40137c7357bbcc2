#include "game/store/screen/spend_order.h"

#include <algorithm>
#include <numeric>

std::vector<int> GetSortedCashIapIndex(const std::vector<int>& weightages, int largestPurchase) {
  std::vector<int> order(weightages.size());
  std::iota(order.begin(), order.end(), 0);
  if (largestPurchase <= 0 || order.empty()) return order;
  const auto isEnough = [=](int weightage) { return weightage >= largestPurchase; };
  const auto found = std::ranges::find_if(weightages, isEnough) - weightages.begin();
  const auto start = std::min(found, std::ssize(order) - 1);
  std::reverse(order.begin(), order.begin() + start);
  std::rotate(order.begin(), order.begin() + start, order.end());
  return order;
}

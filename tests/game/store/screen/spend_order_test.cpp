#include "game/store/screen/spend_order.h"

#include <gtest/gtest.h>

TEST(SpendOrder, BeginsWithWhatThePlayerPaysAndEndsWithTheCheapest) {
  using Order = std::vector<int>;
  const std::vector<int> dollars = {1, 2, 5, 10, 20, 50};
  const struct {
    int largestPurchase;
    Order order;
  } cases[] = {{0, {0, 1, 2, 3, 4, 5}}, {1, {0, 1, 2, 3, 4, 5}}, {5, {2, 3, 4, 5, 1, 0}}, {100, {5, 4, 3, 2, 1, 0}}};
  for (const auto& [largestPurchase, order] : cases) {
    EXPECT_EQ(GetSortedCashIapIndex(dollars, largestPurchase), order) << largestPurchase;
  }
  EXPECT_EQ(GetSortedCashIapIndex({}, 5), Order());
}

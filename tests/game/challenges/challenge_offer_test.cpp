#include "game/challenges/challenge_offer.h"

#include <gtest/gtest.h>

namespace {

TEST(ChallengeOffer, IsCheaperThanTheStoreButNeverFree) {
  struct Case {
    int price;
    const char* factor;
    int expected;
  };
  for (const auto& [price, factor, expected] :
       {Case{400, "0.75", 300}, Case{100, "0.333", 33}, Case{1, "0.75", 1}, Case{400, "", 400}, Case{400, "cheap", 400},
        Case{400, "-1", 400}, Case{400, "nan", 400}, Case{0, "0.75", 0}}) {
    EXPECT_EQ(ChallengeOffer::Discounted(price, factor), expected) << price << " at " << factor;
  }
}

}  // namespace

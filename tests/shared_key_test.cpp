#include "generated/shared_key.h"

#include <gtest/gtest.h>

TEST(SharedKey, HasTheLengthsTheCipherNeeds) {
  EXPECT_EQ(std::string_view(SharedKey).size(), 32u);
  EXPECT_EQ(std::string_view(SharedVector).size(), 16u);
}

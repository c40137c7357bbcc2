#include "device/store_account.h"

#include <gtest/gtest.h>

#include "engine/app/device_clock.h"
#include "tests/engine/storage/full_disk.h"

TEST(StoreAccountTest, PaysWhatIsLeftOfTheMonthlyAllowances) {
  DeviceClock::Set(DateTime(2027, 1, 31));
  const double allowance = StoreAccount::Dollars();
  ASSERT_GT(allowance, 5);
  EXPECT_FALSE(StoreAccount::Pay(allowance + 0.01));
  EXPECT_TRUE(StoreAccount::Pay(4.99));
  DeviceClock::Set(DateTime(2027, 2, 1));
  EXPECT_TRUE(StoreAccount::Pay(allowance + 2));
  DeviceClock::Set(DateTime(2027, 1, 31));
  EXPECT_FALSE(StoreAccount::Pay(allowance - 6.98));
  EXPECT_NEAR(StoreAccount::Dollars(), allowance - 6.99, 0.001);
}

TEST(StoreAccountTest, TakesNothingWhenTheDiskIsFull) {
  const double before = StoreAccount::Dollars();
  {
    const FullDisk full;
    EXPECT_FALSE(StoreAccount::Pay(4.99));
  }
  EXPECT_EQ(StoreAccount::Dollars(), before);
}

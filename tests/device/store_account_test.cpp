#include "device/store_account.h"

#include <gtest/gtest.h>

#include "device/app_store.h"
#include "device/dialogs.h"
#include "device/phone_memory.h"
#include "engine/app/device_clock.h"
#include "engine/app/window.h"
#include "engine/core/world.h"
#include "tests/engine/storage/full_disk.h"

static bool Pay(double dollars) {
  return StoreAccount::Pay(dollars, [] { return PhoneMemory().Save(); });
}

TEST(StoreAccountTest, PaysWhatIsLeftOfTheMonthlyAllowances) {
  DeviceClock::Set(DateTime(2027, 1, 31));
  const double allowance = StoreAccount::Dollars();
  ASSERT_GT(allowance, 5);
  EXPECT_FALSE(Pay(allowance + 0.01));
  EXPECT_TRUE(Pay(4.99));
  DeviceClock::Set(DateTime(2027, 2, 1));
  EXPECT_TRUE(Pay(allowance + 2));
  DeviceClock::Set(DateTime(2027, 1, 31));
  EXPECT_FALSE(Pay(allowance - 6.98));
  EXPECT_NEAR(StoreAccount::Dollars(), allowance - 6.99, 0.001);
}

TEST(StoreAccountTest, TakesNothingWhenTheDiskIsFull) {
  const double before = StoreAccount::Dollars();
  {
    const FullDisk full;
    EXPECT_FALSE(Pay(4.99));
  }
  EXPECT_EQ(StoreAccount::Dollars(), before);
}

TEST(StoreAccountTest, TakesNoMoneyWithoutGoods) {
  Window::Open(true);
  const double before = StoreAccount::Dollars();
  std::string answers;
  AppStore::Buy(AppStore::Products().front().id, [&](AppStore::Payment payment) { answers += NameOf(payment); });
  const auto frame = [] { World::Get().RunFrame(1.0 / 30); };
  frame();
  Dialogs().AnswerNext(DialogButton::POSITIVE);
  frame();  // he has paid, and the store hands out the goods in the next one
  {
    const FullDisk full;
    for (int i = 0; i < 5; ++i) frame();
  }
  EXPECT_EQ(answers, "FAILED");
  EXPECT_EQ(StoreAccount::Dollars(), before);
}

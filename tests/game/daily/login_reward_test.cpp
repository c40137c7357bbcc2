#include "game/daily/login/login_reward.h"

#include "engine/app/device_clock.h"
#include "game/daily/login/calendar_system.h"
#include "game/state/purse/user_data.h"
#include "tests/game/robots/catalogue.h"

namespace {

class LoginRewards : public CatalogueTest {
 protected:
  /// The calendar, the day's label and what the player got; "+" between several calendars of a day.
  static std::string Come(int month, int day) {
    std::string got;
    while (const auto reward = ClaimLoginReward(DateTime(2024, month, day))) {
      got += fmt::format("{}{} {}", got.empty() ? "" : " + ", reward->isSpecial ? "special" : "primary", reward->day);
      for (const RewardItem& item : reward->items) got += fmt::format(" {}x{}", item.m_name, item.m_quantity);
    }
    return got;
  }
};

TEST_F(LoginRewards, EachDayBringsTheNextRewardOnce) {
  WriteTable("calendar_data/calendar_config.txt",
             "#\n\n 10_03_2024, 2, 1, week, spring\n\n\n\n"
             "01_03_2024,3,30,month,march\n"
             "31_02_2024,3,30,month,never\n"
             "01_03_2024,3\n"
             "20_03_2024,3,5,month,late_march\n");
  WriteTable("calendar_data/reward_boxes.txt", "pair,None,,0,Currency,coin,5,Steel,steel,two,steel,steel,7\n");
  WriteTable("calendar_data/week.txt", "1,Box, PAIR \n2,Box,nobody\n2,Currency,cash,3\n");
  WriteTable("calendar_data/month.txt", "1,Currency,coin,10\n1,currency,coin,99\n2,Currency,coin,20\nlast,Box,pair\n");
  Catalogue();
  const struct {
    int month, day;
    const char* got;
  } visits[] = {
      {2, 29, ""},  // nothing runs yet
      {3, 1, "primary 1 coinx10"},
      {3, 1, ""},
      {3, 6, "primary 2 coinx20"},  // missed days skip nothing
      {3, 5, ""},                   // a clock that was turned back
      {3, 10, "special 1 coinx5 steelx7 + primary last coinx5 steelx7"},
      {3, 12, "special 2 cashx3 + primary "},  // all rewards of that one are collected
      {3, 13, "primary "},
      {3, 21, "primary 1 coinx10"},  // the later of two calendars, from its beginning
      {3, 27, "primary 2 coinx20"},  // under a wrong clock,
      {3, 22, ""},                   // which doesn't delay the next reward until then
      {3, 23, "primary last coinx5 steelx7"},
      {4, 3, ""},
  };
  for (const auto& visit : visits)
    EXPECT_EQ(Come(visit.month, visit.day), visit.got) << visit.month << "/" << visit.day;
  EXPECT_EQ(UserData::Instance().m_objBalance.Coins(), 75);
  EXPECT_EQ(std::string(CalendarSystem::m_sPrimaryCalCollectDate), "2024-3-23");
}

TEST_F(LoginRewards, AskingChangesNothing) {
  DeviceClock::Set(DateTime(2026, 12, 24, 12));
  EXPECT_TRUE(CalendarSystem::Instance().IsDailyRewardAvailable());
  EXPECT_TRUE(CalendarSystem::Instance().IsCalendarDataAvailable());
  EXPECT_EQ(std::string(CalendarSystem::m_iCurrentCal), "");
  Catalogue();
  EXPECT_EQ(ClaimLoginReward(CalendarSystem::Today())->items.at(0).ToString(),
            (RewardItem{eRewardType::Currency, "coin", 325}).ToString());
  EXPECT_FALSE(CalendarSystem::Instance().IsDailyRewardAvailable());
  EXPECT_TRUE(CalendarSystem::Instance().IsCalendarDataAvailable());
}

}  // namespace

#include "game/garage/cards/card_use.h"

#include <gtest/gtest.h>

#include "game/robots/owned_robots_info.h"
#include "game/robots/robots_info.h"
#include "game/state/catalogue/in_app_data.h"
#include "game/state/purse/gacha_inventory_data.h"
#include "game/state/purse/user_data.h"

namespace {

using enum eCardType;

TEST(CardUse, ChargesOnlyTheEnergyThatIsMissing) {
  struct Case {
    int missing, cards, left;
    const char* message;
  };
  const Case cases[] = {{3, 5, 2, "gacha_energy_core_charged"},
                        {7, 5, 0, "gacha_energy_core_charged"},
                        {0, 5, 5, "gacha_energy_core_full"},
                        {3, 0, 0, ""}};
  RobotBattery& battery = UserData::Instance().m_robotBattery;
  battery.SetMaxBatteryLevel(10);
  for (const auto& [missing, cards, left, message] : cases) {
    battery.FillFullBattery();
    battery.ConsumeBatteryLevelByValue(missing, false);
    GachaCard card{.cardType = EnergyCore, .item = "energycore", .qty = cards};
    const CardUse use = CardUse::Of(card);
    EXPECT_EQ(use.message, message);
    EXPECT_EQ(card.qty, left) << missing;
    EXPECT_EQ(battery.MaxBatteryLevel() - battery.BatteryLevel(), missing - (cards - left));
  }
}

TEST(CardUse, RaisesTheMatchTimeToTheNextLevelThatIsSold) {
  auto& goods = InAppData::Instance().m_BatteryDataList;
  SavedValue<int>& level = UserData::Instance().MatchTimeLimitLevel;
  level = 0;
  GachaCard card{.cardType = TimeExpension, .qty = 5};
  const auto all = std::exchange(goods, {});
  EXPECT_FALSE(CardUse::Of(card).isUsed) << "the store has no such goods";
  goods = all;
  ASSERT_GE(goods.size(), 4u);
  for (const int wanted : {goods[2].m_iQuantity, goods[3].m_iQuantity}) {
    EXPECT_TRUE(CardUse::Of(card).isUsed);
    EXPECT_EQ(level, wanted);
  }
  EXPECT_EQ(CardUse::Of(card).message, "gacha_max_limit_reached");
  EXPECT_EQ(card.qty, 3);
}

TEST(CardUse, GivesARobotThatThePlayerDoesNotHave) {
  CRobotsInfo::Instance().LoadNow();
  GachaCard card{.cardType = ChampionRobot, .item = "vantor", .subItem = "Silver", .qty = 2};
  EXPECT_EQ(CardUse::Of(card).message, "gacha_own_champion_robot");
  EXPECT_TRUE(COwnedRobotsInfo::Instance().IsRobotOwned("vantor"));
  EXPECT_EQ(CardUse::Of(card).message, "gacha_already_robot_owned");
  EXPECT_EQ(card.qty, 1);
  GachaCard unknown{.cardType = StandardRobot, .item = "hexley", .subItem = "Wood", .qty = 1};
  EXPECT_FALSE(CardUse::Of(unknown).isUsed);
  EXPECT_FALSE(COwnedRobotsInfo::Instance().IsRobotOwned("hexley"));
  unknown.subItem.clear();  // as the daily rewards give it
  EXPECT_TRUE(CardUse::Of(unknown).isUsed);
}

}  // namespace

#include "game/garage/upgrade/upgrade_item.h"

#include <gtest/gtest.h>

#include "game/career/tournament.h"
#include "game/garage/upper_garage.h"
#include "game/robots/custom_robot_handler.h"
#include "game/robots/owned_parts_info.h"
#include "game/robots/owned_robots_info.h"
#include "game/robots/player_robot_info.h"
#include "game/robots/robots_info.h"
#include "game/state/globals_player.h"
#include "game/state/purse/gacha_inventory_data.h"
#include "game/state/purse/user_data.h"

namespace {

using enum eUpgradeWay;
constexpr auto kHead = eBodyPartType::HEAD;

/// The head of a built robot, or hexley as a stock robot, in a catalogue with prices that are easy to add up.
class UpgradeItems : public testing::TestWithParam<bool> {
 protected:
  UpgradeItems() {
    CRobotsInfo::Instance().LoadNow();
    auto data = std::make_shared<CustomRobotData>();
    data->m_custom_robot_part_info.fill("hexley");
    for (size_t part = 0; part < CustomRobotData::kParts; ++part) {
      data->m_custom_robot_part_index[part] = COwnedPartsInfo::Instance().AddPartInOwnedList(
          "hexley", static_cast<eBodyPartType>(part), eLeague::BRONZE, eElement::NONE);
    }
    CustomRobotHandler::Instance().SaveCustomRobot(data);
    COwnedRobotsInfo::Instance().AddRobotInOwnedList("hexley", eLeague::BRONZE);
    robot = std::make_shared<PlayerRobotInfo>(GetParam() ? data->CustomRobotName() : "hexley");
  }
  UpgradeItem Item() const { return *UpgradeItem::Find(*robot, kHead); }
  CatalogueRecord& Record() const { return const_cast<CatalogueRecord&>(Item().Record()); }
  void PutAt(int stage, eLeague league = eLeague::BRONZE) const {
    while (Item().League() < league) {
      GetParam() ? COwnedPartsInfo::Instance().TransformPart("hexley", kHead, 0, eElement::NONE)
                 : COwnedRobotsInfo::Instance().TransformRobot("hexley");
    }
    GetParam() ? COwnedPartsInfo::Instance().UpgradePartToStage("hexley", kHead, 0, stage)
               : COwnedRobotsInfo::Instance().UpgradeRobotToStage("hexley", stage);
  }
  void SetStage(int stage, GameCurrency price, int skip, int64_t seconds) const {
    CUpgrade& record = Record().m_dictUpgrades[static_cast<size_t>(stage)];
    record.m_objPrice = price;
    record.m_iCashForInstDelivery = skip;
    record.m_lDeliveryDuration = seconds;
  }
  static PlayerGameCurrency& Purse() { return UserData::Instance().m_objBalance; }
  static void SetPurse(int coins, int cash) {
    Purse().SetCoins(coins);
    Purse().SetCash(cash);
  }

  std::shared_ptr<PlayerRobotInfo> robot;
};
INSTANTIATE_TEST_SUITE_P(, UpgradeItems, testing::Bool(),
                         [](const auto& info) { return info.param ? "PartOfABuiltRobot" : "StockRobot"; });

TEST_P(UpgradeItems, AreBoughtForTheExactPriceAndNotForLess) {
  struct Case {
    eUpgradeWay way;
    int64_t seconds;
    int coins, cash;
    bool isBought;
    int stage;
    eUpgradeStates state;
  };
  using enum eUpgradeStates;
  const Case cases[] = {{COINS, 60, 100, 0, true, 3, UpgradeInProgress},
                        {COINS, 60, 99, 500, false, 3, Upgrade},
                        {COINS, 0, 100, 0, true, 4, Upgrade},
                        {CASH, 60, 0, 7, true, 4, Upgrade},
                        {CASH, 60, 500, 6, false, 3, Upgrade},
                        {MODULES, 60, 500, 500, false, 3, Upgrade},
                        {SKIP, 60, 500, 500, false, 3, Upgrade}};
  for (const Case& c : cases) {
    SCOPED_TRACE(fmt::format("{} {} {} {}", NameOf(c.way), c.seconds, c.coins, c.cash));
    PutAt(3);
    SetStage(4, {100, 7, 0}, 2, c.seconds);
    SetPurse(c.coins, c.cash);
    EXPECT_EQ(Item().Buy(c.way), c.isBought);
    EXPECT_EQ(Item().Stage(), c.stage);
    EXPECT_EQ(Item().State(), c.state);
    EXPECT_EQ(Purse().Coins() + Purse().Cash(), c.isBought ? 0 : c.coins + c.cash);
  }
}

TEST_P(UpgradeItems, ArriveAtOnceForTheCashOfTheStageOnItsWay) {
  PutAt(3);
  SetStage(3, {100, 7, 0}, 50, 60);
  SetStage(4, {100, 7, 0}, 2, 60);
  SetPurse(200, 2);
  EXPECT_TRUE(Item().Buy(COINS));
  EXPECT_FALSE(Item().Buy(COINS)) << "a second tap on the same button";
  EXPECT_EQ(Purse().Coins(), 100);
  EXPECT_TRUE(Item().Buy(SKIP));
  EXPECT_EQ(Item().Stage(), 4);
  EXPECT_EQ(Item().Owned().m_lDeliveryTime, 0);
  EXPECT_EQ(Purse().Cash(), 0);
}

TEST_P(UpgradeItems, AreSoldWithAllMissingStagesAtADiscount) {
  PutAt(4);
  SetStage(5, {1, 100, 0}, 30, 60);
  SetStage(6, {1, 200, 0}, 30, 60);
  SetStage(7, {1, 300, 0}, 30, 60);
  EXPECT_EQ(Item().PriceOf(FULL)->cash, 540);
  SetPurse(1, 477);
  EXPECT_TRUE(Item().Buy(COINS));
  EXPECT_EQ(Item().PriceOf(FULL)->cash, 477) << "with a stage on its way";
  SetStage(7, {1, 0, 0}, 30, 60);
  EXPECT_FALSE(Item().PriceOf(FULL)) << "a stage isn't sold for cash";
  SetStage(7, {1, 300, 0}, 30, 60);
  EXPECT_TRUE(Item().Buy(FULL));
  EXPECT_EQ(Item().State(), eUpgradeStates::Transform);
  EXPECT_EQ(Purse().Cash(), 0);
  EXPECT_FALSE(Item().PriceOf(FULL));
}

TEST_P(UpgradeItems, MoveToTheNextLeague) {
  PutAt(7);
  Record().m_objTransformCost = {40, 0, 9};
  EXPECT_FALSE(Item().PriceOf(TRANSFORM_COINS));
  EXPECT_EQ(Item().PriceOf(TRANSFORM_SHARDS)->coins, GetParam() ? 40 : 0) << "a stock robot takes shards alone";
  SetPurse(40, 0);
  EXPECT_FALSE(Item().Buy(TRANSFORM_SHARDS)) << "without any shards";
  GachaInventoryData::Instance().AddGachaCard({.cardType = eCardType::Shards, .qty = 9});
  EXPECT_TRUE(Item().Buy(TRANSFORM_SHARDS, eElement::FIRE));
  EXPECT_EQ(Item().League(), eLeague::SILVER);
  EXPECT_EQ(Item().Element(), eElement::NONE) << "only elemental parts have one";
  EXPECT_EQ(GachaInventoryData::Instance().GetGachaCardInfo(eCardType::Shards)->qty, 0);
}

TEST_P(UpgradeItems, StayThePlayersThatAreNotThere) {
  PlayerRobotInfo stranger("vantor");
  EXPECT_FALSE(UpgradeItem::Find(stranger, kHead));
  if (!GetParam()) return;
  robot->CustomRobotData->m_custom_robot_part_index[0] = 5;
  EXPECT_FALSE(UpgradeItem::Find(*robot, kHead));
}

class UpgradeOfParts : public UpgradeItems {};
INSTANTIATE_TEST_SUITE_P(, UpgradeOfParts, testing::Values(true));

TEST_P(UpgradeOfParts, TakeTheModulesOfTheirRobotsElement) {
  PutAt(0);
  COwnedPartsInfo::Instance().ChangeElement("hexley", eBodyPartType::TORSO, 0, eElement::ICE);
  robot->UpdateAps();
  SetStage(1, {10, 5, 0}, 1, 60);
  Record().m_dictUpgrades[1].m_iReqModules = 4;
  EXPECT_FALSE(Item().PriceOf(COINS));
  SetPurse(9, 0);
  Purse().SetElementalCurrency(eElement::ICE, 3);
  const UpgradePrice missing = Item().MissingFor(*Item().PriceOf(COINS_AND_MODULES));
  EXPECT_EQ(std::pair(missing.coins, missing.modules), std::pair(1, 1));
  SetPurse(10, 0);
  Purse().SetElementalCurrency(eElement::ICE, 4);
  EXPECT_TRUE(Item().Buy(COINS_AND_MODULES));
  EXPECT_EQ(Purse().Ice() + Purse().Coins(), 0);
}

TEST_P(UpgradeOfParts, BecomeElementalOnlyWithAnElement) {
  PutAt(7, eLeague::PLATINUM);
  Record().m_objTransformCost = {40, 2, 0};
  SetPurse(40, 2);
  EXPECT_TRUE(Item().IsNextLeagueLocked());
  Tournament::Instance().EnterTier(1);
  EXPECT_TRUE(Item().IsNextLeagueLocked());
  Tournament::Instance().EnterTier(2);
  EXPECT_FALSE(Item().IsNextLeagueLocked());
  EXPECT_FALSE(Item().Buy(TRANSFORM_COINS));
  EXPECT_EQ(Purse().Coins(), 40);
  EXPECT_TRUE(Item().Buy(TRANSFORM_COINS, eElement::FIRE));
  EXPECT_EQ(Item().Element(), eElement::FIRE);
}

TEST_P(UpgradeOfParts, TakeTokensWhileTheirZoneIsOpen) {
  PutAt(7);
  Record().m_objTransformCost = {40, 2, 0};
  static_cast<CPart&>(Record()).m_iTransformCards = 3;
  EXPECT_FALSE(Item().PriceOf(TRANSFORM_TOKENS));
  UpperGarage::IsChallengeZoneOver = [](const std::string&) { return false; };
  EXPECT_FALSE(Item().PriceOf(TRANSFORM_COINS));
  GachaInventoryData& cards = GachaInventoryData::Instance();
  cards.AddGachaCard({.cardType = eCardType::TransformToken, .item = "hexley", .subItem = "TORSO", .qty = 3});
  EXPECT_FALSE(Item().Buy(TRANSFORM_TOKENS)) << "those are for the torso";
  cards.AddGachaCard({.cardType = eCardType::TransformToken, .item = "hexley", .subItem = "HEAD", .qty = 3});
  EXPECT_TRUE(Item().Buy(TRANSFORM_TOKENS));
  EXPECT_FALSE(cards.GetGachaCardInfo(eCardType::TransformToken, "hexley", "HEAD")) << "none are left";
}

}  // namespace

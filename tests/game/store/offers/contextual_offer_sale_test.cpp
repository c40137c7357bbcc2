#include "game/store/offers/contextual_offer_sale.h"

#include <thread>

#include "engine/storage/preferences.h"
#include "game/robots/custom_robot_handler.h"
#include "game/robots/legend_robot_records.h"
#include "game/robots/owned_parts_info.h"
#include "game/robots/owned_robots_info.h"
#include "game/robots/player_robot_info.h"
#include "game/state/purse/user_data.h"
#include "game/store/offers/contextual_offers_handler.h"
#include "tests/game/life.h"
#include "tests/game/robots/catalogue.h"

namespace {

class ContextualOfferSaleTest : public CatalogueTest {
 protected:
  /// From the pack's type to the cost type.
  void WriteOffer(const std::string& offer) {
    WriteTable("contextualoffers/contextual_offers.txt",
               fmt::format("CDeal_0,NPU,LIMITED_TIME,60,MAIN_MENU,{},yes,no,TIER_1\n", offer));
  }
  /// It runs from now on.
  void Begin(const std::string& offer) {
    WriteOffer(offer);
    Catalogue();
    ASSERT_TRUE(Offers().IsOfferAvailable(ePlacement::MAIN_MENU));
  }
  static ContextualOffersHandler& Offers() { return ContextualOffersHandler::Instance(); }
  static ContextualOfferSale Sale() { return ContextualOfferSale(Offers().m_objCurrCInfo); }
  static COwnedRobotsInfo& Robots() { return COwnedRobotsInfo::Instance(); }
  static PlayerGameCurrency& Purse() { return UserData::Instance().m_objBalance; }
  static void Select(const char* robot, eLeague league = eLeague::BRONZE) {
    Catalogue();
    Robots().AddRobotInOwnedList(robot, league);
    UserData::Instance().SetPlayerRobotName(robot);
  }
};

TEST_F(ContextualOfferSaleTest, CutsPricesTowardZero) {
  for (const auto& [cost, percent, left] : {std::tuple(999, 30, 699), {100, 15, 85}, {62, 0, 62}, {62, 130, 0}}) {
    EXPECT_EQ(ContextualOfferSale::Discounted(cost, percent), left) << cost << " less " << percent;
  }
}

TEST_F(ContextualOfferSaleTest, SellsToThoseWhoHaveEnough) {
  Begin("SINGLE_ROBOT,kordath,25,NONE,-1,NONE,-1,GOLD");
  Purse().AddCash(44);
  EXPECT_EQ(Sale().cost, 45);
  EXPECT_EQ(Sale().Missing(), 1);
  EXPECT_FALSE(Sale().Buy());
  EXPECT_FALSE(Robots().IsRobotOwned("kordath"));
  EXPECT_TRUE(Offers().GetEndOfOffer()) << "it goes on";
  Purse().AddCash(3);
  EXPECT_TRUE(Sale().Buy());
  EXPECT_EQ(Purse().Cash(), 2);
  EXPECT_TRUE(Robots().IsRobotOwned("kordath"));
  EXPECT_EQ(std::string(LegendRobotRecords::LastEquippedLegendRobot), "kordath");
  EXPECT_FALSE(Offers().m_objCurrCInfo);
  EXPECT_EQ(Offers().m_lstContextualOffers[0]->Status(), eOfferStatus::OVER);
}

TEST_F(ContextualOfferSaleTest, ChangesMoneyAndGoodsTogetherWhenTheGameIsKilled) {
  const std::string offer = "SINGLE_ROBOT,kordath,25,NONE,-1,NONE,-1,GOLD";
  WriteOffer(offer);
  for (const int milliseconds : {0, 520, 1500}) {  // changes reach the disk half a second later
    Live([&] {
      Catalogue();
      Purse().AddCash(45);
      Begin(offer);
      Preferences::Shared().Save();
      Sale().Buy();
      std::this_thread::sleep_for(std::chrono::milliseconds(milliseconds));
      Kill();
    });
    const int ended = Live([&] {
      Catalogue();
      const bool isBought = Robots().IsRobotOwned("kordath");
      EXPECT_EQ(Purse().Cash(), isBought ? 0 : 45);
      EXPECT_EQ(Offers().m_bIsAnyOfferRunning, !isBought);
      if (milliseconds == 1500) EXPECT_TRUE(isBought);
      Preferences::Shared().DeleteAll();
      Preferences::Shared().Save();
    });
    EXPECT_EQ(ended, 0) << milliseconds;
  }
}

// The player may have bought some of it elsewhere since the offer began.
TEST_F(ContextualOfferSaleTest, LeavesOutRobotsThatWouldBringNothing) {
  Select("vantor");
  Begin("MULTIPLE_ROBOTS,Dynamic,25,LEGENDS_OWNED,0_3,NONE,-1,GOLD");
  const std::vector<const CRobot*> robots = Sale().robots;
  const int cost = Sale().originalCost;
  ASSERT_EQ(robots.size(), 3u);
  Robots().AddRobotInOwnedList(robots[0]->m_sRobotName, robots[0]->m_eLeague);
  EXPECT_EQ(Sale().robots.size(), 2u);
  EXPECT_EQ(Sale().originalCost, cost - robots[0]->m_objCost.Cash());
  Robots().AddRobotInOwnedList(robots[1]->m_sRobotName, robots[1]->m_eLeague);
  Robots().AddRobotInOwnedList(robots[2]->m_sRobotName, robots[2]->m_eLeague);
  EXPECT_FALSE(Sale().IsOn());
  Purse().AddCash(1000);
  EXPECT_FALSE(Sale().Buy());
  EXPECT_EQ(Purse().Cash(), 1000);
}

TEST_F(ContextualOfferSaleTest, LiftsARobotOfALowerLeagueForNoMoreThanTheGarageAsks) {
  Begin("SINGLE_ROBOT,kordath-GOLD,0,NONE,-1,NONE,-1,GOLD");
  const int asNew = Sale().cost;
  Robots().AddRobotInOwnedList("kordath", eLeague::SILVER);
  Robots().UpgradeRobotToStage("kordath", 6);
  const int withStage = Sale().cost;
  EXPECT_LT(withStage, asNew);
  Robots().UpgradeRobot("kordath", 3600);
  EXPECT_LT(Sale().cost, withStage) << "that stage is paid already";
  Purse().AddCash(asNew);
  EXPECT_TRUE(Sale().Buy());
  EXPECT_EQ(Robots().GetOwnedRobotInfo("kordath")->m_eCurrLeague, eLeague::GOLD);
}

TEST_F(ContextualOfferSaleTest, UpgradesTheRobotThatIsSelectedNow) {
  Select("vantor");
  Begin("FULL_UPGRADE_GOLD,20,0,NONE,-1,NONE,-1,GOLD");
  const int cost = Sale().cost;
  Robots().UpgradeRobotToStage("vantor", 5);
  const int rest = Sale().cost;
  EXPECT_LT(rest, cost) << "less is left to do";
  Robots().UpgradeRobot("vantor", 3600);
  EXPECT_LT(Sale().cost, rest) << "the sixth stage is paid already";
  Robots().FullUpgradeRobot("vantor");
  EXPECT_FALSE(Sale().IsOn());
  Select("kordath", eLeague::GOLD);
  EXPECT_EQ(Sale().cost, cost) << "a dearer robot for the price of the offer";
  Purse().AddCash(cost);
  EXPECT_TRUE(Sale().Buy());
  EXPECT_EQ(Purse().Cash(), 20);
  EXPECT_EQ(Robots().GetOwnedRobotInfo("kordath")->m_iUpgradeStage, kLastStage);
}

TEST_F(ContextualOfferSaleTest, LeavesTheStagesOfElementalPartsWhenTheOthersRise) {
  Catalogue();
  const auto robot = std::make_shared<CustomRobotData>();
  robot->FillMoves("ruvuzod");
  COwnedPartsInfo& parts = COwnedPartsInfo::Instance();
  for (size_t i = 0; i < CustomRobotData::kParts; ++i) {
    const auto part = static_cast<eBodyPartType>(i);
    const bool isHead = part == eBodyPartType::HEAD;
    robot->m_custom_robot_part_info[i] = "vantor";
    robot->m_custom_robot_part_index[i] = parts.AddPartInOwnedList(
        "vantor", part, isHead ? eLeague::ELEMENTAL : eLeague::GOLD, isHead ? eElement::ICE : eElement::NONE);
  }
  parts.FullUpgradePart("vantor", eBodyPartType::HEAD, 0);
  CustomRobotHandler::Instance().SaveCustomRobot(robot);
  UserData::Instance().SetPlayerRobotName(robot->CustomRobotName());
  Begin("TRANSFORM,Dynamic,25,NONE,-1,NONE,-1,GOLD");
  Purse().AddCash(Sale().cost);
  ASSERT_TRUE(Sale().Buy());
  const COwnedPartUpgrade& head = parts.GetPartInfo("vantor", eBodyPartType::HEAD)->m_lOwnedPartUpgradesInfo.front();
  EXPECT_EQ(head.m_iUpgradeStage, kLastStage);
  EXPECT_EQ(head.m_eElement, eElement::ICE);
  EXPECT_EQ(parts.GetCurrentLeague("vantor", eBodyPartType::TORSO, 0), eLeague::PLATINUM);
  EXPECT_FALSE(ContextualOfferSale(Offers().m_lstContextualOffers[0]).IsOn()) << "now each part needs an element";
}

TEST_F(ContextualOfferSaleTest, SellsPartsForCoins) {
  Begin("MULTIPLE_PARTS,vantor-HEAD-GOLD;hexley-HEAD-ELEMENTAL-ICE,50,NONE,-1,NONE,-1,SILVER");
  Purse().AddCoins(Sale().cost);
  EXPECT_TRUE(Sale().Buy());
  EXPECT_EQ(Purse().Coins(), 0);
  const COwnedPartsInfo& parts = COwnedPartsInfo::Instance();
  EXPECT_TRUE(parts.IsPartOwned("vantor", eBodyPartType::HEAD, eLeague::GOLD, eElement::NONE));
  EXPECT_TRUE(parts.IsPartOwned("hexley", eBodyPartType::HEAD, eLeague::ELEMENTAL, eElement::ICE));
}

// What a save or a table says may be gone from the catalogue.
TEST_F(ContextualOfferSaleTest, SellsOnlyWhatItKnows) {
  Begin("MULTIPLE_PARTS,vantor-HEAD-GOLD;hexley-HEAD-GOLD,0,NONE,-1,NONE,-1,GOLD");
  ContextualOfferInfo& offer = *Offers().m_objCurrCInfo;
  const std::tuple<ePackType, const char*, size_t> kCases[] = {
      {ePackType::MULTIPLE_PARTS, "vantor-HEAD-GOLD;nobody-HEAD-GOLD;vantor-TAIL-GOLD", 1},
      {ePackType::MULTIPLE_PARTS, "nobody-HEAD-GOLD", 0},
      {ePackType::MULTIPLE_ROBOTS, "kordath-GOLD_nobody-GOLD_kordath-LEAD_", 1},
      {ePackType::SINGLE_ROBOT, "kordath", 0},
      {ePackType::FULL_UPGRADE_GOLD, "20 or so", 0}};
  Select("vantor");
  for (const auto& [type, contents, count] : kCases) {
    offer.m_ePackType = type;
    offer.m_sPackContents = contents;
    EXPECT_EQ(Sale().IsOn(), count > 0) << contents;
    EXPECT_EQ(Sale().robots.size() + Sale().parts.size(), count) << contents;
  }
  EXPECT_FALSE(Errors().empty());
}

}  // namespace

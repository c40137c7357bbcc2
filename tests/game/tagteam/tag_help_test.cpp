// What players can buy or win before fights of the teams, without its popups.
#include "game/robots/owned_robots_info.h"
#include "game/robots/player_robot_info.h"
#include "game/state/purse/gacha_inventory_data.h"
#include "game/state/purse/user_data.h"
#include "game/state/save/custom_player_pref.h"
#include "game/tagteam/roster_quest.h"
#include "game/tagteam/roster_sale.h"
#include "game/tagteam/tag_boost_sale.h"
#include "game/tagteam/tag_equalizing.h"
#include "game/tagteam/tag_healing.h"
#include "game/tagteam/tag_progression_controller.h"
#include "tests/game/robots/catalogue.h"

namespace {

using enum eTappableBuff;
const std::vector<std::string> kTeam{"hexley", "vantor", "dunmere"};

class TagHelpTest : public CatalogueTest {
 protected:
  TagHelpTest() {
    Catalogue();
    // Boosts: 3 for one purchase, 10 percent off. Equalizing: 10 cash, 15 percent off.
    WriteTable("game_modes/tag_variables.txt", "#\n\n\n\n3,10,0,0,0" + std::string(22, '\n') + "3,10,15,0,0,0\n");
    for (const std::string& robot : kTeam) COwnedRobotsInfo::Instance().AddRobotInOwnedList(robot, eLeague::BRONZE);
    CustomPlayerPref::SetString("TAG_LADDER_0", "5|hexley,vantor,dunmere", true);
    Teams().LoadTagLadder();
    Cash().SetCash(100);
  }
  static TagProgressionController& Teams() { return TagProgressionController::Instance(); }
  static PlayerGameCurrency& Cash() { return UserData::Instance().m_objBalance; }
  /// Of 1000.
  static void SetHealth(size_t robot, float health) {
    Teams().m_lstRosterRobots[robot].r_playerRobotInfo->SetBaseAps({1000, 50, 50});
    Teams().m_lstRosterRobots[robot].health = health;
  }
};

TEST_F(TagHelpTest, HealingCostsByMissingHealth) {
  WriteTable("Monetization/tag_paid_health.txt", "5,20,5,0,0,0\n50,100,10,0,0,0\n20,60,20,0,0,0\n1,2,3\n");
  const TagHealing healing;
  EXPECT_NE(Errors().find("tag_paid_health.txt, line 4"), std::string::npos);
  SetHealth(0, 900);
  SetHealth(1, 960);
  SetHealth(2, 996);
  const auto cost = [&](size_t robot) {
    const auto* price = healing.PriceOf(Teams().m_lstRosterRobots[robot]);
    return price ? price->m_iCost : 0;
  };
  EXPECT_EQ(cost(0), 100);
  EXPECT_EQ(cost(1), 60);
  EXPECT_EQ(cost(2), 0) << "a scratch";

  EXPECT_EQ(TagHealing::WoundedRobots(), kTeam);
  const TagHealing::Sale all = healing.SaleOf(kTeam);
  EXPECT_EQ(all.robots, 2);
  EXPECT_EQ(all.price.original, 160);
  EXPECT_EQ(all.price.percent, 20);
  EXPECT_EQ(all.price.cost, 128);
  TagHealing::Heal(std::vector<std::string>{"vantor", "dunmere", "nobody"}, 60);
  EXPECT_EQ(Cash().Cash(), 40);
  EXPECT_EQ(TagHealing::WoundedRobots(), std::vector<std::string>{"hexley"});
}

TEST_F(TagHelpTest, AVideoHealsAShare) {
  SetHealth(0, 400);
  SetHealth(1, 900);
  EXPECT_TRUE(TagHealing::HealByVideo("hexley", 25));
  EXPECT_TRUE(TagHealing::HealByVideo("vantor", 25));
  EXPECT_FALSE(TagHealing::HealByVideo("kordath", 25));
  EXPECT_EQ(Teams().m_lstRosterRobots[0].health, 650);
  EXPECT_EQ(Teams().m_lstRosterRobots[1].health, 1000);
}

TEST_F(TagHelpTest, EqualizedRobotsKeepTheirShareOfHealth) {
  for (size_t i = 0; i < 3; ++i) {
    SetHealth(i, 600);
    Teams().CurrentFight().m_lstOppRobots.at(i).m_objAPS = APS(1500, 80, 60);
  }
  EXPECT_EQ(TagEqualizing::CostOfAll().original, 30);
  EXPECT_EQ(TagEqualizing::CostOfAll().cost, 26);
  TagEqualizing::Equalize(1);
  const RosterRobot& robot = Teams().m_lstRosterRobots[1];
  EXPECT_EQ(robot.health, 900);
  EXPECT_EQ(TagEqualizing::GapOf(1), 0);
  TagEqualizing::EqualizeAll();
  EXPECT_EQ(Cash().Cash(), 100 - 10 - 17);
  EXPECT_EQ(TagEqualizing::WeakerRobots(), 0);
  Teams().UndoEqualizing();
  EXPECT_EQ(robot.r_playerRobotInfo->MyAPS().Armor(), 1000);
  EXPECT_FLOAT_EQ(robot.health, 600);
  EXPECT_EQ(Teams().CurrentFight().m_lstOppRobots[1].m_objAPS.Armor(), 1500);
}

TEST_F(TagHelpTest, OneBoostGoesIntoTheSlotAndTheRestToTheCards) {
  BoostSystem& boosts = UserData::Instance().m_BoostSystem;
  boosts.SavePlayerBoost(0, DOUBLE_DAMAGE);
  TagBoostSale sale;
  sale.GenerateOffers();
  EXPECT_EQ(sale.OfferFor(0), INVALID);
  EXPECT_EQ(sale.OfferedSlots(), 2);
  const eTappableBuff first = sale.OfferFor(1), second = sale.OfferFor(2);
  EXPECT_TRUE(first != second && first != DOUBLE_DAMAGE && second != DOUBLE_DAMAGE);
  const int cost = sale.CostFor(1);
  sale.Equip(1);
  EXPECT_EQ(Cash().Cash(), 100 - cost);
  EXPECT_EQ(boosts.m_PlayerBoosts, (BoostSystem::Slots{DOUBLE_DAMAGE, first, INVALID}));
  const auto cards = [](eTappableBuff boost) {
    const auto card =
        GachaInventoryData::Instance().GetGachaCardInfo(eCardType::Booster, kBoostCodes[static_cast<size_t>(boost)]);
    return card ? card->qty : 0;
  };
  EXPECT_EQ(cards(first), 2);

  EXPECT_EQ(TagBoostSale::CostOfMix(1).original, 9);
  EXPECT_EQ(TagBoostSale::CostOfMix(1).cost, 8);
  TagBoostSale::BuyMix(2);
  EXPECT_EQ(cards(first), 4);
  EXPECT_EQ(cards(DOUBLE_DAMAGE), 2);
  EXPECT_EQ(boosts.m_PlayerBoosts[2], INVALID);
}

TEST_F(TagHelpTest, ARobotOnOfferIsSoldOnceBetweenTwoFights) {
  for (const auto kind : {RosterSale::LEGEND, RosterSale::BUILT}) {
    const auto sale = RosterSale::Find(kind);
    ASSERT_TRUE(sale);
    Cash().SetCash(sale->price.m_DiscountedCost - 1);
    EXPECT_FALSE(sale->Buy());
    EXPECT_EQ(Cash().Cash(), sale->price.m_DiscountedCost - 1);
    Cash().SetCash(sale->price.m_DiscountedCost);
    const auto bought = sale->Buy();
    ASSERT_TRUE(bought);
    EXPECT_EQ(Cash().Cash(), 0);
    Teams().LoadOwnedRobotData();
    const auto robots = Teams().GetEligibleRobots();
    const auto robot =
        std::ranges::find_if(robots, [&](const auto& each) { return each->m_strRobotName == bought->robotName; });
    ASSERT_NE(robot, robots.end());
    EXPECT_EQ((*robot)->MyAPS().Rank(), sale->price.m_Rank);
    EXPECT_FALSE(RosterSale::Find(kind));
    Cash().SetCash(1000);
    EXPECT_FALSE(sale->Buy()) << "a second tap";
  }
  RosterSale::OfferAgain();
  EXPECT_TRUE(RosterSale::Find(RosterSale::LEGEND));
}

TEST_F(TagHelpTest, QuestsLeadToRobotsThatThePlayerLacks) {
  EXPECT_EQ(RosterQuest::GetQuestChallenge()->robotName, "marrowick") << "the first one's robot is his";
  COwnedRobotsInfo::Instance().AddRobotInOwnedList("marrowick", eLeague::BRONZE);
  EXPECT_FALSE(RosterQuest::GetQuestChallenge());
}

}  // namespace

#include "game/store/offers/contextual_offers_handler.h"

#include "engine/core/world.h"
#include "engine/storage/preferences.h"
#include "game/robots/owned_robots_info.h"
#include "game/state/globals_player.h"
#include "game/state/purse/user_data.h"
#include "game/state/save/save_keys.h"
#include "tests/game/robots/catalogue.h"
#include "tests/game/store/offers/another_save.h"

namespace {

using enum ePlacement;

class ContextualOffersTest : public CatalogueTest {
 protected:
  ContextualOffersTest() { Catalogue(); }
  /// Each line from the pack's type to the cost type; the rest is the same in all.
  void WriteOffers(const std::vector<std::string>& lines) {
    std::string table;
    for (size_t i = 0; i < lines.size(); ++i) {
      table += fmt::format("CDeal_{},NPU,LIMITED_TIME,60,MAIN_MENU,{},yes,no,TIER_1\n", i, lines[i]);
    }
    WriteTable("contextualoffers/contextual_offers.txt", table);
  }
  static ContextualOffersHandler& Offers() { return ContextualOffersHandler::Instance(); }
  /// What comes up on the home screen now, and its price.
  static std::string Take() {
    const auto offer = Offers().IsOfferAvailable(MAIN_MENU);
    return offer ? fmt::format("{} {}", offer->m_sPackContents, offer->m_iPackOriginalCost) : "nothing";
  }
  static void OwnAllButThree() {
    std::vector<const CRobot*> robots = CRobotsInfo::Instance().GetNonOwnedRobotsList(eLeague::BRONZE);
    std::erase_if(robots, [](const CRobot* robot) {
      return robot->m_sRobotName == "vantor" || robot->m_sRobotName == "kordath" || robot->m_sRobotName == "hexley";
    });
    for (const CRobot* robot : robots) {
      COwnedRobotsInfo::Instance().AddRobotInOwnedList(robot->m_sRobotName, eLeague::BRONZE);
    }
  }
};

TEST_F(ContextualOffersTest, TellsKindsOfPlayersApart) {
  WriteTable("contextualoffers/contextual_defines.txt",
             "MINNOW,ten\nDOLPHIN,25\nWHALE_IAP,50\nMARKET_TIER_1,US, de \nTIER_2,IN\nTIER_3,DE,br\nTIER_9,FR\n");
  for (const auto& [spent, type] :
       {std::pair(9, "NPU"), {10, "MINNOW"}, {25, "DOLPHIN"}, {49, "DOLPHIN"}, {50, "WHALE"}}) {
    CustomPlayerPref::SetInt(PlayerPrefData::key_TotalSumSpent, spent, true);
    Offers().UpdateUserTypeAndMarketTier();
    EXPECT_EQ(NameOf(Globals::m_eUserType), type) << spent;
  }
  const std::pair<const char*, const char*> kCountries[] = {{"", "TIER_1"},   {"null", "TIER_1"}, {"us", "TIER_1"},
                                                            {"DE", "TIER_3"}, {"BR", "TIER_3"},   {"FR", "ROW"}};
  for (const auto& [country, tier] : kCountries) {
    Preferences::Shared().SetString(PlayerPrefData::Key_Country, country);
    Offers().UpdateUserTypeAndMarketTier();
    EXPECT_EQ(NameOf(Globals::m_eUserMarketTier), tier) << country;
  }
}

TEST_F(ContextualOffersTest, KeepsALimitedDealUntilItsTimeIsOver) {
  WriteOffers({"SINGLE_ROBOT,kordath,25,NONE,-1,NONE,-1,GOLD", "SINGLE_ROBOT,hexley,25,NONE,-1,NONE,-1,GOLD"});
  EXPECT_EQ(Take(), "kordath-BRONZE 60");
  const auto end = Offers().GetEndOfOffer();
  ASSERT_TRUE(end);
  EXPECT_NEAR((*end - Globals::GetDateTime()).TotalMinutes(), 60, 0.1);
  EXPECT_TRUE(Offers().IsAnyLegendOfferRunning("kordath"));
  EXPECT_EQ(Take(), "nothing") << "one at a time";

  ReplaceSaveByItsCopy();
  EXPECT_EQ(Take(), "nothing");
  EXPECT_EQ(Offers().m_objCurrCInfo->m_sPackContents, "kordath-BRONZE");
  EXPECT_EQ(Offers().m_objCurrCInfo->m_iPackOriginalCost, 60);
  EXPECT_EQ(Offers().GetEndOfOffer(), end);

  Offers().UpdateOfferDataInPrefs();
  EXPECT_FALSE(Offers().GetEndOfOffer());
  EXPECT_EQ(Take(), "hexley-BRONZE 19") << "the first one is over for good";
  // The save of another device, on which another deal runs.
  CustomPlayerPref::SetString(PlayerPrefData::key_COfferKey, "CDeal_7", true);
  ReplaceSaveByItsCopy();
  EXPECT_FALSE(Offers().GetEndOfOffer());
}

TEST_F(ContextualOffersTest, SellsRobotsThatThePlayerLacks) {
  WriteOffers({"MULTIPLE_ROBOTS,Dynamic,25,LEGENDS_OWNED,2_2,NONE,-1,GOLD",
               "MULTIPLE_ROBOTS,Dynamic,25,LEGENDS_OWNED,5_2,NONE,-1,SILVER",
               "MULTIPLE_ROBOTS,Dynamic,25,LEGENDS_OWNED,0_4,NONE,-1,GOLD"});
  EXPECT_EQ(Take(), "nothing") << "he has no robot";
  OwnAllButThree();
  EXPECT_EQ(Take(), "hexley-BRONZE_kordath-BRONZE_ 79");
  Offers().UpdateOfferDataInPrefs();
  EXPECT_EQ(Take(), fmt::format("kordath-BRONZE_vantor-BRONZE_ {}", (60 + 31) * 666));
  Offers().UpdateOfferDataInPrefs();
  COwnedRobotsInfo::Instance().AddRobotInOwnedList("kordath", eLeague::BRONZE);
  COwnedRobotsInfo::Instance().AddRobotInOwnedList("hexley", eLeague::BRONZE);
  EXPECT_EQ(Take(), "nothing") << "a single robot is no pack";
}

TEST_F(ContextualOffersTest, PricesWhatItSells) {
  const std::pair<const char*, const char*> kCases[] = {
      {"FULL_UPGRADE,Dynamic,25,NONE,-1,NONE,-1,GOLD", "31"},
      {"FULL_UPGRADE_GOLD,20,25,NONE,-1,NONE,-1,GOLD", "51"},
      {"TRANSFORM,Dynamic,25,NONE,-1,NONE,-1,SILVER", "28638"},
      {"MULTIPLE_PARTS,vantor-HEAD-GOLD;hexley-HEAD-GOLD,25,NONE,-1,NONE,-1,SILVER", "50400"},
      {"MULTIPLE_PARTS,zozav-HEAD-GOLD,25,NONE,-1,NONE,-1,SILVER", "nothing"},  // it has no parts
      {"SINGLE_ROBOT,nobody-GOLD,25,NONE,-1,NONE,-1,GOLD", "nothing"},
      {"SINGLE_ROBOT,vantor-GOLD,25,NONE,-1,NONE,-1,GOLD", "nothing"},  // he has it
  };
  std::vector<std::string> lines;
  for (const auto& [line, expected] : kCases) lines.push_back(line);
  WriteOffers(lines);
  COwnedRobotsInfo::Instance().AddRobotInOwnedList("vantor", eLeague::BRONZE);
  UserData::Instance().SetPlayerRobotName("vantor");
  ASSERT_EQ(Offers().m_lstContextualOffers.size(), std::size(kCases));
  for (size_t i = 0; i < std::size(kCases); ++i) {
    ContextualOfferInfo& offer = *Offers().m_lstContextualOffers[i];
    EXPECT_EQ(offer.IsOfferActive() ? std::to_string(offer.m_iPackOriginalCost) : "nothing", kCases[i].second)
        << kCases[i].first;
  }
}

TEST_F(ContextualOffersTest, SellsTheRobotThatThePlayerKeepsLookingAt) {
  WriteOffers({"SINGLE_ROBOT,Hexley-GOLD,25,EXPLORE_LEGEND,3,NONE,-1,GOLD"});
  const std::string key = std::string("hexley") + PlayerPrefData::KeySuffix_ExploredCount;
  CustomPlayerPref::SetInt(key, 2, true);
  EXPECT_EQ(Take(), "nothing");
  CustomPlayerPref::SetInt(key, 3, true);
  EXPECT_TRUE(Take().starts_with("hexley-GOLD "));
}

TEST_F(ContextualOffersTest, WaitsSomeSessionsBetweenOffersForAnEmptyPurse) {
  const std::string offer = "SINGLE_ROBOT,hexley,25,WALLET_BALANCE,0_5_GOLD,NONE,-1,GOLD";
  WriteOffers({offer, offer});
  Globals::UserSessions = 10;
  EXPECT_EQ(Take(), "hexley-BRONZE 19");
  Offers().UpdateOfferDataInPrefs();
  Globals::UserSessions = 13;
  EXPECT_EQ(Take(), "nothing");
  Globals::UserSessions = 14;
  UserData::Instance().m_objBalance.AddCash(6);
  EXPECT_EQ(Take(), "nothing") << "he has enough";
  UserData::Instance().m_objBalance.SubtractCash(1);
  EXPECT_EQ(Take(), "hexley-BRONZE 19");
}

TEST_F(ContextualOffersTest, LeavesOutBrokenLines) {
  Errors();
  WriteOffers({"SINGLE_ROBOT,hexley,25,USER_SESSION,soon,NONE,-1,GOLD",
               "SINGLE_ROBOT,hexley,25,NONE,-1,NONE,-1,PEBBLES", "MULTIPLE_ROBOTS,Dynamic,25,NONE,-1,NONE,-1,GOLD",
               "SINGLE_ROBOT,hexley,25", "SINGLE_ROBOT,hexley,25,NONE,-1,NONE,-1,GOLD"});
  EXPECT_EQ(Offers().m_lstContextualOffers.size(), 1u);
  const std::string errors = Errors();
  EXPECT_EQ(std::ranges::count(errors, '\n'), 4) << errors;
}

}  // namespace

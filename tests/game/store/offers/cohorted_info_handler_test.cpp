#include "game/store/offers/cohorted_info_handler.h"

#include "engine/app/device_clock.h"
#include "engine/core/world.h"
#include "game/career/tournament.h"
#include "game/robots/owned_robots_info.h"
#include "game/state/globals_player.h"
#include "game/state/purse/user_data.h"
#include "game/state/save/save_keys.h"
#include "tests/game/robots/catalogue.h"
#include "tests/game/store/offers/another_save.h"

namespace {

using namespace PlayerPrefData;

TEST(CohortedRange, HasItsLowerEnd) {
  const std::tuple<const char*, int, bool> kCases[] = {{"10_20", 9, false},  {"10_20", 10, true}, {"10_20", 19, true},
                                                       {"10_20", 20, false}, {"-1_5", 7, true},   {"3", 2, false},
                                                       {"3", 300, true},     {"0_1", 0, true}};
  for (const auto& [range, value, isIn] : kCases) EXPECT_EQ(Range(range).IsValid(value), isIn) << range << " " << value;
}

class StoreOffersTest : public CatalogueTest {
 protected:
  StoreOffersTest() { Catalogue(); }
  void WriteCohorts(const std::string& name, std::string_view text) {
    WriteTable("cohorted_data/" + name + ".txt", text);
  }
  static CohortedInfoHandler& Offers() { return CohortedInfoHandler::Instance(); }
  /// The cohorted offer that the store shows with a pack, and the one that a purchase finds.
  static std::string ShownAndBought(const std::string& pack) {
    CohortedIAPOffer& offers = Offers().m_objCohortedIAPOffer;
    const auto shown = offers.CheckForValidIAPOffer(pack);
    const auto bought = offers.m_dictActiveCohortedOffer.find(pack);
    return (shown ? shown->id : "none") + " " +
           (bought == offers.m_dictActiveCohortedOffer.end() ? "none" : bought->second->id);
  }
};

// The server's clock begins at 0 here, and runs with the frames.
TEST_F(StoreOffersTest, PurchasesFindTheCohortedOfferThatIsShown) {
  WriteCohorts("cohorted_offers",
               "Once,pack,0_10,-1,-10,900000,-1,1,200\n"
               "Hours,pack,0_10,-1,-10,900000,2,-1,100,0\n"
               "Once,pack,0_10,-1,-10,900000,-1,1,200\n"
               "Later,other,-1,-1,-10,900000,-1,1,200,1\n"
               "Broken,other,-1,-1\n");
  EXPECT_EQ(ShownAndBought("other"), "none none") << "installed today";
  EXPECT_EQ(ShownAndBought("pack"), "Once Once");
  Offers().m_objCohortedIAPOffer.GetCohortedIapOffer("pack", "Once")->OnPurchase();
  EXPECT_TRUE(Offers().m_objCohortedIAPOffer.m_dictActiveCohortedOffer.empty()) << "its limit is reached";
  EXPECT_EQ(ShownAndBought("pack"), "Hours Hours");

  ReplaceSaveByItsCopy();
  EXPECT_EQ(ShownAndBought("pack"), "Hours Hours") << "the first one was bought";
  CustomPlayerPref::SetInt(key_TotalSumSpent, 10, true);
  EXPECT_EQ(ShownAndBought("pack"), "none none") << "it is for others now";
  CustomPlayerPref::SetInt(key_TotalSumSpent, 9, true);
  World::Get().RunFrame(2 * 3600 - 60);
  EXPECT_EQ(ShownAndBought("pack"), "Hours Hours");
  World::Get().RunFrame(61);
  EXPECT_EQ(ShownAndBought("pack"), "none none") << "its hours are over";
}

TEST_F(StoreOffersTest, SellWhatIsMissing) {
  const std::string id = "com.halvanegames.kdmarena.cntxt_";
  WriteCohorts("iap_range", id + "grind01,1,50000\n" + id + "premium02,1,200\nunknown,1,2\n");
  WriteCohorts("cohorted_variables", "#\n\n\n\n2,0,0,0\n");
  WriteCohorts("most_popular",
               "NPU,2,ROBOT,hexley-BRONZE,GOLD\n"
               "NPU,1,ROBOT,nobody-BRONZE,GOLD\n"
               "NPU,1,ROBOT,kordath-BRONZE,GOLD\n"
               "NPU,1,PARTS,vantor-HEAD-BRONZE|vantor-TORSO-BRONZE,BOTH\n");
  const auto answer = [] {
    const MostPopulatPackInfo* pack = Offers().IsMostPopularPackAvailable();
    return pack ? fmt::format("{} {} {}", pack->m_sOfferContents, pack->m_iQuantity, NameOf(pack->m_eCostType))
                : "none";
  };
  EXPECT_EQ(answer(), "none") << "not at the first start";
  Globals::UserSessions = 2;
  EXPECT_EQ(answer(), "kordath-BRONZE 60 GOLD");
  UserData::Instance().m_objBalance.AddCash(15);
  EXPECT_EQ(answer(), "kordath-BRONZE 45 GOLD");
  COwnedRobotsInfo::Instance().AddRobotInOwnedList("kordath", eLeague::BRONZE);
  EXPECT_EQ(answer(), "vantor-HEAD-BRONZE|vantor-TORSO-BRONZE 16500 SILVER") << "coins are cheaper";
  UserData::Instance().m_objBalance.AddCoins(16500);
  EXPECT_EQ(answer(), "none");
}

TEST_F(StoreOffersTest, GiveMoreAtSomeHours) {
  WriteCohorts("bonus_payout", "NPU,coins,20,none,0,BOTH\nWHALE,coins,90,cash,9,BOTH\n");
  const std::pair<DateTime, bool> kTimes[] = {{DateTime(2026, 5, 4, 10, 59, 59), false},
                                              {DateTime(2026, 5, 4, 11), true},
                                              {DateTime(2026, 5, 4, 20), true},
                                              {DateTime(2026, 5, 4, 20, 0, 1), false}};
  for (const auto& [time, isOn] : kTimes) {
    DeviceClock::Set(time);
    EXPECT_EQ(Offers().CheckForBonusOfferTime().has_value(), isOn) << time.Text();
  }
  Offers().CreateBonusOffers(eUserType::NPU);
  ASSERT_TRUE(Offers().GetBonusOffers("coins"));
  EXPECT_EQ(Offers().GetBonusOffers("coins")->bonusValue, 20);
  EXPECT_FALSE(Offers().GetBonusOffers("cash"));
}

TEST_F(StoreOffersTest, SellTheSilverBonusForItsTimeOnly) {
  WriteCohorts("cohorted_variables", "#\nnone,20.00\n\n\n\n\n\n\nNPU,6,45,15000,silver\n");
  const auto isOn = [](bool checkOnly) { return Offers().IsSilverBonusPackAvailable(checkOnly) != nullptr; };
  EXPECT_FALSE(Offers().CheckForBonusOfferTime());
  EXPECT_FALSE(isOn(false)) << "not before the sixth start";
  Globals::UserSessions = 6;
  EXPECT_TRUE(isOn(true));
  World::Get().RunFrame(3600);
  EXPECT_TRUE(isOn(false)) << "its time begins now";
  World::Get().RunFrame(44 * 60);
  ReplaceSaveByItsCopy();
  EXPECT_TRUE(isOn(false));
  World::Get().RunFrame(2 * 60);
  EXPECT_FALSE(isOn(true));
  ReplaceSaveByItsCopy();
  EXPECT_FALSE(isOn(false));
}

}  // namespace

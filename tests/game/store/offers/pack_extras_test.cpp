/*
 * Checks what a buyer gets on top of a cash pack, and that this is settled when the order is made.
 * Tables feed the offer handlers, PackExtras::Find gathers what they grant for one product, the
 * PurchaseOrder carries it along and ProductDelivery pays it out. Both tests take the offers away
 * between order and delivery, so a delivery that looked the extras up again would pay a different
 * sum.
 */
#include "game/store/offers/pack_extras.h"

#include "engine/app/device_clock.h"
#include "game/state/purse/user_data.h"
#include "game/state/upper_game.h"
#include "game/store/offers/cohorted_info_handler.h"
#include "game/store/offers/contextual_offers_handler.h"
#include "game/store/purchases/product_delivery.h"
#include "tests/game/robots/catalogue.h"

namespace {

class PackExtrasTest : public CatalogueTest {
 protected:
  static constexpr const char* kCash = "com.halvanegames.kdmarena.premiumcurrency2";
  PackExtrasTest() { Catalogue(); }
  void WriteCohorts(const std::string& name, const std::string& text) {
    WriteTable("cohorted_data/" + name + ".txt", text);
  }
};

TEST_F(PackExtrasTest, AreGivenAsTheyWereShown) {
  WriteCohorts("incremental_payout", std::string(kCash) + ",0,2,4,6,8\n");
  WriteCohorts("bonus_payout", "NPU,other,5,none,0,BOTH\n");
  WriteTable("contextualoffers/contextual_offers.txt", std::string("CDeal_1,NPU,LIMITED_TIME,60,MAIN_MENU,") +
                                                           "EXTRA_BONUS_IAP," + kCash +
                                                           ",7,NONE,-1,NONE,-1,IAP,yes,no,TIER_1\n");
  // Tier 3 picks the 6 from the payouts 0,2,4,6,8, counted from zero.
  UpperGame::GetProgress = [] { return UpperGame::Progress{.tier = 3}; };
  DeviceClock::Set(DateTime(2026, 5, 4, 9));
  EXPECT_EQ(PackExtras::Find(kCash).Total(310), 6);
  EXPECT_EQ(PackExtras::Find("another").Total(310), 0);

  ASSERT_TRUE(ContextualOffersHandler::Instance().IsOfferAvailable(ePlacement::MAIN_MENU));
  // The offer adds 7 per cent, cut to a whole number: 310 gives 21.7 and so 21, while 44 further
  // down gives 3.08 and so 3. The 6 stays the same for both amounts.
  EXPECT_EQ(PackExtras::Find(kCash).Total(310), 6 + 21);
  DeviceClock::Set(DateTime(2026, 5, 4, 12));
  CohortedInfoHandler::Instance().CreateBonusOffers(eUserType::NPU);
  EXPECT_EQ(PackExtras::Find(kCash).Total(310), 6) << "these hours are for another pack";
  EXPECT_EQ(PackExtras::Find("other").Total(310), 5);
  DeviceClock::Set(DateTime(2026, 5, 4, 21));

  // All offers end while he pays.
  const PurchaseOrder order = PurchaseOrder::Make(kCash, PackExtras::Find(kCash));
  ContextualOffersHandler::Instance().UpdateOfferDataInPrefs();
  UpperGame::GetProgress = [] { return UpperGame::Progress(); };
  ASSERT_TRUE(ProductDelivery(order, false).Give());
  EXPECT_EQ(UserData::Instance().m_objBalance.Cash(), 44 + order.extras.Total(44));
  EXPECT_EQ(order.extras.Total(44), 6 + 3);
}

TEST_F(PackExtrasTest, ACohortedOfferReplacesTheOthers) {
  // No payout in this row is zero, so adding one to the cohorted offer would lift the total above
  // 200 at any of these tiers.
  WriteCohorts("incremental_payout", std::string(kCash) + ",1,2,4,6,8\n");
  WriteCohorts("cohorted_offers", std::string("Once,") + kCash + ",-1,-1,-10,900000,-1,1,200\n");
  const PurchaseOrder order = PurchaseOrder::Make(kCash, PackExtras::Find(kCash));
  EXPECT_EQ(order.extras.Total(44), 200);
  WriteCohorts("cohorted_offers", "#\n");
  CohortedInfoHandler::Instance().m_objCohortedIAPOffer.ReadIAPCohortedOfferData();
  ASSERT_TRUE(ProductDelivery(order, false).Give());
  EXPECT_EQ(UserData::Instance().m_objBalance.Cash(), 244) << "he was promised it";
}

}  // namespace

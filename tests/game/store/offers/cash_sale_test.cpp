#include "game/store/offers/cash_sale.h"

#include "game/robots/built_robots.h"
#include "game/robots/custom_robot_handler.h"
#include "game/robots/owned_parts_info.h"
#include "game/robots/owned_robots_info.h"
#include "game/robots/player_robot_info.h"
#include "game/state/purse/user_data.h"
#include "game/state/table_lines.h"
#include "game/store/offers/offered_pack.h"
#include "game/store/offers/title_offers_handler.h"
#include "game/store/purchases/product_delivery.h"
#include "game/store/purchases/purchase_orders.h"
#include "tests/game/robots/catalogue.h"

namespace {

using enum TitleOfferType;

class CashSaleTest : public CatalogueTest {
 protected:
  CashSaleTest() { Catalogue(); }
  /// A deal with this discount.
  TitleOfferInfo Deal(TitleOfferType type, const std::string& value, const std::string& percent = "20") {
    return {type, value, Discounts(TableLine(percent, 1), 0)};
  }
  std::optional<CashSale> Sale(TitleOfferType type, const std::string& value) {
    return CashSale::Find(Deal(type, value));
  }
  static PlayerGameCurrency& Purse() { return UserData::Instance().m_objBalance; }
  static COwnedRobotsInfo& Robots() { return COwnedRobotsInfo::Instance(); }
};

TEST_F(CashSaleTest, CutsThePriceTowardZero) {
  for (const auto& [cost, percent, left] : {std::tuple(999, "33", 669),
                                            {1500, "20", 1200},
                                            {1000, "25", 750},
                                            {100, "", 100},
                                            {100, "-5", 100},
                                            {100, "130", 0}}) {
    LegendOfferInfo offer;
    offer.m_sRobotName = "kordath";
    offer.m_iCost = cost;
    offer.m_arrDisc = Discounts(TableLine(percent, 1), 0);
    EXPECT_EQ(CashSale::Find(offer)->cost, left) << cost << " less " << percent;
  }
}

TEST_F(CashSaleTest, SellsARobotOnceForEachLeague) {
  const auto gold = Sale(LEGEND, "kordath-GOLD");
  Purse().AddCash(gold->cost - 1);
  EXPECT_FALSE(gold->Buy());
  EXPECT_FALSE(Robots().IsRobotOwned("kordath"));
  Purse().AddCash(1);
  EXPECT_EQ(gold->Buy()->m_name, "kordath-GOLD");
  EXPECT_EQ(Purse().Cash(), 0);

  Purse().AddCash(10'000);
  EXPECT_FALSE(gold->Buy()) << "he would get nothing for it";
  EXPECT_FALSE(Sale(LEGEND, "kordath-SILVER")->IsOn());
  EXPECT_EQ(Purse().Cash(), 10'000);
  EXPECT_TRUE(Sale(LEGEND, "kordath-PLATINUM")->Buy());
  EXPECT_EQ(Robots().GetOwnedRobotInfo("kordath")->m_eCurrLeague, eLeague::PLATINUM);
}

TEST_F(CashSaleTest, GivesThePartsOfABuiltRobotAlsoWithoutAPlaceForIt) {
  Purse().AddCash(1'000'000);
  const auto robot = Sale(BYOR, "rivetjaw");
  int built = 0;
  while (!Globals::AllBYORSlotsUsed())
    EXPECT_EQ(robot->Buy()->m_name, fmt::format("rivetjaw-{}-{}", built++, robot->Rank()));
  EXPECT_GT(built, 0);
  EXPECT_EQ(CustomRobotHandler::Instance().GetCustomRobotInfo(0)->m_custom_robot_display_name, "RIVETJAW");
  EXPECT_EQ(robot->Buy()->m_name, fmt::format("rivetjaw--1-{}", robot->Rank()));
  EXPECT_EQ(COwnedPartsInfo::Instance().GetPartInfo("razuvad", eBodyPartType::HEAD)->m_lOwnedPartUpgradesInfo.size(),
            static_cast<size_t>(built) + 1);
}

TEST_F(CashSaleTest, SellsOnlyWhatItKnows) {
  for (const auto& [type, value] : {std::pair(LEGEND, "nobody-GOLD"),
                                    {LEGEND, "kordath-LEAD"},
                                    {BYOR, "nobody"},
                                    {PART, "vantor-TAIL-GOLD"},
                                    {PART, "nobody-HEAD-GOLD"},
                                    {IAP_PACK, "anything"}}) {
    EXPECT_FALSE(Sale(type, value)) << value;
  }
  Purse().AddCash(10'000);
  EXPECT_EQ(Sale(PART, "hexley-HEAD-ELEMENTAL-ICE")->Buy()->m_name, "hexley-HEAD-ELEMENTAL-ICE");
}

TEST_F(CashSaleTest, PacksBringTheirBonus) {
  const std::string product = "com.halvanegames.kdmarena.premiumcurrency2";
  WriteTable("cohorted_data/cohorted_offers.txt", "More," + product + ",-1,-1,-10,900000,-1,1,11\n");
  const auto coins = OfferedPack::Find(Deal(IAP_PACK, "com.halvanegames.kdmarena.grindcurrency1", "15"));
  EXPECT_EQ(coins->Bonus(), coins->quantity * 15 / 100);
  EXPECT_EQ(coins->BonusPercent(), 15);
  const auto cash = OfferedPack::Find(Deal(IAP_PACK, product));
  EXPECT_EQ(cash->Bonus(), 11);
  EXPECT_EQ(cash->BonusPercent(), 11 * 100 / 44);
  EXPECT_TRUE(ProductDelivery(PurchaseOrder::Make(product, cash->extras), false).Give());
  EXPECT_EQ(Purse().Cash(), 44 + 11);
  EXPECT_EQ(OfferedPack::Find(Deal(IAP_PACK, product))->Bonus(), 44 * 20 / 100) << "that bonus was for one purchase";
  EXPECT_FALSE(OfferedPack::Find(Deal(IAP_PACK, "no_such_pack")));

  OfferedPack pack{.quantity = 1250, .percent = 15};
  EXPECT_EQ(pack.Bonus(), 187);
  pack.extras = {.cohortedOfferId = "More", .cohortedBonus = 75};
  EXPECT_EQ(pack.BonusPercent(), 6);
}

}  // namespace

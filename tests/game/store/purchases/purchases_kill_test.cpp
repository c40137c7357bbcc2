// The game is killed at each step of a purchase, and started twice again: what was paid is there, once.
#include "device/java_class.h"
#include "game/state/catalogue/in_app_data.h"
#include "game/state/purse/gacha_inventory_data.h"
#include "game/state/table_lines.h"
#include "game/state/upper_game.h"
#include "game/store/offers/title_offers_handler.h"
#include "tests/game/life.h"
#include "tests/game/store/purchases/purchase_test.h"

namespace {

enum class Moment { ASKED, PAID, BEFORE_CONSUMPTION, AFTER_CONSUMPTION, WAITING_FOR_DOWNLOAD, WITHOUT_TABLE, WRITING };

struct Case {
  const char* name;
  Moment moment;
  const char* product;
};
void PrintTo(const Case& item, std::ostream* out) { *out << item.name; }

class KilledPurchase : public testing::TestWithParam<Case> {};

void KillAt(Moment moment) {
  const JavaClass plugin("com.halvanegames.plugins.iap.IAPManagerForUnity");
  switch (moment) {
    case Moment::ASKED:
      AppStore::Payments().AnswerByHand();
      break;
    case Moment::PAID:
      break;
    case Moment::BEFORE_CONSUMPTION:
      plugin.Method("consumeProduct", [](JavaObject, std::string, std::string) { Kill(); });
      break;
    case Moment::AFTER_CONSUMPTION:
      plugin.Method("consumeProduct", [](JavaObject, std::string, std::string token) {
        AppStore::Consume(token);
        Kill();
      });
      break;
    case Moment::WAITING_FOR_DOWNLOAD:
      UpperMenu::IsDownloadComplete = [] { return false; };
      break;
    case Moment::WITHOUT_TABLE:  // nobody knows what it brings
      InAppData::Instance().m_CoinsDataList.clear();
      break;
    case Moment::WRITING:
      UpperGame::SetGrindCurrencyEarnedCoin = [](int) { Kill(); };
      break;
  }
}

TEST_P(KilledPurchase, GivesWhatWasPaidOnce) {
  const auto& [name, moment, product] = GetParam();
  const int killed = Live([&] {
    Shop::Open();
    TitleOffersHandler::Instance().m_objSelOffer = {TitleOfferType::IAP_PACK, Shop::Id(product),
                                                    Discounts(TableLine("20,20,20,20", 0), 0)};
    KillAt(moment);
    InappPurchase::BuyProduct(Shop::Id(product));
    for (int i = 0; i < 20; ++i) {
      Shop::Frames(1);
      if (moment == Moment::PAID && !AppStore::Purchases().empty()) Kill();
    }
    EXPECT_EQ(Shop::Purse().Coins(), 0);
    if (moment == Moment::WITHOUT_TABLE) EXPECT_EQ(Shop::Message(), Shop::Text("purchase_failed"));
    Kill();
  });
  EXPECT_TRUE(WIFSIGNALED(killed));

  const bool isPack = std::string_view(product) == "starterpack_t1_a";
  const int coins = moment == Moment::ASKED ? 0 : isPack ? 20000 : 6000;
  for (int start = 0; start < 2; ++start) {
    const int ended = Live([&] {
      Shop::Open();
      EXPECT_EQ(Shop::Purse().Coins(), coins);
      EXPECT_EQ(Globals::UserSpentMoney(), coins == 0 ? 0 : isPack ? 3 : 1);
      const auto boost = GachaInventoryData::Instance().GetGachaCardInfo(eCardType::Booster, "fullhealth");
      EXPECT_EQ(boost ? boost->qty : 0, isPack && coins > 0 ? 1 : 0);
      EXPECT_TRUE(PurchaseOrders::Instance().All().empty());
    });
    EXPECT_EQ(ended, 0) << "start " << start;
  }
}

constexpr const char* kCoins = "grindcurrency1";
constexpr const char* kForGood = "starterpack_t1_a";
INSTANTIATE_TEST_SUITE_P(Each, KilledPurchase,
                         testing::Values(Case{"CoinsAsked", Moment::ASKED, kCoins},
                                         Case{"CoinsPaid", Moment::PAID, kCoins},
                                         Case{"CoinsBeforeConsumption", Moment::BEFORE_CONSUMPTION, kCoins},
                                         Case{"CoinsAfterConsumption", Moment::AFTER_CONSUMPTION, kCoins},
                                         Case{"CoinsWaitingForDownload", Moment::WAITING_FOR_DOWNLOAD, kCoins},
                                         Case{"CoinsWithoutTable", Moment::WITHOUT_TABLE, kCoins},
                                         Case{"CoinsWriting", Moment::WRITING, kCoins},
                                         Case{"PackAsked", Moment::ASKED, kForGood},
                                         Case{"PackPaid", Moment::PAID, kForGood},
                                         Case{"PackWaitingForDownload", Moment::WAITING_FOR_DOWNLOAD, kForGood},
                                         Case{"PackWriting", Moment::WRITING, kForGood}),
                         [](const auto& info) { return info.param.name; });

}  // namespace

#include "game/store/purchases/product_delivery.h"

#include <cmath>

#include "engine/core/log.h"
#include "game/menu/game_controller.h"
#include "game/menu/main_controller.h"
#include "game/menu/popup_type.h"
#include "game/plugins/billing/iap_controller.h"
#include "game/plugins/currency/qv_currency_util.h"
#include "game/plugins/pricing/pricing_plugin.h"
#include "game/reports/payment.h"
#include "game/state/catalogue/in_app_data.h"
#include "game/state/clock/custom_real_timer.h"
#include "game/state/globals.h"
#include "game/state/globals_player.h"
#include "game/state/globals_rewards.h"
#include "game/state/purse/gacha_inventory_data.h"
#include "game/state/purse/user_data.h"
#include "game/state/save/custom_player_pref.h"
#include "game/state/save/save_keys.h"
#include "game/state/upper_game.h"
#include "game/store/offers/cohorted_info_handler.h"
#include "game/store/offers/contextual_offers_handler.h"
#include "game/store/popups/contextual_ministore_popup_screen.h"
#include "game/store/purchases/upper_purchases.h"

struct ProductDelivery::Keyword {
  const char* word;
  Outcome (ProductDelivery::*give)();
};

/// The first one that fits counts, and some ids have several: "cntxt_grind" also has "grind" in it.
const ProductDelivery::Keyword ProductDelivery::kKeywords[] = {
    {"cntxt_grind", &ProductDelivery::GiveTopUp},
    {"cntxt_premium", &ProductDelivery::GiveTopUp},
    {"grind", &ProductDelivery::GiveCurrencyPack},
    {"premium", &ProductDelivery::GiveCurrencyPack},
    {"lifetimeenergy", &ProductDelivery::GiveFastEnergy},
    {"fastrecharge", &ProductDelivery::GiveFastEnergy},
    {"battery", &ProductDelivery::GiveBiggerBattery},
    {"coindoubler", &ProductDelivery::GiveCoinDoubler},
    {"time", &ProductDelivery::GiveMatchTime},
    {"robotpack", &ProductDelivery::GiveRobotPack},
    {"robotspack", &ProductDelivery::GiveRobotPack},
    {"hlxstarterpack1", &ProductDelivery::GiveFirstDeal},
    {"hlxstarterpack1a", &ProductDelivery::GiveOriginPack},
    {"starterpack", &ProductDelivery::GiveStarterPack},
    {"custompack", &ProductDelivery::GiveCustomPack},
    {"bouapack", &ProductDelivery::GiveNodePack},
    {"lrobot", &ProductDelivery::GiveLegendRobot},
    {"boost", &ProductDelivery::GiveCards},
    {"defensive", &ProductDelivery::GiveCards},
    {"offensive", &ProductDelivery::GiveCards},
    {"energy", &ProductDelivery::GiveCards},
};

namespace {

/// What the price list says that a product brings, with what the tier adds; 0 when it doesn't say.
int AmountInPriceList(const std::string& productId, bool isCash) {
  const auto item = PricingPlugin::Instance()->GetItem(productId);
  const int amount = item ? item->GetPrice_Int(isCash ? CurrencyPricingTool::Cash : CurrencyPricingTool::Coins) : 0;
  return amount < 1 ? 0 : amount + PackExtras::OfTier(productId);
}

int Percent(int amount, int percent) { return static_cast<int>(int64_t{amount} * percent / 100); }

std::string Tier() { return std::to_string(UpperGame::GetProgress().tier); }

}  // namespace

bool ProductDelivery::Give() {
  Outcome outcome = Outcome::NOT_MINE;
  if (m_order.promise == ePurchasePromise::TITLE_OFFER) outcome = GiveTitleOffer();
  if (m_order.promise == ePurchasePromise::MOST_POPULAR) outcome = GiveMostPopular();
  if (m_order.promise == ePurchasePromise::SILVER_BONUS) outcome = GiveSilverBonus();
  if (outcome == Outcome::NOT_MINE) outcome = GiveByKeyword();
  if (outcome == Outcome::WAITS) {
    LogError("Nobody knows what {} brings. It is given when that is known, at the next start.", m_order.productId);
    return false;
  }
  if (outcome != Outcome::NOTHING && m_terms.cash == 0) CountSpending();
  return true;
}

ProductDelivery::Outcome ProductDelivery::GiveByKeyword() {
  for (const auto& [word, give] : kKeywords) {
    if (!Has(word)) continue;
    const Outcome outcome = (this->*give)();
    if (outcome != Outcome::NOT_MINE) return outcome;
  }
  // Of what lasts he may have more already, by a card or a dearer product.
  const auto& lasting = InAppData::Instance().m_BatteryDataList;
  const bool isKnown = std::ranges::count(lasting, m_order.productId, &InAppData::NonConsumableData::m_InappID) > 0;
  return isKnown ? Outcome::GIVEN : Outcome::WAITS;
}

double ProductDelivery::PriceInDollars(const std::string& productId) {
  const std::optional<SKUDetails> details = IAPController::GetItem(productId);
  return details ? QVCurrencyUtil::GetPriceInUSD(details->price, details->priceCurrencyCode) : 0;
}

void ProductDelivery::CountSpending() const {
  const int dollars = static_cast<int>(std::nearbyint(static_cast<float>(PriceInDollars(m_order.productId))));
  CustomPlayerPref::SetInt(PlayerPrefData::key_TotalSumSpent, Globals::UserSpentMoney() + dollars, true);
  if (Globals::UserMaxIAP() < dollars) CustomPlayerPref::SetInt(PlayerPrefData::key_MaxSumSpent, dollars, true);
  ContextualOffersHandler::Instance().UpdateUserTypeAndMarketTier();
}

// ---- Coins and cash ----

void ProductDelivery::AddMoney(bool isCash, int amount) {
  PlayerGameCurrency& purse = UserData::Instance().m_objBalance;
  if (isCash) {
    purse.AddCash(amount);
  } else {
    purse.AddCoins(amount);
  }
}

/// What the cohorted offer of the order brings more, which counts it. The offer itself may be gone.
int ProductDelivery::CohortedBonus() {
  const auto offer = CohortedInfoHandler::Instance().m_objCohortedIAPOffer.GetCohortedIapOffer(
      m_order.productId, m_order.extras.cohortedOfferId);
  if (offer) offer->OnPurchase();
  return m_order.extras.cohortedBonus;
}

void ProductDelivery::CloseOffer(ePopupType popup, bool MainController::*isClosing) {
  Later([=] {
    MainController* menu = GameController::Instance().MainControllerHandle();
    if (!menu) return;
    menu->HideCustomPopUp(popup);
    menu->*isClosing = true;
  });
}

ProductDelivery::Outcome ProductDelivery::GiveTitleOffer() {
  const bool isCash = Has("premium");
  if (!isCash && !Has("grind")) return Outcome::NOT_MINE;
  const InAppData& store = InAppData::Instance();
  int amount = isCash ? store.getCash(m_order.productId) : store.getCoin(m_order.productId);
  if (amount < 1) return Outcome::WAITS;
  amount += m_order.extras.incrementalPayout;
  const bool isCohorted = !m_order.extras.cohortedOfferId.empty();
  const int bonus = isCohorted ? CohortedBonus() : Percent(amount, m_order.bonusPercent);
  const int percent = isCohorted ? static_cast<int>(int64_t{bonus} * 100 / amount) : m_order.bonusPercent;
  AddMoney(isCash, amount + bonus);
  CloseOffer(ePopupType::TITLE_OFFER_POPUP, &MainController::b_titleOfferPopupClose);
  TellMoney(
      "Entry_Screen_Offer",
      fmt::format("Get_Now;IAP_PACK;{};{};{};;;;;;Source", m_order.productId, percent, NameOf(Globals::m_eUserType)),
      isCash, amount + bonus);
  TellBought(isCash, amount + bonus);
  return Outcome::GIVEN;
}

ProductDelivery::Outcome ProductDelivery::GiveMostPopular() {
  const bool isCash = !Has("grind");
  const int amount = AmountInPriceList(m_order.productId, isCash);
  if (amount < 1) return Outcome::NOT_MINE;  // a pack of the catalogue
  AddMoney(isCash, amount);
  CohortedInfoHandler& cohorts = CohortedInfoHandler::Instance();
  const MostPopulatPackInfo* pack = cohorts.m_objCurrMPPackInfo;
  const bool isKnown = pack && pack->m_sProductID == m_order.productId;  // it may come after another start
  TellMoney("Cohorted_Store",
            fmt::format("Conversion;Most_Popular_Offer;{};{};{};{};{};{};;;Source", NameOf(Globals::m_eUserType),
                        isKnown ? NameOf(pack->m_eOfferType) : "", isKnown ? pack->m_sOfferContents : "",
                        isCash ? "GOLD" : "SILVER", Tier(), int{Globals::UserSessions}),
            isCash, amount);
  cohorts.UpdateMPOfferDataInPrefs();
  TellBought(isCash, amount);
  return Outcome::GIVEN;
}

ProductDelivery::Outcome ProductDelivery::GiveSilverBonus() {
  if (m_order.quantity < 1) return Outcome::WAITS;
  AddMoney(false, m_order.quantity);
  TimeSpan left;
  if (auto& pack = CohortedInfoHandler::Instance().m_objSBPackInfo) {
    left = pack->m_lTime - Globals::GetDateTime();
    pack->m_eOfferStatus = eOfferStatus::OVER;
  }
  TellMoney("Cohorted_Store",
            fmt::format("Conversion;Silver_Bonus_Pack;{};{};{};;;;;;Source", m_order.quantity,
                        int{Globals::UserSessions}, static_cast<int>(left.TotalMinutes())),
            false, m_order.quantity);
  TellBought(false, m_order.quantity);
  return Outcome::GIVEN;
}

ProductDelivery::Outcome ProductDelivery::GiveTopUp() {
  const bool isCash = Has("cntxt_premium");
  const int amount = AmountInPriceList(m_order.productId, isCash);
  if (amount < 1) return Outcome::WAITS;
  AddMoney(isCash, amount);
  TellMoney("Store",
            fmt::format("Mini_Store;{};{};{:02};;;;;;;Source", m_order.productId,
                        ContextualMinistorePopupScreen::m_sClickedProductType,
                        TimeSpan::Seconds(CustomRealTimer::getCustomRealTime()).Minutes()),
            isCash, amount);
  TellBought(isCash, amount, PlayerWalletQVA::kMiniStore);
  return Outcome::GIVEN;
}

int ProductDelivery::ContextualBonus(int amount) {
  if (m_order.extras.contextualOfferKey.empty()) return 0;
  const int bonus = Percent(amount, m_order.extras.contextualPercent);
  ContextualOffersHandler& offers = ContextualOffersHandler::Instance();
  if (offers.m_objCurrCInfo && offers.m_objCurrCInfo->m_sCOfferKey == m_order.extras.contextualOfferKey) {
    const ContextualOfferInfo& offer = *offers.m_objCurrCInfo;
    const bool isOnce = offer.m_eDealType == eDealType::ONE_TIME;
    TellMoney(isOnce ? "One_Time_Offer" : "Limited_Time_Offer", "Buy;" + offer.Describe() + ";Source", true,
              amount + bonus);
    Later([offer, cash = amount + bonus] {
      PlayerWalletQVA::SendContextualOfferSourceQVA(offer, {eRewardType::Currency, "cash", cash});
    });
    offers.UpdateOfferDataInPrefs();
    CloseOffer(ePopupType::CONTEXTUAL_OFFER_POPUP, &MainController::b_ContextualOfferPopupClose);
  }
  return bonus;
}

ProductDelivery::Outcome ProductDelivery::GiveCurrencyPack() {
  const bool isCash = !Has("grind");
  const InAppData& store = InAppData::Instance();
  int amount = isCash ? store.getCash(m_order.productId) : store.getCoin(m_order.productId);
  if (amount < 1) return Outcome::WAITS;
  const int ownAmount = amount;
  const auto addExtra = [&](const char* offer, int extra, const std::string& last) {
    if (extra < 1) return;
    amount += extra;
    TellMoney("Cohorted_Store",
              fmt::format("Conversion;{};{};{};{};{};{};;;;Source", offer, NameOf(Globals::m_eUserType),
                          m_order.productId, extra, isCash ? "GOLD" : "SILVER", last),
              isCash, extra);
  };
  const auto end = CohortedInfoHandler::Instance().CheckForBonusOfferTime();
  if (isCash) amount += ContextualBonus(amount);
  addExtra("Cohorted_IAP_Offer", CohortedBonus(), Tier());
  addExtra("Increamental_Offer", m_order.extras.incrementalPayout, Tier());
  addExtra("Bonus_Payout_Timed_Offer", m_order.extras.timedPayout,
           std::to_string(end ? (*end - Globals::GetDateTime()).Minutes() : 0));
  AddMoney(isCash, amount);
  TellMoney("Store", fmt::format("IAP;{};;;;;;;;;Source", m_order.productId), isCash,
            m_terms.reportsExtras ? amount : ownAmount);
  TellBought(isCash, amount);
  return Outcome::GIVEN;
}

// ---- Bought for good ----

ProductDelivery::Outcome ProductDelivery::GiveFastEnergy() {
  UserData::Instance().m_robotBattery.SetIsFastRechargeEnable(true);
  TellEnergy("Energy_Core", m_order.productId);
  TellBoughtForGood(Has("lifetimeenergy") ? "Unlimited Energy" : "Fast Recharge");
  return Outcome::GIVEN;
}

ProductDelivery::Outcome ProductDelivery::GiveBiggerBattery() {
  RobotBattery& battery = UserData::Instance().m_robotBattery;
  const int units = InAppData::Instance().getNonConsumableQnty(m_order.productId);
  if (units < battery.MaxBatteryLevel()) return Outcome::NOT_MINE;
  if (units > battery.MaxBatteryLevel()) {
    battery.SetMaxBatteryLevel(units);
    battery.FillFullBattery();
  }
  TellEnergy("Energy_Core_Expansion", "Yes");
  TellBoughtForGood("Energy_Core_Expansion");
  return Outcome::GIVEN;
}

ProductDelivery::Outcome ProductDelivery::GiveCoinDoubler() {
  UserData& player = UserData::Instance();
  const int factor = InAppData::Instance().getNonConsumableQnty(m_order.productId);
  if (factor < player.InappRewardCoinDoubler()) return Outcome::NOT_MINE;
  player.SetInappRewardCoinDoubler(factor);
  Tell("Store", "IAP;" + m_order.productId);
  TellBoughtForGood("Reward Doubler");
  return Outcome::GIVEN;
}

ProductDelivery::Outcome ProductDelivery::GiveMatchTime() {
  UserData& player = UserData::Instance();
  const int level = InAppData::Instance().getNonConsumableQnty(m_order.productId);
  if (level < player.MatchTimeLimitLevel) return Outcome::NOT_MINE;
  player.MatchTimeLimitLevel = level;
  InAppData::Instance().LoadNonConsumbaleData();
  Tell("Store", "IAP;" + m_order.productId);
  TellBoughtForGood("Extra Time");
  return Outcome::GIVEN;
}

ProductDelivery::Outcome ProductDelivery::GiveNodePack() {
  const bool isPromised = !m_order.node.rewards.empty();
  const NodePack node = isPromised ? m_order.node : UpperPurchases::FindNodePack(m_order.productId);
  if (node.rewards.empty()) return Outcome::WAITS;
  m_duplicates += UpperPurchases::GiveNodePack(node);
  return Outcome::GIVEN;
}

// ---- Cards ----

ProductDelivery::Outcome ProductDelivery::GiveCards() {
  const std::vector<std::string> cards = InAppData::Instance().getExtraBoostPackList(m_order.productId);
  if (cards.empty()) return Outcome::WAITS;
  TellPaid();
  for (const std::string& entry : cards) {
    const auto reward = Globals::GetRewardItemFromBoostPack(entry);
    if (!reward) {
      LogError("{} has something in it that can't be given: \"{}\"", m_order.productId, entry);
      continue;
    }
    const eCardType card = reward->m_type == eRewardType::Energycore      ? eCardType::EnergyCore
                           : reward->m_type == eRewardType::PvPEnergycore ? eCardType::PvPEnergyCore
                                                                          : eCardType::Booster;
    GachaInventoryData::Instance().AddGachaCard({.cardType = card, .item = reward->m_name, .qty = reward->m_quantity});
    TellReceived(*reward);
  }
  return Outcome::GIVEN;
}

// ---- What analytics hear later ----

void ProductDelivery::Report() const {
  for (const auto& report : m_reports) Guarded("reporting a purchase", report);
}

void ProductDelivery::Tell(const std::string& event, const std::string& details) {
  if (!m_isRestored) Later([=] { UpperGame::SendEvent(event, details, "", "", ""); });
}

/// The popup for energy has names of its own for what it sells.
void ProductDelivery::TellEnergy(const std::string& event, const std::string& details) {
  if (std::exchange(Globals::gFromBatteryPopup, false)) return Tell(event, details);
  Tell("Store", "IAP;" + m_order.productId);
}

void ProductDelivery::TellMoney(const std::string& event, const std::string& details, bool isCash, int amount) {
  Later([=] { (isCash ? Payment::Cash(amount) : Payment::Coins(amount)).Send(event, details); });
}

void ProductDelivery::TellBought(bool isCash, int amount, const char* location) {
  TellPaid(location);
  TellReceived({eRewardType::Currency, isCash ? "cash" : "coin", amount}, location);
}

void ProductDelivery::TellBoughtForGood(const char* name) {
  if (m_isRestored) return;
  TellPaid();
  Later([=, product = m_order.productId] { PlayerWalletQVA::SendStoreSourceQVA(product, name); });
}

void ProductDelivery::TellPaid(const char* location) {
  Later([=, product = m_order.productId] { PlayerWalletQVA::SendStoreSinkQVA(location, product); });
}

void ProductDelivery::TellReceived(const RewardItem& item, const char* location) {
  Later([=, product = m_order.productId] { PlayerWalletQVA::SendStoreSourceQVA(location, product, item); });
}

#include "game/home/battery_pop_up_screen.h"

#include "engine/content/content_check.h"
#include "engine/storage/preferences.h"
#include "engine/ui/widget.h"
#include "game/analytics/tolmar_mobile_analytics_manager.h"
#include "game/career/upper_offers.h"
#include "game/menu/new_achievements.h"
#include "game/menu/popup_host.h"
#include "game/menu/screen_calls.h"
#include "game/menu/shortfall.h"
#include "game/menu/social_login.h"
#include "game/online/my_face_book.h"
#include "game/plugins/pricing/pricing_item.h"
#include "game/plugins/pricing/pricing_plugin.h"
#include "game/reports/spending_reports.h"
#include "game/state/globals_saved.h"
#include "game/state/labels/globals_symbols.h"
#include "game/state/purse/energy_cards.h"
#include "game/state/purse/gacha_inventory_data.h"
#include "game/state/purse/user_data.h"
#include "game/state/upper_game.h"
#include "game/state/utility_tables.h"

namespace {

const auto s_class =
    RegisterComponent<BatteryPopUpScreen>().Operation("FacebookInvite", &BatteryPopUpScreen::FacebookInvite);

constexpr int kEnoughForVideos = 5;  // units, also for a larger battery
constexpr int kUsualPrice = 5;       // cash

/// What differs between the two energies. The free refill is one for both.
struct Energy {
  eGameModes fights;
  const char* texts;  ///< how the keys of their texts begin
  const char* price;  ///< their item in the price list
  const char* video;
  const char* event;
  eCardType card;  ///< each gives one unit

  EnergyBattery& Battery() const { return UserData::Instance().BatteryOf(fights); }
  bool IsFull() const { return Battery().BatteryLevel() >= Battery().MaxBatteryLevel(); }
  /// Null when he has none.
  std::shared_ptr<GachaCard> Cards() const {
    const auto cards = GachaInventoryData::Instance().GetGachaCardInfo(card);
    return cards && cards->qty > 0 ? cards : nullptr;
  }
  std::string Key(const char* text) const { return std::string(texts) + text; }
  int Price() const {
    const auto item = PricingPlugin::Instance()->GetItem(price);
    const int cash = item ? item->GetPrice_Int(CurrencyPricingTool::Cash) : 0;
    return cash > 0 ? cash : kUsualPrice;
  }
};
constexpr Energy kCommon{eGameModes::NONE,     "", "RECHARGE_BATTERY", "FREE_ENERGY_CORE_VIDEO", "Energy_Core",
                         eCardType::EnergyCore};
constexpr Energy kLeagues{eGameModes::PVP,        "pvp_",
                          "PVP_RECHARGE_BATTERY", "FREE_PVP_ENERGY_CORE_VIDEO",
                          "PvP_Energy_Core",      eCardType::PvPEnergyCore};
const Energy& EnergyOf(eGameModes fights) { return fights == eGameModes::PVP ? kLeagues : kCommon; }

const ContentQuestions s_questions([](ContentCheck& check) {
  for (const Energy& energy : {kCommon, kLeagues}) {
    for (const char* text : {"battery_exaust_title", "battery_popup_title", "buy_battery_full_msg",
                             "free_battery_recharge", "battery_full"}) {
      check.Wants("text", energy.Key(text));
    }
  }
  for (const char* text : {"wait_time_text", "free_coins_text", "battery_cores_text", "battery_use_cores_msg"})
    check.Wants("text", text);
});

bool HasFreeRefill() { return Globals::FreeBatteryRechargeGiven == 0; }

void Close() { PopupHost::Hide(ePopupType::BATTERY); }
void CloseAndTell(const char* title, const std::string& message) {
  Close();
  ScreenCalls::Tell(title, message.c_str());
}

void Report(const Energy& energy, bool isFree, int price) {
  const UpperGame::Progress progress = UpperGame::GetProgress();
  const std::string details = fmt::format("Full_Charge;R{}_Fight_{}", progress.tier + 1, progress.fightIndex);
  if (isFree) {
    TolmarMobileAnalyticsManager::getInstance().SendEvent(energy.event, details);
    return PlayerWalletQVA::SendEnergyCoreQVA(PlayerWalletQVA::Ad);
  }
  const Payment payment = Payment::Cash(price);
  payment.Send(energy.event, details + ";;;;;;;;;Sink");
  PlayerWalletQVA::SendEnergyCoreQVA("Full Charge", payment);
}

}  // namespace

void BatteryPopUpScreen::Start() {
  PopupMessageScreen::Start();
  m_objFullCharge->clicked.Add([this](Control&) { FullCharge(); });
  m_objAdColony->clicked.Add([this](Control&) { CallAdColony(); });
  m_objClose->clicked.Add([](Control&) {
    ScreenCalls::PlayTap();
    Close();
  });
}

void BatteryPopUpScreen::Show(eGameModes fights) {
  m_fights = fights;
  object->SetActive(true);
  m_bubbleTip->SetActive(HasFreeRefill());
  const std::shared_ptr<GachaCard> cards = EnergyOf(fights).Cards();
  m_price->SetText(HasFreeRefill() ? GetValueText("free_coins_text")
                   : cards         ? GetValueText("battery_cores_text", cards->qty)
                                   : fmt::format("{} {}", Globals::GOLD_SYMBOL, EnergyOf(fights).Price()));
}

void BatteryPopUpScreen::Update() {
  object->Need<Widget>().alpha = m_bIsPopUpActive() ? 0 : 1;  // the question stands in its place
  const Energy& energy = EnergyOf(m_fights);
  const EnergyBattery& battery = energy.Battery();
  m_objbattery_popup_title->SetText(
      GetValueText(energy.Key(battery.BatteryLevel() < 1 ? "battery_exaust_title" : "battery_popup_title")));
  m_level->SetText(fmt::format("{} / {}", battery.BatteryLevel(), battery.MaxBatteryLevel()));
  const std::string wait = battery.WaitTime();
  m_objWaitForTimeText->SetText(wait.empty() ? "" : fmt::format("{} {}", GetValueText("wait_time_text"), wait));
}

void BatteryPopUpScreen::Ask(const std::string& message, void (BatteryPopUpScreen::*onYes)()) {
  ScreenCalls::Ask("", message, [this, onYes](bool isYes) {
    if (isYes) (this->*onYes)();
  });
}

// ---- All of it ----

void BatteryPopUpScreen::FullCharge() {
  ScreenCalls::PlayTap();
  const Energy& energy = EnergyOf(m_fights);
  if (energy.IsFull()) return CloseAndTell("", energy.Key("battery_full"));
  if (HasFreeRefill()) {
    return Ask(GetValueText(energy.Key("free_battery_recharge")), &BatteryPopUpScreen::RefillForFree);
  }
  if (const std::shared_ptr<GachaCard> cards = energy.Cards()) {
    const int missing = energy.Battery().MaxBatteryLevel() - energy.Battery().BatteryLevel();
    return Ask(GetValueText("battery_use_cores_msg", std::min(missing, cards->qty), cards->qty),
               &BatteryPopUpScreen::RefillFromCards);
  }
  Ask(GetValueText(energy.Key("buy_battery_full_msg"), energy.Price()), &BatteryPopUpScreen::RefillForCash);
}

void BatteryPopUpScreen::Refill(bool isFree) {
  const Energy& energy = EnergyOf(m_fights);
  if (energy.IsFull()) return CloseAndTell("", energy.Key("battery_full"));  // while he was asked
  PlayerGameCurrency& purse = UserData::Instance().m_objBalance;
  const int price = isFree ? 0 : energy.Price();
  if (purse.Cash() < price) {
    return Shortfall::AskForStore(eStoreType::CASH, [](bool isLeaving) {
      if (isLeaving) Close();
    });
  }
  {
    const Preferences::Hold together(Preferences::Shared());
    if (isFree) Globals::FreeBatteryRechargeGiven = 1;
    if (price > 0) purse.SubtractCash(price);
    energy.Battery().FillFullBattery();
  }
  Close();
  PopupHost::UpdateUserData();
  if (isFree) ShowNewAchievements(eAchievementCause::FREE_ENERGY);
  Report(energy, isFree, price);
}

void BatteryPopUpScreen::RefillFromCards() {
  const Energy& energy = EnergyOf(m_fights);
  if (const std::shared_ptr<GachaCard> cards = energy.Cards()) ChargeFromCards(energy.Battery(), *cards);
  Close();
  PopupHost::UpdateUserData();
}

// ---- A part for a video ----

void BatteryPopUpScreen::CallAdColony() {
  ScreenCalls::PlayTap();
  const Energy& energy = EnergyOf(m_fights);
  if (!Utility::CheckInternetConnection()) return CloseAndTell("warning_title", "no_internet_msg");
  if (energy.Battery().BatteryLevel() >= kEnoughForVideos || !UpperOffers::IsVideoAvailable(energy.video)) {
    return CloseAndTell("", "adcolony_no_video");
  }
  Close();
  UpperOffers::ShowVideoRewardAd(energy.video);
}

// ---- A part from friends ----

void BatteryPopUpScreen::FacebookInvite() {
  const char* event = EnergyOf(m_fights).event;
  const auto ask = [event](bool hasSucceeded) {
    if (!hasSucceeded) return;
    MyFaceBook::Instance().SendRequestToFriends(eTicketType::battery, std::nullopt, [event](int) {
      Close();
      ShowNewAchievements(eAchievementCause::ENERGY_ASKED);
      TolmarMobileAnalyticsManager::getInstance().SendEvent("FB_Share", event);
    });
  };
  TolmarMobileAnalyticsManager::getInstance().SendEvent(event, "Request_EC");
  if (!Utility::CheckInternetConnection()) return CloseAndTell("warning_title", "no_internet_msg");
  LogInForFriends(event, ask, kCommon.event);
}

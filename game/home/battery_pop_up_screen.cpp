#include "game/home/battery_pop_up_screen.h"

#include "engine/content/content_check.h"
#include "engine/storage/preferences.h"
#include "game/analytics/tolmar_mobile_analytics_manager.h"
#include "game/career/upper_offers.h"
#include "game/menu/new_achievements.h"
#include "game/menu/popup_host.h"
#include "game/menu/screen_calls.h"
#include "game/menu/shortfall.h"
#include "game/plugins/pricing/pricing_item.h"
#include "game/plugins/pricing/pricing_plugin.h"
#include "game/reports/spending_reports.h"
#include "game/state/globals_saved.h"
#include "game/state/labels/globals_symbols.h"
#include "game/state/purse/user_data.h"
#include "game/state/upper_game.h"
#include "game/state/utility_tables.h"

namespace {

const RegisterComponent<BatteryPopUpScreen> s_class;

constexpr const char* kVideo = "FREE_ENERGY_CORE_VIDEO";
constexpr int kEnoughForVideos = 5;  // units, also for a larger battery
constexpr int kUsualPrice = 5;       // cash

const ContentQuestions s_questions([](ContentCheck& check) {
  for (const char* text : {"battery_exaust_title", "battery_popup_title", "wait_time_text", "buy_battery_full_msg",
                           "free_battery_recharge", "battery_full", "free_coins_text"}) {
    check.Wants("text", text);
  }
});

EnergyBattery& Battery() { return UserData::Instance().m_robotBattery; }
bool IsFull() { return Battery().BatteryLevel() >= Battery().MaxBatteryLevel(); }
bool HasFreeRefill() { return Globals::FreeBatteryRechargeGiven == 0; }

int Price() {
  const auto item = PricingPlugin::Instance()->GetItem("RECHARGE_BATTERY");
  const int price = item ? item->GetPrice_Int(CurrencyPricingTool::Cash) : 0;
  return price > 0 ? price : kUsualPrice;
}

void Close() { PopupHost::Hide(ePopupType::BATTERY); }
void CloseAndTell(const char* title, const char* message) {
  Close();
  ScreenCalls::Tell(title, message);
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

void BatteryPopUpScreen::Show() {
  object->SetActive(true);
  m_objbattery_popup_title->SetText(
      GetValueText(Battery().BatteryLevel() < 1 ? "battery_exaust_title" : "battery_popup_title"));
  m_bubbleTip->SetActive(HasFreeRefill());
  m_price->SetText(HasFreeRefill() ? GetValueText("free_coins_text")
                                   : fmt::format("{} {}", Globals::GOLD_SYMBOL, Price()));
}

void BatteryPopUpScreen::Update() {
  m_level->SetText(fmt::format("{} / {}", Battery().BatteryLevel(), Battery().MaxBatteryLevel()));
  const std::string wait = Battery().WaitTime();
  m_objWaitForTimeText->SetText(wait.empty() ? "" : fmt::format("{} {}", GetValueText("wait_time_text"), wait));
}

void BatteryPopUpScreen::Ask(const std::string& message, void (BatteryPopUpScreen::*onYes)()) {
  ShowPopUpMessage(NotifyPopUp::NOTIFY_YES_NO, "", message, [this, onYes](Control& answer) {
    const bool isYes = answer.object->Name() == "yes_button";
    ScreenCalls::Play(isYes ? SoundEffect::Button_Tap_Positive : SoundEffect::Button_Tap_Negative);
    ClosePopUpMessage();
    if (isYes) (this->*onYes)();
  });
}

// ---- All of it ----

void BatteryPopUpScreen::FullCharge() {
  ScreenCalls::PlayTap();
  if (IsFull()) return CloseAndTell("", "battery_full");
  if (HasFreeRefill()) return Ask(GetValueText("free_battery_recharge"), &BatteryPopUpScreen::RefillForFree);
  Ask(GetValueText("buy_battery_full_msg", Price()), &BatteryPopUpScreen::RefillForCash);
}

void BatteryPopUpScreen::Refill(bool isFree) {
  if (IsFull()) return CloseAndTell("", "battery_full");  // while he was asked
  PlayerGameCurrency& purse = UserData::Instance().m_objBalance;
  const int price = isFree ? 0 : Price();
  if (purse.Cash() < price) {
    return Shortfall::AskForStore(eStoreType::CASH, [](bool isLeaving) {
      if (isLeaving) Close();
    });
  }
  {
    const Preferences::Hold together(Preferences::Shared());
    if (isFree) Globals::FreeBatteryRechargeGiven = 1;
    if (price > 0) purse.SubtractCash(price);
    Battery().FillFullBattery();
  }
  Close();
  PopupHost::UpdateUserData();
  if (isFree) ShowNewAchievements(eAchievementCause::FREE_ENERGY);
  const UpperGame::Progress progress = UpperGame::GetProgress();
  const std::string details = fmt::format("Full_Charge;R{}_Fight_{}", progress.tier + 1, progress.fightIndex);
  if (isFree) {
    TolmarMobileAnalyticsManager::getInstance().SendEvent("Energy_Core", details);
    return PlayerWalletQVA::SendEnergyCoreQVA(PlayerWalletQVA::Ad);
  }
  const Payment payment = Payment::Cash(price);
  payment.Send("Energy_Core", details + ";;;;;;;;;Sink");
  PlayerWalletQVA::SendEnergyCoreQVA("Full Charge", payment);
}

// ---- A unit for a video ----

void BatteryPopUpScreen::CallAdColony() {
  ScreenCalls::PlayTap();
  if (!Utility::CheckInternetConnection()) return CloseAndTell("warning_title", "no_internet_msg");
  if (Battery().BatteryLevel() >= kEnoughForVideos || !UpperOffers::IsVideoAvailable(kVideo)) {
    return CloseAndTell("", "adcolony_no_video");
  }
  Close();
  UpperOffers::ShowVideoRewardAd(kVideo);
}

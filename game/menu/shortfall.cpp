#include "game/menu/shortfall.h"

#include "game/analytics/tolmar_mobile_analytics_manager.h"
#include "game/menu/popup_host.h"
#include "game/menu/screen_calls.h"
#include "game/state/globals_moments.h"

void Shortfall::Show(eStoreType currency, int missing, const std::string& screen, const std::string& item) {
  if (!OpenMinistore(currency, missing, screen, item)) AskForStore(currency);
}

void Shortfall::AskForStore(eStoreType currency, std::function<void(bool isLeaving)> onAnswer) {
  const bool isCoins = currency == eStoreType::COIN;
  const auto answer = [isCoins, onAnswer = std::move(onAnswer)](bool isYes) {
    TolmarMobileAnalyticsManager::getInstance().SendEvent(
        "Insufficient_Balance_Popup",
        fmt::format("{};{};{}", PopupHost::CurrentScreenName(), isCoins ? "Grind" : "Premium", isYes ? "Yes" : "No"));
    if (!isYes) Globals::CallPlacement("insufficient_fund_pop_up_1");
    if (onAnswer) onAnswer(isYes);
    if (isYes) PopupHost::OpenStore(isCoins ? eInAppScreen::coin_selector : eInAppScreen::cash_selector);
  };
  ScreenCalls::Ask("", isCoins ? "insufficientcoins_text" : "insufficientcash_text", answer);
}

#include "game/menu/shortfall.h"

#include "engine/ui/controls/control.h"
#include "game/analytics/tolmar_mobile_analytics_manager.h"
#include "game/menu/popup_host.h"
#include "game/menu/popup_manager_ugui.h"
#include "game/menu/screen_calls.h"
#include "game/state/globals_moments.h"

void Shortfall::Show(eStoreType currency, int missing, const std::string& screen, const std::string& item) {
  if (!OpenMinistore(currency, missing, screen, item)) AskForStore(currency);
}

void Shortfall::AskForStore(eStoreType currency, std::function<void(bool isLeaving)> onAnswer) {
  const bool isCoins = currency == eStoreType::COIN;
  const auto answer = [isCoins, onAnswer = std::move(onAnswer)](Control& button) {
    const bool isYes = button.object->Name() == "yes_button";
    ScreenCalls::Play(isYes ? SoundEffect::Button_Tap_Positive : SoundEffect::Button_Tap_Negative);
    TolmarMobileAnalyticsManager::getInstance().SendEvent(
        "Insufficient_Balance_Popup",
        fmt::format("{};{};{}", PopupHost::CurrentScreenName(), isCoins ? "Grind" : "Premium", isYes ? "Yes" : "No"));
    PopupManager_UGUI::ClosePopUpMessage();
    if (!isYes) Globals::CallPlacement("insufficient_fund_pop_up_1");
    if (onAnswer) onAnswer(isYes);
    if (isYes) PopupHost::OpenStore(isCoins ? eInAppScreen::coin_selector : eInAppScreen::cash_selector);
  };
  PopupManager_UGUI::ShowPopupMessage(NotifyPopUp::NOTIFY_YES_NO, "",
                                      isCoins ? "insufficientcoins_text" : "insufficientcash_text", answer);
}

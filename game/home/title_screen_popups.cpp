// What the home screen tells the player by itself when it opens: the popups of the queue, and a challenge that can be
// played only now.
#include "engine/core/random.h"
#include "game/analytics/tolmar_mobile_analytics_manager.h"
#include "game/career/tournament.h"
#include "game/home/title_screen_ugui.h"
#include "game/home/upper_home.h"
#include "game/menu/game_controller.h"
#include "game/menu/main_controller.h"
#include "game/menu/popup_manager_ugui.h"
#include "game/menu/screen_calls.h"
#include "game/state/globals.h"
#include "game/state/globals_saved.h"
#include "game/state/utility_tables.h"

using namespace Globals;

namespace {

// Looked at once for each start of the game.
bool s_arePromotionsChecked = false, s_isFeaturedPackChecked = false, s_isStarterPackChecked = false,
     s_isTitleOfferChecked = false;

bool IsFirstTime(bool& isChecked) { return !std::exchange(isChecked, true); }

bool IsCalendarNews() {
  return Utility::CheckInternetConnection() && !BYORTutorialModeActive && UpperHome::GetCalendarEvent() &&
         UpperHome::HasCalendarNews();
}

}  // namespace

void TitleScreen_UGUI::CheckForPopups() {
  // A new player reads the welcome first. All of this waits until he comes home again.
  if (isCustomPopUpActive || CurrTutorialState == eTutorialStates::TITLE_GAME_INTRODUCTION) return;
  MainController& menu = *GameController::Instance().MainControllerHandle();
  if (Tournament::Instance().IsTierClearRewardPopupDisplay()) {
    // It leads to the map, where any other one would cover the tier that opens.
    return menu.QueuePopup(ePopupType::TIER_REWARD);
  }
  PopupManager& queue = PopupManager::Instance();
  queue.bHoldShowPoup = true;  // so that the most important one comes first
  if (IsFirstTime(s_arePromotionsChecked)) {
    for (const ePromotionPopup promotion : UpperHome::GetPromotions()) {
      menu.QueuePopup(ePopupType::PROMOTIONAL_EVENT_POPUP, static_cast<int>(promotion));
    }
  }
  if (UpperHome::IsContextualOfferAvailable()) menu.QueuePopup(ePopupType::CONTEXTUAL_OFFER_POPUP);
  if (IsFirstTime(s_isFeaturedPackChecked)) {
    if (const std::optional<std::string> product = UpperHome::GetFeaturedPack()) {
      TolmarMobileAnalyticsManager::getInstance().SendEvent("Custom_Pack_Impression", "FeaturedPopUp;" + *product);
      menu.QueuePopup(ePopupType::FEATURED_OFFER_POPUP);
    }
  }
  if (IsFirstTime(s_isStarterPackChecked) && UpperHome::CheckForFeaturedStarterPackPopup()) {
    menu.QueuePopup(ePopupType::BYORSTARTERPACK_POPUP);
  }
  if (IsFirstTime(s_isTitleOfferChecked)) {
    if (const std::vector<int> offers = UpperHome::GetTitleOffersToAutoShow(); !offers.empty()) {
      UpperHome::AutoShowTitleOffer(offers[static_cast<size_t>(Random::Range(0, static_cast<int>(offers.size())))]);
      menu.QueuePopup(ePopupType::TITLE_OFFER_POPUP);
    }
  }
  if (IsCalendarNews()) menu.QueuePopup(ePopupType::CALENDAR_EVENT_POPUP);
  QueueNews();
  queue.ShowPopup();
}

void TitleScreen_UGUI::CheckForTimeBasedChallenge() {
  const std::string challenge = UpperHome::ProcessTimeBasedChallenges();
  const bool isFree = PopupManager::Instance().IsPopupQueueEmpty() && !isCustomPopUpActive && !bIsLocalNotiPopUpActive;
  if (!challenge.empty()) {
    localTimeBasedChallengePayload.clear();
    if (isFree && !PopupManager_UGUI::IsPopupActive() && UpperHome::IsChallengeToBeAnnounced(challenge)) {
      UpperHome::AnnounceChallenge(challenge, !IsRobotReady());
    }
  } else if (isFree && !std::exchange(localTimeBasedChallengePayload, {}).empty()) {
    ScreenCalls::Tell("", "challenge_expired_1_text");
  }
}

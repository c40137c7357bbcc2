// The popups of the menu scene by their types: which one opens, and how it is closed. On the home screen the large ones
// wait in the queue for their turn, see popup_manager.h.
#include "engine/content/content_check.h"
#include "game/menu/i_screen.h"
#include "game/menu/i_user_data_screen.h"
#include "game/menu/main_controller.h"
#include "game/menu/menu_layouts.h"
#include "game/menu/menu_popups.h"
#include "game/menu/popup_manager.h"
#include "game/menu/upper_menu.h"
#include "game/state/globals.h"
#include "game/state/globals_saved.h"
#include "game/state/screen_return.h"

namespace {

using enum ePopupType;
using namespace Globals;

// Operations of popups and of screens behind them.
constexpr const char* kPrefightScreens[] = {"ByorPreFightScreen_UGUI", "ChallengeFightScreen_UGUI"};
constexpr const char* kShowBuffs = "ShowPlayerBuffSectionContents";
constexpr const char* kSetPayload = "SetPayload";
constexpr const char* kRunBanner = "RunBannerAnim";

const ContentQuestions s_questions([](ContentCheck& check) {
  for (const MenuPopup& popup : MenuPopups()) {
    if (dynamic_cast<const IScreen*>(FindInLayouts(popup.className).get())) continue;  // it opens without names
    WantsOperation(check, popup.className, popup.showOperation);
    WantsOperation(check, popup.className, "HideScreen");
  }
  for (const char* prefight : kPrefightScreens) WantsOperation(check, prefight, kShowBuffs);
  WantsOperation(check, "LocalPushRewardPopUp", kSetPayload);
  WantsOperation(check, "DailychallengePopUp", kRunBanner);
});

/// Those of the queue that count as the menu's open popup.
bool CountsWhenQueued(ePopupType type) {
  constexpr ePopupType kCounting[] = {TIER_REWARD,
                                      BYORSTARTERPACK_POPUP,
                                      CONTEXTUAL_OFFER_POPUP,
                                      TITLE_OFFER_POPUP,
                                      INFO_POPUP_STARTERPACK_MENU,
                                      FEATURED_OFFER_POPUP,
                                      PROMOTIONAL_EVENT_POPUP,
                                      NEWS_FEED,
                                      CALENDAR_EVENT_POPUP,
                                      ZOZA_EVENT_POPUP,
                                      TAG_MODE_UNLOCK_POPUP};
  return std::ranges::find(kCounting, type) != std::end(kCounting);
}

}  // namespace

Component* MainController::FindPopupScreen(ePopupType type) const {
  const MenuPopup* popup = FindMenuPopup(type);
  return popup ? FindScreen(popup->className) : nullptr;
}

Object* MainController::GetPopupObject(ePopupType type) const {
  const Component* popup = FindPopupScreen(type);
  return popup ? popup->object : nullptr;
}
bool MainController::IsPopupShown(ePopupType type) const {
  const Object* popup = GetPopupObject(type);
  return popup && popup->IsActive();
}

void MainController::ShowCustomPopUp(ePopupType type, int index, int /*subIndex*/) {
  Component* popup = FindPopupScreen(type);
  if (!popup) {
    LogWarning("the menu has no popup {} to show", NameOf(type));
    return;
  }
  if (type == PLEASE_WAIT_POPUP) {
    if (!popup->IsRunning()) OpenPopup(*popup, *FindMenuPopup(type), 0);
    return;
  }
  if (type == NEWS_FEED && !gNewsFeedEnable) return;
  // The energy stays the current one, whatever opens over it.
  if (m_popups.Front() != BATTERY) m_popups.Open(type);
  if (type == PVP_LOGIN_POPUP) isNewUser = true;
  if (type == BATTERY) UserDataScreenObject()->ShowBatteryPopUp();
  OpenPopup(*popup, *FindMenuPopup(type), index);
}

void MainController::HideCustomPopUp(ePopupType type) {
  Component* popup = FindPopupScreen(type);
  if (!popup) return;
  if (type == PLEASE_WAIT_POPUP) {
    if (popup->IsRunning()) ClosePopup(*popup);
    return;
  }
  m_popups.Close(type);
  switch (type) {
    case TAPPABLE_BUFF:
      for (const char* prefight : kPrefightScreens) CallScreen(prefight, kShowBuffs);
      break;
    case BATTERY:
      UserDataScreenObject()->HideBatteryPopUp();
      break;
    case MODULE:
      UserDataScreenObject()->HideModulePopUp();
      break;
    default:
      break;
  }
  ClosePopup(*popup);
}

void MainController::HidePopup(std::string_view className) {
  if (Component* popup = FindScreen(className)) ClosePopup(*popup);
}

// ---- Popups that wait on the home screen and open at once elsewhere ----

void MainController::QueuePopup(ePopupType type, int index, int priority) {
  const Object* popup = GetPopupObject(type);
  if (auto* queued = popup ? popup->Get<PopUpBase>() : nullptr) {
    PopupManager::Instance().ActivatePopUp(queued, type, index, 0, priority);
  } else {
    LogWarning("the menu has no popup {} to queue", NameOf(type));
  }
}

void MainController::EndPopup(ePopupType type) {
  HideCustomPopUp(type);
  PopupManager& queue = PopupManager::Instance();
  if (queue.IsOpen(type)) queue.DeactivePopup(type, 0);  // else it would drop one that waits
}

void MainController::ReplacePopup(ePopupType type, ePopupType next, int index) {
  const bool isOfQueue = PopupManager::Instance().IsOpen(type);
  EndPopup(type);
  if (!isOfQueue) return ShowCustomPopUp(next, index);
  QueuePopup(next, index, std::numeric_limits<int>::min());  // before all that wait
}

void MainController::ShowOrQueue(ePopupType type) {
  if (m_strCurrentScreenName == ScreenNames::TITLE) return QueuePopup(type);
  if (Component* popup = FindPopupScreen(type)) OpenPopup(*popup, *FindMenuPopup(type), LastScreenInfo::m_iIndex);
}

void MainController::ShowLevelUpPopup() { ShowOrQueue(LEVEL_UP_REWARD); }
void MainController::HideLevelUpPopup() { HidePopup("LevelUpPopUpScreen"); }
bool MainController::IsLevelUpPopupActive() const { return IsPopupShown(LEVEL_UP_REWARD); }

void MainController::ShowLocalPushRewardPopUp(const std::string& payload) {
  if (Object* popup = GetPopupObject(REWARDED_LOCAL_PUSH_NOTE_POPUP)) popup->Call(kSetPayload, payload);
  ShowOrQueue(REWARDED_LOCAL_PUSH_NOTE_POPUP);
}

void MainController::Run_DC_Score_Animation() {
  Component* popup = FindScreen("DailychallengePopUp");
  if (auto* screen = dynamic_cast<IScreen*>(popup)) {
    screen->ShowScreen(LastScreenInfo::m_iIndex, LastScreenInfo::m_iSubIndex);
  }
  CallScreen("DailychallengePopUp", kRunBanner);
}

// ---- The queue ----

void MainController::OnActivatePopup() {
  const ePopupType type = PopupManager::Instance().CurrentPopupActive()->PopupType;
  if (CountsWhenQueued(type)) m_popups.Open(type);
}

void MainController::HandleDeactivatePopup() {
  const bool isOfferBought = std::exchange(b_ContextualOfferPopupClose, false);
  const bool isTitleOfferBought = std::exchange(b_titleOfferPopupClose, false);
  PopupManager& queue = PopupManager::Instance();
  if (!queue.PopupActive()) return;
  const ePopupType type = queue.CurrentPopupActive()->PopupType;
  if ((type == CONTEXTUAL_OFFER_POPUP && isOfferBought) || (type == TITLE_OFFER_POPUP && isTitleOfferBought)) {
    queue.DeactivePopup(type, 0);
  } else if (type == BYORSTARTERPACK_POPUP ||
             (type == INFO_POPUP_STARTERPACK_MENU && UpperMenu::OriginatedFromStarterPack)) {
    HideCustomPopUp(type);
    queue.DeactivePopup(type, 0);
  } else if (type == INFO_POPUP_STARTERPACK_MENU || type == FEATURED_OFFER_POPUP) {
    HandleFeatureOfferPopup(type);
  }
}

void MainController::HandleFeatureOfferPopup(ePopupType type) {
  HideCustomPopUp(type);
  PopupManager::Instance().DeactivePopup(type, 0);
  if (UpperMenu::HasNextFeaturedOffer()) QueuePopup(FEATURED_OFFER_POPUP);
}

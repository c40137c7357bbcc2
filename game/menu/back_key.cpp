// The back key of the menu scene: it goes to what lies in front, from the popups down to the screen.
#include <set>

#include "engine/content/content_check.h"
#include "engine/input/input.h"
#include "engine/ui/controls/taps.h"
#include "game/menu/earlier_menu.h"
#include "game/menu/game_controller.h"
#include "game/menu/i_screen.h"
#include "game/menu/main_controller.h"
#include "game/menu/menu_layouts.h"
#include "game/menu/menu_popups.h"
#include "game/menu/menu_routes.h"
#include "game/menu/popup_message_screen.h"
#include "game/menu/upper_menu.h"
#include "game/state/globals.h"
#include "game/state/globals_saved.h"
#include "game/state/screen_return.h"

namespace {

using namespace Globals;
using State = eTutorialStates;

constexpr const char* kHomeScreen = "TitleScreen_UGUI";

/// What the back key does on a screen that doesn't just lead back: an operation of a component.
struct BackKeyOfScreen {
  const char* className = nullptr;
  const char* operation = "HandleBackKey";
};

BackKeyOfScreen FindOwnBackKey(std::string_view screen, State state, bool isFirstRobot) {
  using namespace ScreenNames;
  const bool isAsked = state == State::MODESEL_FORCE_INTRO;  // the player is to fight now: does he want to leave?
  if (screen == TITLE) return {kHomeScreen, "ShowExitConfirmation"};
  if (screen == REWARD && isFirstRobot && state == State::UPGRADE_INTRO) return {kHomeScreen, "ShowExitConfirmation1"};
  if (screen == REWARD && EarlierMenu::isOn) return {"NewRewardscreen", "MoveToNextOnBackKey"};
  if (screen == DAILY_REWARDS_SCREEN) return {"DailyRewardScreen", "ShowExitConfirmation"};
  if (screen == NEW_OWNED_ROBOT_SCREEN) {
    const bool isInTutorial = state >= State::NEWOWN_CREATE_ROBOT && state <= State::NEWOWN_FIRST_CHAMP_FIGHT;
    return {"OwnedRobotScreen_UGUI", isInTutorial ? "ShowExitConfirmation" : "HandleBackKey"};
  }
  if (screen == CAREER_SCREEN && isAsked) return {"CareerScreen_UGUI", "ShowQuitConfirmationPopup"};
  if (screen == MODE_SELECTION_SCREEN) {
    return {"NewModeSelectionScreen_UGUI", isAsked ? "ShowQuitConfirmationPopup" : "HandleBackKey"};
  }
  if (screen == BYOR_PREFIGHT_SCREEN) return {"ByorPreFightScreen_UGUI"};
  if (screen == CH_REWARD_SCREEN) return {"ChallengeRewardScreen_UGUI"};
  return {};
}

/// Garage screens lead back by rules of their own when they name no other screen.
bool HasOwnBackKey(std::string_view screen) {
  using namespace ScreenNames;
  const auto own = {BYOR_SHOWCASE_SCREEN,          UPGRADE_NEW,
                    LEGEND_ROBOT_SELECTION_SCREEN, PAINT_SHOP_SCREEN,
                    ANIMATIONS_SELECTION_SCREEN,   NEW_PARTS_SELECTION_SCREEN};
  return std::find(own.begin(), own.end(), screen) != own.end();
}

const ContentQuestions s_questions([](ContentCheck& check) {
  std::set<std::pair<std::string_view, std::string_view>> operations;  // by class
  for (const auto& [name, state] : NamesOf(State{}).All()) {
    for (const MenuRoute& route : MenuRoutes()) {
      for (const bool isFirstRobot : {false, true}) {
        const BackKeyOfScreen own = FindOwnBackKey(route.screenName, static_cast<State>(state), isFirstRobot);
        if (own.className) operations.emplace(own.className, own.operation);
      }
    }
  }
  for (const MenuPopup& popup : MenuPopups()) {
    if (popup.backKey) operations.emplace(popup.className, popup.backKey);
  }
  for (const auto& [className, operation] : operations) WantsOperation(check, className, operation);
});

}  // namespace

void MainController::Update() {
  m_popups.Update();
  const IGameController* active = GameController::Instance().CurrentActiveController();
  if (active && active->Name() == Name() && Input::IsKeyReleased("Escape")) HandleBackKey();
}

bool MainController::CallScreen(std::string_view className, std::string_view operation) {
  Component* screen = FindScreen(className);
  if (!screen) return false;
  screen->object->Call(operation);
  return true;
}

void MainController::HandleBackKey() {
  if (!Taps::ArePassing(Kit::Sprites)) return;
  if (UpperMenu::IsMoreGamesPopupOn()) {
    return;  // it has a back key of its own
  } else if (PopupMessageScreen::m_bIsPopUpActive()) {
    const bool isTagModeUnlock = CurrentPopUpType() == ePopupType::TAG_MODE_UNLOCK_POPUP;
    if (!isTagModeUnlock || !CallScreen("TagModeUnlockPopup_UGUI", "HandleBackKey")) {
      PopupMessageScreen::ClosePopUpOnBackKeyPress();
    }
  } else if (IsLevelUpPopupActive()) {
    HideLevelUpPopup();
  } else if (UpperMenu::IsPleaseWaitOn()) {
    return;
  } else if (CurrentPopUpType() != ePopupType::NONE) {
    BackKeyOnPopup();
  } else if (UpperMenu::IsElementConversionPopupActive()) {
    HideCustomPopUp(ePopupType::ELEMENT_CONVERSION_POPUP);
  } else if (bIsLocalNotiPopUpActive) {
    CallScreen("LocalPushRewardPopUp", "CallBackOk");
  } else if (bIsTimeBasedChallengedPopUpActive) {
    HidePopup("TimeBasedChallengePopup_UGUI");
  } else if (m_strCurrentScreenName == ScreenNames::GAMECENTER) {
    ShowScreen(ScreenNames::TITLE, true);
  } else {
    BackButtonPress();
  }
}

void MainController::BackKeyOnPopup() {
  const ePopupType type = CurrentPopUpType();
  if (type == ePopupType::ASSET_DOWNLOAD_POPUP) return;  // the menu can't go on without the download
  const MenuPopup* popup = FindMenuPopup(type);
  const bool hasOwn = popup && popup->backKey;
  if (!hasOwn || !CallScreen(popup->className, popup->backKey)) HideCustomPopUp(type);
}

void MainController::BackButtonPress() {
  if (!m_isOpen) return;  // it would forget the screen to come back to
  const BackKeyOfScreen own = FindOwnBackKey(m_strCurrentScreenName, CurrTutorialState, BYORTutorialModeActive);
  if (own.className && CallScreen(own.className, own.operation)) return;
  const std::string back = m_objCurrentScreen ? m_objCurrentScreen->GetBackScreenName() : ScreenNames::TITLE;
  if (back.empty()) return;
  if (back != ScreenNames::NONE) {
    ShowScreen(back, true);
  } else if (LastScreenInfo::m_Contoller == eController::MENU_CONTROLLER && HasOwnBackKey(m_strCurrentScreenName)) {
    CallScreen(FindRoute(m_strCurrentScreenName)->className, "HandleBackKey");
  }
}

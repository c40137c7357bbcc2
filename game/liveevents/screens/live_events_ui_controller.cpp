#include "game/liveevents/screens/live_events_ui_controller.h"

#include "engine/content/content_check.h"
#include "game/liveevents/live_events_controller.h"
#include "game/menu/main_controller.h"
#include "game/menu/popup_message_screen.h"
#include "game/menu/screen_calls.h"
#include "game/state/internet_cheker.h"
#include "game/store/upper_store.h"

namespace {

using enum ePopupType;

constexpr const char* kOffline = "no_internet_msg";

MenuRoute Screen(const char* name, const char* walletName = nullptr) {
  return {name, name, walletName, MenuView::Other, false, {BarStep::Show}, {}};
}

const ModeScreens s_mode{.controller = eGameControllers::LiveEventsController,
                         .recordedAs = eController::LIVE_ENVENT_CONTROLLER,
                         .fights = eGameModes::LIVE_EVENTS,
                         .layouts = {{"menu_scene_prefab/EventSelectionScreen", "EventSelectionScreen"},
                                     {"menu_scene_prefab/EventPrefightScreen", "EventPrefightScreen"},
                                     {"menu_scene_prefab/EventResultScreen", "EventResultScreen"},
                                     {"menu_scene_prefab/EventRewardPopup", "EventRewardPopup"},
                                     {"menu_scene_prefab/RobotHealPopup", "RobotHealPopup"},
                                     {"menu_scene_prefab/RobotOfferPopup", "RobotOfferPopup"}},
                         .screens = {Screen("EventSelectionScreen"), Screen("EventPrefightScreen", "PreFight_Screen"),
                                     Screen("EventResultScreen", "Result_Screen")},
                         .popups = {{EVENT_REWARD_POPUP, "EventRewardPopup", nullptr, "ShowPopUp"},
                                    {ROBOT_HEAL_POPUP, "RobotHealPopup"},
                                    {ROBOT_OFFER_POPUP, "RobotOfferPopup"}}};

using Self = LiveEventsUIController;
const RegisterComponent<Self> s_class;
const ContentQuestions s_questions([](ContentCheck& check) {
  s_mode.Check(check);
  for (const char* text : {kOffline, "warning_title", "event_expired_discription"}) check.Wants("text", text);
});

}  // namespace

LiveEventsUIController::LiveEventsUIController() : ModeController(s_mode) {}

void LiveEventsUIController::Enabled() {
  InternetCheker::OnInternetConnectivityStatusChange.Add(this, &Self::OnInternetConnectivityStatusChange);
  UpperStore::OnRobotOfferBought.Add(this, &Self::OnRobotOfferBought);
}

void LiveEventsUIController::Disabled() {
  InternetCheker::OnInternetConnectivityStatusChange.Remove(this, &Self::OnInternetConnectivityStatusChange);
  UpperStore::OnRobotOfferBought.Remove(this, &Self::OnRobotOfferBought);
}

void LiveEventsUIController::ShowScreen(const std::string& screenName, bool hideCurrentScreen) {
  LiveEventsController::Instance().LoadOwnedRobotData();
  ModeController::ShowScreen(screenName, hideCurrentScreen);
}

/// The screen hears next that the offer's popup has closed.
void LiveEventsUIController::OnRobotOfferBought() { LiveEventsController::Instance().LoadOwnedRobotData(); }

void LiveEventsUIController::OnInternetConnectivityStatusChange(bool isOnline) {
  if (isOnline || !HasOpenScreen()) return;  // the first screen asks again
  if (PopupMessageScreen::IsAsking()) {
    return PopupMessageScreen::WhenAnswered(
        *this, [this] { OnInternetConnectivityStatusChange(InternetCheker::bInternetAvailable()); });
  }
  ScreenCalls::Tell("", kOffline, [] {
    if (!InternetCheker::bInternetAvailable()) Find().GoToModeSelectionScreen();
  });
}

bool LiveEventsUIController::IsScreenCovered() const {
  return PopupMessageScreen::m_bIsPopUpActive() || CurrentPopUpType() != NONE ||
         ScreenCalls::Menu().IsLevelUpPopupActive();
}

void LiveEventsUIController::LeaveEventThatIsOver() {
  const auto& event = LiveEventsController::Instance().selectedEvent;
  if (!event) return ShowScreen("EventSelectionScreen");  // another save has come
  if (event->IsEventExpired() && !IsScreenCovered()) TellAndGoToEvents("event_expired_discription");
}

void LiveEventsUIController::TellAndGoToEvents(const char* message) {
  ScreenCalls::Tell("warning_title", message, [] { Find().ShowScreen("EventSelectionScreen"); });
}

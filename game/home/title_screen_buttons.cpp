// Where the buttons of the home screen lead.
#include "device/games_account.h"
#include "device/web_pages.h"
#include "engine/storage/preferences.h"
#include "game/analytics/tolmar_mobile_analytics_manager.h"
#include "game/home/title_screen_ugui.h"
#include "game/home/upper_home.h"
#include "game/menu/main_controller.h"
#include "game/menu/new_achievements.h"
#include "game/menu/popup_manager_ugui.h"
#include "game/menu/screen_calls.h"
#include "game/sound/sound_effect.h"
#include "game/state/purse/user_level.h"
#include "game/state/utility_tables.h"
#include "game/utils/util.h"

namespace {

using namespace ScreenCalls;

void TellThatRobotIsIncomplete() {
  const auto answer = [](Control& button) {
    const bool isCross = button.object->Name() == "popup_close_btn";
    if (isCross) Play(SoundEffect::Button_Tap_Negative);
    PopupManager_UGUI::ClosePopUpMessage();
    if (button.object->Name() != "yes_button") return;
    PlayTap();
    Open(ScreenNames::NEW_OWNED_ROBOT_SCREEN);
  };
  PopupManager_UGUI::ShowPopupMessage(NotifyPopUp::NOTIFY_CUSTOM_TWO_BTN, "", "Robot_incomplete", nullptr, nullptr,
                                      answer, "garage_text|ok_text");
}

}  // namespace

void TitleScreen_UGUI::BindButtons() {
  CareerModeButton->clicked.Add(this, &TitleScreen_UGUI::OnCareerModeButtonClicked);
  GarageModeButton->clicked.Add(this, &TitleScreen_UGUI::OnGarageModeButtonClicked);
  SettingsButton->clicked.Add(this, &TitleScreen_UGUI::OnSettingsButtonClicked);
  MoreGamesButton->clicked.Add(this, &TitleScreen_UGUI::OnMoreGamesButtonClicked);
  RateUsButton->clicked.Add(this, &TitleScreen_UGUI::OnRateUsButtonClicked);
  DailyCalendarButton->clicked.Add(this, &TitleScreen_UGUI::OnDailyCalendarButtonClicked);
  DailyObjectiveBtn->clicked.Add(this, &TitleScreen_UGUI::OnDailyObjectiveBtnClicked);
  GPGSButton->clicked.Add(this, &TitleScreen_UGUI::OnGPGSButtonClicked);
  const auto opens = [](Button& button, ePopupType event) {
    button.clicked.Add([event](Control&) {
      PlayTap();
      PopupManager::Instance().Clear();
      Menu().QueuePopup(event);
    });
  };
  opens(*CalendarEventGenericBtn, ePopupType::CALENDAR_EVENT_POPUP);
  opens(*CalendarEventSpecialBtn, ePopupType::CALENDAR_EVENT_POPUP);
  opens(*ZozaEventGenericBtn, ePopupType::ZOZA_EVENT_POPUP);
  opens(*ZozaEventSpecialBtn, ePopupType::ZOZA_EVENT_POPUP);
}

bool TitleScreen_UGUI::CheckRobot() {
  const bool isReady = IsRobotReady();
  if (!isReady) TellThatRobotIsIncomplete();
  return isReady;
}

void TitleScreen_UGUI::SendEvent(const std::string& event, const std::string& subEvent) {
  TolmarMobileAnalyticsManager::getInstance().SendEvent(event, subEvent);
}

void TitleScreen_UGUI::OnCareerModeButtonClicked(Control&) {
  PlayTap();
  if (CheckRobot()) Open(ScreenNames::MODE_SELECTION_SCREEN);
}

void TitleScreen_UGUI::OnGarageModeButtonClicked(Control&) {
  PlayTap();
  Open(ScreenNames::NEW_OWNED_ROBOT_SCREEN);
  SendEvent("Garage");
}

void TitleScreen_UGUI::OnSettingsButtonClicked(Control&) {
  PlayTap();
  Menu().TitleScreenButtonClicked(eTitleScreenButtons::SETTINGS);
  Open(ScreenNames::OPTIONS);  // once more: events name the options as the screen before them
  SendEvent("Settings");
}

void TitleScreen_UGUI::OnMoreGamesButtonClicked(Control&) {
  PlayTap();
  UpperHome::ShowMoreGames();
  SendEvent("MoreGames");
}

void TitleScreen_UGUI::OnRateUsButtonClicked(Control&) {
  PlayTap();
  if (!Util::IsNetworkAvailable()) return Tell("rateus_no_internet_title", "rateus_no_internet_msg");
  Preferences::Shared().SetInt("rateus", 1);
  ShowScreen(m_index, m_subIndex);
  ShowNewAchievements(eAchievementCause::RATED);
  OpenWebPage(Utility::GetVariableValue("RATE_US_SERVER") + "/kdmarena/rateus_android.php");
  SendEvent("RateUs");
}

void TitleScreen_UGUI::OnDailyCalendarButtonClicked(Control&) {
  PlayTap();
  if (!Utility::CheckInternetConnection()) return Tell("", "no_internet_msg");
  if (!UpperHome::IsCalendarDataAvailable()) return Tell("", "calendar_date_NA_text");
  UpperHome::m_bIsCalendarBtnClicked = true;
  Open(ScreenNames::CALENDAR_SCREEN);
}

void TitleScreen_UGUI::OnDailyObjectiveBtnClicked(Control&) {
  PlayTap();
  if (!CheckRobot()) return;
  SendEvent("Daily_Challenges",
            fmt::format("Main_Menu;{};;;;;{}", Menu().CurrentScreenName(), UserLevel::Instance().CurrentLevel()));
  Open(ScreenNames::CHALLENGE_MODE_SELECTION);
}

void TitleScreen_UGUI::OnGPGSButtonClicked(Control&) {
  PlayTap();
  if (!Utility::CheckInternetConnection()) {
    Tell("warning_title", "no_internet_msg");
  } else if (GamesAccount::IsSignedIn()) {
    Menu().TitleScreenButtonClicked(eTitleScreenButtons::GAMECENTER);
  } else {
    GamesAccount::SignIns().Ask({.isVisible = true}, [](GamesAccount::SignIn result) {
      LogInfo("Signing in to the games service: {}", NameOf(result));
    });
  }
  SendEvent("GameCenter");
}

void TitleScreen_UGUI::ShowExitConfirmation() {
  AskWhetherToQuit([](bool leaves) { SendEvent("Game_Exit_Confirm", leaves ? "Main_Menu;Accept" : "Main_Menu;Stay"); });
}
void TitleScreen_UGUI::ShowExitConfirmation1() { AskWhetherToQuit(); }

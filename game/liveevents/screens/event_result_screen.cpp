#include "game/liveevents/screens/event_result_screen.h"

#include "engine/content/content_check.h"
#include "game/career/fight_end_page.h"
#include "game/liveevents/live_events_controller.h"
#include "game/liveevents/screens/live_events_ui_controller.h"
#include "game/menu/main_controller.h"
#include "game/menu/new_achievements.h"
#include "game/menu/screen_calls.h"
#include "game/rewards/reward_box_popup.h"
#include "game/rewards/videos/qv_ad_support_manager.h"
#include "game/state/globals.h"
#include "game/state/internet_cheker.h"

using namespace ScreenCalls;

namespace {

using Screen = EventResultScreen;
const auto s_class = RegisterComponent<Screen>().Operation("HandleBackKey", &Screen::HandleBackKey);

const ContentQuestions s_questions([](ContentCheck& check) {
  for (const char* text : {"report_win", "report_lose"}) check.Wants("text", text);
});

LiveEventsController& Events() { return LiveEventsController::Instance(); }
LiveEventsUIController& Mode() { return LiveEventsUIController::Find(); }
const EventResult::Outcome& Last() { return EventResult::Instance().Last(); }

void ShowPage() { ShowFightEndPage(QVAdSupportManager::PLACEMENT_LE_FIGHT_END); }

}  // namespace

void EventResultScreen::Start() {
  BaseScreen::Start();
  next_btn->clicked.Add([this](Control&) { CallbackNextBtnClicked(); });
  event_sel_btn->clicked.Add([this](Control&) { CallbackEventSelectBtnClicked(); });
  HideScreen();
}

void EventResultScreen::ShowScreen(int, int) {
  if (!Events().selectedEvent || !Events().selectedRobot || !Globals::opponentRobot) {
    return Mode().ShowScreen("EventSelectionScreen");
  }
  object->SetActive(true);
  ChangSpriteTextObject();
  const bool isWon = Last().isWon;
  result_bg->SetText(GetValueText(isWon ? "report_win" : "report_lose"));
  result_bg->SetColor(*ColorOf(isWon ? "good" : "bad"));
  winsteak_reset_bg->SetActive(!isWon);
  player->ShowOwn(Events().selectedRobot->r_playerRobotInfo);
  player->object->Need("cross_img").SetActive(!isWon);
  opponent->ShowOpponent(*Globals::opponentRobot);
  opponent->object->Need("cross_img").SetActive(isWon);
  score->SetText(std::to_string(Events().selectedEvent->currentFightScore));
  const bool isNew = EventResult::Instance().IsNew();
  event_info->ShowResult(*Events().selectedEvent, Last(), isNew);
  if (isNew) Celebrate();
  Mode().OnInternetConnectivityStatusChange(InternetCheker::bInternetAvailable());
}

void EventResultScreen::Celebrate() {
  EventResult::Instance().GiveExperience([](UserLevel::eXPCategory category) { Menu().UpdateXp(category); });
  auto* popup = Mode().Screen<RewardBoxPopup>();
  if (Last().box && popup) {
    popup->ParseRewardBoxes(*Last().box, false);
    popup->m_bShowAnim = true;
    popup->customStr = std::to_string(Last().milestone);
    Mode().ShowCustomPopUp(ePopupType::REWARDBOX_POPUP);
  }
  ShowNewAchievements(eAchievementCause::EVENT_FIGHT);
}

void EventResultScreen::LateUpdate() { Mode().LeaveEventThatIsOver(); }

// ---- On ----

void EventResultScreen::CallbackNextBtnClicked() {
  PlayTap();
  HandleBackKey();
}

void EventResultScreen::HandleBackKey() {
  ShowPage();
  Mode().ShowScreen("EventPrefightScreen");
}

void EventResultScreen::CallbackEventSelectBtnClicked() {
  PlayTap();
  ShowPage();
  Events().bOpenDifficultySection = true;
  Mode().ShowScreen("EventSelectionScreen");
}

// From the search for an opponent to the arena.
#include "engine/content/content_check.h"
#include "engine/core/clock.h"
#include "game/arena/boost_shop/boost_place.h"
#include "game/fight/rps_system.h"
#include "game/liveevents/event_fight.h"
#include "game/liveevents/live_events_controller.h"
#include "game/liveevents/screens/event_prefight_screen.h"
#include "game/liveevents/screens/live_events_ui_controller.h"
#include "game/menu/i_user_data_screen.h"
#include "game/menu/screen_calls.h"
#include "game/state/globals.h"
#include "game/state/internet_cheker.h"
#include "game/state/purse/user_data.h"

namespace {

constexpr float kCountDown = 10;  // seconds
constexpr float kTooLow = 1;      // percent of health

const ContentQuestions s_questions([](ContentCheck& check) {
  for (const char* text : {"low_health_text", "fight_start_text", "elemental_neutral_text"}) {
    check.Wants("text", text);
  }
});

LiveEventsController& Events() { return LiveEventsController::Instance(); }
LiveEventsUIController& Mode() { return LiveEventsUIController::Find(); }

}  // namespace

void EventPrefightScreen::CallbackFindOppClicked() {
  ScreenCalls::PlayTap();
  if (Events().GetHealthInPercent(Events().selectedRobot->r_playerRobotInfo->m_strRobotName) <= kTooLow) {
    return ScreenCalls::Tell("", "low_health_text");
  }
  if (!EventFight::FindOpponent()) return;
  player->ShowOwn(Events().selectedRobot->r_playerRobotInfo);
  m_countDown = kCountDown;
  Mode().UserDataScreenObject()->DisableUserData();
  ShowOpponent();
  CompareElements();
  speedo_meter_bar->Show(EventFight::CalculateDifficulty());
}

void EventPrefightScreen::ShowOpponent() {
  const bool isFound = m_countDown.has_value();
  const eTappableBuff boost = isFound ? Globals::opponentRobot->tappableBuff : eTappableBuff::INVALID;
  find_opp_btn->object->SetActive(!isFound);
  for (const Ref<Object> part : {fight.Get(), overlay.Get(), speedo_meter_bar->object}) part->SetActive(isFound);
  for (const Ref<Button> button : {upgrade_btn.Get(), edit_btn.Get()}) button->SetInteractable(!isFound);
  opponent->object->SetActive(isFound);
  if (isFound) opponent->ShowOpponent(*Globals::opponentRobot);
  opponent_buff->SetActive(boost != eTappableBuff::INVALID);
  ShowBoost(*opponent_buff, boost);
  ShowBoost(*player_buff, UserData::Instance().CurrentTappableBuff());
}

void EventPrefightScreen::CompareElements() {
  if (player->Element() == eElement::NONE || opponent->Element() == eElement::NONE) return;
  const auto [own, other] =
      RPSsystem::Instance().GetRPSDamagePercent(*Events().selectedRobot->r_playerRobotInfo, *Globals::opponentRobot);
  const bool isEven = own == 0 || other == 0;
  const auto text = [&](float percent) {
    return isEven ? GetValueText("elemental_neutral_text") : EventRobotCard::TextOfDamage(percent);
  };
  player->CompareElement(text(own), isEven ? 0 : own);
  opponent->CompareElement(text(other), isEven ? 0 : -own);
}

/// Stands still without the internet, and while something lies over the screen.
void EventPrefightScreen::CountDown() {
  if (!m_countDown || !InternetCheker::bInternetAvailable() || Mode().IsScreenCovered()) return;
  *m_countDown = std::max(*m_countDown - Time::Frame(), 0.0f);
  fight_countdown->SetText(fmt::format("{} {:.2f}", GetValueText("fight_start_text"), *m_countDown));
  if (*m_countDown == 0) CallbackFightBtnClicked();
}

void EventPrefightScreen::CallbackFightBtnClicked() {
  if (m_untouchable[0].IsHeld() || !Events().selectedEvent) return;
  m_untouchable = {TapBlock(this, Kit::Canvas), TapBlock(this, Kit::Sprites)};
  EventFight::Begin();
}

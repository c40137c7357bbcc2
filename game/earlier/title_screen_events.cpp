// What the earlier home screen shows of the special event, of a zone of the challenges that is open for a time only,
// and of the daily challenge.
#include "game/career/mode_ways.h"
#include "game/challenges/ch_static_data.h"
#include "game/challenges/challenges_info.h"
#include "game/earlier/title_screen.h"
#include "game/liveevents/live_events_controller.h"
#include "game/menu/base_screen.h"
#include "game/menu/screen_calls.h"
#include "game/menu/screen_names.h"
#include "game/state/clock/server_timer.h"
#include "game/state/globals.h"
#include "game/state/globals_analytics.h"
#include "game/state/globals_saved.h"
#include "game/state/internet_cheker.h"
#include "game/state/labels/globals_text.h"
#include "game/state/utility_tables.h"

using namespace Globals;

namespace {

/// As the live events have it, to which the banner leads: the same moment for all players.
DateTime Now() { return ServerTimer::Instance()->GetEpochCurrentDateTime(); }

bool HasAnyEvent() { return LiveEventsController::Instance().HasAnyValidEvent(); }

}  // namespace

void TitleScreen::BindEvents() {
  specialevent_selection->clicked.Add(this, &TitleScreen::OnTapSpecialEventBanner);
  special_selection->clicked.Add(this, &TitleScreen::OnTapSpecialZoneBanner);
}

// ---- The special event ----

void TitleScreen::ReadSpecialEvent() {
  const auto times = Split(Utility::GetVariableValue("SPECIAL_EVENT_START_END_DATE_TIME"), ',');
  const auto read = [](const std::string& time) { return DateTime::Parse(time, "M-d-yyyy-H-m-s"); };
  const std::optional<DateTime> start = read(times.front()), end = read(times.back());
  m_StartTime = start.value_or(DateTime());
  m_EndTime = start && end ? *end : DateTime();  // none
}

bool TitleScreen::IsSpecialEventRunning() const { return Now() >= m_StartTime && Now() < m_EndTime; }

std::string TitleScreen::GetRemainingTimeInString() const {
  const TimeSpan left = m_EndTime - Now();
  return fmt::format("{:02}D:{:02}H:{:02}M:{:02}S", left.Days(), left.Hours(), left.Minutes(), left.Seconds());
}

void TitleScreen::ShowSpecialEvent() {
  const bool isRunning = IsSpecialEventRunning() && !BYORTutorialModeActive;
  specialevent_selection->object->SetActive(isRunning);
  if (!isRunning) return;
  const bool isOnline = InternetCheker::bInternetAvailable(), isOpen = isOnline && HasAnyEvent();
  specialevent_time_text->object->SetActive(isOpen);
  offline_text->object->SetActive(!isOpen);
  specialevent_time_text->SetText(GetRemainingTimeInString());
  offline_text->SetText(BaseScreen::GetValueText(isOnline ? "event_comingsoon_text" : "offline_text"));
}

void TitleScreen::OnTapSpecialEventBanner(Control&) {
  ScreenCalls::PlayTap();
  SendEvent("special_event");
  if (!InternetCheker::bInternetAvailable()) return ScreenCalls::Tell("", "no_internet_msg");
  if (!ModeWays::IsOpen(eGameModes::LIVE_EVENTS)) {
    return ScreenCalls::Tell("locked_text",
                             BaseScreen::GetValueText("le_locked_text") + "\n" +
                                 BaseScreen::GetValueText("le_locked_desc", LE_UNLOCK_FIGHT_NO, LE_UNLOCK_TIER + 1));
  }
  if (!HasAnyEvent() || !CheckRobot()) return;
  if (gQVAEnable) SendQVA("Special_Event_Selection", "Main_Menu");
  ModeWays::EnterLiveEvents();
}

// ---- A zone of the challenges ----

void TitleScreen::ShowSpecialZone() {
  const std::vector<ChCategory>& cats = ChallengesInfo::Instance().GetChCategories();
  const auto zone =
      std::ranges::find_if(cats, [](const ChCategory& cat) { return cat.IsCategoryTimeBased() && cat.IsOpen(); });
  const bool isShown = zone != cats.end() && CustomPlayerPref::GetInt("Key_bIsChallngeModeUnlocked") == 1;
  special_selection->object->SetActive(isShown);
  if (!isShown) return;
  m_zone = static_cast<int>(zone - cats.begin());
  specialzone_name->SetText(zone->GetCatName());
  specialzone_time_text->SetText(zone->GetRemainingTimeInString());
}

void TitleScreen::OnTapSpecialZoneBanner(Control&) {
  ScreenCalls::PlayTap();
  if (!CheckRobot()) return;
  SendEvent("zaroriz_games");
  ChStaticData::m_CHCatSelected = m_zone;
  ScreenCalls::Open(ScreenNames::CHALLENGE_SCREEN);
}

// ---- The daily challenge ----

std::string TitleScreen::GetTimeOfDailyChallenge(TimeSpan left) const {
  return fmt::format("{:02}H:{:02}M:{:02}S", left.Hours(), left.Minutes(), left.Seconds());
}

#include "game/pvp/screens/league_timer.h"

#include "engine/content/content_check.h"
#include "game/online/qv_league.h"

using Status = QV_AsyncMultiplayer::QV_LeagueStatus;

namespace {

const RegisterComponent<LeagueTimer> s_class;

const ContentQuestions s_questions([](ContentCheck& check) {
  for (const char* text : {"starts_in_text", "ends_in_text", "concluded_league_text"}) check.Wants("text", text);
});

}  // namespace

void LeagueTimer::SetLeague(PvPData::League league) {
  m_league = std::move(league);
  LateUpdate();
}

void LeagueTimer::LateUpdate() {
  if (!m_league) return;
  if (m_league->Status() == Status::Completed) return Show({"eventover", "concluded_league_text", ""});
  const std::string time = m_league->IsEndless() ? "-" : m_league->TimeRemainingStr();
  if (m_league->Status() == Status::UpComing) return Show({"eventupcoming", "starts_in_text", time});
  // Of the time that is left only the hours beside the days count for the colour.
  const bool isEnding = !m_league->IsEndless() && TimeSpan::Seconds(m_league->timeRemaining).Hours() < 2;
  Show({isEnding ? "eventending" : "eventrunning", "ends_in_text", time});
}

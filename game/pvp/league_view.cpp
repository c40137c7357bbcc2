#include "game/pvp/league_view.h"

#include "engine/content/content_check.h"
#include "game/menu/base_screen.h"
#include "game/online/qv_game_scores.h"
#include "game/online/qv_league.h"
#include "game/pvp/league_calendar.h"
#include "game/pvp/league_rewards.h"
#include "game/state/labels/globals_text.h"

using Status = QV_AsyncMultiplayer::QV_LeagueStatus;

namespace {

constexpr const char *kTooFewPoints = "daily_not_perform_msg", *kWon = "daily_reward_won_msg",
                     *kStillDue = "daily_reward_miss_msg", *kComes = "daily_reward_inbox_msg";

const ContentQuestions s_questions([](ContentCheck& check) {
  for (const char* text : {kTooFewPoints, kWon, kStillDue, kComes}) check.Wants("text", text);
});

/// The points of a day, or the mark of its reward. Nothing when he hasn't played.
std::optional<int> ScoreOfDay(const QV_Async::QV_League& league, int day) {
  const PvPLeague* record = PvPData::Instance().LeagueData.Find(league.id);
  const auto score = record ? record->DailyScore.find(day) : std::map<int, int>::const_iterator();
  return record && score != record->DailyScore.end() ? std::optional(score->second) : std::nullopt;
}

}  // namespace

bool LeagueView::IsRunning() const { return league->Status() == Status::Started; }
bool LeagueView::IsOver() const { return league->Status() == Status::Completed; }

std::string LeagueView::Setting(std::string_view key) const {
  return LeagueTerms::GetCustomConfig(league->customConfigs, key).value_or("");
}

double LeagueView::GetScore() const { return scores && scores->you ? scores->you->score : 0; }

int LeagueView::GetWinSteak() const {
  const PvPLeague* record = PvPData::Instance().LeagueData.Find(league->id);
  return record ? record->WinSteak : 0;
}

float LeagueView::GetMultiplier() const {
  return LeagueTerms::MultiplierOf(GetWinSteak(), Globals::ConvertToFloat(Setting("ScoreMultiplier")),
                                   Globals::ConvertToFloat(Setting("MultiplierCap")));
}

bool LeagueView::IsEligibleForRankedRwd() const {
  return LeagueRewards::IsEligibleForRankedRwd(*league, static_cast<int>(GetScore()));
}

int LeagueView::ScoreOfToday() const { return ScoreOfDay(*league, LeagueCalendar::GetCurrentDay(*league)).value_or(0); }

std::string LeagueView::AboutDailyReward() const {
  const int yesterday = LeagueCalendar::GetCurrentDay(*league) - 1;
  const std::vector<Milestone> rewards = LeagueRewards::GetDailyRewads(*league);
  if (!IsRunning() || rewards.empty()) return "";
  if (yesterday < 0) return BaseScreen::GetValueText(kComes);
  const std::optional<int> score = ScoreOfDay(*league, yesterday);
  if (!score) return BaseScreen::GetValueText(kTooFewPoints);
  if (*score < 0) return BaseScreen::GetValueText(kWon, -*score);
  // What is still due was earned on a day that has ended while the player looked on.
  return BaseScreen::GetValueText(*score < rewards.front().points ? kTooFewPoints : kStillDue);
}

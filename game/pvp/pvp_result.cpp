#include "game/pvp/pvp_result.h"

#include "engine/core/log.h"
#include "engine/storage/preferences.h"
#include "game/menu/upper_menu.h"
#include "game/online/qv_leagues.h"
#include "game/online/qv_player.h"
#include "game/pvp/league_calendar.h"
#include "game/pvp/league_rewards.h"
#include "game/pvp/pvp_controller.h"
#include "game/pvp/pvp_data.h"
#include "game/pvp/pvp_events.h"
#include "game/reports/fight_reports.h"
#include "game/rewards/milestone_box.h"
#include "game/rewards/reward_system.h"
#include "game/state/purse/user_data.h"
#include "game/state/save/custom_player_pref.h"
#include "game/utils/qv_json_helper.h"

using QV_Async::QV_League;
using enum ePvPResult;

namespace {

// In the save.
constexpr const char* kReports = "PvPSeriesReports";
constexpr const char* kUnfinished = "PvPUnfinishedSeries";

/// What the fights of a series have brought so far.
struct UnfinishedSeries {
  int wins = 0, defeats = 0, steel = 0;
  std::optional<SeriesReport> report;  // none when the league doesn't count it

  void Describe(Members& m) { m("wins", wins)("defeats", defeats)("steel", steel)("report", report); }
};

PvPController& Rules() { return PvPController::Instance(); }

std::shared_ptr<QV_League> FindRunning(const std::string& id) {
  return PvPController::GetLeague(QV_AsyncMultiplayer::QV_LeagueStatus::Started, id);
}

bool AreLeaguesKnown() {
  const auto& player = QV_AsyncMultiplayer::CurrentPlayer;
  return player && player->leagues && !player->leagues->RunningLeagues().empty();
}

void Enter(const SeriesReport& report) {
  PvPLeague& league = PvPData::Instance().LeagueData[report.leagueId];
  league.WinSteak = report.winStreak;
  // A day below 0 has been paid.
  if (int* day = report.day < 0 ? nullptr : &league.DailyScore[report.day]; day && *day >= 0) *day = report.dayScore;
}

}  // namespace

void SeriesReport::Describe(Members& m) {
  m("id", id)("league", leagueId)("opponent", opponent)("result", result)("score", score)("streak", winStreak);
  m("day", day)("dayScore", dayScore)("before", previousScore)("after", newScore)("milestone", milestone);
}

PvPResult& PvPResult::Instance() {
  static PvPResult instance;
  return instance;
}

// Early, so that the menu's first start finds what an earlier run of the game has left to do.
static const bool s_isThere = (PvPResult::Instance(), true);

PvPResult::PvPResult() : m_dues("PvPSeriesResult", [this] { GiveExperience(UserLevel::Award); }) {
  UpperMenu::OnStarted.Add([this] { SettleUnfinished(); });
}

// ---- A series that breaks off ----

void PvPResult::FightEnded() {
  PvPFightData& series = Rules().currentFightData;
  UnfinishedSeries soFar;
  for (size_t fight = 0; fight < series.m_listResult.size(); ++fight) {
    const bool isWon = series.m_listResult[fight];
    ++(isWon ? soFar.wins : soFar.defeats);
    soFar.steel += isWon ? series.fights[fight].steelWhenWon : series.fights[fight].steelWhenLost;
  }
  Rules().CalculateResult();  // as if the others were lost
  if (series.eResult != LOST) soFar.report = ReportOfSeries();
  series.eResult = NONE;
  CustomPlayerPref::SetString(kUnfinished, QVJsonHelper::Serialize(soFar), true);
}

void PvPResult::Foresee(bool isWon) {
  PvPFightData& series = Rules().currentFightData;
  if (series.IsOver()) return;  // somebody has only tried out the arena
  series.m_listResult.resize(series.m_currFightNo);
  series.m_listResult.push_back(isWon);
  FightEnded();
  series.m_listResult.pop_back();
}

void PvPResult::SettleUnfinished() {
  const std::string json = CustomPlayerPref::GetString(kUnfinished);
  if (json.empty()) return;
  const Preferences::Hold together(Preferences::Shared());
  CustomPlayerPref::SetString(kUnfinished, "", true);
  const auto series = QVJsonHelper::Deserialize<UnfinishedSeries>(json);
  if (!series) return;
  LogInfo("The last series in a league broke off after {} fights. They are paid now", series->wins + series->defeats);
  UserData::Instance().m_objBalance.AddSteel(series->steel);
  for (int fight = 0; fight < series->wins + series->defeats; ++fight) {
    const bool isWon = fight < series->wins;
    UserLevel::Instance().UpdateXP(isWon ? UserLevel::eXPCategory::PVP_WIN : UserLevel::eXPCategory::PVP_LOSE);
  }
  if (series->report) Count(*series->report);
}

// ---- The end of a series ----

void PvPResult::SeriesEnded() {
  if (Rules().currentFightData.fights.empty()) return;  // somebody has only tried out the arena
  const Preferences::Hold together(Preferences::Shared());
  CustomPlayerPref::SetString(kUnfinished, "", true);
  Rules().CalculateResult();
  const PvPFightData& series = Rules().currentFightData;
  const ePvPDifficulty difficulty = Rules().difficultyArray[Rules().selectedOppSlot];
  m_steel = 0;
  for (size_t fight = 0; fight < series.m_listResult.size(); ++fight) {
    const int steel = Rules().GetFightSteel(difficulty, fight, series.m_listResult[fight]);
    UserData::Instance().m_objBalance.AddSteel(steel);
    m_steel += steel;
  }
  const auto wins = static_cast<int>(std::ranges::count(series.m_listResult, true));
  const float bonus = series.eResult == LOST ? 0 : Rules().adSteelMul[series.FightCount() - 1];
  m_dues.Owe({.mode = eGameModes::PVP, .isWon = series.eResult == WON},
             {{kWins, wins},
              {kDefeats, static_cast<int>(series.m_listResult.size()) - wins},
              {kBonus, static_cast<int>(bonus * static_cast<float>(m_steel))}});
  if (const auto report = ReportOfSeries()) {
    Count(*report);
    if (report->result != LOST) LeagueRewards::CheckForPreviousDayReward(*PvPData::Instance().CurrentLeague(), false);
  }
  PlayerWalletQVA::SetFightModePlayed();
  PvPEvents::SendResult();
  PvPEvents::SendPVPModeFightEndQVA(m_steel, true);
}

std::optional<SeriesReport> PvPResult::ReportOfSeries() {
  const auto league = PvPData::Instance().CurrentLeague();
  const int day = league ? LeagueCalendar::GetCurrentDay(*league) : -1;
  if (day < 0) return {};  // it has ended during the series
  const PvPFightData& series = Rules().currentFightData;
  const PvPLeague& before = PvPData::Instance().LeagueData[league->id];
  const auto& opponents = Rules().sortedUser[Rules().selectedOppSlot];
  SeriesReport report{.id = QV_AsyncMultiplayer::GetUniqueID(),
                      .leagueId = league->id,
                      .opponent = opponents.empty() ? "" : opponents.front()->userName,
                      .result = series.eResult,
                      .score = series.totalScore,
                      .winStreak = series.eResult == WON    ? before.WinSteak + 1
                                   : series.eResult == LOST ? 0
                                                            : before.WinSteak,
                      .previousScore = Rules().GetScore(),
                      .milestone = Rules().GetCurrentMileStoneNumber()};
  // After a new start the board doesn't know of series that were never sent: their milestones are not passed again.
  for (const SeriesReport& earlier : Reports()) {
    if (earlier.leagueId == league->id) report.previousScore = std::max(report.previousScore, earlier.newScore);
  }
  report.newScore = report.previousScore + series.totalScore;
  if (series.eResult != LOST) {
    const auto known = before.DailyScore.find(day);
    report.day = day;
    report.dayScore = series.totalScore + (known == before.DailyScore.end() ? 0 : known->second);
  }
  return report;
}

void PvPResult::Count(const SeriesReport& report) {
  // Right after the start of the game nobody knows his score yet, and the backend will tell it.
  if (FindRunning(report.leagueId)) PvPData::Instance().AddToScore(report.leagueId, report.score);
  Enter(report);
  Reports().push_back(report);
  SaveReports();
}

// ---- In the leagues' scene ----

void PvPResult::GiveExperience(const UserLevel::AwardXp& award) {
  using enum UserLevel::eXPCategory;
  for (const auto& [fights, category] : {std::pair(kWins, PVP_WIN), {kDefeats, PVP_LOSE}}) {
    m_dues.Pay(fights, [&](int count) {
      for (int i = 0; i < count; ++i) award(category);
    });
  }
}

void PvPResult::GiveBonus() {
  m_dues.Pay(kBonus, [](int steel) { UserData::Instance().m_objBalance.AddSteel(steel); });
}

// ---- The reports ----

std::vector<SeriesReport>& PvPResult::Reports() {
  if (std::exchange(m_readSave, CustomPlayerPref::SaveNumber()) != CustomPlayerPref::SaveNumber()) {
    const std::string json = CustomPlayerPref::GetString(kReports);
    m_reports = json.empty() ? std::vector<SeriesReport>()
                             : QVJsonHelper::Deserialize<std::vector<SeriesReport>>(json).value_or(m_reports);
  }
  return m_reports;
}

void PvPResult::SaveReports() const {
  CustomPlayerPref::SetString(kReports, m_reports.empty() ? "" : QVJsonHelper::Serialize(m_reports), true);
}

void PvPResult::EnterUnsentSeries() {
  for (const SeriesReport& report : Reports()) {
    if (FindRunning(report.leagueId)) Enter(report);
  }
}

const SeriesReport* PvPResult::NextReport() {
  const auto isOver = [](const SeriesReport& report) { return !FindRunning(report.leagueId); };
  if (AreLeaguesKnown() && std::erase_if(Reports(), isOver) > 0) SaveReports();
  return Reports().empty() ? nullptr : &Reports().front();
}

std::string PvPResult::ReportRefused(const std::string& id) {
  const auto report = std::ranges::find(Reports(), id, &SeriesReport::id);
  if (report == m_reports.end()) return "";
  const SeriesReport refused = *report;
  for (auto later = m_reports.erase(report); later != m_reports.end(); ++later) {
    if (later->leagueId != refused.leagueId) continue;
    later->previousScore -= refused.score;
    later->newScore -= refused.score;
  }
  SaveReports();
  return refused.leagueId;
}

std::optional<PvPResult::MilestoneReward> PvPResult::ReportAccepted(const std::string& id) {
  const auto report = std::ranges::find(Reports(), id, &SeriesReport::id);
  if (report == m_reports.end()) return {};
  const SeriesReport counted = *report;
  const Preferences::Hold together(Preferences::Shared());
  m_reports.erase(report);
  SaveReports();
  const auto league = FindRunning(counted.leagueId);
  if (!league || PvPController::IsCutOff(*league)) return {};
  const auto box =
      BoxOfPassedMilestones(LeagueRewards::ParseMileStoenRewards(league->customConfigs), &Milestone::points,
                            &Milestone::rewardBox, counted.previousScore, counted.newScore);
  if (!box) return {};
  const MilestoneReward reward{RewardSystem::Instance().Claim(*box, false), counted.milestone};
  PvPEvents::SendMileStone(counted.leagueId, reward);
  return reward;
}

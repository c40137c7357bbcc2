// What the fights of a series bring in the league: points, steel and milestones. Points are worked out in single
// precision, as all players' are.
#include "game/online/qv_game_scores.h"
#include "game/pvp/league_rewards.h"
#include "game/pvp/pvp_controller.h"
#include "game/pvp/pvp_data.h"
#include "game/robots/player_robot_info.h"

namespace {

std::string CurrentLeagueId() { return PvPData::Instance().CurrentLeagueId(); }

/// A robot without strength counts as the weakest one.
int RankOf(const RobotInfo& robot) { return std::max(robot.MyAPS().Rank(), 1); }

}  // namespace

// ---- The series ----

float PvPController::CalculateFightScore(size_t fight) const {
  const RobotInfo& opponent = *oppSlots[selectedOppSlot].at(fight);
  const int rank = RankOf(*currentFightData.selectedRobots.at(fight));
  const float difference = static_cast<float>(RankOf(opponent) - rank) * 100 / static_cast<float>(rank);
  const auto base = static_cast<float>(baseScore);
  const auto percent = [](float of, int share) { return of * static_cast<float>(share) / 100; };

  const float limited = difference < static_cast<float>(scoreMin)   ? static_cast<float>(scoreMin)
                        : difference > static_cast<float>(scoreMax) ? static_cast<float>(scoreMax)
                                                                    : difference;
  const float score = limited * base / 100 + base;
  const float forBehavior = percent(score, aiBehaviorPercent[static_cast<size_t>(opponent.RobotBehavior())]);
  const float forMod = opponent.m_objModValues
                           ? percent(score, aiPotencyPercent[static_cast<size_t>(opponent.m_objModValues->m_ePotency)])
                           : 0;
  return score + forBehavior + forMod;
}

void PvPController::PredictFightScore() {
  currentFightData.m_listScore.clear();
  for (size_t fight = 0; fight < currentFightData.FightCount(); ++fight) {
    currentFightData.m_listScore.push_back(static_cast<int>(CalculateFightScore(fight)));
  }
}

void PvPController::CalculateResult() {
  PvPFightData& series = currentFightData;
  PredictFightScore();
  size_t wins = 0;
  for (size_t fight = 0; fight < series.FightCount(); ++fight) {
    const bool isWon = fight < series.m_listResult.size() && series.m_listResult[fight];
    wins += isWon;
    if (!isWon) series.m_listScore[fight] = 0;
  }
  const size_t losses = series.FightCount() - wins;
  series.eResult = wins > losses ? ePvPResult::WON : wins < losses ? ePvPResult::LOST : ePvPResult::DRAW;
  series.totalScore = CalculateFinalScore(wins);
}

int PvPController::CalculateFinalScore(size_t wins) {
  PvPFightData& series = currentFightData;
  series.isPerfectWin = series.FightCount() > 1 && wins == series.FightCount();
  if (series.eResult == ePvPResult::LOST) return 0;
  const auto sum = static_cast<float>(std::accumulate(series.m_listScore.begin(), series.m_listScore.end(), 0));
  return static_cast<int>(sum * GetMultiplier() + static_cast<float>(series.isPerfectWin ? perfectionPoints : 0));
}

int PvPController::GetFightSteel(ePvPDifficulty difficulty, size_t fight, bool isWon) const {
  return (isWon ? fightWinSteel : fightLoseSteel).at(fight)[static_cast<size_t>(difficulty)];
}

// ---- What the player has in the league ----

int PvPController::GetWinSteak() const {
  const PvPLeague* league = PvPData::Instance().LeagueData.Find(CurrentLeagueId());
  return league ? league->WinSteak : 0;
}

float PvPController::GetMultiplier() const { return MultiplierOf(GetWinSteak(), scorePointsMultiplier, multiplierCap); }

int PvPController::GetScore() const {
  const auto& scores = PvPData::Instance().m_objLeagueGameScores;
  const auto row = scores.find(CurrentLeagueId());
  return row == scores.end() ? 0 : static_cast<int>(row->second->score);
}

// ---- Its milestones ----

int PvPController::GetCurrentAchivableMileStonePoints() const {
  const Milestone* next = LeagueRewards::FindNext(milestoneRewards, GetScore());
  return next ? next->points : -1;
}

int PvPController::GetCurrentMileStoneNumber() const {
  const Milestone* next = LeagueRewards::FindNext(milestoneRewards, GetScore());
  return next ? static_cast<int>(next - milestoneRewards.data()) + 1 : -1;
}

std::optional<RewardBox> PvPController::GetCurrentAchivableMileStoneReward() const {
  const Milestone* next = LeagueRewards::FindNext(milestoneRewards, GetScore());
  return next ? std::optional(next->rewardBox) : std::nullopt;
}

#include "game/profile/stats_data.h"

#include "engine/storage/preferences.h"
#include "game/arena/upper_arena.h"
#include "game/fight/boosts/boost_use.h"
#include "game/profile/leaderboard.h"
#include "game/robots/built_robots.h"
#include "game/robots/owned_robots_info.h"
#include "game/state/clock/custom_real_timer.h"
#include "game/state/fight_analysis_data.h"
#include "game/state/purse/amounts.h"
#include "game/state/upper_game.h"

namespace {

constexpr float kPerfectHealth = 100;  // points, not percent
constexpr const char* kBestTime = PlayerPrefData::Key_Stats_Best_KnockOut_Time;

void Add(SavedValue<int>& count, int more = 1) { count = AddLimited(count, more); }

const bool s_answers = [] {
  UpperGame::SetGrindCurrencyEarnedCoin = [](int coins) { Add(StatsData::TotalGrindCurrencyEarnedCoin, coins); };
  UpperGame::SetGrindCurrencyEarnedCash = [](int cash) { Add(StatsData::TotalGrindCurrencyEarnedCash, cash); };
  UpperArena::CountFight = [](bool isWon) {
    const FightAnalysisData& fight = FightAnalysisData::Instance();
    const RobotFightAnalysis& robot = fight.m_objUserRobotAnalysisData;
    StatsData::FightCompleted(isWon, fight.m_iFightTime, robot.m_iHealthRemaining, robot.m_bRipOffPerformed);
    if (fight.m_eFightModePlayed == eGameModes::PVP) StatsData::MPFightCompleted(isWon);
  };
  return true;
}();

}  // namespace

float StatsData::BestKnockOutTime() { return CustomPlayerPref::GetFloat(kBestTime); }

int StatsData::TotalRobotBought() {
  const auto bought = COwnedRobotsInfo::Instance().GetOwnedRobotsList().Size();
  return static_cast<int>(bought) + Globals::GetNoOfCustomRobotsOwnedCountForStats();
}

void StatsData::FightCompleted(bool fightWon, float fightTimeInSecs, float userHealth, bool ripOff) {
  const Preferences::Hold together(Preferences::Shared());
  Add(TotalNoOfFights);
  if (fightWon) {
    Add(TotalNoOfFightsWon);
    Add(TotalNoOfSuccessiveFightsWon);
    if (std::exchange(Globals::IsBuffEquiped, false)) Add(TotalNoOfFightsWonWithBuff);
    const float best = BestKnockOutTime();
    if (best == 0 || fightTimeInSecs < best) CustomPlayerPref::SetFloat(kBestTime, fightTimeInSecs, true);
  } else {
    TotalNoOfSuccessiveFightsWon = 0;
  }
  if (userHealth >= kPerfectHealth) Add(PerfectKnockOut);
  if (ripOff) Add(TotalRipOffs);
  Leaderboard::UpdateLeaderboard_TimePlayed(static_cast<int>(CustomRealTimer::getCustomRealTime()));
}

void StatsData::MPFightCompleted(bool fightWon) {
  Add(TotalNoOfFightsPlayedInMP);
  if (fightWon) Add(TotalNoOfFightsWonInMP);
}

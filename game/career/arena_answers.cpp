// What the arena asks about the career, and what it tells at the end of a fight.
#include "game/arena/upper_arena.h"
#include "game/career/career_fight_events.h"
#include "game/career/career_result.h"
#include "game/career/report_stats.h"
#include "game/career/reward_stats.h"
#include "game/career/tournament.h"
#include "game/robots/notification.h"
#include "game/state/globals_saved.h"

namespace {

std::string GetVictoryArena(const std::string& arena) {
  const Tournament& tournament = Tournament::Instance();
  const std::vector<std::string> arenas = tournament.VictoryArenas();
  return std::ranges::find(arenas, arena) != arenas.end() ? arena : tournament.GetVictoryArenaByTier(-1);
}

/// Each of the tutorial's next fights brings the next hint.
void AdvanceTutorial() {
  using namespace Globals::TutorialScreenInfo;
  const eTutorialNotification shown = TutorialNotification;
  if (!TutorialModeActive || shown < eTutorialNotification::TN_5 || shown > eTutorialNotification::TN_7) return;
  TutorialNotification = static_cast<eTutorialNotification>(static_cast<int>(shown) + 1);
}

void RecordFight(bool isWon) {
  AdvanceTutorial();
  RewardStats::Instance().TakeFight(isWon);
  ReportStats::Instance().TakeFight();
  Notification::Instance().LossPrivoiousFight = !isWon;
  CustomPlayerPref::SetInt(PlayerPrefData::Key_IsLastFightWon, isWon, true);
}

const bool s_answers = [] {
  UpperArena::GetTotalFights = [](int tier) { return Tournament::Instance().GetTotalFights(tier); };
  UpperArena::GetVictoryArena = GetVictoryArena;
  UpperArena::RecordFight = RecordFight;
  UpperArena::LeaveForRewards = [] { CareerResult::Instance().FightEnded(); };
  UpperArena::NoteRetryAnswer = CareerFightEvents::SendRetryAnswer;
  return true;
}();

}  // namespace

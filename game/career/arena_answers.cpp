// What the arena tells the career about every fight, whatever its mode.
#include "game/arena/upper_arena.h"
#include "game/career/report_stats.h"
#include "game/career/reward_stats.h"
#include "game/robots/notification.h"
#include "game/state/globals_saved.h"

namespace {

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

const bool s_answers = (UpperArena::RecordFight = RecordFight, true);

}  // namespace

#include "game/challenges/old_progress.h"

#include "engine/storage/preferences.h"
#include "game/challenges/ch_prefs.h"
#include "game/challenges/ch_rewards.h"
#include "game/challenges/challenges_info.h"
#include "game/state/globals.h"
#include "game/state/save/custom_player_pref.h"

namespace {

constexpr const char* kIsSettled = "CheckForChallengesGrandReward";

/// Answers whether any fight was not.
bool WinDailyFights(ChChallenge& challenge) {
  bool isAnyNew = false;
  for (const ChFight& fight : challenge.GetAllFights()) {
    const int won = ChPrefs::RewardsWonForFight(challenge.m_Key, fight.m_index);
    if (!fight.IsDaily() || won == 0 || won == 3) continue;
    for (int reward = 0; reward < 3; ++reward) ChPrefs::ModifyChFtRecord(challenge.m_Key, fight.m_index, reward);
    isAnyNew = true;
  }
  return isAnyNew;
}

}  // namespace

bool OldProgress::Settle() {
  if (CustomPlayerPref::HasKey(kIsSettled)) return false;
  const Preferences::Hold together(Preferences::Shared());
  bool isRewarded = false;
  for (const ChCategory& zone : ChallengesInfo::Instance().GetChCategories()) {
    for (const auto& challenge : zone.GetAllChallenges()) {
      if (!WinDailyFights(*challenge) || !ChPrefs::HasPlayerWonAllRewardsFor(challenge->m_Key)) continue;
      ChRewards::Give(challenge->m_GrandReward);
      isRewarded = true;
    }
  }
  if (isRewarded) Globals::bIsRobotDuplicated = false;  // nobody shows it
  CustomPlayerPref::SetInt(kIsSettled, 1, true);
  return isRewarded;
}

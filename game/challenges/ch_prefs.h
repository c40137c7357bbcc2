#pragma once
#include <string>

/// Which objectives of a challenge the player has met, in the save under the challenge's key: a digit for each fight,
/// "0,5,0", in which 4, 2 and 1 stand for the objectives 0, 1 and 2. A fight is won with any of them. Fights that the
/// record doesn't have yet are not won. Fights and objectives count from 0.
namespace ChPrefs {

bool HasPlayerWonRewardFor(const std::string& challenge, int fight, int reward);
/// 0 to 3.
int RewardsWonForFight(const std::string& challenge, int fight);
bool HaveWonAllRewardsFor(const std::string& challenge, int fight);
// Of the whole challenge.
bool HasPlayerWonAllRewardsFor(const std::string& challenge);
int TotalRewardsWonFor(const std::string& challenge);
/// The first fight that is not won; -1 when all are.
int FightIndexNeedToWin(const std::string& challenge);
inline bool IsChComplete(const std::string& challenge) { return FightIndexNeedToWin(challenge) == -1; }

/// The player has met it. `ChFight::RewardData::m_Won` follows.
void ModifyChFtRecord(const std::string& challenge, int fight, int reward);

}  // namespace ChPrefs

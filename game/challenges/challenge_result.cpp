#include "game/challenges/challenge_result.h"

#include "engine/core/log.h"
#include "engine/storage/preferences.h"
#include "game/challenges/ch_difficulty.h"
#include "game/challenges/ch_dynamic_aps_pref.h"
#include "game/challenges/ch_objectives.h"
#include "game/challenges/ch_prefs.h"
#include "game/challenges/ch_rewards.h"
#include "game/challenges/ch_static_data.h"
#include "game/challenges/challenge_fight.h"
#include "game/challenges/challenges_info.h"
#include "game/challenges/daily_challenge.h"
#include "game/reports/reward_reports.h"
#include "game/robots/robot_info.h"
#include "game/state/fight_analysis_data.h"
#include "game/state/globals.h"
#include "game/state/purse/user_data.h"

namespace {

// What a fight owes.
constexpr const char* kCoins = "coins";
constexpr const char* kObjectives[] = {"objective0", "objective1", "objective2"};
constexpr const char* kGrandReward = "grand_reward";
constexpr const char* kDailyPoints = "daily_points";
constexpr const char* kDayOfPoints = "day_of_points";
constexpr const char* kExperience = "experience";
enum Experience { OfDefeat = 1, OfVictory = 2 };

/// All objectives of the challenge are met, with those of this fight.
bool IsComplete(ChChallenge& challenge, const ChFight& fight, const std::array<bool, 3>& isMet) {
  for (const ChFight& each : challenge.GetAllFights()) {
    for (size_t i = 0; i < isMet.size(); ++i) {
      const bool isMetNow = each.m_index == fight.m_index && isMet[i];
      if (!isMetNow && !ChPrefs::HasPlayerWonRewardFor(challenge.m_Key, each.m_index, static_cast<int>(i)))
        return false;
    }
  }
  return true;
}

/// What a fight brings for the daily challenge: only who comes further in his challenge gets points.
int DailyPoints(const ChChallenge& challenge, const ChFight& fight, const FightAnalysisData& record) {
  DailyChallenge& daily = DailyChallenge::Instance();
  daily.CheckAndUpdateTheChallenge();
  const DailyChallengeSO::ObjectiveInfo* objective = daily.Objective();
  const int next = ChPrefs::FightIndexNeedToWin(challenge.m_Key);
  if (!objective || record.m_ePlayerWon != ePlayerType::USER_ROBOT || next == -1 || fight.m_index < next) return 0;
  if (daily.AllMilestonesAchieved() || ChallengesInfo::Instance().IsChallengeModeCompleted()) return 0;
  return ChObjectives::DoesPlayerFulfillRewardCond(objective->m_ChallengeCnd, objective->m_CndParam, record)
             ? daily.GetCalculateScore()
             : 0;
}

/// Whoever wins a fight for the first time meets the next opponent as he is now. After a restart the robot of the fight
/// isn't known any more; then the opponent is drawn when the player first sees him.
void DrawNextOpponent(ChChallenge& challenge, int fight) {
  const ChFight* next = challenge.GetFight(fight + 1);
  if (!next || !Globals::playerRobot || ChPrefs::RewardsWonForFight(challenge.m_Key, fight) > 0) return;
  ChDynamicAPSPref::SaveChallengeOppAps(challenge.m_Key, fight + 1,
                                        ChDifficulty::GenerateOpponentAPS(*next, Globals::playerRobot->MyAPS()));
}

}  // namespace

ChallengeResult& ChallengeResult::Instance() {
  static ChallengeResult instance;
  return instance;
}

// Early, so that the menu's first start finds what an earlier run of the game has left to do.
static const bool s_isThere = (ChallengeResult::Instance(), true);

ChallengeResult::ChallengeResult() : m_dues("ChallengeFightResult", [this] { Finish(); }) {}

void ChallengeResult::Owe(bool isOver) {
  m_lostCause.reset();
  ChChallenge* challenge = ChStaticData::GetSelectedCh();
  const ChFight* fight = ChStaticData::GetSelectedFt();
  if (!fight) return LogError("A fight of a challenge that isn't there can't be judged");
  const Preferences::Hold together(Preferences::Shared());
  Finish();  // the fight before, whose objectives count here

  FightAnalysisData& record = FightAnalysisData::Instance();
  if (const ChFight::ModifierData* cause = ChObjectives::FindLostCause(*fight, record)) {
    m_lostCause = *cause;
    record.m_ePlayerWon = ePlayerType::OPPONENT_ROBOT;
  }
  const bool isWon = record.m_ePlayerWon == ePlayerType::USER_ROBOT;
  std::array<bool, 3> isMet{};
  for (size_t i = 0; i < fight->m_Rewards.size(); ++i) {
    const ChFight::RewardData& reward = fight->m_Rewards[i];
    isMet[i] = !reward.m_Won && ChObjectives::DoesPlayerFulfillRewardCond(reward.m_Cond, reward.m_Val, record);
  }
  const bool isAnyMet = std::ranges::count(isMet, true) > 0;
  if (!isWon && isOver) {
    const int losses = ChDynamicAPSPref::GetChallengeOppRetryCount(challenge->m_Key, fight->m_index);
    ChDynamicAPSPref::SaveChallengeRetryCount(challenge->m_Key, fight->m_index, losses + 1);
  }
  const int dailyPoints = DailyPoints(*challenge, *fight, record);
  m_dues.Owe({eGameModes::CHALLENGE, 0, fight->m_index, isWon, challenge->m_Key},
             {{kCoins, isWon ? ChallengeFight::CoinsFor(challenge->m_Key, *fight) : 0},
              {kObjectives[0], isMet[0]},
              {kObjectives[1], isMet[1]},
              {kObjectives[2], isMet[2]},
              {kGrandReward, isAnyMet && IsComplete(*challenge, *fight, isMet)},
              {kDailyPoints, dailyPoints},
              {kDayOfPoints, dailyPoints > 0 ? DailyChallenge::Instance().DayNumber() : 0},
              {kExperience, isWon || isAnyMet ? OfVictory : OfDefeat}},
             isOver);
}

void ChallengeResult::Finish() {
  const Preferences::Hold together(Preferences::Shared());
  GiveDailyPoints();
  DailyChallenge::Instance().m_listUnclaimedMilestone.clear();  // nobody shows them
  PayCoins();
  for (int objective = NextReward(); objective >= 0; objective = NextReward()) GiveReward(objective);
  if (GiveGrandReward()) Globals::bIsRobotDuplicated = false;  // nobody shows it
  GiveExperience(UserLevel::Award);
}

// ---- The steps ----

int ChallengeResult::PayCoins() {
  const int coins = m_dues.Amount(kCoins);
  m_dues.Pay(kCoins, [](int amount) { UserData::Instance().m_objBalance.AddCoins(amount); });
  return coins;
}

int ChallengeResult::NextReward() {
  const auto next = std::ranges::find_if(kObjectives, [this](const char* name) { return m_dues.Amount(name) > 0; });
  return next == std::end(kObjectives) ? -1 : static_cast<int>(next - std::begin(kObjectives));
}

void ChallengeResult::GiveReward(int objective) {
  m_dues.Pay(kObjectives[objective], [&](int) {
    const FightDues::Fight& won = m_dues.Of();
    ChChallenge* challenge = ChallengesInfo::Instance().GetChallenge(won.id);
    const ChFight* fight = challenge ? challenge->GetFight(won.number) : nullptr;
    const auto place = static_cast<size_t>(objective);
    if (!fight || place >= fight->m_Rewards.size()) return LogError("{} has no such reward any more", won.id);
    DrawNextOpponent(*challenge, won.number);
    for (const RewardItem& item : ChRewards::Give(fight->m_Rewards[place].m_Rw)) {
      PlayerWalletQVA::SendChallengeFightEndRewardsQVA(item);
    }
    ChPrefs::ModifyChFtRecord(won.id, won.number, objective);
  });
}

bool ChallengeResult::GiveGrandReward() {
  return m_dues.Pay(kGrandReward, [this](int) {
    const ChChallenge* challenge = ChallengesInfo::Instance().GetChallenge(m_dues.Of().id);
    if (!challenge) return LogError("There is no challenge {} any more", m_dues.Of().id);
    for (const RewardItem& item : ChRewards::Give(challenge->m_GrandReward)) {
      PlayerWalletQVA::SendChallengeGrandRewardQVA(item);
    }
  });
}

bool ChallengeResult::GiveDailyPoints() {
  const Preferences::Hold together(Preferences::Shared());
  int day = 0;
  m_dues.Pay(kDayOfPoints, [&day](int number) { day = number; });
  bool isInTime = false;
  m_dues.Pay(kDailyPoints, [&](int points) {
    DailyChallenge& daily = DailyChallenge::Instance();
    daily.CheckAndUpdateTheChallenge();
    isInTime = daily.Objective() && daily.DayNumber() == day;
    if (isInTime) daily.UpdateScore(points);
  });
  return isInTime;
}

void ChallengeResult::GiveExperience(const UserLevel::AwardXp& award) {
  m_dues.Pay(kExperience, [&](int of) {
    award(of == OfVictory ? UserLevel::eXPCategory::CHALLENGE_REWARD_WON
                          : UserLevel::eXPCategory::CHALLENGE_REWARD_LOSE);
  });
}

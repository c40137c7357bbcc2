#include "game/challenges/daily_challenge.h"

#include "engine/core/log.h"
#include "engine/storage/preferences.h"
#include "game/challenges/ch_static_data.h"
#include "game/home/upper_home.h"
#include "game/reports/reward_reports.h"
#include "game/rewards/give_reward.h"
#include "game/robots/owned_robots_info.h"
#include "game/robots/robot_info.h"
#include "game/state/globals.h"
#include "game/state/globals_player.h"
#include "game/state/save/save_keys.h"
#include "game/state/save/up_to_date.h"
#include "game/state/table_lines.h"
#include "game/state/utility_tables.h"

namespace {

constexpr std::array m_arrDailyChallengeCat = {1, 2, 3, 5};
constexpr TimeSpan kTimeOfChange{(18 * 60 + 30) * 60 * TimeSpan::kSecond};

const bool s_answers = [] {
  UpperHome::CheckAndUpdateDailyChallenge = [] { DailyChallenge::Instance().CheckAndUpdateTheChallenge(); };
  UpperHome::GetEndOfDailyChallenge = []() -> std::optional<DateTime> {
    const DailyChallenge& daily = DailyChallenge::Instance();
    return daily.IsDailyChallengeStarted() ? std::optional(daily.m_objDayEndTimer) : std::nullopt;
  };
  return true;
}();

template <class List>
int InTurn(int day, const List& list) {
  return day % static_cast<int>(std::size(list));
}

}  // namespace

DailyChallenge& DailyChallenge::Instance() {
  static DailyChallenge instance;
  return UpToDate(instance, &DailyChallenge::ReadDailyChallengesData);
}

DailyChallenge::DailyChallenge() : m_objDailyChallengeSO(Utility::GetFileData(DailyChallengeSO::kTable).value_or("")) {
  ReadDailyChallengesData();
}

// ---- Days ----

bool DailyChallenge::IsDailyChallengeStarted() const {
  return m_objDailyChallengeSO.IsComplete() && Globals::GetDateTime() > m_objDailyChallengeSO.m_StartDate;
}

int DailyChallenge::DayNumber() const {
  return (Globals::GetDateTime() - m_objDailyChallengeSO.m_StartDate).Days() + 1;
}

void DailyChallenge::CheckAndUpdateTheChallenge() {
  if (Globals::GetDateTime() >= m_objDayEndTimer) ResetDailyChallenge();
}

void DailyChallenge::ResetDailyChallenge() {
  if (!m_objDailyChallengeSO.IsComplete()) return;
  const int day = std::max(DayNumber() - 1, 0);
  m_iCurrObjectiveID = InTurn(day, m_objDailyChallengeSO.m_listObjectives);
  m_iCurrRewardSet = InTurn(day, m_objDailyChallengeSO.m_listRewardSets);
  m_iCurrChallengeCat = m_arrDailyChallengeCat.at(static_cast<size_t>(InTurn(day, m_arrDailyChallengeCat)));
  m_iObjectiveTotalScore = m_iObjectiveCurrScore = m_iCurrMilestone = 0;
  m_arrMilestoneAchived = {};
  const DateTime now = Globals::GetDateTime(), change = now.Date() + kTimeOfChange;
  m_objDayEndTimer = now >= change ? change.AddDays(1) : change;
  SaveDailyChallengeData();
}

const DailyChallengeSO::ObjectiveInfo* DailyChallenge::Objective() const {
  const auto& objectives = m_objDailyChallengeSO.m_listObjectives;
  return IsDailyChallengeStarted() ? &objectives[static_cast<size_t>(m_iCurrObjectiveID)] : nullptr;
}

const DailyChallengeSO::RewardSet& DailyChallenge::GetRewardSet() const {
  static const DailyChallengeSO::RewardSet kNone;
  const auto& sets = m_objDailyChallengeSO.m_listRewardSets;
  return sets.empty() ? kNone : sets[static_cast<size_t>(m_iCurrRewardSet)];
}

// ---- In the save: "19,12,2026|3|140|1|2|1,1,0,0,0": the day's end, objective, points, rewards, zone, milestones paid

void DailyChallenge::SaveDailyChallengeData() const {
  std::string paid;
  for (const bool isPaid : m_arrMilestoneAchived) paid += fmt::format("{}{}", paid.empty() ? "" : ",", isPaid ? 1 : 0);
  CustomPlayerPref::SetString(
      PlayerPrefData::Key_DailyObjectiveData,
      fmt::format("{},{},{}|{}|{}|{}|{}|{}", m_objDayEndTimer.Day(), m_objDayEndTimer.Month(), m_objDayEndTimer.Year(),
                  m_iCurrObjectiveID, m_iObjectiveTotalScore, m_iCurrRewardSet, m_iCurrChallengeCat, paid),
      true);
}

void DailyChallenge::ReadDailyChallengesData() {
  m_listUnclaimedMilestone.clear();
  if (!ReadDay()) ResetDailyChallenge();
}

/// False when the save has no day, or one that is over, that doesn't go with the table, or that ends in years: a device
/// whose clock was ahead has written it.
bool DailyChallenge::ReadDay() {
  const std::string record = CustomPlayerPref::GetString(PlayerPrefData::Key_DailyObjectiveData);
  if (record.empty()) return false;
  const TableLine fields(record, 0, '|');
  if (fields.Count() < 4) return false;
  const TableLine date(fields.Text(0)), paid(fields.Count() > 5 ? fields.Text(5) : "");
  if (date.Count() != 3 || date.IntOrZero(0) < 1 || date.IntOrZero(1) < 1 || date.IntOrZero(2) < 1) return false;
  m_objDayEndTimer = DateTime(date.IntOrZero(2), date.IntOrZero(1), date.IntOrZero(0)) + kTimeOfChange;
  m_iCurrObjectiveID = fields.IntOrZero(1);
  m_iObjectiveTotalScore = fields.IntOrZero(2);
  m_iCurrRewardSet = fields.IntOrZero(3);
  m_iCurrChallengeCat = fields.Count() > 4 ? fields.IntOrZero(4) : m_arrDailyChallengeCat[0];
  m_iObjectiveCurrScore = 0;
  m_iCurrMilestone = GetMilestoneNo();
  for (size_t i = 0; i < m_arrMilestoneAchived.size(); ++i) {
    m_arrMilestoneAchived.at(i) = paid.Has(i) && paid.IntOrZero(i) == 1;
  }
  const auto isIn = [](int index, const auto& list) { return index >= 0 && index < std::ssize(list); };
  const DateTime now = Globals::GetDateTime();
  return now < m_objDayEndTimer && m_objDayEndTimer < now.AddDays(2) &&
         isIn(m_iCurrObjectiveID, m_objDailyChallengeSO.m_listObjectives) &&
         isIn(m_iCurrRewardSet, m_objDailyChallengeSO.m_listRewardSets) &&
         std::ranges::find(m_arrDailyChallengeCat, m_iCurrChallengeCat) != m_arrDailyChallengeCat.end();
}

// ---- Points and milestones ----

int DailyChallenge::GetCalculateScore() const {
  using enum eScoringCnd;
  if (!Globals::playerRobot) return 0;
  const RobotInfo& robot = *Globals::playerRobot;
  const auto points = [this](eScoringCnd what) {
    return m_objDailyChallengeSO.m_listScore.at(static_cast<size_t>(what));
  };
  int score = points(COMPLETE_DAILY_OBJECTIVE);
  if (ChStaticData::m_CHCatSelected + 1 == m_iCurrChallengeCat) score += points(CHALLENGE_MODE_BONUS);
  if (robot.m_bIsCustomRobot) {
    score += points(BYOR);
    if (const CustomRobotData* parts = robot.CustomRobotData.get()) {
      score += points(PER_SILVER_PART) * parts->GetSilverPartsCount() +
               points(PER_GOLD_PART) * parts->GetGoldPartsCount() +
               points(PER_PLATINUM_PART) * parts->GetPlatinumPartsCount() +
               points(PER_ELEMENTAL_PART) * parts->GetElementPartsCount();
    }
    return score;
  }
  score += points(LEGEND);
  const auto owned = COwnedRobotsInfo::Instance().FindRobot(robot.RobotName());
  switch (owned ? owned->m_eCurrLeague : eLeague::BRONZE) {
    case eLeague::SILVER:
      return score + points(STAGE_2_LEGEND);
    case eLeague::GOLD:
      return score + points(STAGE_3_LEGEND);
    case eLeague::PLATINUM:
      return score + points(STAGE_4_LEGEND);
    case eLeague::ELEMENTAL:
      return score + points(STAGE_5_LEGEND);
    default:
      return score;
  }
}

int DailyChallenge::GetMilestoneNo() const {
  return static_cast<int>(std::ranges::count_if(m_objDailyChallengeSO.m_listMilestone,
                                                [this](int score) { return m_iObjectiveTotalScore >= score; }));
}

bool DailyChallenge::IsMilestonesAchieved(int milestone) const {
  return m_arrMilestoneAchived.at(static_cast<size_t>(milestone));
}

float DailyChallenge::ShareDone(int milestone) const {
  if (milestone != m_iCurrMilestone) return milestone < m_iCurrMilestone ? 1 : 0;
  const int score = m_objDailyChallengeSO.m_listMilestone.at(static_cast<size_t>(milestone));
  return static_cast<float>(m_iObjectiveTotalScore) / static_cast<float>(score);
}

std::string DailyChallenge::GetProgressText() const {
  const std::vector<int>& milestones = m_objDailyChallengeSO.m_listMilestone;
  if (milestones.empty()) return {};
  const int last = milestones.back();
  if (AllMilestonesAchieved() || m_iCurrMilestone >= std::ssize(milestones)) return fmt::format("{0}/{0}", last);
  return fmt::format("{}/{}", m_iObjectiveTotalScore, milestones[static_cast<size_t>(m_iCurrMilestone)]);
}

void DailyChallenge::UpdateScore(int points) {
  const Preferences::Hold together(Preferences::Shared());
  m_iObjectiveCurrScore = points;
  m_iObjectiveTotalScore += points;
  m_iCurrMilestone = GetMilestoneNo();
  LogInfo("ObjectiveScore -> {}", m_iObjectiveTotalScore);
  for (int i = 0; i < m_iCurrMilestone; ++i) {
    const auto place = static_cast<size_t>(i);
    if (std::exchange(m_arrMilestoneAchived.at(place), true)) continue;
    Reached reached{i, {}};
    for (const RewardItem& reward : GetRewardSet().at(place)) {
      const auto given = GiveReward(reward);
      if (!given) continue;
      PlayerWalletQVA::SendMileStoneQVA(*given);
      reached.rewards.push_back(*given);
    }
    m_listUnclaimedMilestone.push_back(std::move(reached));
  }
  SaveDailyChallengeData();
}

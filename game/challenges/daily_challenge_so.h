#pragma once
#include <array>
#include <string>
#include <string_view>
#include <vector>

#include "engine/core/date_time.h"
#include "game/challenges/ch_fight.h"
#include "game/state/purse/reward_box.h"

/// What brings points for the daily challenge.
NAMED_ENUM(eScoringCnd, COMPLETE_DAILY_OBJECTIVE, CHALLENGE_MODE_BONUS, BYOR, PER_SILVER_PART, PER_GOLD_PART,
           PER_PLATINUM_PART, PER_ELEMENTAL_PART, LEGEND, STAGE_2_LEGEND, STAGE_3_LEGEND, STAGE_4_LEGEND,
           STAGE_5_LEGEND)

/// The rules of the daily challenge, from a table that explains its lines.
struct DailyChallengeSO {
  static constexpr const char* kTable = "challenges/DailyChallengeSO.txt";
  static constexpr size_t kMilestones = 5;

  struct ObjectiveInfo {
    Ch_FtRw_Const m_ChallengeCnd = Ch_FtRw_Const::RW_WIN_FIGHT;
    std::string m_CndParam;  ///< as the value of a fight's objective
    /// In the player's language, all in capitals.
    std::string GetText() const;
  };
  using RewardList = std::vector<RewardItem>;
  using RewardSet = std::array<RewardList, kMilestones>;

  explicit DailyChallengeSO(std::string_view table);
  /// False: something is missing, and there is no daily challenge.
  bool IsComplete() const;

  DateTime m_StartDate;                         ///< when the first day begins
  std::vector<ObjectiveInfo> m_listObjectives;  ///< one a day, in turn
  std::vector<int> m_listMilestone;             ///< points for each, ascending
  std::array<int, 12> m_listScore{};            ///< points by eScoringCnd
  std::vector<RewardSet> m_listRewardSets;      ///< one a day, in turn
};

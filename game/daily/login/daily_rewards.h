#pragma once
#include <string>
#include <vector>

#include "engine/core/date_time.h"
#include "engine/core/enum_names.h"
#include "game/state/save/saved_value.h"

NAMED_ENUM(NewRewardType, None = -1, Currency, Key, Energy, Robot, Booster, Modules, Moves)

/// A row of the table of rewards for consecutive days.
struct Reward {
  int m_iDay = -1;
  NewRewardType m_eType = NewRewardType::None;
  std::string m_sSubType;  ///< in small letters: "coin", "dunmere", "fullhealth", "fire", "vantor-heavy_move_2"
  int m_iQuantity = 0;
};

/// The rewards for coming back on consecutive days. Each day brings the next row of the table, which begins anew after
/// the last one; a missed day leads back to the first. `DailyRewardScreen` shows them. Dates are those of the maker's
/// date service.
class DailyRewards {
 public:
  // ---- Settings ----
  int m_iTotalRewards = 40;  ///< rows that are used
  int m_iFirstMilestone = 20;
  /// So many days before a milestone the next one is shown.
  int m_iDisplayElementsInScrollList = 5;

  // ---- The player's way ----
  static inline SavedValue<int> iTotalRewardsCollected{"TotalRewardsCollected"};  ///< on consecutive days
  static inline SavedValue<int> iNextMilestone{"NextMilestone"};                  ///< the day that is shown
  static inline SavedValue<std::string> sLastRewardCollectedDate{"LastRewardCollectedDate"};

  /// Reads the table and the price list's first milestone. False: there are no rewards.
  bool Read();
  /// The player has got none on that day. After a missed one his count begins anew.
  bool IsDue(DateTime serverDate) const;
  /// Days count from 1.
  const Reward& RewardOfDay(int day) const;
  /// A day that is far enough ahead to look forward to.
  int GetNextRewardMilestone() const;
  /// Gives today's reward, and with it the mark that it is given.
  void Collect(DateTime serverDate) const;

  /// Rows that the preference "DailyRewardsMilestonesData" has in place of those of the table. Its text is encrypted
  /// with ROBOT_BOXING_REWARDS_KEY (32 characters) and ROBOT_BOXING_REWARDS_VECTOR (16); without them nothing changes.
  void UpdateMilestonesData();

 private:
  static inline std::vector<Reward> m_lRewards;
};

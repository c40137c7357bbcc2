#pragma once
#include <optional>
#include <string>
#include <vector>

#include "game/state/purse/reward_box.h"

/// The table of reward boxes, tag_rewards.txt, and the way in which a box is paid. Careers and team ladders name boxes
/// of the table; calendars, events and levels make their own and pay them here too. Main thread only.
class RewardSystem {
 public:
  static RewardSystem& Instance();

  /// Nothing, with a line in the log, when the table has no such box.
  std::optional<RewardBox> GetRewardBox(const std::string& a_boxID) const;
  /// In the order of the table, which keeps them.
  std::vector<const RewardBox*> GetAllByBoxType(const std::string& a_boxType) const;
  /// Whether there is a part of that robot and league in it; the type is that of parts, or of another reward with the
  /// same code.
  static bool DoesBoxHaveItemType(const RewardBox& a_box, eRewardType a_type, const std::string& a_robotName,
                                  eLeague a_league);

  /// Gives all that is in the box, each time it is called: who must not pay twice writes his mark under the same
  /// `Preferences::Hold`. Answers what the player got, to be shown. `sendQVA` reports each reward, for that fight.
  RewardBox Claim(const RewardBox& box, bool sendQVA, const std::string& fightMode = {},
                  const std::string& fightName = {});

  // ---- Boxes of the teams, which wait for the next checkpoint ----
  /// The player loses them with a fight; the screens of the teams fill and empty it.
  std::vector<RewardBox> m_PlayerRewardBoxes;
  /// Gives and reports what is in them; they stay in the list.
  void ClaimAllBoxes();

 private:
  RewardSystem();
  void SendQVA(const std::string& boxIds) const;

  std::vector<RewardBox> m_rewardBoxes;
  // Cash and coins that boxes have brought since `ClaimAllBoxes` began.
  int m_GoldEarnedQVA = 0;
  int m_SilverEarnedQVA = 0;
};

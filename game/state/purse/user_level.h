#pragma once
#include <array>
#include <functional>
#include <map>

#include "engine/core/enum_names.h"
#include "game/state/purse/reward_box.h"

/// The player's level and his experience, called XP. Fights, purchases and much else earn XP, each by its category;
/// with enough of them he gains a level, and the reward box of that level. Every change is saved at once. Main thread
/// only.
class UserLevel {
 public:
  /// In the order of level_data/level_data.txt.
  NAMED_ENUM_IN_CLASS(eXPCategory, BUY_ROBOT, STAGE1_UPGRADE_ROBOT, STAGE2_UPGRADE_ROBOT, STAGE3_UPGRADE_ROBOT,
                      STAGE4_UPGRADE_ROBOT, STAGE5_UPGRADE_ROBOT, STAGE6_UPGRADE_ROBOT, STAGE7_UPGRADE_ROBOT,
                      FULL_UPGRADE, BUY_CONSUMABLE, CUSTOMIZE_ROBOT, FREESPARRING_FIGHT_WON, FREESPARRING_FIGHT_LOSE,
                      DAILYBATTLE_FIGHT_WON, DAILYBATTLE_FIGHT_LOSE, LADDER_FIGHT_WON, LADDER_FIGHT_LOSE,
                      STORYMODE_FIGHT_WON, STORYMODE_FIGHT_LOSE, MULTIPLAYER_LOCAL_WON, MULTIPLAYER_LOCAL_LOSE,
                      MULTIPLAYER_ONLINE_WON, MULTIPLAYER_ONLINE_LOSE, FIGHT_PASS_ACCEPT, TIER_UNLOCK,
                      FREE_ROBOT_PASS_ACCEPT, GACHA_COLLECT_CARD, GACHA_SELL_CARD, GACHA_USE_CARD, CHALLENGE_REWARD_WON,
                      CHALLENGE_REWARD_LOSE, TAG_FIGHT_WIN, TAG_FIGHT_WIN_EASY, TAG_FIGHT_WIN_MEDIUM,
                      TAG_FIGHT_WIN_HARD, TAG_FIGHT_LOSE, GOLD_SPENT, SILVER_SPENT, LIVE_EVENT_WIN, LIVE_EVENT_LOSE,
                      PVP_WIN, PVP_LOSE, MAX_XP_DATA)

  static UserLevel& Instance();
  /// Reads the save and the tables, again by itself when another save has come.
  void Init();

  int CurrentLevel() const { return m_iCurrentLevel; }
  /// Since the last level.
  int CurrentXp() const { return m_iCurrentXp; }
  /// What completes this level.
  int NextTargetedXP() const { return m_iTargetedXP; }
  /// In all the player's life.
  int OverallXP() const;
  bool IsNextLevelAchieved() const { return m_iCurrentXp >= m_iTargetedXP; }

  /// Awards the XP of the category; those for money spent are for each coin or cash of the quantity. Answers whether
  /// the player gained a level. Its reward box is paid with it, whether or not a screen shows that. He gains only one
  /// at a time: what is left over counts at the next award.
  bool UpdateXP(eXPCategory category, int quantity = 0);
  /// How a fight's result gives experience: the menu shows it, and this one is for results without a screen.
  using AwardXp = std::function<void(eXPCategory)>;
  static void Award(eXPCategory category) { Instance().UpdateXP(category); }
  /// The target after the current one.
  int CalculateBaseXp() const;
  /// The last level's for those beyond the table. Null without one.
  const RewardBox* GetRewardBoxForLevel(int level) const;

 private:
  UserLevel() { Init(); }
  void ReadTables();
  bool CalculateNextLevel();

  int m_iCurrentLevel = 1;
  int m_iTargetedXP = 0;
  int m_iCurrentXp = 0;
  std::array<float, static_cast<size_t>(eXPCategory::MAX_XP_DATA)> m_objXpData = {};
  std::map<int, RewardBox> dicLevelReward;
};

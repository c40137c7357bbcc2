#pragma once
#include <string>
#include <vector>

#include "game/challenges/ch_fight.h"

/// What the player's robot must be to enter a challenge, by the numbers in the table; ch_conditions.h tests it.
NAMED_ENUM(Ch_Cond_Const, CC_REQ_BYOR, CC_REQ_PART, redundant_CC_REQ_MIN_HPS, redundant_CC_REQ_COL,
           redundant_CC_REQ_PSTYLE, redundant_CC_REQ_MAX_HPS, CC_REQ_MIN_LVL, redundant_CC_REQ_RATING,
           redundant_CC_REQ_STAGE, CC_REQ_NO_UP, CC_REQ_ANY_ROBO, CC_REQ_ROBO, CC_REQ_TIER, CC_REQ_SPECIFIC_ELEMENTROBO,
           CC_REQ_ANY_ELEMENTROBO, CC_REQ_NO_OF_PART_OF_ELEMENTS, CC_REQ_MULTIPLE_PARTS)
/// What opens a challenge.
NAMED_ENUM(Ch_UCond_Const, NONE, CC_UC_CROSS_TIER, CC_UC_OWN_ROBOT, CC_UC_EQUIP_ROBOT, CC_UC_EQUIP_BYOR)

/// One challenge: up to twelve fights in a row, with the conditions to enter it and a grand reward for all objectives.
/// `ChallengesInfo` keeps them as long as the program runs, so screens may keep the pointer.
class ChChallenge {
 public:
  static constexpr size_t MAX_CHCOND_COUNT = 3;
  static constexpr size_t MAX_FIGHT_COUNT = 12;

  struct CondData {
    Ch_Cond_Const m_Cond = Ch_Cond_Const::CC_REQ_BYOR;
    std::string m_Val;
    std::string m_TextKey;
    std::string GetText() const;
  };
  struct UnlockData {
    Ch_UCond_Const m_UCond = Ch_UCond_Const::NONE;
    std::string m_Val;
    std::string m_ValTxt;  ///< what the text has in its places if not the value: a key, and "-" with the rest
    std::string m_TextKey;
    std::string GetText() const;
  };

  ChChallenge(const std::string& table, const TableLine& line);

  // In the player's language.
  std::string GetChName() const;
  std::string GetChAboutText() const;
  std::string GetChInsantAboutText() const;
  /// Of its zone, from 0.
  int GetChCatagoryIndex() const;
  /// It can be played only at certain times.
  bool IsTimed() const { return m_Key.find("TIME") != m_Key.npos; }

  /// Read on the first call, and kept.
  std::vector<ChFight>& GetAllFights();
  /// Null when there is no such fight.
  ChFight* GetFight(int index);
  /// All objectives of its fights.
  int GetTotalRewardsCount();
  /// Takes from the save which objectives the player has met.
  void ReadWonRewards();

  std::string m_Key;  ///< also the name of its table of fights, and of its progress in the save
  std::string m_ChNameKey;
  std::string m_CategoryNameKey;  ///< "RC1" for the first zone
  std::string m_SubCategoryNameKey;
  std::string m_AboutKey;
  std::string m_InstantAboutKey;
  bool m_bShowNewTag = false;
  int m_BoxType = 0;          ///< the picture of a reward of several parts
  std::string m_GrandReward;  ///< see ch_rewards.h
  std::vector<CondData> m_CondData;
  UnlockData m_UnCondData;

 private:
  CondData& Cond(size_t index);

  std::vector<ChFight> m_Fights;
  bool m_isRead = false;
};

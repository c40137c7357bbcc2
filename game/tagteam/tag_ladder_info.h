#pragma once
#include <array>
#include <optional>
#include <string>
#include <vector>

#include "game/robots/aps.h"
#include "game/robots/built_robots.h"
#include "game/robots/robot_enums.h"
#include "game/state/game_enums.h"
#include "game/state/purse/reward_box.h"

/// By name the ladder's place in the save, in lower case its table. Only built robots with an element climb the last.
NAMED_ENUM(eTagLadderType, TAG_LADDER_0, TAG_LADDER_1, TAG_LADDER_2, TAG_LADDER_3)
inline constexpr int MAX_TAG_LADDERS = 4;

/// Where a ladder's fight can be begun again after a defeat; NONE is an ordinary one.
NAMED_ENUM(eCheckPointType, NONE = -1, CHECKPOINT, MILESTONE)

/// One robot of the team that waits in a fight.
struct TagOpponetInfo {
  std::string m_sRobotName;  ///< a stock robot, or the code of a built one
  eRobotBehavior eRobotBehaviour = eRobotBehavior::DEFAGG;
  AI_Type m_eTagAiType = AI_Type::NORMAL;
  eSP_LEVEL m_eSPLevel = eSP_LEVEL::LEVEL_1;
  eRobotAbility m_eAbility = eRobotAbility::None;
  std::string m_sAbilityVal;  ///< for `RobotAbilityValues`
  eRpsElementCond m_eElementCond = eRpsElementCond::NONE;
  int m_iNoOfElementParts = 0;
  eRobotCategory m_eElementPartCat = eRobotCategory::NONE;
  // Made to measure before the fight, see `TagOpponents`.
  APS m_objAPS;
  eElement m_RobotElement = eElement::NONE;

  bool HasElementParts() const;
};

struct TagFightInfo {
  int m_iFightNo = 0;  ///< its place on the ladder
  eCheckPointType m_eCheckPointType = eCheckPointType::NONE;
  std::string m_sNodeReward;      ///< a reward box; empty: none
  int m_sFightReward = 0;         ///< coins
  int m_iRecommendedRating = 0;   ///< rank of a team; computed anew before the fight
  std::string m_sArenaName;       ///< drawn when the ladder is read
  int m_iReqRobots = 0;           ///< in the player's roster
  int boostPopupProbability = 0;  ///< percent
  // Of the other team together: its ranks' bounds, and by how many percent it is stronger than the player's.
  int m_iLowerCap = 0;
  int m_iUpperCap = 0;
  int m_iDifficulty = 0;
  std::vector<TagOpponetInfo> m_lstOppRobots;
  std::vector<eTappableBuff> m_lstBuffs;  ///< that the other team can tap
  int showMixBoost = 0;                   ///< boosts of each kind on offer after a defeat; 0: no offer

  bool IsCheckpoint() const { return m_eCheckPointType != eCheckPointType::NONE; }
  /// For the log.
  std::string ToString() const;
};

/// The fights of one ladder of the teams, in their order, from game_modes/tag_ladder_0.txt and its like. It holds the
/// ladder that the player has chosen: `TagProgressionController::LoadTagLadder` brings it. For an index outside the
/// ladder all answer about its nearest fight. Main thread only.
class TagLadderInfo {
 public:
  static TagLadderInfo& Instance();

  /// Reads the table, unless it is that of the ladder that is there.
  void LoadLadder(eTagLadderType type);
  /// A fight without opponents when the ladder has none.
  TagFightInfo& GetLadderFightInfo(int fight);
  int GetTotalFights() const { return static_cast<int>(m_lstLadderInfo.size()); }
  /// The nearest one that there is; 0 on an empty ladder.
  int Within(int fight) const;

  bool IsThisCheckpoint(int fight) { return GetLadderFightInfo(fight).IsCheckpoint(); }
  // The next one down or up, the fight itself included; 0 when there is none.
  int GetPreviousCheckpoint(int fight) const;
  int GetNextCheckpoint(int fight) const;
  /// The fights from one checkpoint to the next; none behind the last checkpoint.
  std::vector<TagFightInfo> GetLadderInfo(int fight) const;
  // Up to and including that fight.
  int GetCompletedCheckpoints(int fight) const { return Count(eCheckPointType::CHECKPOINT, fight); }
  int GetCompletedMilestones(int fight) const { return Count(eCheckPointType::MILESTONE, fight); }
  /// What waits at that fight.
  std::optional<RewardBox> isThisRewadFight(int fight);

  std::vector<TagFightInfo> m_lstLadderInfo;

 private:
  int Count(eCheckPointType type, int lastFight) const;

  std::optional<eTagLadderType> loadedLadder;
};

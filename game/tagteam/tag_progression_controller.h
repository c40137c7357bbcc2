#pragma once
#include <map>
#include <memory>
#include <string>
#include <vector>

#include "game/tagteam/tag_ladder_info.h"
#include "game/tagteam/tag_variables.h"

class PlayerRobotInfo;

/// A robot of the roster. It keeps its wounds from fight to fight and heals while the screens of the teams are shown;
/// after a restart of the game it is well again.
struct RosterRobot {
  std::shared_ptr<PlayerRobotInfo> r_playerRobotInfo;
  float health = 0;

  float FullHealth() const;
};

/// An opponent who has beaten a team of the player's and waits for the next one as he left the ring.
struct CarryForwardRobots {
  std::shared_ptr<RobotInfo> cf_robotInfo;
  float health = 0;
  float battleGaugePoints = 0;
};

/// The player's way up the ladders of the teams: the ladder that he has chosen, its roster of up to nine robots, how
/// far he has come, and who fights next. Up to three robots of the roster make a team; when it is beaten, the next ones
/// can take over the same fight. Each ladder's roster and checkpoint are in the save. Main thread only.
class TagProgressionController : public TagVariables {
 public:
  static TagProgressionController& Instance();

  static constexpr int MAX_ROSTER_SIZE = 9;
  static constexpr int MAX_TEAM_SIZE = 3;

  // ---- Ladders ----
  eTagLadderType SelectedLadderType() const;
  void SetSelectedLadderType(eTagLadderType type) const;
  int GetLadderCheckPoint(eTagLadderType type) const;
  /// The player has chosen robots for it before.
  bool IsRosterCreated(eTagLadderType type) const;

  // ---- The selected ladder ----
  /// Its fights, its roster, and the player at its checkpoint. A replay of an earlier one ends.
  void LoadTagLadder();
  /// The current fight.
  TagFightInfo& CurrentFight() const { return TagLadderInfo::Instance().GetLadderFightInfo(ladderProgress); }
  /// The fight that was won, or reached, is a checkpoint from now on.
  void SaveCheckPoint();
  /// The player begins anew at the checkpoint, with all robots well and without the boxes that he has collected since.
  /// A replay ends.
  void ReturnToCheckPoint();

  int ladderProgress = 0;     ///< the current fight, from 0
  int currentCheckPoint = 0;  ///< where he begins after a defeat

  // ---- The roster ----
  /// Fills `m_lstOwnedRobots`.
  void LoadOwnedRobotData();
  /// Takes it from the save anew, with the robots as they are now, and all well. Those that may not climb the ladder of
  /// elements leave it.
  void RefreshRoster();
  /// The garage may have changed the player's robots: takes them and the roster anew.
  void RobotsHaveChanged();
  /// To be called after each change.
  void SaveRoster();
  void SwapRosterRobots(int index1, int index2);
  /// The first of that name, or null.
  RosterRobot* GetRosterRobot(const std::string& robotName);
  std::vector<std::shared_ptr<PlayerRobotInfo>> GetRobotListFromRoster() const;

  /// Of the player's, those that may climb the selected ladder.
  std::vector<std::shared_ptr<PlayerRobotInfo>> GetEligibleRobots() const;

  std::vector<std::shared_ptr<PlayerRobotInfo>> m_lstOwnedRobots;  ///< all that the player has
  std::vector<RosterRobot> m_lstRosterRobots;

  // ---- Health ----
  void ResetRosterRobotstHelth();
  /// That have come by now, for the whole roster. It keeps its wounds.
  void TakeUpgrades();
  /// Robots that were made as strong as their opponents for one fight are themselves again, with the same wounds.
  void UndoEqualizing();
  /// One frame of healing.
  void UpdatedRosterRobotHealth();
  float GetHealthRegenCoefficient(int rank) const { return RankToHealthCoefficients.CoefficientFor(rank); }
  /// Brings the wounds of the fight that is over back to the roster.
  void AssignHelthToRosterRobots();

  // ---- The next fight ----
  /// Fields the next robots of the roster, after its last ones the first again.
  void SetPlayerRobotList();
  /// The screens show these robots, and they come to the arena.
  void SetupOppontRobotInfo(const TagFightInfo& fight) {
    m_objCurrentOpponentRobotInfoList = GetTagOpponentRobots(fight);
  }
  /// New ones, as strong as `TagOpponents` has made them.
  std::vector<std::shared_ptr<RobotInfo>> GetTagOpponentRobots(const TagFightInfo& fight) const;

  int rosterPtr = 0;  ///< the place in the roster from which the next team comes
  std::vector<std::shared_ptr<PlayerRobotInfo>> m_objCurrentPlayerRobotInfoList;
  std::vector<std::shared_ptr<RobotInfo>> m_objCurrentOpponentRobotInfoList;

  // ---- Opponents who have beaten a team ----
  /// Some of the roster haven't fought yet.
  bool HasNextTeam() const { return rosterPtr < static_cast<int>(m_lstRosterRobots.size()); }
  /// They stay in the ring for the next team.
  void SetCarryForwardOpponent();
  void ClearCarryForwardOpponent() { carryForwardOpponents.clear(); }

  std::vector<CarryForwardRobots> carryForwardOpponents;  ///< in the order in which they fight on

  // ---- For offers of videos ----
  eTagLadderType m_eAttemptedLadder = eTagLadderType::TAG_LADDER_0;
  std::map<int, int> m_dictAttemptData;  ///< how often each fight of that ladder was begun

 private:
  TagProgressionController() { Read(); }
  void ClearInstance();
  void LoadRoster();
};

#pragma once
#include <array>
#include <memory>
#include <optional>
#include <vector>

#include "game/pvp/league_terms.h"
#include "game/pvp/pvp_data.h"
#include "game/pvp/pvp_difficulty.h"
#include "game/pvp/pvp_fight_data.h"
#include "game/pvp/pvp_variables.h"

class Picture;
class RobotInfo;

namespace QV_Async {
class QV_User;
}

/// The rules of the leagues: what the entered league says, with which robots the player fights whom there, and what a
/// series brings him. The screens of the leagues prepare a series here, the arena fights it, and the result screen
/// reads what came of it. "The league" is `PvPData::CurrentLeague`. Main thread only.
class PvPController : public PvPVariables, public LeagueTerms {
 public:
  /// Reads the tables when it is made: on first use, and again after `ClearInstance`.
  static PvPController& Instance();
  static void Init() { Instance(); }
  static void ClearInstance();

  // ---- All leagues ----
  /// Among those that come, run or are over, as far as the game knows them; null when it isn't there.
  static PvPData::League GetLeague(QV_AsyncMultiplayer::QV_LeagueStatus status, const std::string& id);
  /// Those that run, as the list has them: by the number of fights of a series, then all other kinds, one of each.
  static std::vector<PvPData::League> SortedRunningLeagues();
  static constexpr int leagueCutOffTime = 300;  ///< seconds before its end from which on nobody can enter a league
  static bool IsCutOff(const QV_Async::QV_League& league);
  /// By a league's setting "LeagueImage": a picture of the game and, behind "|", one that the maker has put online.
  /// That one takes its place once it has come.
  static std::shared_ptr<Picture> GetLeagueImage(const std::string& value);
  /// Why the player can't enter it; empty when nothing keeps him out.
  std::string LockOf(const QV_Async::QV_League& league) const;

  // ---- The entered league ----
  /// Takes over its terms. False for a league that lacks some: then nothing changes.
  bool LoadLeaguePrams(const QV_Async::QV_League& league);

  // ---- The player's robots ----
  /// Fills `m_lstOwnedRobots` with all that can fight, the strongest first.
  void LoadOwnedRobotData();
  void SortOwnedRobotByRank();
  std::vector<std::shared_ptr<PlayerRobotInfo>> m_lstOwnedRobots;
  /// Adds up the ranks of those that he has chosen, also in the series' record.
  int UpdatePlayerTotalRank();
  /// Gives each of them the mod that the player has fitted for his fight, or none.
  void AssingModsToRobots();
  /// When robots have changed places, their mods follow: a fight uses up the one of its place.
  void MoveModsWithRobots() const;

  // ---- His opponents: three slots to choose from ----
  using Users = std::vector<std::shared_ptr<QV_Async::QV_User>>;
  // Of each slot, with a player and a robot for each fight of the series.
  std::array<Users, 3> sortedUser;
  std::array<std::vector<std::shared_ptr<RobotInfo>>, 3> oppSlots;
  std::array<ePvPDifficulty, 3> difficultyArray{};
  size_t selectedOppSlot = 0;
  /// Finds new ones among these players and makes their robots to measure for those that he has chosen. False, and
  /// nothing changes, without players or with fewer robots than fights.
  bool GenrateOpponents(const Users& users);
  /// Up to which rank an opponent's parts are of that league, and a stock robot of that category.
  eLeague GetByorPartsGrade(int rank) const;
  eRobotCategory GetLegendPartsGrade(int rank) const;

  // How much easier they get when the player has asked for others: percent of his rank, first and after some times.
  static constexpr std::array<float, 2> findNewOppGoldEaseFactor{4, 8}, findNewOppAdEaseFactor{3, 6};
  float easeFactor = 0;  ///< for the next ones

  // ---- The series ----
  PvPFightData currentFightData;
  /// Enters result and scores when the last fight is over, or the player has given up.
  void CalculateResult();
  /// Enters what each fight would bring.
  void PredictFightScore();
  float CalculateFightScore(size_t fight) const;
  int GetFightSteel(ePvPDifficulty difficulty, size_t fight, bool isWon) const;
  int fightCount_1V1 = 0;  ///< series of one fight that are over; every other one brings an advert

  // ---- What he has in the league ----
  int GetWinSteak() const;
  /// By his streak, for the scores of a series.
  float GetMultiplier() const;
  int GetScore() const;

  // ---- Its milestones ----
  // The one that he is on his way to, its number from 1; -1 or nothing when he has reached all.
  int GetCurrentAchivableMileStonePoints() const;
  int GetCurrentMileStoneNumber() const;
  std::optional<RewardBox> GetCurrentAchivableMileStoneReward() const;

 private:
  PvPController();
  void RandomizeOpponent(const Users& users);
  void GenrateDifficulties(int winStreak);
  std::shared_ptr<RobotInfo> GetPvPOpponentRobot(const RobotInfo& playerRobot, int winStreak,
                                                 const PVPDifficulty& difficulty, eMods mod, bool isLegend) const;
  int CalculateFinalScore(size_t wins);

  std::array<PVPDifficulty, 4> pvpDifficulty{PVPDifficulty(ePvPDifficulty::EASY), PVPDifficulty(ePvPDifficulty::MEDIUM),
                                             PVPDifficulty(ePvPDifficulty::HARD),
                                             PVPDifficulty(ePvPDifficulty::INSANE)};
};

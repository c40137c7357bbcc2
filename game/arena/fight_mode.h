#pragma once
#include <initializer_list>
#include <memory>
#include <optional>
#include <string>
#include <utility>
#include <vector>

#include "game/arena/fight_modifiers.h"

class EnergyBattery;
struct FightSeries;
class RobotInfo;

/// Out of the arena, behind a loading screen: the screen that opens in a scene.
struct WayOut {
  std::string screen;
  std::string scene = "Menu3Dscene";
  eLoadingType loading = eLoadingType::LOADING3;
  std::optional<eController> controller;  ///< none: the one before stays
};
/// The fight has a winner, or was given up: what it has cost is gone. Until then, if the game ends, the menu's next
/// start gives the energy back.
void KeepFightEnergy();
/// Ends the fight's states and goes there.
void LeaveArena(const WayOut& next);
/// The current fight can't take place: logs why, lets its mode make up for it, and leads the player to where he chose
/// it, with a message.
void CallOffFight(const std::string& reason);

/// A robot of a team as it comes to a fight.
struct TeamMember {
  std::shared_ptr<RobotInfo> robot;
  std::optional<float> health = {};  ///< that earlier fights have left it; none: as new
  float gauge = 0;                   ///< points, the same
};
struct FightTeams {
  /// The first one of each begins, the others wait outside the ring.
  std::vector<TeamMember> players, opponents;
  /// The opponents have beaten another team of the player's, and fight on: there are no intros, and the clock goes on.
  bool isCarryForwardMatch = false;
};

/// What one mode of the game answers about its fights, and what it does at their end. Each mode has one such object: a
/// class in its own folder with `static MyMode s_mode({eGameModes::...})`. The arena asks the mode of the current
/// fight, which `FightAnalysisData` names. What stands here is what most modes answer, and what those without an object
/// of their own do. Main thread only.
class FightMode {
 public:
  /// Registers it for these, in the place of an earlier one.
  explicit FightMode(std::initializer_list<eGameModes> modes);
  virtual ~FightMode() = default;
  FightMode(const FightMode&) = delete;
  FightMode& operator=(const FightMode&) = delete;

  static FightMode& Of(eGameModes mode);
  /// Of the current fight, or the last one when it is over.
  static FightMode& Current();

  // ---- What a fight costs ----
  /// From which its energy comes.
  virtual EnergyBattery& Battery() const;
  virtual int RequiredEnergy() const;
  bool HasEnergy() const;
  void SpendEnergy(bool isShown) const;

  /// The fight can't take place. Its energy comes back.
  virtual void CalledOff();

  // ---- How it is built ----
  /// With which boost the opponent comes: the one that the player has seen before the fight.
  virtual eTappableBuff OpponentBoost() const;
  virtual FightChanges Changes() const { return {}; }
  /// With which the player's robot begins, if that is not up to its own state.
  virtual std::optional<float> HealthOfPlayer(float /*maxHealth*/) const { return {}; }
  /// Who fights, where teams do (`Globals::isTagMode`). Asked once for each fight. Whether elements count there is
  /// what `UpperGame::IsTagLadderOfElements` tells.
  virtual FightTeams Teams() { return {}; }
  /// Of the player and of the opponent, where people fight each other.
  virtual std::optional<std::pair<std::string, std::string>> NamesOfPlayers() const { return {}; }

  // ---- The pause menu ----
  virtual bool CanBeRestarted() const { return true; }
  /// Where the player has chosen the fight.
  virtual WayOut ScreenBefore() const { return {"CareerScreen"}; }
  /// What he is asked before he gives up: a key, whose texts end with "_title" and "_description". None: he isn't.
  virtual std::string QuestionBeforeGivingUp() const { return ""; }
  /// He gives the fight up; the record says that he has lost it. Sees to what that costs him, and answers where he
  /// goes.
  virtual WayOut GiveUp() { return ScreenBefore(); }
  /// For analytics, what he did in a pause: "Restart", "Command_List".
  virtual void NotePause(const std::string& /*action*/) const {}

  // ---- For reports on what the player earns and spends (game/reports/) ----
  /// Which of the mode's games it is, and which fight there: "Time Attack", "Region1_Fight4".
  virtual std::string SubGameMode() const { return ""; }
  virtual std::string FightName() const { return ""; }
  /// How far he is, where rewards wait at milestones: "2|0|350|0".
  virtual std::string MileStoneString() const { return "-1"; }
  /// He leaves the arena before the end: names the last fight and reports it as quit. `GiveUp` comes next.
  virtual void ReportQuit() const {}

  // ---- The end, in this order ----
  enum class Next {
    Result,       ///< the mode's result screen
    Retry,        ///< he may try again, or go on to the result
    Series,       ///< the score of the series, then its next fight
    Celebration,  ///< in the scene of `CelebrationArena`, then the result
    OfMode        ///< the mode leads him on: it shows its own window, or has called `LeaveArena` already
  };
  /// The last moves change nothing of what a victory brings: `FightEnded` and `Settle` come with the knock-out.
  virtual bool IsSettledByKnockOut() const { return false; }
  /// In all other fights: the winner is known, and the last moves are still to come. The place to write into the save
  /// what the fight brings, in case that the game is killed before `Settle`.
  virtual void Foresee(bool /*isWon*/) {}
  /// They are over. The fight gets into statistics and reports right after this.
  virtual Next FightEnded(bool isWon);
  /// The one to which the fight belongs, or null. Its results are added here.
  virtual FightSeries* Series() { return nullptr; }
  /// Its scene has the arena's name and "_victory".
  virtual std::string CelebrationArena() const { return ""; }
  /// For analytics, what he did with a retry that he was offered, or could have been: "Rematch:2", "No_Thanks:1".
  virtual void NoteRetryAnswer(const std::string& /*answer*/) const {}
  /// Once for a fight, when the player leaves it for good: the place to write into the save what he gets for it. See
  /// `FightDues`, which also brings it when the game ends before he has seen it.
  virtual void Settle() {}
  virtual WayOut ResultScreen() const;
};

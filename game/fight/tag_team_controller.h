#pragma once
#include <array>
#include <vector>

#include "engine/core/object.h"
#include "game/fight/ai_tagging_controller.h"
#include "game/fight/fight_states.h"

class AnimationController;

/// A fight of teams: one robot of each side is in the ring, the others wait outside. This changes them, when the player
/// or the computer wants it or one is knocked out, and turns whoever comes in and the other side's robot against each
/// other. The arena makes it, adds all robots and starts it; the state machines and the display ask it.
class TagTeamController final : public Component {
 public:
  static inline Ref<TagTeamController> Instance_TagteamController;

  /// Metres between robots that are placed anew.
  static constexpr float MinimunSafeDistance = 3;
  // Seconds of real time in which a side can't change its robot again, unless that one is knocked out.
  static constexpr float PLAYER_SWAP_LOCK_SEC = 8.5f;
  static constexpr float OPPONENT_SWAP_LOCK_SEC = 5;

  // The groups that count in teams; a knock-down is none of these reactions.
  static constexpr bool IsThisReaction(CharacterState s) {
    return FightStates::IsBetween(s, CharacterState::LeftPunchBlockReaction, CharacterState::PowerfulTurboReaction) ||
           FightStates::IsStagedReaction(s);
  }
  /// Attacks and the high guard.
  static constexpr bool IsThisAction(CharacterState s) {
    return FightStates::IsBetween(s, CharacterState::LeftPunch, CharacterState::UpperBlock);
  }
  static constexpr bool IsThisSpecial(CharacterState s) {
    return FightStates::IsBetween(s, CharacterState::SpecialMove1, CharacterState::SpecialMove3Fail) ||
           FightStates::IsBetween(s, CharacterState::SpecialMove1Reaction, CharacterState::SpecialMove3BlockReaction);
  }
  static constexpr bool IsThisHp(CharacterState s) {
    return FightStates::IsBetween(s, CharacterState::DoubleUppercut, CharacterState::PowerfulTurbo);
  }

  // ---- Set-up ----
  /// One that is prepared, with all that belongs to it. It waits outside from now on.
  void AddRobot(AnimationController& robot);
  /// Brings the first robot of each team into the ring.
  void InitTeam();
  /// They have come.
  static bool IsLoaded();

  // ---- The teams. Robots have the numbers in which they were added, from 0 ----
  struct Team {
    std::vector<Ref<AnimationController>> robots;
    std::vector<int> sequence;  ///< all numbers, that of the robot in the ring first
    int current = -1;           ///< in the ring
    double lockedUntil = 0;     ///< by the real-time clock
    AnimationController& Robot(int index) const { return *robots.at(static_cast<size_t>(index)); }
    AnimationController& InRing() const { return Robot(current); }
  };
  const Team& TeamOf(ePlayerType side) const { return m_teams.at(static_cast<size_t>(side)); }
  bool IsRobotAlive(ePlayerType side, int index) const;
  bool AreAllDead(ePlayerType side) const;

  // ---- Changes ----
  /// A team-mate can come in.
  bool CanSwap(ePlayerType side) const;
  bool IsSwapLocked(ePlayerType side) const;
  /// From 1 down to 0, when the side may change its robot again.
  float SwapLock(ePlayerType side) const;
  void ResetSwapTime(ePlayerType side) { At(side).lockedUntil = 0; }
  /// The robot in the ring has a quiet moment to leave.
  bool IsReadyToSwap(ePlayerType side) const;
  /// The player may bring in this robot now.
  bool MaySwapPlayer(int index) const;
  /// Sends the robot in the ring out with this state, and that one in. Without a knock-out nothing happens once the
  /// other side is beaten.
  void SwapRobot(ePlayerType side, int index, CharacterState exit = CharacterState::GetOut);
  /// The same for one that is knocked out. The computer chooses among its own ones by their parts in the team.
  void SwapKnockedOut(ePlayerType side, CharacterState exit);
  /// The player's robot changes as soon as it may, unless it waits for another one already.
  void SetPendingSwapIndex(int index);
  /// The next one that can fight, or the one in the ring.
  int GetNextIndex(ePlayerType side) const;
  /// Who made room leaves the scene.
  void DisableRobot(ePlayerType side);

  /// Each time so many seconds have passed the player's robot changes by itself; 0: never.
  float auto_tag_time_sec = 0;
  /// Changes an opponent that has lost half of its health, for one with more. To be asked each frame: the first call
  /// only notices that it is time. True: it has changed.
  bool CheckOpponentRobotSwapping();

  void Created() override;
  void Start() override;
  void Update() override;

 private:
  Team& At(ePlayerType side) { return m_teams.at(static_cast<size_t>(side)); }
  void PairRobots();
  void SwapPendingRobot();
  void TagAutomatically();
  int GetNextFesibleOpponentRobot();

  std::array<Team, 2> m_teams;
  AITaggingController m_tagging{*this};
  int pendingSwapIndex = -1;
  float temp_tag_sec = 0;
  bool m_bAIRobotNeedToSwap = false;
  float m_fHealthThreashHold = 50;  // percent
};

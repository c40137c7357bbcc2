#pragma once
#include "game/fight/fight_states.h"

/// What the robots of a fight of teams ask of the one who swaps them. There are no such fights yet.
class TagTeamController {
 public:
  virtual ~TagTeamController() = default;
  static inline TagTeamController* Instance_TagteamController = nullptr;

  /// Metres between robots that are placed anew.
  static constexpr float MinimunSafeDistance = 3;

  // The groups that count in teams; a knock-down is none of these reactions.
  static constexpr bool IsThisReaction(CharacterState s) {
    return FightStates::IsBetween(s, CharacterState::LeftPunchBlockReaction, CharacterState::PowerfulTurboReaction) ||
           FightStates::IsStagedReaction(s);
  }
  static constexpr bool IsThisSpecial(CharacterState s) {
    return FightStates::IsBetween(s, CharacterState::SpecialMove1, CharacterState::SpecialMove3Fail) ||
           FightStates::IsBetween(s, CharacterState::SpecialMove1Reaction, CharacterState::SpecialMove3BlockReaction);
  }

  /// A team-mate can come in.
  virtual bool CanSwap(ePlayerType side) = 0;
  /// Sends the robot in the ring out with this state, and the next one of its side in.
  virtual void SwapRobot(ePlayerType side, CharacterState exit) = 0;
  /// The robot that went out, or the one that made room, leaves the scene.
  virtual void DisableRobot(ePlayerType side) = 0;
  /// The time of the match stands from now on.
  virtual void KeepMatchEndTime() = 0;
};

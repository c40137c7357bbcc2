#pragma once
#include <array>
#include <map>

#include "engine/core/object.h"
#include "game/state/game_enums.h"

class AnimationController;

/// Decides how its robot reacts when a blow lands on it. Every robot in the ring has one; the attacker's state machine
/// calls it.
class CollisionController final : public Component {
 public:
  /// A landed blow's reaction, by what the robot that it hits is doing.
  struct ReactionState {
    CharacterState reactionState = CharacterState::None;
    CharacterState UpperBlockState = CharacterState::None;
    CharacterState DodgeLeftState = CharacterState::None;
    CharacterState DodgeRightState = CharacterState::None;
  };

  /// Puts the robot into its reaction to the opponent's blow. False: there is none. Its state machine may still refuse.
  bool CollisionDetection();
  CharacterState GetReactionState(CharacterState attackerState, CharacterState ownState) const;
  /// `Knockdown` by chance, else `DoubleUppercutReaction`.
  CharacterState GetKnockdownProbableState() const;

  void Created() override;

 private:
  const AnimationController& Attacker() const;

  Ref<AnimationController> myAnimController;
  std::map<CharacterState, ReactionState> reactionStateList;  // by the attacker's state
};

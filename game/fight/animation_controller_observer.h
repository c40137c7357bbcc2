#pragma once
#include "engine/core/component.h"
#include "game/state/game_enums.h"

class AnimationController;

/// Follows both robots of a fight and may step in when the player's robot falls. The computer's opponent is one; both
/// robots have the same.
class AnimationControllerObserver : public Component {
 public:
  /// The robot has entered this state.
  virtual void StateSet(CharacterState state, AnimationController* controller) = 0;
  /// A robot could not make its step, nor a part of it.
  virtual void Collided() = 0;
  /// The robot's blow has come to the moment at which it hits or misses.
  virtual void OnHitFrame(AnimationController* controller) = 0;
  /// The player's robot is at zero health. True: the observer has begun to tear it apart, so it doesn't fall.
  virtual bool RipCondition() = 0;
};

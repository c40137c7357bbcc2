#pragma once
#include "game/fight/animation_controller_observer.h"

class NewAIController;

/// A fight of two teams without the menu, to judge it from the intros to its end. It stands before the "InitGame" of an
/// arena. The computer leads both teams until somebody uses the controls.
class GalleryTeams final : public AnimationControllerObserver {
 public:
  // Robots with "|" between them, see `DescribeRobot`.
  std::string players;
  std::string opponents;
  bool hasElements = false;  ///< as in the last ladder, in which elements count
  float change = 12;         ///< seconds after which the player's robot changes

  // Each robot has but one observer; this one tells both computers.
  void StateSet(CharacterState state, AnimationController* controller) override;
  void Collided() override;
  void OnHitFrame(AnimationController* controller) override;
  bool RipCondition() override;

  void Describe(Members& m) override;
  void Created() override;
  void Start() override;
  void Update() override;
  void Destroyed() override;

 private:
  static NewAIController& Computer(ePlayerType side);

  bool m_isPlayed = false;
};

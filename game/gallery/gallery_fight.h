#pragma once
#include "game/fight/animation_controller_observer.h"
#include "game/fight/fight_screens.h"

class AnimationController;
class NewAIController;
class UserInputController;

/// A whole fight without menus: two robots, both led by the computer, until one falls. Whoever touches the controls or
/// a key takes the player's robot over. To judge movements, tables and rules. It stands on the object "ingame_menu",
/// beside marks called "Player" and "Opponent".
class GalleryFight final : public AnimationControllerObserver, public FightScreens {
 public:
  /// For programs that try many fights: the next player and opponent, in place of the scene's.
  static inline std::optional<std::pair<std::string, std::string>> s_nextFighters;
  // See `DescribeRobot`.
  std::string player = "vantor";
  std::string opponent = "razuvad";

  void ShowScreen(const std::string& name) override;

  // Each robot has but one observer; this one tells both computers.
  void StateSet(CharacterState state, AnimationController* controller) override;
  void Collided() override;
  void OnHitFrame(AnimationController* controller) override;
  bool RipCondition() override;

  void Describe(Members& m) override;
  void Created() override;
  void Enabled() override { EnableComputers(true); }
  void Disabled() override { EnableComputers(false); }
  void Update() override;

 private:
  bool IsAlone() const;
  void MakeControls();
  void EnableComputers(bool areEnabled);
  void Finish();

  Ref<AnimationController> m_player;
  Ref<AnimationController> m_opponent;
  Ref<NewAIController> m_playersComputer;
  Ref<NewAIController> m_opponentsComputer;
  Ref<UserInputController> m_hands;  // off until the player touches something
  Ref<Object> m_controls;
  Ref<Object> m_specialButton;
  bool m_isPlayed = false;
};

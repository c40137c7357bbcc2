#pragma once
#include "game/fight/animation_controller_observer.h"
#include "game/fight/fight_screens.h"

class AnimationController;
class GameEventsScreen;
class NewAIController;
class UserInputController;

/// A whole fight without menus: two robots of the catalogue, both led by the computer, until one falls. Whoever touches
/// the controls or a key takes the player's robot over. To judge movements, tables and rules. It stands on the object
/// "ingame_menu", beside marks called "Player" and "Opponent".
class GalleryFight final : public AnimationControllerObserver, public FightScreens {
 public:
  struct Fighter {
    std::string robot;
    int rank = 50;      ///< its strength
    std::string sheet;  ///< by which it fights, or empty: its own
    void Describe(Members& m);
  };
  // Both can be changed until the first frame.
  Fighter player{"vantor"};
  Fighter opponent{"kordath"};

  GameEventsScreen* EventsScreen() override;
  void ShowScreen(const std::string& name) override;
  void HideControls() override;

  // Each robot has but one observer; this one tells both of them.
  void StateSet(CharacterState state, AnimationController* controller) override;
  void Collided() override;
  void OnHitFrame(AnimationController* controller) override;
  bool RipCondition() override;

  void Describe(Members& m) override;
  void Start() override;
  void Update() override;

 private:
  AnimationController* MakeRobot(const Fighter& fighter, const char* side);
  void MakeControls();
  NewAIController* MakeComputer(AnimationController& robot, const Fighter& fighter);

  Ref<AnimationController> m_player;
  Ref<AnimationController> m_opponent;
  Ref<NewAIController> m_playersComputer;
  Ref<NewAIController> m_opponentsComputer;
  Ref<UserInputController> m_hands;  // off until the player touches something
  Ref<Object> m_controls;
  Ref<Object> m_specialButton;
};

#pragma once
#include "engine/core/object.h"
#include "game/fight/fight_screens.h"

class AnimationController;
class GameEventsScreen;

/// A whole fight without menus: two robots of the catalogue that box each other until one falls. Whoever touches the
/// controls or a key takes the player's robot over. To judge movements, tables and rules. It stands on the object
/// "ingame_menu", beside marks called "Player" and "Opponent".
class GalleryFight final : public Component, public FightScreens {
 public:
  // See `DescribeRobot`.
  std::string player = "vantor";
  std::string opponent = "razuvad";
  float aggressiveness = 0.75f;  ///< how many of their decisions are blows

  GameEventsScreen* EventsScreen() override;
  void ShowScreen(const std::string& name) override;
  void PlayMusic(eIngameMusicType music) override;
  void HideControls() override;

  void Describe(Members& m) override;
  void Created() override;
  void Update() override;

 private:
  AnimationController* MakeRobot(const std::string& name, const char* side);
  void MakeControls();
  void Finish();
  void Decide(AnimationController& robot) const;

  Ref<AnimationController> m_player;
  Ref<AnimationController> m_opponent;
  Ref<Object> m_controls;
  Ref<Object> m_specialButton;
  bool m_isPlayed = false;
};

#pragma once
#include "engine/core/object.h"
#include "game/state/game_enums.h"

/// Puts over the fight of a GalleryFight what lies over real ones: countdown, display, stick and buttons. To judge them
/// without an arena. The scene has an "ingame_menu" before both.
class GalleryDisplay final : public Component {
 public:
  eGameModes mode = eGameModes::TOURNAMENT;
  float timeLimit = 0;        ///< seconds, for a ladder fight
  float gauge = 0;            ///< points with which both robots begin; 100 are a special move
  float opponentsHealth = 0;  ///< with which the opponent begins, to see how fights end; 0: all

  bool hasBoosts = false;  ///< the player has three boosts to tap, and the opponent the same

  void Describe(Members& m) override;
  void Created() override;
  void Start() override;

 private:
  void CountDown();
  void BeginFight();
  void AddBoosts();

  Ref<Object> m_countdown;
};

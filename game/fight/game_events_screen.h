#pragma once
#include "engine/core/component.h"
#include "game/state/game_enums.h"

/// The overlay that tells the player in a few words what has just happened, and hosts the small games of special moves
/// and finishers. It does not show its messages yet; the fight speaks to it through these operations.
class GameEventsScreen : public Component {
 public:
  // ---- Messages, on the side of the robot that they praise ----
  virtual void ShowPlayerComboInfo(int /*iComboCount*/) {}
  virtual void ShowOpponentComboInfo(int /*iComboCount*/) {}
  virtual void ShowPlayerFirstAttack() {}
  virtual void ShowOpponentFirstAttack() {}
  virtual void ShowPlayerCriticalHit() {}
  virtual void ShowOpponentCriticalHit() {}
  virtual void ShowPlayerCounterHit() {}
  virtual void ShowOpponentCounterHit() {}
  virtual void ShowPlayerSpecialCounterHit() {}
  virtual void ShowOpponentSpecialCounterHit() {}
  virtual void ShowPlayerSpecialName(CharacterState /*value*/) {}
  virtual void ShowOpponentSpecialName(CharacterState /*value*/) {}
  virtual void ShowPlayerSpecialMissed() {}
  virtual void ShowOpponentSpecialMissed() {}
  virtual void ShowPlayerSpecialBlocked() {}
  virtual void ShowOpponentSpecialBlocked() {}
  virtual void ShowPlayerSpecialFinish() {}
  virtual void ShowOpponentSpecialFinish() {}
  virtual void ShowPlayerKO() {}
  virtual void ShowOpponentKO() {}
  virtual void ShowPlayerSpecialDamage(float /*damage*/) {}
  virtual void ShowPlayerSpecialDefence(float /*defence*/) {}
  virtual void ShowYouWin() {}
  virtual void ShowYouLose() {}
  virtual void ShowTimeUp() {}

  // ---- The duel of a special move ----
  virtual void StartSpecialMoveTapping(ePlayerType /*attacker*/) {}
  virtual void StopSpecialMoveTapping() {}
  /// From -0.5 to 0.5: how well the player did. 0 without a duel.
  virtual float SpecaialMoveHealthDamageFactor() { return 0; }

  // ---- The finisher ----
  /// The opponent is dazed, and the player may tear it apart. There is no game for it yet: the opponent falls after a
  /// second.
  virtual void StartRipOffBubblePopQTEvents();
  /// The small game of the finisher goes on, and special moves must wait.
  bool m_bIsRipOffBubblePopQTEventsON = false;

 private:
  bool m_hasFinisherBegun = false;
};

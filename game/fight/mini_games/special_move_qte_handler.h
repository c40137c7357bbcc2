#pragma once
#include "engine/core/object.h"
#include "game/state/game_enums.h"

/// The duel about how much damage a special move does: the player pulls a balance up, by taps or swipes, and a
/// simulated opponent pulls it down. GameEventsScreen shows the duel's object while it runs. Its result stays until the
/// next one, as the fight reads it only when the victim comes out of the move.
///
/// It runs in real time, so that slow motion gives nobody an advantage.
class SpecialMoveQTEHandler final : public Component {
 public:
  // ---- For all duels; developers can change them ----
  static inline float m_fOppnSpeedBase = 2;
  static inline float m_fDamagePercent = 50;  ///< by which a full balance raises the damage, and an empty one lowers it

  /// Of the move in `Globals::currSpecialMoveState`. With the player as the attacker it is about his damage, else about
  /// his defence.
  void IntialiseTapping(ePlayerType attacker);
  /// The text that tells the player what to do.
  std::string Prompt() const;
  /// Inputs count. The screen ends it.
  bool m_bStartTapping = false;

  // ---- Result ----
  /// From -0.5 to 0.5, with the usual percentage.
  float SpecaialMoveHealthDamageFactor() const { return (m_progress - 0.5f) * 2 * (m_fDamagePercent / 100); }
  /// From 0 to 1. It follows the balance slowly, so a late burst of taps counts only in part.
  float Progress() const { return m_progress; }
  /// Lowers the balance, as an opponent's own taps would.
  void NetTapping(float tapValue) { m_balance -= tapValue; }

  void Update() override;

 private:
  struct Kind;
  static const Kind* FindKind();
  bool IsDefence() const { return PlayerType != ePlayerType::USER_ROBOT; }
  void ShowHint();
  void PlayerTapping();
  void OpponentTapping(float seconds);
  void UpdateProgress(float seconds);
  void ReachMaximum();
  void ShowPercent();

  ePlayerType PlayerType = ePlayerType::USER_ROBOT;  // who attacks
  float m_balance = 0;
  float m_progress = 0;
  bool tug_of_war = false;     // the player has reached the maximum
  float m_fOppnSpeed = 0;      // in this duel
  float m_fOppnIncrement = 0;  // seconds since the opponent's last try
  double prevRealtime = 0;
  Ref<Object> m_hint;
  Child<Object> m_percentOfDamage{this, "player_percent_new_blue"};
  Child<Object> m_percentOfDefence{this, "player_percent_new_red"};
};

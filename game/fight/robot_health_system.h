#pragma once
#include "engine/core/object.h"
#include "game/robots/aps.h"
#include "game/state/game_enums.h"

class AnimationController;
class FightScreens;
class Label;
class MeshEffectReplicator;
class ProgressBar;
class RobotInfo;

/// The health of one robot in a fight: turns the blows that its state machine reports into damage, and drains it into
/// the health bar. It never ends the fight; the state machine does when it sees zero health.
class RobotHealthSystem final : public Component {
 public:
  /// How critical the hits are that this robot takes.
  struct CriticalDamageData {
    int m_DiffInRank = 0;         ///< the player's rank less the opponent's
    float m_DamageInPercent = 0;  ///< part of the attacker's health that a critical hit adds
    int m_Probability = 0;        ///< percent
  };

  // ---- Set-up, in this order ----
  Ref<AnimationController> m_objAnimController;  ///< found on the same object, but for fights of teams
  Ref<FightScreens> m_objInGameController;
  Ref<ProgressBar> m_objRobot_Health_Bar;
  Ref<ProgressBar> m_objGlowRobot_Health_Bar;
  Ref<ProgressBar> m_objtmp_Health_Bar;  ///< trails behind: the health before the latest damage
  Ref<Label> m_objHealth_value;
  void InitHealthSystemSpecs(const RobotInfo& MyRobotInfo);
  void SetRPSDamage(const RobotInfo& MyRobotInfo, const RobotInfo& OppRobotInfo);
  void InitCriticalHealthProb(const RobotInfo& OppRobotInfo);

  // ---- Blows; called by the state machine ----
  /// The damage of a blow that this robot has just taken; answers all that is pending then.
  float CalculateDamageInflicted_HPS(float MoveDamageFactor, float OpponentPower, bool& isCriticalHit);
  /// Deals the damage of a special move, which waits until its duel is decided.
  void SetHealthInstantenousOnSpMoveReaction(float spMoveQTEdamagefactor);
  void ResetHealthToZero();
  /// The trailing bar catches up.
  void ResetAffectedHealth() {}

  float CurrentHealth() const { return m_fCurrentHealth; }
  void SetCurrentHealth(float health) { m_fCurrentHealth = health; }
  float MaxHealth() const { return m_fMaxHealth; }
  float StartHealth() const { return m_fStartHealth; }
  const APS& APS_Actual() const { return m_objAPS; }

  CriticalDamageData CDData;

  // ---- Abilities of this robot that are at work. No rule starts one yet. ----
  bool isStunAbilityActive = false;             ///< the other robot can only block
  bool m_bVenomousClawAbilityActive = false;    ///< the other robot can only move
  bool m_bShatterShockAbilityActive = false;    ///< the other robot can't block
  bool m_bSystemScrambleAbilityActive = false;  ///< the other robot's light blows break off
  Ref<MeshEffectReplicator> meshEffectReplicator;

  void Created() override;
  void Update() override;

 private:
  void Drain(float damage);

  APS m_objAPS;
  float m_fMaxHealth = 0;
  float m_fStartHealth = 0;
  float m_fCurrentHealth = 0;
  float m_fDamageInflicted = 0;      // pending
  float m_fHealthReductionRate = 0;  // per second
  float m_fSpecialMoveDamage = 0;    // waits for the duel
};

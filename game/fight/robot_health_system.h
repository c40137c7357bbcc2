#pragma once
#include "engine/core/object.h"
#include "engine/render/color.h"
#include "game/robots/aps.h"
#include "game/state/game_enums.h"

class AbilityIcon;
class AnimationController;
class Camera;
class FightScreens;
class Label;
class MeshEffectReplicator;
class ProgressBar;
class QuantumChargeVfx;
class RobotInfo;
struct RobotAbilityValues;
struct PVPModValues;

/// The health of one robot in a fight: turns the blows that its state machine reports into damage, drains it into the
/// health bar, and heals. It never ends the fight; the state machine does when it sees zero health.
class RobotHealthSystem final : public Component {
 public:
  /// How critical the hits are that this robot takes.
  struct CriticalDamageData {
    int m_DiffInRank = 0;         ///< the player's rank less the opponent's
    float m_DamageInPercent = 0;  ///< part of the attacker's health that a critical hit adds; 0.05 is 5 %
    int m_Probability = 0;        ///< percent
  };

  // ---- Set-up by the fight scene, for the player's robot first: the bars, then these operations in their order ----
  Ref<ProgressBar> m_objRobot_Health_Bar;
  Ref<ProgressBar> m_objGlowRobot_Health_Bar;
  Ref<ProgressBar> m_objtmp_Health_Bar;  ///< trails behind: the health before the latest damage
  Ref<Label> m_objHealth_value;
  void InitHealthSystemSpecs(const RobotInfo& MyRobotInfo);
  void SetRPSDamage(const RobotInfo& MyRobotInfo, const RobotInfo& OppRobotInfo);
  void InitCriticalHealthProb(const RobotInfo& OppRobotInfo);
  /// Before all that in a fight of teams, where the state machines stand on other objects.
  void Tag_Setup(AnimationController* animCntr);
  // Found by itself in other fights.
  Ref<AnimationController> m_objAnimController;
  Ref<FightScreens> m_objInGameController;
  Ref<Camera> m_objGameCam;

  // ---- Health ----
  float CurrentHealth() const { return m_fCurrentHealth; }
  void SetCurrentHealth(float health) { m_fCurrentHealth = health; }
  float MaxHealth() const { return m_fMaxHealth; }
  /// Healing stops at it.
  float StartHealth() const { return m_fStartHealth; }
  /// From 0 to 1.
  float GetHealthProgress() const { return m_fMaxHealth > 0 ? m_fCurrentHealth / m_fMaxHealth : 0; }
  /// What is on its way will leave nothing.
  bool WillDie() const { return m_fCurrentHealth - m_fDamageInflicted < 0.5f; }
  const APS& APS_Actual() const { return m_objAPS; }
  /// "ADV", "DISADV" or "NEUT": how this robot's element stands against the other's.
  const char* GetRPSState() const;

  // ---- Blows; called by the state machine ----
  /// The damage of a blow that this robot has just taken; answers all that is pending then.
  float CalculateDamageInflicted_HPS(float MoveDamageFactor, float OpponentPower, bool& isCriticalHit);
  /// What a critical hit adds to a blow of an attacker with so much health; 0: it is none.
  float CalculateCriticalDamage(float aOppoHealth) const;
  /// Deals the damage of a special move, which waits until its duel is decided.
  void SetHealthInstantenousOnSpMoveReaction(float spMoveQTEdamagefactor);
  /// Deals it some milliseconds later.
  void TakeDamage(float damage, int waitTime);
  /// Deals all that is pending at once.
  void SetHealthInstantaneous();
  void ResetHealthToZero();
  void FinishHealthRipOff() { ResetHealthToZero(); }
  /// The trailing bar catches up.
  void ResetAffectedHealth();

  // ---- Healing ----
  /// Half of the start health.
  void ResetHealthHealthBuff();
  /// This part of the start health, spread over some seconds.
  void ResetHealthSlowlyOnHealthBuff(float fdur_secs, float fResetFraction);
  void ResetFullHealthInstantaneously();
  /// Takes so much off the damage that is pending or still to come.
  void AddHealthPoints(float fHP) { m_fDamageInflicted -= fHP; }

  // ---- Factors ----
  CriticalDamageData CDData;
  float m_fDEFENSE_Buff_ReductionFactor = 1;  ///< of the damage that this robot takes
  bool m_bIsDEFENSE_Buff_BeingUsed = false;

  // ---- Display ----
  Color Healthbar_color;
  void UpdateHealthBarColorAndGlow(bool isForceUpdate);
  /// A number that rises from the robot.
  void ShowInflictedDamageValueOnRobot(float fDamValue, bool iscritcalHit);

  // ---- Abilities of this robot that are at work ----
  bool isStunAbilityActive = false;             ///< the other robot can only block
  bool m_bVenomousClawAbilityActive = false;    ///< the other robot can only move
  bool m_bShatterShockAbilityActive = false;    ///< the other robot can't block
  bool m_bSystemScrambleAbilityActive = false;  ///< the other robot's light blows break off
  bool m_bInvincibleAbilityActive = false;      ///< nothing hurts this robot
  Ref<MeshEffectReplicator> meshEffectReplicator;
  /// Also when the robot leaves the ring.
  void EndAbility();

  // ---- What brings them on; told by the state machine ----
  /// This robot's blow has found the other one, which may have blocked it.
  void StrikeWithAbilities(CharacterState blow);
  /// This robot has blocked a blow.
  void CheckAbilityBlockConditions();
  /// One more charge, if it has any. The other robot has just come out of a special move.
  void ChargeQuantum();
  /// The fight is decided.
  void EndQuantumCharge();

  void Created() override;
  void Start() override;
  void Update() override;

 private:
  RobotHealthSystem& Opponent() const;
  void FindScene();
  bool IsPlayers() const;
  void RegenerateInChallenge();
  void HealSlowly();
  void ReduceHealthFrameByFrame(float FrameDeltaTime);
  void ResetHealthFrameByFrame(float FrameDeltaTime);
  void DealDelayedDamage(float damage);

  // robot_health_system_abilities.cpp
  const RobotAbilityValues& Ability() const;
  bool HasAbility(eRobotAbility ability) const;
  bool IsAbilityLucky() const;
  void StartAbility(float seconds, ePlayerType iconSide);
  void StartLock();
  void CountBlockedBlow();
  void CountModHits();
  void StartQuantumCharge();
  void ReleaseQuantumCharge();
  void RipArmor();
  void ThrowBack();
  bool CollectCombustion();
  void ShockBack();
  void Claw();
  int RageStacks() const;
  int CriticalHitFactor() const;
  void CheckRobotAbilityConditions();
  void CheckCorrosionStart();
  void CheckLastStand();
  void UpdateAbilities();
  void UpdateOwnAbility();
  void UpdateCorrosion();
  void UpdateReconstruction();
  void UpdateFinalBreath();
  void UpdateEchoes();
  void ShowIcon(eRobotAbility ability, ePlayerType side);
  AbilityIcon* IconOf(eRobotAbility ability) const;
  void HideIcon(eRobotAbility ability);
  void ShowAbility(eRobotAbility ability, int seconds) const;
  void ShowMod(eMods mod, int seconds = -1) const;

  // robot_health_system_damage.cpp
  void AddPotionAndMods(bool isCriticalHit);
  float DamageByMods(bool isCriticalHit);
  PVPModValues* Mod() const;

  APS m_objAPS;
  float m_fMaxHealth = 0;
  float m_fStartHealth = 0;
  float m_fCurrentHealth = 0;
  float m_fDamageInflicted = 0;      // pending; below 0 it eats damage to come
  float m_fHealthReductionRate = 0;  // per second
  float m_fSpecialMoveDamage = 0;    // waits for the duel
  float m_oppRPSdamagePercent = 0;   // above 0 the other robot's element hurts this one more
  float m_fResetSpeed = 0;           // of slow healing, per second
  float m_fResetTimer = 0;

  // ---- Abilities. Each robot has one ----
  float m_fAbilityTimer = 0;                    // seconds that it still works
  float m_fAbilityDuration = 0;                 // of all these
  int m_iAbilityHitCnt = 0;                     // blows that count for it
  int m_iInvinciblePlayCnt = 1;                 // which time in this fight comes next
  std::vector<float> m_fEcoStrikeAbilityTimer;  // seconds until each echo
  bool m_bAtomicCollapseAbilityActive = false;
  Ref<QuantumChargeVfx> objQuantumChargeVfx;
  // Fire and corrosion that this robot suffers.
  float m_fCorrosionDamageRate = 0;  // per second
  float m_fCorrosionDamageDuration = 0;
  float m_fCorrosionDamageTimer = 0;
  float combustTimer = 0;  // since the last number
  int abilityCombustCharges = 0;
  bool m_CombustAbilityActive = false;      // it catches fire with the next blow
  bool m_bCombustAbilityActiveHit = false;  // it has done so with the last one
  // One icon at a time.
  Ref<AbilityIcon> objAbilityIcon;
  eRobotAbility currentIcon = eRobotAbility::None;

  float m_fLastCurrentHealth = -1;  // that the bar shows
  Ref<Object> transDamIndicatorNormal;
  Ref<Object> transDamIndicatorCrit;
};

#pragma once
#include "engine/core/object.h"
#include "game/robots/robot_enums.h"
#include "game/state/game_enums.h"

class AbilityIcon;
class AnimationController;
class FightScreens;
class MeshEffectReplicator;
class QuantumChargeVfx;
class RobotHealthSystem;
struct PVPModValues;
struct RobotAbilityValues;

/// The ability of one robot in a fight and its mod, if the fight is one of a league: what brings them on, what they do,
/// and when they end. Its health system makes it beside itself and drives it.
///
/// A robot keeps all that belongs to its own ability, also when the other robot suffers. Only fire and corrosion are
/// kept by the victim.
class RobotAbilitySystem final : public Component {
 public:
  // ---- At work ----
  bool isStunAbilityActive = false;             ///< the other robot can only block
  bool m_bVenomousClawAbilityActive = false;    ///< the other robot can only move
  bool m_bShatterShockAbilityActive = false;    ///< the other robot can't block
  bool m_bSystemScrambleAbilityActive = false;  ///< the other robot's light blows break off
  bool m_bInvincibleAbilityActive = false;      ///< nothing hurts this robot
  /// A team-mate takes the robot's place: what it does to both robots stops, and pays nothing out.
  void LeaveRing();

  // ---- What brings abilities on; told by the state machine ----
  /// The golden glow of a raging robot, off until it rages.
  void LoadMeshEffect();
  /// This robot's blow has found the other one, which may have blocked it.
  void StrikeWithAbilities(CharacterState blow);
  /// This robot has blocked a blow.
  void CheckAbilityBlockConditions();
  /// One more charge, if it has any. The other robot has just come out of a special move.
  void ChargeQuantum();
  /// The fight is decided.
  void EndQuantumCharge();

  // ---- Told by the health system ----
  /// This robot was struck; in this order, the last one when the damage is known.
  void CheckCorrosionStart();
  void CheckLastStand();
  void CheckRobotAbilityConditions();
  /// What the mods of both robots add to the blow that this one has taken. They may also undo it.
  float DamageByMods(bool isCriticalHit);
  /// By which the chance of this robot's critical hits is multiplied.
  int CriticalHitFactor() const;
  void UpdateAbilities();

  void Created() override;

 private:
  AnimationController& Robot() const;
  RobotAbilitySystem& Opponent() const;
  FightScreens* Screens() const;
  eRobotAbility Kind() const;
  const RobotAbilityValues& Ability() const;
  bool HasAbility(eRobotAbility ability) const { return Kind() == ability; }
  bool IsAbilityLucky() const;
  void StartAbility(float seconds, ePlayerType iconSide);
  void StartLock();
  void EndAbility();
  void StopAbility();
  void CountBlockedBlow();
  void StartQuantumCharge();
  void ReleaseQuantumCharge();
  void RipArmor();
  void ThrowBack();
  bool CollectCombustion();
  void ShockBack();
  void Claw();
  int RageStacks() const;
  void UpdateOwnAbility();
  void UpdateCorrosion();
  void UpdateReconstruction();
  void UpdateEchoes();
  void ShowIcon(eRobotAbility ability, ePlayerType side);
  AbilityIcon* IconOf(eRobotAbility ability) const;
  void HideIcon(eRobotAbility ability);
  void ShowAbility(eRobotAbility ability, int seconds) const;

  // robot_ability_system_mods.cpp
  PVPModValues* Mod() const;
  void CountModHits();
  void UpdateFinalBreath();
  void ShowMod(eMods mod, int seconds = -1) const;

  Ref<RobotHealthSystem> health;

  float m_fAbilityTimer = 0;                    // seconds that it still works
  float m_fAbilityDuration = 0;                 // of all these
  int m_iAbilityHitCnt = 0;                     // blows that count for it
  int m_iInvinciblePlayCnt = 1;                 // which time in this fight comes next
  std::vector<float> m_fEcoStrikeAbilityTimer;  // seconds until each echo
  bool m_bAtomicCollapseAbilityActive = false;
  Ref<QuantumChargeVfx> objQuantumChargeVfx;
  Ref<MeshEffectReplicator> meshEffectReplicator;
  // Fire and corrosion that this robot suffers, also when who caused them has left the ring.
  eRobotAbility m_corrosion = eRobotAbility::None;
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
};

#pragma once
#include "engine/core/object.h"
#include "engine/render/color.h"
#include "game/robots/aps.h"
#include "game/state/game_enums.h"

class AnimationController;
class Camera;
class FightScreens;
class Label;
class ProgressBar;
class RobotAbilitySystem;
class RobotInfo;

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
  /// By the ranks of the robots in the ring; done by itself when a single fight starts.
  void InitCriticalDamage(int playerRank, int opponentRank);
  // Found by itself.
  Ref<AnimationController> m_objAnimController;
  Ref<FightScreens> m_objInGameController;
  Ref<Camera> m_objGameCam;
  Ref<RobotAbilitySystem> abilities;

  // ---- Health ----
  float CurrentHealth() const { return m_fCurrentHealth; }
  void SetCurrentHealth(float health) { m_fCurrentHealth = health; }
  /// Heals, or hurts at once.
  void ChangeHealth(float points) { m_fCurrentHealth += points; }
  /// Damage that has not drained yet; below 0 it eats damage to come.
  float PendingDamage() const { return m_fDamageInflicted; }
  void SetPendingDamage(float damage) { m_fDamageInflicted = damage; }
  float MaxHealth() const { return m_fMaxHealth; }
  /// Healing stops at it.
  float StartHealth() const { return m_fStartHealth; }
  /// From 0 to 1.
  float GetHealthProgress() const { return m_fMaxHealth > 0 ? m_fCurrentHealth / m_fMaxHealth : 0; }
  /// What is on its way will leave nothing.
  bool WillDie() const { return m_fCurrentHealth - m_fDamageInflicted < 0.5f; }
  const APS& APS_Actual() const { return m_objAPS; }
  /// How the robot's power stands against the other's armor, each further point counting less. Only for comparison: no
  /// damage depends on it.
  void InitDamageCoefficient(const APS& objOpponentAPS);
  float DamageCoefficient() const { return m_fDamageCoefficient; }
  /// Of a built robot, in the ladder of teams in which elements count.
  eElement selfElement = eElement::NONE;
  /// "ADV", "DISADV" or "NEUT": how this robot's element stands against the other's.
  const char* GetRPSState() const;

  // ---- Blows; called by the state machine ----
  /// A chance in percent. It holds up to and with `percent`, so that one hit in a hundred passes even at 0.
  static bool Happens(int percent);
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
  /// Its robot has come into the ring: from now on the side's bars show this health.
  void Tag_Assign();
  /// A number that rises from the robot.
  void ShowInflictedDamageValueOnRobot(float fDamValue, bool iscritcalHit);

  void Created() override;
  void Start() override;
  void Update() override;

 private:
  bool IsPlayers() const;
  bool HasLeftRing() const;
  void RegenerateInChallenge();
  void HealSlowly();
  void ReduceHealthFrameByFrame(float FrameDeltaTime);
  void ResetHealthFrameByFrame(float FrameDeltaTime);
  void DealDelayedDamage(float damage);
  void AddPotionAndMods(bool isCriticalHit);

  APS m_objAPS;
  float m_fMaxHealth = 0;
  float m_fStartHealth = 0;
  float m_fDamageCoefficient = 0;
  float m_fCurrentHealth = 0;
  float m_fDamageInflicted = 0;      // pending
  float m_fHealthReductionRate = 0;  // per second
  float m_fSpecialMoveDamage = 0;    // waits for the duel
  float m_oppRPSdamagePercent = 0;   // above 0 the other robot's element hurts this one more
  float m_fResetSpeed = 0;           // of slow healing, per second
  float m_fResetTimer = 0;

  float m_fLastCurrentHealth = -1;  // that the bar shows
  Ref<Object> transDamIndicatorNormal;
  Ref<Object> transDamIndicatorCrit;
};

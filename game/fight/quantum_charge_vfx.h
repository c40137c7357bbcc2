#pragma once
#include <functional>

#include "engine/core/enum_names.h"
#include "game/effects/blows/charge_orbs.h"

class AudioSource;

/// The phases in which the orbs are shot.
NAMED_ENUM(SHOOT_EFFECT_STATES, NONE, CHARGE, HOLD, SHOOT)

/// The charges of a robot with the ability `AtomicCollapse`: one more with each hit that counts. When they are complete
/// they gather before the robot and fly into its opponent.
class QuantumChargeVfx final : public ChargeOrbs {
 public:
  std::shared_ptr<Template> blast;
  glm::vec3 playerHeadPosOffest{0, 2, 1};  ///< where they gather, as the robot sees it
  // Real seconds.
  float chargeTime = 0.2f;
  float chargeHoldTime = 0.5f;
  float chargeShootTime = 0.1f;

  void ActiveNextQuantumCharge();
  /// `onArrived` is called even if the robots are gone by then, so it should hold a `Ref`.
  void ShootCharges(Object* target, std::function<void()> onArrived);

  void Describe(Members& m) override;
  void Start() override;
  void Update() override;
  void Disabled() override { DeactiveQuantumCharges(); }

 private:
  void EndPhase();
  void DeactiveQuantumCharges();
  void MoveOrbs() override;
  void FollowVolume();
  void FollowPause();

  Ref<Object> RobotTransform;
  Ref<Object> m_transOpponent;
  SHOOT_EFFECT_STATES shootState = SHOOT_EFFECT_STATES::NONE;
  std::vector<Ref<AudioSource>> sfx;
  float Volume = -1;  // that the sounds have; none yet
};

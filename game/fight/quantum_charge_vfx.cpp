#include "game/fight/quantum_charge_vfx.h"

#include "engine/audio/audio_source.h"
#include "engine/core/random.h"
#include "engine/core/routine.h"
#include "engine/scene/template.h"
#include "game/fight/game_state_machine.h"
#include "game/state/globals.h"

using enum SHOOT_EFFECT_STATES;

namespace {

const RegisterComponent<QuantumChargeVfx> s_class;

constexpr float kMuted = 0.01f;
constexpr float kShootSpeed = 8;  // as many times as fast as they gather

}  // namespace

void QuantumChargeVfx::Describe(Members& m) {
  ChargeOrbs::Describe(m);
  m("blast", blast)("playerHeadPosOffest", playerHeadPosOffest)("chargeTime", chargeTime)(
      "chargeHoldTime", chargeHoldTime)("chargeShootTime", chargeShootTime);
}

void QuantumChargeVfx::Start() {
  RobotTransform = object;
  while (Object* parent = RobotTransform->Parent()) RobotTransform = parent;
  ChargeOrbs::Start();
  for (size_t i = 0; i < charges.size(); ++i) {
    if (auto* hum = charges[i]->Get<AudioSource>()) sfx.emplace_back(hum);
    charges[i]->SetActive(i == 0);
  }
}

void QuantumChargeVfx::Update() {
  ChargeOrbs::Update();
  FollowVolume();
  FollowPause();
}

void QuantumChargeVfx::ActiveNextQuantumCharge() {
  const auto next = std::ranges::find_if(charges, [](Object* charge) { return charge && !charge->IsSelfActive(); });
  if (next == charges.end()) return;
  (*next)->SetActive(true);
  if (next + 1 == charges.end()) EnableDisableAggressiveTrail(true);
}

void QuantumChargeVfx::DeactiveQuantumCharges() {
  shootState = NONE;
  EnableDisableAggressiveTrail(false);
  for (size_t i = 1; i < charges.size(); ++i) {
    if (charges[i]) charges[i]->SetActive(false);
  }
}

// ---- The shot ----

void QuantumChargeVfx::ShootCharges(Object* target, std::function<void()> onArrived) {
  m_transOpponent = target;
  shootState = CHARGE;
  // Nobody owns it: the ability must end even if this effect does.
  constexpr auto shoot = [](Ref<QuantumChargeVfx> self, std::function<void()> onArrived) -> Task {
    const float times[] = {self->chargeTime, self->chargeHoldTime, self->chargeShootTime};
    for (const float seconds : times) {
      co_await RealSeconds(seconds);
      if (self) self->EndPhase();
    }
    if (onArrived) onArrived();
  };
  shoot(this, std::move(onArrived));
}

void QuantumChargeVfx::EndPhase() {
  if (shootState == CHARGE) {
    shootState = HOLD;
  } else if (shootState == HOLD) {
    shootState = SHOOT;
  } else if (shootState == SHOOT) {
    if (blast && m_transOpponent) Object::Copy(blast->Root(), m_transOpponent->Position(), glm::quat(1, 0, 0, 0));
    object->SetActive(false);
  }
}

void QuantumChargeVfx::MoveOrbs() {
  if (shootState == NONE) return Circle();
  if (shootState == HOLD || !m_transOpponent) return;
  const bool isShot = shootState == SHOOT;
  const glm::vec3 target = isShot ? m_transOpponent->Position()
                                  : RobotTransform->Position() + RobotTransform->Rotation() * playerHeadPosOffest;
  for (Object* charge : charges) {
    if (charge) Follow(*charge, target, isShot ? kShootSpeed * lerpSpeed : lerpSpeed);
  }
}

// ---- The sounds ----

void QuantumChargeVfx::FollowVolume() {
  if (Volume == Globals::gSFXVol) return;
  Volume = Globals::gSFXVol;
  for (AudioSource* hum : sfx) {
    if (!hum) continue;
    hum->volume = Volume;
    // Together they would sound like one.
    hum->PlayDelayed(Volume == kMuted ? 0 : Random::Range(0.1f, 0.3f));
  }
}

void QuantumChargeVfx::FollowPause() {
  const bool isPaused = GameStateMachine::GetState() == GameState::GamePaused;
  for (AudioSource* hum : sfx) {
    if (!hum || !hum->IsRunning()) continue;
    if (isPaused && hum->IsPlaying()) hum->Pause();
    if (!isPaused && (hum->State() == AudioState::Paused || hum->State() == AudioState::Ended)) hum->Play();
  }
}

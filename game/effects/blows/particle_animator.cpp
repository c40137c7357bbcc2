/*
 * Gives particle systems the time that the slowed game clock withholds from them, and can restart
 * them all.
 */
#include "game/effects/blows/particle_animator.h"

#include "engine/core/clock.h"
#include "engine/effects/particle_system.h"

static const auto s_class = RegisterComponent<ParticleAnimator>().Operation("Simulate", &ParticleAnimator::Simulate);

void ParticleAnimator::Created() {
  for (ParticleSystem* system : object->GetAllBelow<ParticleSystem>()) pSystem.emplace_back(system);
}

void ParticleAnimator::Update() {
  if (Time::Scale() >= 1) return;
  for (const Ref<ParticleSystem>& system : pSystem) {
    // In a frame of 0.02 real seconds at a quarter of the speed, game time moves by 0.005, so
    // 0.015 are added here.
    if (system) system->Advance(Time::RealFrame() - Time::Frame());
  }
}

void ParticleAnimator::Simulate() {
  for (const Ref<ParticleSystem>& system : pSystem) {
    if (!system) continue;
    system->Clear();
    system->Play();
  }
}

/*
 * Restarts from StartScale when switched on, then eases to EndScale over Duration and switches
 * itself off.
 */
#include "game/effects/motion/impact_effect.h"

#include "engine/core/clock.h"
#include "engine/core/members.h"

static const RegisterComponent<ImpactEffect> s_class;

void ImpactEffect::Describe(Members& m) { m("Duration", Duration)("StartScale", StartScale)("EndScale", EndScale); }

void ImpactEffect::SetEnable(bool isOn) {
  isEnable = isOn;
  if (!isOn) return;
  ElapsedTime = 0;
  object->SetLocalScale(StartScale);
}

void ImpactEffect::Update() {
  if (!isEnable) return;
  ElapsedTime += Time::Frame();
  // Tested before the division, so a Duration of 0 goes straight to EndScale. Halfway, 3 has
  // become 2.
  isEnable = ElapsedTime < Duration;
  object->SetLocalScale(isEnable ? glm::mix(StartScale, EndScale, ElapsedTime / Duration) : EndScale);
}

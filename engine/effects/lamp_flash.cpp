#include "engine/effects/lamp_flash.h"

#include "engine/core/clock.h"
#include "engine/render/lamp.h"

namespace {

const RegisterComponent<LampFlash> s_class;

}  // namespace

void LampFlash::Describe(Members& m) { m("seconds", seconds); }

void LampFlash::Created() {
  if (auto* lamp = object->Get<Lamp>()) m_strength = lamp->strength;
}

void LampFlash::Enabled() { m_left = seconds; }

void LampFlash::Update() {
  auto* lamp = object->Get<Lamp>();
  if (!lamp) return;
  const float share = std::max(m_left, 0.0f) / std::max(seconds, 0.001f);
  lamp->strength = m_strength * share * share;
  lamp->SetEnabled(share > 0);  // a dark lamp would take the place of another one
  m_left -= Time::Frame();
}

#include "game/picture/distortion.h"

#include "engine/core/clock.h"
#include "engine/core/random.h"
#include "engine/render/shader_values.h"

void Distortion::Start(Component& camera, float percent, float seconds) {
  if (seconds <= 0) return;
  m_fDistortTime = seconds;
  m_fDistortAmt = percent / 100;
  m_fSubAmt = m_fDistortAmt / seconds;
  camera.StopRoutine("Tremble");
  camera.StartRoutine(Tremble());
}

Routine Distortion::Tremble() {
  ShaderValues::Global().EnableKeyword("USE_CHROMATIC_ABERRATION");
  for (; m_fDistortTime > 0; m_fDistortTime -= Time::Frame()) {
    m_vAbbAmt = {Random::Range(-m_fDistortAmt, m_fDistortAmt), Random::Range(-m_fDistortAmt, m_fDistortAmt)};
    m_fDistortAmt = std::max(m_fDistortAmt - m_fSubAmt * Time::Frame(), 0.0f);
    co_await NextFrame();
  }
  ShaderValues::Global().DisableKeyword("USE_CHROMATIC_ABERRATION");
}

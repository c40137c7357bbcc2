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

/// Stands in the routine, so that the colours also come together when the camera is hidden before the end.
class Distortion::PartedColors {
 public:
  explicit PartedColors(glm::vec2& offset) : m_offset(offset) { SetKeyword(1); }
  ~PartedColors() {
    m_offset = {};
    SetKeyword(-1);
  }
  PartedColors(const PartedColors&) = delete;
  PartedColors& operator=(const PartedColors&) = delete;

 private:
  static void SetKeyword(int change) {
    static int s_cameras = 0;
    s_cameras += change;
    ShaderValues::Global().SetKeyword("USE_CHROMATIC_ABERRATION", s_cameras > 0);
  }
  glm::vec2& m_offset;
};

Routine Distortion::Tremble() {
  const PartedColors parted(m_vAbbAmt);
  for (; m_fDistortTime > 0; m_fDistortTime -= Time::Frame()) {
    m_vAbbAmt = {Random::Range(-m_fDistortAmt, m_fDistortAmt), Random::Range(-m_fDistortAmt, m_fDistortAmt)};
    m_fDistortAmt = std::max(m_fDistortAmt - m_fSubAmt * Time::Frame(), 0.0f);
    co_await NextFrame();
  }
}

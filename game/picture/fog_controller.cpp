/*
 * Hands a scene's fog range, fog colour and probe light to the global shader values, first at
 * Start. A field changed later reaches the shaders only when Publish is called again.
 */
#include "game/picture/fog_controller.h"

#include "engine/render/shader_values.h"

static const RegisterComponent<FogController> s_class;

void FogController::Publish() const {
  ShaderValues& values = ShaderValues::Global();
  values.SetFloat("FogStart", m_fFogStart);
  values.SetFloat("FogEnd", m_fFogEnd);
  values.SetColor("FogColor", m_cFogColor);
  values.SetColor("_ProbeColor", lightprobeColorMult);
  values.SetFloat("_ProbeMult", lightprobeMult);
}

void FogController::Describe(Members& m) {
  m("m_fFogStart", m_fFogStart)("m_fFogEnd", m_fFogEnd)("m_cFogColor", m_cFogColor);
  m("lightprobeColorMult", lightprobeColorMult)("lightprobeMult", lightprobeMult);
}

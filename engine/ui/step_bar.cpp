#include "engine/ui/step_bar.h"

#include "engine/ui/painter.h"
#include "engine/ui/widget_shape.h"

static const auto s_class = RegisterComponent<StepBar>();

void StepBar::Describe(Members& m) {
  m("steps", steps)("done", done)("next", next)("donecolor", m_done)("nextcolor", m_next)("leftcolor", m_left);
  m("stepgap", m_gap)("steplean", m_lean);
}

void StepBar::Draw(Painter& painter) {
  const glm::vec2 size = painter.Size();
  const float width = (size.x - m_gap * static_cast<float>(steps - 1)) / static_cast<float>(std::max(steps, 1));
  for (int i = 0; i < steps; ++i) {
    WidgetShape step;
    step.lean = m_lean;
    step.fill = i < done ? m_done : i < next ? m_next : m_left;
    painter.Draw(step, {static_cast<float>(i) * (width + m_gap), 0, width, size.y});
  }
}

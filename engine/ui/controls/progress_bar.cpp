/*
 * Stores a share and passes it to the panel and picture on the same object, where there are any.
 */
#include "engine/ui/controls/progress_bar.h"

#include "engine/ui/image.h"
#include "engine/ui/panel.h"

static const RegisterComponent<ProgressBar> s_class;

void ProgressBar::Describe(Members& m) { m("value", m_value); }

void ProgressBar::SetValue(float value) {
  // NaN fails the comparison and so becomes 0.
  m_value = value > 0 ? std::min(value, 1.0f) : 0;
  if (auto* panel = object->Get<Panel>()) panel->filled = m_value;
  if (auto* image = object->Get<Image>()) image->amount = m_value;
}

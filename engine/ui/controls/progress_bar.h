#pragma once
#include "engine/ui/widget_part.h"

/// Shows a share from 0 to 1 by filling the panel or picture on the same object: health, energy, experience.
class ProgressBar final : public WidgetPart {
 public:
  float Value() const { return m_value; }
  /// Kept within 0 to 1; no number is 0.
  void SetValue(float value);

  void Describe(Members& m) override;
  void Created() override { SetValue(m_value); }

 private:
  float m_value = 0;
};

#pragma once
#include "engine/ui/paint.h"
#include "engine/ui/widget_part.h"

/// A row of leaning steps, some of them done and the next ones promised: upgrade stages, fights won, days of a
/// calendar.
class StepBar : public WidgetPart {
 public:
  int steps = 0;
  int done = 0;
  int next = 0;  // up to this one they are promised

  void Describe(Members& m) override;
  void Draw(Painter& painter) override;

 private:
  Paint m_done{{0.94f, 0.6f, 0.15f, 1}}, m_next{{0.94f, 0.6f, 0.15f, 0.35f}}, m_left{{0.165f, 0.196f, 0.235f, 1}};
  float m_gap = 6;
  float m_lean = 18;
};

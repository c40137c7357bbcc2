#pragma once
#include "engine/ui/widget_part.h"
#include "engine/ui/widget_shape.h"

/// Fills a widget's rectangle with a shape, and a part of it with a bar. It keeps taps unless it is fully transparent.
class Panel : public WidgetPart {
 public:
  WidgetShape shape;
  Paint bar;         // colour of the filled part
  float filled = 0;  // 0 to 1: how much of the panel the bar takes
  FillFrom barFrom = FillFrom::Left;

  /// Multiplied into all colours.
  Color tint;

  void Describe(Members& m) override;
  void Draw(Painter& painter) override;
  bool KeepsTaps() const override;
};

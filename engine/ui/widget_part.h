#pragma once
#include "engine/ui/widget.h"

class Painter;

/// Base of all components that a widget shows or that make it answer: panel, text, picture, button. Adding one to an
/// object gives the object a widget.
class WidgetPart : public Component {
 public:
  WidgetPart();
  ~WidgetPart() override;

  Widget& widget;

  /// The room that the part's content needs, in points and without the widget's padding; `maxWidth` is what there is
  /// for one that wraps, 0 if that is not known yet.
  virtual glm::vec2 Measure(float /*maxWidth*/) { return {0, 0}; }
  /// It can do with less width.
  virtual bool Wraps() const { return false; }
  /// Draws in points from the upper left corner of the widget's rectangle, +y down.
  virtual void Draw(Painter&) {}
  /// A tap on the widget stops here and does not reach what lies behind.
  virtual bool KeepsTaps() const { return false; }

 private:
  Ref<Widget> m_owner;
};

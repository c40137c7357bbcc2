#pragma once
#include <glm/vec2.hpp>
#include <vector>

#include "engine/core/component.h"
#include "engine/ui/layout_rules.h"

class Canvas;
class WidgetPart;

/// Gives an object a rectangle on the screen. What is seen and tapped there are more components on the same object:
/// panels, texts, pictures, buttons (see widget_part.h). Every menu and every display of a fight is a tree of widgets.
///
/// Lengths are points: the screen has 1280 x 720 of them, or more on the side where its shape is longer. The object's
/// place is the middle of the rectangle as seen from the middle of its parent's, +y up: in points below a canvas, in
/// world units in the sprite kit (see canvas.h). Code may move, turn and scale the object; the layout keeps such a
/// shift when it runs again. A smaller z lies in front in the sprite kit, and in both kits a widget at a local z of -50
/// is out of sight and out of reach, with all below it.
class Widget final : public Component {
 public:
  static constexpr float kHiddenDepth = -50;

  LayoutRules rules;

  // ---- Rectangle ----
  /// In points, as it was last laid out.
  glm::vec2 Size() const { return m_size; }
  void SetSize(float width, float height);
  /// Ties the widget to another side of its parent and moves it there at once.
  void SetAnchor(const Anchor& anchor);
  /// Brings sizes and places of the whole canvas up to date, for code that needs them before the frame's own layout.
  void LayoutNow();

  // ---- The tree below it ----
  /// Multiplied into all that is drawn in this tree.
  float Alpha() const { return m_alpha; }
  void SetAlpha(float alpha) { m_alpha = alpha; }
  /// With false, taps go through the widget and all below it.
  bool TakesTaps() const { return m_takesTaps; }
  void SetTakesTaps(bool takes) { m_takesTaps = takes; }
  /// Cuts off children that reach beyond the rectangle.
  bool IsClipping() const { return m_isClipping; }
  void SetClipping(bool isClipping) { m_isClipping = isClipping; }

  // ---- On the screen: pixels, (0, 0) is the lower left corner ----
  /// Active, on an active canvas, and neither it nor a parent pushed out of sight by its depth.
  bool IsSeen() const;
  /// Inside the rectangle (grown by the reach), and not cut off there.
  bool Contains(glm::vec2 pixel) const;
  /// From points relative to the middle of the rectangle, and back.
  glm::vec2 ToScreen(glm::vec2 point) const;
  glm::vec2 FromScreen(glm::vec2 pixel) const;
  /// So many points around the rectangle count as part of it for taps.
  void SetReach(float points) { m_reach = points; }

  /// The nearest canvas at or above this object.
  Canvas* GetCanvas() const;
  /// Those that run, in the order in which they are drawn.
  const std::vector<WidgetPart*>& Parts() const { return m_parts; }

  void Describe(Members& m) override;

 private:
  friend class Layout;
  friend class WidgetPart;

  std::vector<WidgetPart*> m_parts;
  glm::vec2 m_size{0};
  float m_alpha = 1;
  float m_reach = 0;
  bool m_takesTaps = true;
  bool m_isClipping = false;

  // ---- What the last layout left, see layout.cpp ----
  glm::vec2 m_wanted{0};
  glm::vec2 m_place{0};  // local place it was given; a difference to the object's is a shift by code
  const Object* m_placedIn = nullptr;
};

/// The widgets at a pixel of the screen that keep taps from what lies behind them, in front first. The handler of a tap
/// is found from there upwards through the parents. Both kits and all canvases are in the list.
std::vector<Widget*> WidgetsAt(glm::vec2 pixel);

#pragma once
#include <glm/vec2.hpp>
#include <memory>
#include <vector>

#include "engine/core/object.h"
#include "engine/ui/layout_rules.h"

class Canvas;
class Picture;
class WidgetPart;
enum class Kit : int;

/// Gives an object a rectangle on the screen. What is seen and tapped there are more components on the same object:
/// panels, texts, pictures, buttons (see widget_part.h). Every menu and every display of a fight is a tree of widgets.
///
/// Lengths are points: the screen has 1280 x 720 of them, or more on the side where its shape is longer. The object's
/// place is the middle of the rectangle as seen from the middle of its parent's, +y up: in points below a canvas, in
/// world units in the sprite kit (see canvas.h). Code may move, turn and scale the object; the layout keeps such a
/// shift when it runs again. In both kits a widget at a local z of -50 is out of sight and out of reach, with all below
/// it.
class Widget final : public Component {
 public:
  static constexpr float kHiddenDepth = -50;

  LayoutRules rules;
  /// Multiplied into all that is drawn in this tree.
  float alpha = 1;
  /// With false, taps go through the widget and all below it.
  bool takesTaps = true;
  /// Cuts off what reaches beyond the rectangle in this tree.
  bool isClipping = false;
  /// So many points around the rectangle count as part of it for taps.
  float reach = 0;

  // ---- Rectangle ----
  /// In points, as it was last laid out.
  const glm::vec2& Size() const { return m_size; }
  void SetSize(float width, float height);
  /// Ties the widget to another side of its parent and moves it there at once.
  void SetAnchor(const Anchor& anchor);
  /// Brings sizes and places up to date, for code that needs them before the frame's own layout. Hidden screens too.
  void LayoutNow();

  // ---- On the screen: pixels, (0, 0) is the lower left corner ----
  /// Active, and neither it nor a parent pushed out of sight by its depth.
  bool IsSeen() const;
  /// Inside the rectangle, with its reach.
  bool Contains(glm::vec2 pixel) const;
  /// From points relative to the object's place, +y up, and back.
  glm::vec2 ToScreen(glm::vec2 point) const;
  glm::vec2 FromScreen(glm::vec2 pixel) const;
  /// Puts the object's place there, e.g. over a robot's fist that a camera sees at that pixel.
  void MoveToPixel(glm::vec2 pixel);

  /// The widget with all below it, alone and over the whole width of the picture: for cards that players send to
  /// others. It needn't lie on the screen, but it must be active. Nothing without a graphics context.
  std::shared_ptr<Picture> TakePicture(int width, int height);

  /// The nearest canvas at or above this object, or none.
  Canvas* GetCanvas() const;
  /// To which of the two kits of canvas.h it belongs.
  Kit GetKit() const;
  /// Units of the objects' places for one point.
  float UnitsPerPoint() const;
  /// What is on the same object, in the order in which it is drawn.
  const std::vector<WidgetPart*>& Parts() const { return m_parts; }

  void Describe(Members& m) override;
  void Enabled() override;

 private:
  friend class Layout;
  friend class WidgetPart;

  std::vector<WidgetPart*> m_parts;
  glm::vec2 m_size{0};

  // ---- Of the layout, see layout.cpp ----
  std::vector<Widget*> m_children;
  glm::vec2 m_wanted{0};
  glm::vec2 m_place{0};  // that it was given; a difference to the object's own is a shift by code
  const Object* m_placedIn = nullptr;
};

/// The widgets at a pixel of the screen that keep taps from what lies behind them, the one in front first. Whose tap it
/// is shows the way up from there through the parents. Both kits and all canvases are in the list.
std::vector<Widget*> WidgetsAt(glm::vec2 pixel);

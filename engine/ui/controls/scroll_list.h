#pragma once
#include "engine/tween/easing.h"
#include "engine/ui/controls/control.h"

class Slider;

/// A window on items that are too many to be seen at once: parts, robots, challenges. Its first child widget holds the
/// items, a row, column or grid; without one the list makes a column, or with `horizontal` a row. Code may also put
/// items below that holder itself.
///
/// Hidden items don't count and take no room. Positions run from 0 to 1, in the canvas kit a vertical one from the
/// bottom to the top; others are clamped, and no number is 0.
class ScrollList final : public WidgetPart {
 public:
  ScrollList() { widget.isClipping = true; }

  /// The player used a control of the list; raised after that control's own handlers, with it.
  ControlEvent changed;
  /// It came to rest at an item: after ScrollToItem, and after each drag of a list that snaps.
  Event<Object*> snapped;
  Event<> scrolled;
  Event<> dragBegan, dragEnded;

  /// With false, nothing holds it back at its ends.
  bool isBounded = true;

  // ---- Items ----
  Object* Holder();
  void Add(Object* item);
  /// Before the item that has that index now.
  void Insert(Object* item, int index);
  /// An item that is not destroyed is hidden and has no parent any more.
  void Remove(Object* item, bool destroys = true);
  void Clear(bool destroys = true);
  int Count();
  Object* ItemAt(int index);
  /// -1 if it isn't there.
  int IndexOf(const Object* item);
  /// The item that a control belongs to, or none.
  Object* ItemOf(const Control* control);
  /// None after the list was cleared.
  Control* LastTapped() const { return m_lastTapped; }
  /// Between items, in units of the kit.
  void SetSpacing(float spacing);

  // ---- Scrolling ----
  float Position();
  void SetPosition(float position) { ScrollTo(position, 0); }
  void ScrollTo(float position, float seconds, const Easing& ease = Ease::OutQuad);
  /// Brings an item to the beginning of the window, as far as the list goes. One that isn't there is ignored.
  void ScrollToItem(int index, float seconds = 0, const Easing& ease = Ease::OutQuad);
  void ScrollToItem(const Object* item, float seconds = 0) { ScrollToItem(IndexOf(item), seconds); }
  /// How far the items were moved on, in units of the kit, and how fast they move, in units a second.
  float Offset() const;
  void SetOffset(float offset);
  /// Adds to the offset, and leaves it in motion: its items have changed places, and the player sees nothing of it.
  void Shift(float way);
  float Velocity() const;
  void Stop();
  /// The window's length along the list, in units of the kit.
  float ViewableSize() const;
  void SetViewableSize(float size);
  /// Whether the player can scroll it with a finger.
  bool HasTouchScrolling() const { return m_touchScrolls; }
  void SetTouchScrolling(bool isOn) { m_touchScrolls = isOn; }
  void SetSlider(Slider* slider);
  Slider* GetSlider() const { return m_slider; }

  void Describe(Members& m) override;
  void Created() override;
  void LateUpdate() override;
  bool KeepsTaps() const override { return m_touchScrolls; }

  // ---- For taps.cpp ----
  bool IsHorizontal() const { return m_isHorizontal; }
  bool CanScroll();
  void BeginDrag();
  void Drag(const Touch& touch);
  void EndDrag();
  void Push(float points);
  void NoteTap(Control* control) { m_lastTapped = control; }

 private:
  // Lengths here are points along the list.
  float Room();
  float StartOf(const Object& item);
  std::vector<Object*> Items();
  void MoveTo(float offset);
  void Glide(float target, float seconds, const Easing& ease, Object* item = nullptr);
  void SnapToNearest();
  void FollowSlider(Control& slider);
  bool CountsFromTheEnd() const;

  bool m_isHorizontal = false;
  bool m_touchScrolls = true;
  bool m_snaps = false;
  Ref<Slider> m_slider;
  Ref<Object> m_holder;
  Ref<Control> m_lastTapped;

  float m_offset = 0;
  float m_velocity = 0;
  bool m_isDragged = false;
  std::shared_ptr<Tween> m_glide;
};

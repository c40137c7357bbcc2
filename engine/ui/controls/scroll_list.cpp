/*
 * Scrolls a holder object with the items in it along one axis, by finger, slider, tween or code.
 * These ways meet in MoveTo, which moves the holder, keeps the slider in step and raises scrolled.
 * The offset and velocity are kept in points, and UnitsPerPoint converts them for callers. A drag
 * runs through BeginDrag, Drag and EndDrag; afterwards LateUpdate carries the throw on or springs
 * back from beyond an end, unless a glide is running. Sizes must be up to date for this, hence the
 * calls of LayoutNow.
 */
#include "engine/ui/controls/scroll_list.h"

#include "engine/core/clock.h"
#include "engine/input/input.h"
#include "engine/tween/tween.h"
#include "engine/ui/canvas.h"
#include "engine/ui/controls/slider.h"

static const RegisterComponent<ScrollList> s_class;

namespace {

constexpr float kFriction = 4;       // share of the speed that is lost in a second, as an exponent
constexpr float kSlowest = 15;       // points a second
constexpr float kSpring = 14;        // share of the way back to an end, as above
constexpr float kBeyondEnds = 0.4f;  // how much of a drag beyond the ends it follows
constexpr float kSnapAhead = 0.15f;  // seconds: a throw snaps to where it would be then
constexpr float kSnapTime = 0.25f;

float Length(const Widget& widget, bool isHorizontal) { return isHorizontal ? widget.Size().x : widget.Size().y; }

}  // namespace

void ScrollList::Describe(Members& m) {
  m("horizontal", m_isHorizontal)("touchscrolling", m_touchScrolls)("snaps", m_snaps)("bounded", isBounded);
  m("slider", m_slider);
}

void ScrollList::Created() {
  Holder();
  // Describe fills in only the pointer; passing it through SetSlider connects the handler as well.
  SetSlider(m_slider);
}

void ScrollList::SetSlider(Slider* slider) {
  if (m_slider) m_slider->changed.Remove(this, &ScrollList::FollowSlider);
  m_slider = slider;
  if (m_slider) m_slider->changed.Add(this, &ScrollList::FollowSlider);
}

// ---- Items ----

Object* ScrollList::Holder() {
  // The first child with a widget becomes the holder, and one is made if there is none. The flow
  // of the holder then decides the direction, even against the described value.
  if (m_holder) return m_holder;
  for (Object* child : object->Children()) {
    if (child->Get<Widget>()) m_holder = m_holder ? m_holder : Ref<Object>(child);
  }
  if (!m_holder) {
    m_holder = Object::Make("items", object);
    m_holder->Add<Widget>()->rules.flow = m_isHorizontal ? Flow::Row : Flow::Column;
  }
  LayoutRules& rules = m_holder->GetOrAdd<Widget>()->rules;
  m_isHorizontal = rules.flow == Flow::Row;
  if (!rules.anchor)
    rules.anchor = m_isHorizontal ? Anchor{Align::Start, Align::Fill} : Anchor{Align::Fill, Align::Start};
  return m_holder;
}

std::vector<Object*> ScrollList::Items() {
  std::vector<Object*> items = Holder()->Children();
  // Indices count active items only, so they can differ from sibling indices.
  std::erase_if(items, [](const Object* item) { return !item->IsSelfActive(); });
  return items;
}

int ScrollList::Count() { return static_cast<int>(Items().size()); }

Object* ScrollList::ItemAt(int index) {
  const auto items = Items();
  return index >= 0 && index < static_cast<int>(items.size()) ? items[static_cast<size_t>(index)] : nullptr;
}

int ScrollList::IndexOf(const Object* item) {
  const auto items = Items();
  const auto found = std::ranges::find(items, item);
  return found == items.end() ? -1 : static_cast<int>(found - items.begin());
}

Object* ScrollList::ItemOf(const Control* control) {
  for (Object* node = control ? control->object : nullptr; node; node = node->Parent()) {
    // Climbs until the parent is the holder; a control outside the list reaches the root and gives
    // null.
    if (node->Parent() == Holder()) return node->IsBeingDestroyed() ? nullptr : node;
  }
  return nullptr;
}

void ScrollList::Add(Object* item) {
  // An item without a size of its own is as large as what it holds.
  if (!item->Get<Widget>()) item->Add<Widget>()->rules.flow = Flow::Column;
  item->SetParent(Holder(), false);
}

void ScrollList::Insert(Object* item, int index) {
  // Looked up before the new item is added, which would change the count. With an index past the
  // end there is no next item, and the new one stays where Add put it.
  Object* next = ItemAt(index);
  Add(item);
  if (next) item->SetSiblingIndex(next->SiblingIndex());
}

void ScrollList::Remove(Object* item, bool destroys) {
  if (!item || item->Parent() != Holder() || item->IsBeingDestroyed()) return;
  if (m_lastTapped && m_lastTapped->object->IsBelow(item)) m_lastTapped = nullptr;
  if (destroys) {
    item->Destroy();
  } else {
    item->SetActive(false);
    item->SetParent(nullptr, false);
  }
}

void ScrollList::Clear(bool destroys) {
  for (Object* item : Holder()->Children()) Remove(item, destroys);
  m_lastTapped = nullptr;
  Stop();
  MoveTo(0);
}

void ScrollList::SetSpacing(float spacing) { Holder()->Need<Widget>().rules.gap = spacing / widget.UnitsPerPoint(); }

// ---- Measures ----

float ScrollList::Room() {
  // What the holder has beyond the visible length, and 0 when all of it fits.
  return std::max(0.0f, Length(Holder()->Need<Widget>(), m_isHorizontal) - Length(widget, m_isHorizontal));
}

bool ScrollList::CanScroll() { return m_touchScrolls && (Room() > 0.5f || !isBounded); }

float ScrollList::StartOf(const Object& item) {
  const auto* holder = &Holder()->Need<Widget>();
  const auto* own = item.Get<Widget>();
  // Gives the distance in points from the start of the holder to the near edge of the item. In a
  // holder 400 high with its pivot at the top, an item 50 high with a middle pivot at y -75 starts
  // at 0 + 75 - 25 = 50.
  const glm::vec2 place = glm::vec2(item.LocalPosition()) / widget.UnitsPerPoint();
  const glm::vec2 size = own ? own->Size() : glm::vec2(0), pivot = own ? own->rules.pivot : glm::vec2(0.5f);
  if (m_isHorizontal) return place.x - size.x * pivot.x + holder->Size().x * holder->rules.pivot.x;
  return holder->Size().y * (1 - holder->rules.pivot.y) - place.y - size.y * (1 - pivot.y);
}

bool ScrollList::CountsFromTheEnd() const {
  const Canvas* canvas = widget.GetCanvas();
  return !m_isHorizontal && canvas && canvas->kit == Kit::Canvas;
}

float ScrollList::Position() {
  widget.LayoutNow();
  const float room = Room(), share = room > 0 ? std::clamp(m_offset / room, 0.0f, 1.0f) : 0;
  // In a vertical list on a canvas, 1 is the start and 0 the end.
  return CountsFromTheEnd() ? 1 - share : share;
}

float ScrollList::Offset() const { return m_offset * widget.UnitsPerPoint(); }
float ScrollList::Velocity() const { return m_velocity * widget.UnitsPerPoint(); }
float ScrollList::ViewableSize() const { return Length(widget, m_isHorizontal) * widget.UnitsPerPoint(); }

void ScrollList::SetViewableSize(float size) {
  (m_isHorizontal ? widget.rules.width : widget.rules.height) = size / widget.UnitsPerPoint();
}

// ---- Scrolling ----

void ScrollList::MoveTo(float offset) {
  if (offset == m_offset) return;
  const float way = (offset - m_offset) * widget.UnitsPerPoint();
  Object* holder = Holder();
  // Moves by the difference, so the place that the layout gave the holder stays part of its
  // position. A growing offset moves the holder left or up.
  holder->SetLocalPosition(holder->LocalPosition() + (m_isHorizontal ? glm::vec3(-way, 0, 0) : glm::vec3(0, way, 0)));
  m_offset = offset;
  // A changed event would run FollowSlider, which stops the throw or glide that is moving the
  // list.
  if (m_slider && Room() > 0) m_slider->SetValueSilently(m_offset / Room());
  scrolled();
}

void ScrollList::SetOffset(float offset) {
  widget.LayoutNow();
  Stop();
  // Infinity and NaN become 0, as clamping wouldn't remove a NaN.
  offset = std::isfinite(offset) ? offset / widget.UnitsPerPoint() : 0;
  MoveTo(isBounded ? std::clamp(offset, 0.0f, Room()) : offset);
}

void ScrollList::Shift(float way) {
  widget.LayoutNow();
  // Neither stops a throw nor clamps, so a bounded list may land beyond an end and spring back in
  // LateUpdate.
  MoveTo(m_offset + way / widget.UnitsPerPoint());
}

void ScrollList::Stop() {
  m_velocity = 0;
  if (m_glide) m_glide->Kill();
  m_glide = nullptr;
}

void ScrollList::Glide(float target, float seconds, const Easing& ease, Object* item) {
  Stop();
  m_glide = Tweens::Number(this, m_offset, target, {.seconds = seconds, .ease = ease},
                           [this](float offset) { MoveTo(offset); });
  if (!item) return;
  m_glide->ended.Add([this, item = Ref<Object>(item)] {
    // The item may be gone by the time the glide ends, so the reference is tested first.
    if (item) snapped(item);
  });
}

void ScrollList::ScrollTo(float position, float seconds, const Easing& ease) {
  widget.LayoutNow();
  const float share = position > 0 ? std::min(position, 1.0f) : 0;
  Glide((CountsFromTheEnd() ? 1 - share : share) * Room(), seconds, ease);
}

void ScrollList::ScrollToItem(int index, float seconds, const Easing& ease) {
  Object* item = ItemAt(index);
  if (!item) return;
  widget.LayoutNow();
  Glide(std::clamp(StartOf(*item), 0.0f, Room()), seconds, ease, item);
}

void ScrollList::FollowSlider(Control&) {
  Stop();
  MoveTo(m_slider->Value() * Room());
}

void ScrollList::SnapToNearest() {
  // Must be read before Glide, which clears the velocity. At 400 points a second the aim lies 60
  // points ahead.
  const float wanted = m_offset + m_velocity * kSnapAhead;
  Object* nearest = nullptr;
  float distance = 0;
  for (Object* item : Items()) {
    // Items near the end can't be brought to the start, so they are compared by the offset that
    // can be reached. At equal distance the earlier item wins.
    const float away = std::abs(std::clamp(StartOf(*item), 0.0f, Room()) - wanted);
    if (nearest && away >= distance) continue;
    nearest = item;
    distance = away;
  }
  if (nearest) Glide(std::clamp(StartOf(*nearest), 0.0f, Room()), kSnapTime, Ease::OutQuad, nearest);
}

// ---- The finger ----

void ScrollList::BeginDrag() {
  Stop();
  m_isDragged = true;
  dragBegan();
}

void ScrollList::Drag(const Touch& touch) {
  const glm::vec2 way = widget.FromScreen(touch.position) - widget.FromScreen(touch.position - touch.movement);
  const float seconds = Time::RealFrame();
  float along = m_isHorizontal ? -way.x : way.y;
  // Smooths uneven frames by going 60 percent of the way to the newest speed: a steady 1000 from
  // rest reads 600, then 840. It uses the finger's full movement, before the damping beyond the
  // ends.
  if (seconds > 0) m_velocity += (along / seconds - m_velocity) * 0.6f;
  const bool isBeyond = m_offset < 0 || m_offset > Room();
  if (isBounded && isBeyond) along *= kBeyondEnds;
  MoveTo(m_offset + along);
}

void ScrollList::EndDrag() {
  m_isDragged = false;
  if (m_snaps) SnapToNearest();
  dragEnded();
}

void ScrollList::Push(float points) {
  Stop();
  MoveTo(std::clamp(m_offset + points, 0.0f, Room()));
}

void ScrollList::LateUpdate() {
  // Comes before the early return, so the slider is also shown or hidden during drags and glides.
  if (m_slider) m_slider->object->SetActive(Room() > 0);  // nothing more to see
  if (m_isDragged || (m_glide && m_glide->IsRunning())) return;
  const float seconds = Time::RealFrame(), end = std::clamp(m_offset, 0.0f, Room());
  if (isBounded && m_offset != end) {
    m_velocity = 0;
    // The exponent makes the spring independent of the frame rate. At 60 frames a second about 79
    // percent of the distance is left after one frame, and the last half point is jumped.
    const float left = (m_offset - end) * std::exp(-kSpring * seconds);
    MoveTo(std::abs(left) < 0.5f ? end : end + left);
  } else if (m_velocity != 0) {
    MoveTo(m_offset + m_velocity * seconds);
    // About 2 percent of the speed would be left after a second, so the cut below is what ends a
    // throw.
    m_velocity *= std::exp(-kFriction * seconds);
    if (std::abs(m_velocity) < kSlowest) m_velocity = 0;
  }
}

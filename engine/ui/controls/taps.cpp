#include "engine/ui/controls/taps.h"

#include "engine/app/input_events.h"
#include "engine/core/clock.h"
#include "engine/core/world.h"
#include "engine/input/input.h"
#include "engine/render/screen.h"
#include "engine/ui/controls/scroll_list.h"

// ---- Blocks ----

namespace {

bool s_isBlocked[2] = {};
int s_blocks[2] = {};   // held ones
double s_pauseEnd = 0;  // real time
uint64_t s_pauseEndFrame = 0;

size_t At(Kit kit) { return static_cast<size_t>(kit); }

}  // namespace

/// Sits on the owner's object to learn when it is hidden.
class TapBlockHolder final : public Component {
 public:
  void Hold(Kit kit) {
    if (!IsRunning()) return;
    m_kit = kit;
    ++s_blocks[At(kit)];
  }
  void Release() {
    if (m_kit) --s_blocks[At(*m_kit)];
    m_kit.reset();
  }
  bool IsHeld() const { return m_kit.has_value(); }
  void Disabled() override { Release(); }

 private:
  std::optional<Kit> m_kit;
};

TapBlock::TapBlock(Component* owner, Kit kit) : m_holder(owner->object->Add<TapBlockHolder>()) { m_holder->Hold(kit); }
TapBlock::TapBlock(Component* owner) : TapBlock(owner, owner->object->Need<Widget>().GetKit()) {}
TapBlock::TapBlock(TapBlock&& other) noexcept : m_holder(std::exchange(other.m_holder, nullptr)) {}
TapBlock& TapBlock::operator=(TapBlock&& other) noexcept {
  Release();
  m_holder = std::exchange(other.m_holder, nullptr);
  return *this;
}
bool TapBlock::IsHeld() const { return m_holder && m_holder->IsHeld(); }
void TapBlock::Release() {
  if (m_holder) m_holder->Remove();
  m_holder = nullptr;
}

void Taps::SetBlocked(Kit kit, bool isBlocked) { s_isBlocked[At(kit)] = isBlocked; }
void Taps::Pause(double seconds) {
  s_pauseEnd = Time::Real() + seconds;
  // What opens may take longer than the pause, and the next frame meets the taps that have come meanwhile.
  s_pauseEndFrame = Time::FrameCount() + 2;
}
bool Taps::ArePaused() { return Time::Real() < s_pauseEnd || Time::FrameCount() < s_pauseEndFrame; }
bool Taps::ArePassing(Kit kit) { return !s_isBlocked[At(kit)] && s_blocks[At(kit)] == 0; }

// ---- Whose tap it is ----

namespace {

/// A canvas inside the menu of another one.
bool HasOwnCanvas(const Canvas* canvas) {
  return canvas && canvas->kit == Kit::Canvas && canvas->object->Parent() &&
         canvas->object->Parent()->GetInParents<Canvas>();
}

/// Also while taps are paused.
Widget* WidgetUnder(glm::vec2 pixel) {
  bool isCovered = false;
  for (Widget* widget : WidgetsAt(pixel)) {
    const Canvas* canvas = widget->GetCanvas();
    const bool isSpared = HasOwnCanvas(canvas);
    if (isSpared || (!isCovered && Taps::ArePassing(canvas ? canvas->kit : Kit::Sprites))) return widget;
    isCovered = true;
  }
  return nullptr;
}

}  // namespace

Widget* Taps::WidgetAt(glm::vec2 pixel) { return ArePaused() ? nullptr : WidgetUnder(pixel); }

namespace {

/// What a touch at a place would use.
struct Aim {
  Ref<Control> control;
  std::vector<Ref<ScrollList>> lists;  // the inner ones first
};

Aim AimAt(glm::vec2 pixel) {
  Aim aim;
  const Widget* widget = WidgetUnder(pixel);
  for (const Object* node = widget ? widget->object : nullptr; node; node = node->Parent()) {
    auto* control = node->Get<Control>();
    // What lies behind a list is not meant.
    if (control && control->IsRunning() && !aim.control && aim.lists.empty()) aim.control = control;
    auto* list = node->Get<ScrollList>();
    if (list && list->IsRunning()) aim.lists.emplace_back(list);
  }
  if (aim.control && (Taps::ArePaused() || !aim.control->IsInteractable())) aim.control = nullptr;
  return aim;
}

/// The last control that was tapped. The second half of a double tap reaches no other one: the player can't have seen
/// yet what has come there since.
struct LastTap {
  Ref<Control> control;  // none: not even that one
  glm::vec2 pixel{};
  float age = 1;  // seconds

  bool IsFirstHalfOf(const Touch& touch) const {
    constexpr float kTime = 0.3f;
    constexpr float kWay = 0.05f;  // a share of the screen's height: less than from one button to the next
    return age < kTime && glm::distance(touch.position, pixel) < kWay * static_cast<float>(Screen::Height());
  }
  void GrowOlder() {
    // When a screen takes long to open, the frame after it meets the taps that have come meanwhile.
    constexpr float kLongestFrame = 0.1f;
    age += std::min(Time::RealFrame(), kLongestFrame);
  }
} s_lastTap;

/// A finger from its beginning to its end.
struct Press {
  int touch;
  Aim aim;
  Ref<ScrollList> dragged;
};
std::vector<Press> s_presses;
Ref<Control> s_over;

constexpr float kStill = 0.018f;  // so far a finger may stray in a tap, as a share of the screen's height

ScrollList* ListAlong(const Aim& aim, glm::vec2 way) {
  const bool isAcross = std::abs(way.x) > std::abs(way.y);
  for (const Ref<ScrollList>& list : aim.lists) {
    if (list && list->IsHorizontal() == isAcross && list->CanScroll()) return list;
  }
  return nullptr;
}

void TapControl(Ref<Control> control, ScrollList* list) {
  Ref<ScrollList> ownList = list;
  if (ownList) ownList->NoteTap(control);
  control->Tap();
  // Its handlers may have cleared the list.
  if (ownList && control && ownList->LastTapped() == control) ownList->changed(*control);
}

void Move(Press& press, const Touch& touch) {
  if (press.aim.control && !press.aim.control->IsTouched()) press.aim.control = nullptr;
  if (press.dragged) {
    press.dragged->Drag(touch);
    return;
  }
  const glm::vec2 way = touch.position - touch.start;
  const bool isStill = glm::length(way) < kStill * static_cast<float>(Screen::Height());
  Control* control = press.aim.control;
  if (!isStill && !(control && control->HoldsTouch())) press.dragged = ListAlong(press.aim, way);
  if (press.dragged) {
    if (control) control->TouchLost();
    press.aim.control = nullptr;
    press.dragged->BeginDrag();
    press.dragged->Drag(touch);
  } else if (control) {
    control->TouchMoved(touch, AimAt(touch.position).control == control);
  }
}

void End(const Press& press, const Touch& touch) {
  if (press.dragged) {
    press.dragged->Drag(touch);
    press.dragged->EndDrag();
  }
  Ref<Control> control = press.aim.control;
  if (!control || !control->IsTouched()) return;
  const bool isInside = AimAt(touch.position).control == control;
  control->TouchEnded(touch);
  if (isInside && control && control->IsRunning()) {
    s_lastTap = {control, touch.position, 0};
    TapControl(control, press.aim.lists.empty() ? nullptr : press.aim.lists.front().Get());
  }
}

void Follow(const Touch& touch) {
  const auto press = std::ranges::find(s_presses, touch.id, &Press::touch);
  if (touch.phase == Touch::Phase::Began) {
    if (press != s_presses.end()) s_presses.erase(press);
    Press& made = s_presses.emplace_back(Press{touch.id, AimAt(touch.position), nullptr});
    if (made.aim.control != s_lastTap.control && s_lastTap.IsFirstHalfOf(touch)) made.aim.control = nullptr;
    if (made.aim.control) made.aim.control->TouchBegan(touch);
    return;
  }
  if (press == s_presses.end()) return;
  if (touch.phase == Touch::Phase::Ended) {
    const Press ended = *press;
    s_presses.erase(press);
    End(ended, touch);
  } else {
    Move(*press, touch);
  }
}

void FollowPointer() {
  const bool isMoved = Input::PointerMovement() != glm::vec2(0);
  if (isMoved || !Input::Touches().empty()) {
    const Ref<Control> over = Input::Touches().empty() ? AimAt(Input::PointerPosition()).control : Ref<Control>();
    if (over != s_over) {
      if (s_over) s_over->SetPointerOver(false);
      if (over) over->SetPointerOver(true);
      s_over = over;
    }
  }
  if (Input::Wheel() == 0) return;
  for (const Ref<ScrollList>& list : AimAt(Input::PointerPosition()).lists) {
    if (!list->CanScroll()) continue;
    list->Push(-Input::Wheel() * 80);
    break;
  }
}

const bool s_runs = [] {
  AddFrameStep(FrameStage::Input, 10, [] {
    s_lastTap.GrowOlder();
    for (const Touch& touch : std::vector<Touch>(Input::Touches())) {
      Guarded("tap", [&] { Follow(touch); });
    }
    FollowPointer();
  });
  return true;
}();

}  // namespace

void Taps::EndDoubleTap() { s_lastTap.control = nullptr; }

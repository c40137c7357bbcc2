#include "game/moregames/scroll_controller.h"

#include <glm/common.hpp>

#include "engine/core/clock.h"
#include "engine/ui/controls/scroll_list.h"

namespace {

const RegisterComponent<ScrollController> s_class;

constexpr float kNear = 5;     // points: so far from the middle a page may rest
constexpr float kFrames = 60;  // a second, as `m_lerp` counts them

}  // namespace

void ScrollController::Describe(Members& m) { m("m_OffSetX", m_OffSetX)("m_lerp", m_lerp); }

void ScrollController::Created() {
  m_scrollrect = &object->Need<ScrollList>();
  m_scrollrect->isBounded = false;  // the first and the last page come to the middle too
}

void ScrollController::SetCurrentSelectedIndex(int index) { m_minObjNum = m_scrollrect->ItemAt(index) ? index : 0; }

float ScrollController::ContentX() const { return -m_scrollrect->Offset(); }
void ScrollController::MoveContent(float x) { m_scrollrect->SetOffset(-x); }

float ScrollController::CenterOf(int page) const {
  const auto* content = &m_scrollrect->Holder()->Need<Widget>();
  const float unit = content->UnitsPerPoint(), left = -content->Size().x * content->rules.pivot.x * unit;
  return m_scrollrect->ViewableSize() / 2 - (m_scrollrect->ItemAt(page)->LocalPosition().x - left);
}

int ScrollController::MinDis() const {
  int nearest = 0;
  for (int page = 1; page < m_scrollrect->Count(); ++page) {
    if (std::abs(CenterOf(page) - ContentX()) < std::abs(CenterOf(nearest) - ContentX())) nearest = page;
  }
  return nearest;
}

void ScrollController::scrollToIndex(int index) {
  SetCurrentSelectedIndex(index);
  if (m_scrollrect->Count() == 0) return;
  m_scrollrect->widget.LayoutNow();
  MoveContent(CenterOf(m_minObjNum));
  Announce();
}

void ScrollController::Announce() {
  m_preObjNum = m_minObjNum;
  OnCenterScelect(m_scrollrect->ItemAt(m_minObjNum));
  OnCenterIndex(m_minObjNum);
}

void ScrollController::OnDragRelased(bool isBack, bool findMin, bool staysAtEnds) {
  const int count = m_scrollrect->Count();
  if (count == 0 || !m_scrollrect->IsEnabled()) return;
  if (!findMin) {
    const int next = m_minObjNum + (isBack ? -1 : 1);
    m_minObjNum = staysAtEnds ? std::clamp(next, 0, count - 1) : (next + count) % count;
  }
  m_isFindMin = findMin;
  m_scrollrect->Stop();
  m_isReleased = true;
}

void ScrollController::Hold() {
  m_isReleased = false;
  m_glide.Stop();
}

void ScrollController::Update() {
  const int count = m_scrollrect->Count();
  if (count == 0 || !std::exchange(m_isReleased, false)) return;
  const float window = m_scrollrect->ViewableSize(), margin = static_cast<float>(m_OffSetX);
  const float length = m_scrollrect->Holder()->Need<Widget>().Size().x * m_scrollrect->widget.UnitsPerPoint();
  const float highest = window - margin, lowest = -(length + window - margin);
  if (ContentX() > highest || ContentX() < lowest) {
    m_minObjNum = ContentX() > highest ? 0 : count - 1;
    MoveContent(std::clamp(ContentX(), lowest, highest));
  } else if (m_isFindMin) {
    m_minObjNum = MinDis();
  }
  m_glide.Stop();
  m_glide = StartRoutine(LerpToObj(CenterOf(m_minObjNum)));
  if (m_minObjNum != m_preObjNum) Announce();
}

Routine ScrollController::LerpToObj(float pos) {
  const auto next = [this, pos] {
    const float left = std::pow(1 - std::clamp(m_lerp, 0.0f, 1.0f), Time::Frame() * kFrames);
    return glm::mix(pos, ContentX(), left);
  };
  float moveTo = next();
  while (std::abs(pos - moveTo) > kNear) {
    moveTo = next();
    MoveContent(moveTo);
    co_await EndOfFrame();
  }
}

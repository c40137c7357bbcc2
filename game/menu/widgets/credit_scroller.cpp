#include "game/menu/widgets/credit_scroller.h"

#include "engine/core/clock.h"
#include "engine/input/input.h"
#include "engine/ui/controls/scroll_list.h"

static const RegisterComponent<CreditScroller> s_class;

namespace {
constexpr float kBeforeTheStart = -0.04f;  // two seconds
}

void CreditScroller::SetStartScroll() {
  m_position = kBeforeTheStart;
  m_isScrolling = true;
}

void CreditScroller::Start() { object->GetOrAdd<ScrollList>()->SetPosition(m_position); }

void CreditScroller::Update() {
  if (!m_isScrolling) return;
  auto* list = &object->Need<ScrollList>();
  if (!Input::Touches().empty()) {
    m_position = list->Position();
    return;
  }
  constexpr float kSpeed = 0.02f;  // of the list, a second
  m_position += kSpeed * Time::Frame();
  if (m_position >= 1) m_position = kBeforeTheStart;
  list->SetPosition(m_position);
}

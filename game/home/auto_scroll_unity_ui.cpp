#include "game/home/auto_scroll_unity_ui.h"

#include "engine/ui/controls/scroll_list.h"

namespace {

const RegisterComponent<AutoScroll_UnityUI> s_class;

constexpr float kWay = 0.5f;  // seconds to the next item

}  // namespace

void AutoScroll_UnityUI::Describe(Members& m) { m("rest", m_rest); }

void AutoScroll_UnityUI::Enabled() { m_loop = StartRoutine(GoOn(true)); }

void AutoScroll_UnityUI::EnableLooping(bool isLoopingOn) {
  m_loop.Stop();
  object->Get<ScrollList>()->Stop();
  if (isLoopingOn && IsRunning()) m_loop = StartRoutine(GoOn(false));
}

Routine AutoScroll_UnityUI::GoOn(bool restsFirst) {
  auto* list = object->Get<ScrollList>();
  if (restsFirst) co_await Seconds(m_rest);
  for (;;) {
    if (list->Count() > 1 && list->CanScroll()) {
      list->ScrollToItem(1, kWay);
      co_await Seconds(kWay);
      Object* holder = list->Holder();
      holder->ChildAt(0)->SetSiblingIndex(static_cast<int>(holder->ChildCount()) - 1);
      list->SetOffset(0);
    }
    co_await Seconds(m_rest);
  }
}

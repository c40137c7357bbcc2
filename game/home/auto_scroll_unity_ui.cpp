#include "game/home/auto_scroll_unity_ui.h"

#include "engine/tween/tween.h"
#include "engine/ui/controls/scroll_list.h"

namespace {

const RegisterComponent<AutoScroll_UnityUI> s_class;

constexpr float kWay = 0.5f;          // seconds to the next item
constexpr float kUntilLaidOut = .1f;  // seconds: what has just been shown again has no size yet

}  // namespace

void AutoScroll_UnityUI::Describe(Members& m) { m("rest", m_rest); }

void AutoScroll_UnityUI::Enabled() { m_loop = StartRoutine(GoOn(true)); }

void AutoScroll_UnityUI::EnableLooping(bool isLoopingOn) {
  m_loop.Stop();
  if (m_way) m_way->Kill();
  object->Need<ScrollList>().SetOffset(0);
  if (isLoopingOn && IsRunning()) m_loop = StartRoutine(GoOn(false));
}

Routine AutoScroll_UnityUI::GoOn(bool restsFirst) {
  auto* list = &object->Need<ScrollList>();
  const int axis = list->IsHorizontal() ? 0 : 1;
  co_await Seconds(restsFirst ? m_rest : kUntilLaidOut);
  for (;;) {
    Object* holder = list->Holder();
    const auto* items = &holder->Need<Widget>();
    const float room = list->widget.Size()[axis];  // 0 until it is laid out
    if (list->Count() > 1 && room > 0 && items->Size()[axis] > room + 1) {
      const float way = (list->ItemAt(0)->Need<Widget>().Size()[axis] + items->rules.gap) * items->UnitsPerPoint();
      const auto putFirstBehind = [&](float offset) {
        if (holder->ChildCount() == 0) return;  // emptied meanwhile
        holder->ChildAt(0)->SetSiblingIndex(static_cast<int>(holder->ChildCount()) - 1);
        list->SetOffset(offset);
      };
      list->isBounded = false;  // else the last item would hold it back
      while (list->Offset() > way * 0.9f) putFirstBehind(list->Offset() - way);  // the player has scrolled on
      m_way = Tweens::Number(list, list->Offset(), way, {.seconds = kWay},
                             [list](float offset) { list->SetOffset(offset); });
      co_await Seconds(kWay);
      m_way->Kill();  // its last frame may be due after this, and would show the next item for a moment
      putFirstBehind(0);
      list->isBounded = true;
    }
    co_await Seconds(m_rest);
  }
}

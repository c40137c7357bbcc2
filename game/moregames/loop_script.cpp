#include "game/moregames/loop_script.h"

#include "engine/core/object.h"
#include "engine/ui/controls/scroll_list.h"

static const RegisterComponent<InfinitScritp> s_class;

void LoopScript::Reposition() {
  const int pages = static_cast<int>(Srect->Holder()->ChildCount());
  const int passed = static_cast<int>(std::abs(Srect->Offset()) / static_cast<float>(_objSize));
  if (passed < 2 || passed >= pages - 2) return;
  const int moved = passed - 1;  // one page stays in reserve, for the way back
  const bool isAtBeginning = Srect->Offset() < 0;
  for (int i = 0; i < moved; ++i) {
    Object* holder = Srect->Holder();
    isAtBeginning ? holder->ChildAt(static_cast<size_t>(pages) - 1)->SetSiblingIndex(0)
                  : holder->ChildAt(0)->SetSiblingIndex(pages - 1);
  }
  Srect->Shift(static_cast<float>((isAtBeginning ? moved : -moved) * _objSize));
}

void InfinitScritp::Describe(Members& m) { m("_objSize", _objSize); }

void InfinitScritp::Start() {
  auto* list = &object->Need<ScrollList>();
  list->isBounded = false;
  list->scrolled.Add([strip = LoopScript(list, std::max(_objSize, 1))]() mutable { strip.Reposition(); });
}

/*
 * Pages a list by a delayed call that is booked anew after each snap. InitAutoScroll reads the
 * number of items, so the list must be filled before it, and books the first move.
 * OnScrollListSnap then reads the item's number from its name, picks the next one and books the
 * move to it. With fewer than two items nothing moves by itself.
 */
#include "game/effects/display/auto_scroll_list.h"

#include "engine/ui/controls/scroll_list.h"
#include "game/state/labels/globals_text.h"

namespace {

const RegisterComponent<AutoScrollList> s_class;

constexpr float kSecondsBeforeJump = 1.5f;
constexpr float kEnd = 0.9f;  // of the list, from which it jumps back without a pause

}  // namespace

void AutoScrollList::Describe(Members& m) {
  m("repeatTimer", repeatTimer)("scrollTime", scrollTime)("isCircular", isCircular);
}

void AutoScrollList::Created() {
  scrollList = object->Get<ScrollList>();
  scrollList->snapped.Add(this, &AutoScrollList::OnScrollListSnap);
}

void AutoScrollList::InitAutoScroll() {
  StopAutoScroll();
  currentIndex = 1;
  maxItem = scrollList->Count() - 1;
  if (maxItem > 0) In<&AutoScrollList::MoveToCurrentIndex>(repeatTimer);
}

void AutoScrollList::StopAutoScroll() { Cancel<&AutoScrollList::MoveToCurrentIndex>(); }

void AutoScrollList::Disabled() {
  StopAutoScroll();
  currentIndex = 0;
}

void AutoScrollList::MoveToCurrentIndex() {
  // The way back to the first item takes no time, so the list is not seen running backwards.
  scrollList->ScrollToItem(currentIndex, currentIndex == 0 ? 0 : scrollTime, Ease::OutBack);
}

void AutoScrollList::OnScrollListSnap(Object* item) {
  if (maxItem <= 0) return;
  const std::vector<std::string> words = Globals::Split(item->Name(), '_');
  const int index = Globals::ConvertToInt(words.back());
  const bool closesLoop = isCircular && Globals::Contains(words.front(), "repeat");
  // The player may have caused this snap while a move was still booked; that one must not come on
  // top of the new one.
  StopAutoScroll();
  // With a last index of 4, item 2 is followed by 3, and item 4 by 0.
  currentIndex = index < maxItem ? index + 1 : 0;
  if (closesLoop && scrollList->Position() > kEnd) {
    currentIndex = 0;
    MoveToCurrentIndex();
  } else {
    In<&AutoScrollList::MoveToCurrentIndex>(closesLoop ? kSecondsBeforeJump : repeatTimer);
  }
}

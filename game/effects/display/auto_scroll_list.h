#pragma once
#include "engine/core/component.h"

class ScrollList;

/// Lets a list on the same object page by itself from item to item, also after the player moved it. The items' names
/// end in their numbers: "item_0". In a circular list a last one, "repeat_4", looks like the first, to which it jumps.
class AutoScrollList final : public Component {
 public:
  void InitAutoScroll();
  void StopAutoScroll();
  void MoveToCurrentIndex();

  void Describe(Members& m) override;
  void Created() override;
  void Disabled() override;

 private:
  void OnScrollListSnap(Object* item);

  Ref<ScrollList> scrollList;
  float repeatTimer = 0;  // seconds that an item rests
  float scrollTime = 0;   // seconds on the way to the next one
  bool isCircular = false;
  int currentIndex = 0;  // the next item
  int maxItem = 0;       // the last one
};

#pragma once
#include "engine/core/component.h"
#include "engine/core/ref.h"

class ScrollList;

/// A strip that never ends: pages that have left it at one side come back at the other. All pages are equally wide.
class LoopScript {
 public:
  LoopScript(ScrollList* list, int objSize) : Srect(list), _objSize(objSize) {}
  /// After each movement of the list.
  void Reposition();

 private:
  Ref<ScrollList> Srect;
  int _objSize;  // from one page to the next
};

/// Makes an endless strip of the horizontal list on its object.
class InfinitScritp final : public Component {
 public:
  void Describe(Members& m) override;
  void Start() override;

 private:
  int _objSize = 185;
};

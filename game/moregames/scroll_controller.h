#pragma once
#include "engine/core/event.h"
#include "engine/core/object.h"
#include "engine/core/routine.h"

class ScrollList;

/// Makes the horizontal list on its object a strip of pages: it always comes to rest with one of them in the middle,
/// and tells which. Places are those of the list's content: 0 when its beginning stands at the left edge, less further
/// on.
class ScrollController : public Component {
 public:
  /// A page has come to the middle, or is on its way there.
  Event<Object*> OnCenterScelect;
  Event<int> OnCenterIndex;

  /// Once the pages are there: the strip moves from now on.
  void Setup() { m_isReleased = true; }
  int CurrentSelectedIndex() const { return m_minObjNum; }
  /// The first page for one that isn't there.
  void SetCurrentSelectedIndex(int index);
  /// Puts a page into the middle at once.
  void scrollToIndex(int index);
  bool bIsSnapOver() const { return !m_glide.IsRunning(); }

  void Describe(Members& m) override;
  void Created() override;
  void Update() override;

 protected:
  /// Lets the strip go: to the nearest page, or one page back or on. At the ends it stays, or goes on at the other one.
  void OnDragRelased(bool isBack, bool findMin, bool staysAtEnds);
  /// It stays where it is until it is released.
  void Hold();

  Ref<ScrollList> m_scrollrect;

 private:
  float ContentX() const;
  void MoveContent(float x);
  /// Where the content is when that page stands in the middle.
  float CenterOf(int page) const;
  int MinDis() const;
  void Announce();
  Routine LerpToObj(float pos);

  int m_OffSetX = 500;   // so much of the strip stays in sight when it is dragged beyond its ends
  float m_lerp = 5;      // share of the way that it glides in 1/60 s; from 1 on it doesn't glide at all
  int m_minObjNum = 0;   // the page to go to
  int m_preObjNum = -1;  // the last one that was told
  bool m_isReleased = false;
  bool m_isFindMin = false;
  RoutineHandle m_glide;
};

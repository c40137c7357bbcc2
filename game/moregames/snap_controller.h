#pragma once
#include "game/moregames/scroll_controller.h"

/// A strip of pages that the player drags and that arrows move, one page at a time. With `m_findMin` he may throw it
/// over several pages instead: it goes to the nearest one when it has become slow, and arrows move nothing.
class SnapController final : public ScrollController {
 public:
  /// For the arrows. After the last page comes the first one.
  void ScrollToNext(bool bMoveLeft);

  void Describe(Members& m) override;
  void Created() override;
  void Update() override;

 private:
  void OnBeginDrag();
  void OnEndDrag();
  float Velocity() const;
  void Settle();

  float DiffX = 2;  // when it loses less speed than this in a frame, it is slow
  bool m_findMin = false;
  bool m_isDragEnd = false;  // it runs out after a throw
  float _preValue = 0;
};

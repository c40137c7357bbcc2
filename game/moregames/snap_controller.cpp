#include "game/moregames/snap_controller.h"

#include "engine/ui/controls/scroll_list.h"

namespace {

const RegisterComponent<SnapController> s_class;

constexpr float kThrow = 5;  // points a second: below, the finger has let go at rest

}  // namespace

void SnapController::Describe(Members& m) {
  ScrollController::Describe(m);
  m("DiffX", DiffX)("m_findMin", m_findMin);
}

void SnapController::Created() {
  ScrollController::Created();
  m_scrollrect->dragBegan.Add(this, &SnapController::OnBeginDrag);
  m_scrollrect->dragEnded.Add(this, &SnapController::OnEndDrag);
}

/// To the right.
float SnapController::Velocity() const { return -m_scrollrect->Velocity(); }

void SnapController::OnBeginDrag() {
  m_isDragEnd = false;
  Hold();
}

void SnapController::OnEndDrag() {
  m_isDragEnd = m_findMin && std::abs(Velocity()) >= kThrow;
  _preValue = 0;
  if (!m_isDragEnd) Settle();
}

void SnapController::Settle() {
  m_isDragEnd = false;
  OnDragRelased(Velocity() > 0, m_findMin, true);
}

void SnapController::ScrollToNext(bool bMoveLeft) {
  Hold();
  m_isDragEnd = false;
  OnDragRelased(bMoveLeft, m_findMin, false);
}

void SnapController::Update() {
  if (m_isDragEnd) {
    const float before = std::exchange(_preValue, Velocity());
    if (std::abs(_preValue - before) < DiffX) Settle();
  }
  ScrollController::Update();
}

#pragma once
#include "engine/core/enum_names.h"
#include "engine/core/object.h"

NAMED_ENUM(eFlipState, OPEN, CLOSING, CLOSED, OPENING)

/// A card with the faces "card_open" and "card_flipped" that turns over: one face narrows, then the other widens.
class FlipCard final : public Component {
 public:
  /// Each half of the turn takes so many seconds.
  void FlipCardClosed(float fDur) { Flip(eFlipState::CLOSING, fDur); }
  void FlipCardOpen(float fDur) { Flip(eFlipState::OPENING, fDur); }
  bool IsCardFlipping() const { return m_state == eFlipState::CLOSING || m_state == eFlipState::OPENING; }
  eFlipState CardFlipState() const { return m_state; }

  void Update() override;

 private:
  void Flip(eFlipState state, float seconds);

  eFlipState m_state = eFlipState::CLOSED;
  float m_speed = 0;  // of the width, which is 1 when the face is seen whole
  Child<Object> m_open{this, "card_open"};
  Child<Object> m_flipped{this, "card_flipped"};
};

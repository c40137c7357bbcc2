#include "game/menu/widgets/flip_card.h"

#include "engine/core/clock.h"
#include "game/sound/sound_manager.h"

static const RegisterComponent<FlipCard> s_class;

void FlipCard::Flip(eFlipState state, float seconds) {
  m_state = state;
  m_speed = 1 / std::max(seconds, 1e-3f);
  SoundManager::Play(SoundEffect::Card_Flip_sfx);
}

void FlipCard::Update() {
  if (!IsCardFlipping()) return;
  const bool isClosing = m_state == eFlipState::CLOSING;
  Object& going = isClosing ? *m_open : *m_flipped;
  Object& coming = isClosing ? *m_flipped : *m_open;
  const float step = Time::Frame() * m_speed;
  if (const float width = going.LocalScale().x; width > 0) {
    going.SetLocalScale({std::max(0.0f, width - step), 1, 1});
    return;
  }
  const float width = std::min(1.0f, coming.LocalScale().x + step);
  coming.SetLocalScale({width, 1, 1});
  if (width == 1) m_state = isClosing ? eFlipState::CLOSED : eFlipState::OPEN;
}

#include "game/menu/widgets/ticker_text.h"

#include "engine/core/clock.h"
#include "engine/ui/controls/scroll_list.h"

static const RegisterComponent<TickerText> s_class;

void TickerText::Describe(Members& m) { m("speed", m_speed); }

void TickerText::Update() {
  auto* list = object->GetOrAdd<ScrollList>();
  if (const int count = list->Count(); count > 0) {
    m_position += Time::Frame() * m_speed / static_cast<float>(count);
    if (m_position >= 1) m_position = 0;
  }
  list->SetPosition(m_position);
}

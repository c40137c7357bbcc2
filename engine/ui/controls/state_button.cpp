#include "engine/ui/controls/state_button.h"

static const RegisterComponent<StateButton> s_class;

void StateButton::Describe(Members& m) {
  Control::Describe(m);
  m("state", m_state)("states", m_states)("skins", m_skins);
}

int StateButton::StateCount() const { return static_cast<int>(std::max(m_states.Count(), m_skins.Count())); }

std::string StateButton::StateName() const {
  const auto place = static_cast<size_t>(m_state);
  return place < m_states.Count() ? m_states.names[place] : std::to_string(m_state);
}

std::string StateButton::OwnSkins() const {
  const NameList& skins = m_skins.Count() ? m_skins : m_states;
  const auto place = static_cast<size_t>(m_state);
  return place < skins.Count() ? skins.names[place] : std::string();
}

void StateButton::SetStateNumber(int state, bool callsHandlers) {
  if (state < 0 || state >= StateCount()) return;
  m_state = state;
  ShowState();
  if (callsHandlers) changed(*this);
}
void StateButton::SetStateName(std::string_view name, bool callsHandlers) {
  SetStateNumber(m_states.Find(name), callsHandlers);
}

void StateButton::Tap() {
  if (StateCount()) SetStateNumber((m_state + 1) % StateCount(), true);
}

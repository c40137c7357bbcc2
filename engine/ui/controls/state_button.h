#pragma once
#include "engine/ui/controls/control.h"
#include "engine/ui/controls/name_list.h"

/// Shows one of any number of states, each with a skin: a league's mark, a sale tag, a sort order. A tap goes on to the
/// next one.
class StateButton final : public Control {
 public:
  int StateNumber() const { return m_state; }
  std::string StateName() const;
  /// Setting a state with its handlers calls them also when it is the present one. Unknown states are ignored.
  void SetStateNumber(int state, bool callsHandlers = false);
  void SetStateName(std::string_view name, bool callsHandlers = false);
  int StateCount() const;
  void SetStates(NameList states) { m_states = std::move(states); }

  bool IsOn() const override { return m_state > 0; }
  void Tap() override;
  void Describe(Members& m) override;

 protected:
  std::string OwnSkins() const override;

 private:
  int m_state = 0;
  NameList m_states;
  NameList m_skins;  // in the order of the states; none: the states are named after their skins
};

#pragma once
#include <array>
#include <set>

#include "engine/core/event.h"
#include "engine/ui/controls/toggle.h"
#include "engine/ui/label.h"
#include "game/state/game_enums.h"

/// The grades of the parts store: four of metal, or the four elements. The list of parts lies between these buttons:
/// those up to the chosen one stand at its left, the others at its right, and they slide when the player chooses.
class PartFilterButtons final : public Component {
 public:
  bool isSwitchSilent = false;  ///< between metal and elements

  /// The player chose this; the buttons begin to slide.
  Event<eLeague, eElement> chosen;
  /// They have made room for the list.
  Event<> settled;

  /// Shows a choice without telling of it, but slides to it.
  void Show(eLeague league, eElement element);
  /// The first robot is made of bronze parts.
  void SetBronzeOnly(bool isBronzeOnly);

  void Describe(Members& m) override;
  void Created() override;
  void Start() override;
  void Enabled() override;
  void Disabled() override;

 private:
  static constexpr size_t kButtons = 4;
  struct Row {
    std::array<Ref<Toggle>, kButtons> buttons;
  };

  void CallbackPartCatSelected(Control& toggle);
  void CallbackLeagueSelected(eLeague league, bool isOn);
  void CallbackElementalTypeSelected(eElement element, bool isOn);
  void Choose(eLeague league, eElement element);
  void RestructureUI(const Row& row, size_t selected);
  void OnAnimOver(const std::string& name);

  eLeague m_league = eLeague::BRONZE;
  eElement m_element = eElement::NONE;
  Row m_metals, m_elements;
  std::array<Ref<Object>, kButtons> m_starts, m_ends;
  std::set<std::string> m_sliding;  // names of buttons

  Child<Object> m_transMetalSection{this, "m_transMetalSection"};
  Child<Object> m_transElementalSection{this, "m_transElementalSection"};
  Child<Toggle> m_btnPartCat{this, "m_btnPartCat"};
  Child<Label> m_txtbtnPartCat{this, "m_txtbtnPartCat"};
};

#pragma once
#include <string>

#include "engine/ui/controls/button.h"
#include "engine/ui/image.h"
#include "engine/ui/label.h"
#include "game/state/game_enums.h"

/// The abilities that a few stock robots have at all times, and the way to a popup that explains them. The upgrade
/// screen and the store of stock robots show them.
class RobotAbilities final : public Component {
 public:
  static bool HasAny(const std::string& robotName);
  /// As players read it: "Armor Rip".
  static std::string TitleOf(eRobotAbility ability);
  /// Only for a robot that has some, as it is in that league.
  void Show(const std::string& robotName, eLeague league);

  void Created() override;

 private:
  void ShowExclusive();
  void CallbackAbilitySelected() const;

  std::string m_robotName;

  Child<Object> m_transZozavSection{this, "m_transZozavSection"};
  Child<Object> m_transSpecialAbilityRobotSection{this, "m_transSpecialAbilityRobotSection"};
  Child<Label> m_txtSpecialRobotAbility{this, "m_txtSpecialRobotAbility"};
  Child<Image> m_transAbilitySectioniconImage{this, "m_transAbilitySectioniconImage"};
  Child<Button> m_btnAbilitySel{this, "m_btnAbilitySel"};
};

/// A line that tells what a robot can do: a mark, and a text that is dim until it has come so far.
void ShowSkillLine(const Object& line, bool isReached, const std::string& text);

#pragma once
#include "engine/ui/controls/button.h"
#include "engine/ui/controls/toggle.h"

/// What the earlier screens before a fight share beside `FightPreview`, in the career and the challenges: both fighters
/// on cards, and explanations in place of the fight button, which the player taps away.
class PreviewOnCards final : public Component {
 public:
  /// Once `FightPreview` shows the fight.
  void Show();
  /// A popup over the screen has closed, and nothing needs to come in again.
  static bool IsShownAgain();

  void Start() override;

 private:
  Child<Toggle> m_btnInfo{this, "m_btnInfo"};
  Child<Button> _transinfosection{this, "_transinfosection"};
  Child<Object> m_objFightButton{this, "m_objFightButton"};
};

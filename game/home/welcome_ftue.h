#pragma once
#include "engine/ui/controls/button.h"
#include "engine/ui/label.h"
#include "game/home/plain_panels.h"

/// Greets a new player on the home screen, and leads him to the parts for his first robot.
class WelcomeFTUE_UGUI final : public PlainPanel<eUGUIScreenPanels::WelcomeTutorial> {
 public:
  void ShowPanel() override;

  void Created() override;

 private:
  void OnTapToContinue(Control&);

  Child<Button> TapToContinue{this, "TapToContinue"};
  Child<Label> m_objTutWelcomeText{this, "tut_welcome_text"};
  Child<Label> m_objContinueText{this, "continue_text"};
};

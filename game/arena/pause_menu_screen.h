#pragma once
#include "engine/ui/controls/button.h"
#include "game/menu/i_screen.h"
#include "game/menu/popup_message_screen.h"

class InGameController;

/// Holds the fight while it is shown: the player goes on, begins anew, or gives up.
class PauseMenuScreen final : public PopupMessageScreen, public IScreen {
 public:
  void ShowScreen(int index, int subIndex) override;
  void HideScreen() override { object->SetActive(false); }
  std::string GetBackScreenName() override { return ""; }
  bool IsShown() const { return object->IsActive(); }
  /// The back key: the fight goes on.
  void GoBack();

  void Start() override;

 private:
  void ResumeLevel(Control&) { GoBack(); }
  void ReloadLevel(Control&);
  void GotoMainMenu(Control&);

  Ref<InGameController> m_objInGameControllerHandle;
  Child<Button> m_objButtonResume{this, "resume_button"};
  Child<Button> m_objButtonRestartLevel{this, "restart_button"};
  Child<Button> m_objButtonMainMenu{this, "quit_button"};
};

#pragma once
#include "engine/ui/controls/button.h"
#include "engine/ui/controls/scroll_list.h"
#include "game/menu/i_screen.h"
#include "game/menu/popup_message_screen.h"

class InGameController;

/// Holds the fight while it is shown: the player goes on, begins anew, looks up the moves, or gives up.
class PauseMenuScreen final : public PopupMessageScreen, public IScreen {
 public:
  void ShowScreen(int index, int subIndex) override;
  void HideScreen() override { object->SetActive(false); }
  std::string GetBackScreenName() override { return ""; }
  bool IsShown() const { return object->IsActive(); }
  /// The back key: from the moves to the menu, from there back to the fight.
  void GoBack();

  void Start() override;
  void Update() override;

 private:
  void ShowPauseMenu();
  void CommandListOptionClicked(Control&);
  void BackButtonClicked(Control&);
  void ResumeLevel(Control&);
  void ReloadLevel(Control&);
  void GotoMainMenu(Control&);

  Child<Object> m_transPauseMenu{this, "pausemenuoptions"};
  Child<Object> m_transCommandList{this, "command_list"};
  Ref<InGameController> m_objInGameControllerHandle;
  Child<Button> m_objButtonResume{this, "resume_button"};
  Child<Button> m_objButtonRestartLevel{this, "restart_button"};
  Child<Button> m_objButtonMainMenu{this, "quit_button"};
  Child<Button> m_objButtonCommandList{this, "command_list_button"};
  Child<Button> m_objBackButton{this, "back_button"};
  Child<ScrollList> m_objCommandListScroll{this, "command_list_scroll"};
};

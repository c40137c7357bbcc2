#pragma once
#include "engine/ui/controls/button.h"
#include "engine/ui/controls/scroll_list.h"
#include "engine/ui/label.h"
#include "game/menu/i_screen.h"
#include "game/menu/popup_message_screen.h"

class InGameController;

/// The pages of the pause menu.
NAMED_ENUM(ePauseSubMenuTypes, PAUSE_MENU, BUTTON_CONFIG, COMMAND_LIST, SOUND_SETTING)

/// Holds the fight while it is shown: the player goes on, begins anew, gives up, looks up the moves, or changes the
/// controls and the volumes.
class PauseMenuScreen final : public PopupMessageScreen, public IScreen {
 public:
  void ShowScreen(int index, int subIndex) override;
  void HideScreen() override;
  std::string GetBackScreenName() override { return ""; }
  bool IsShown() const { return object->IsActive(); }
  /// The back key: from a page to the menu, from there back to the fight.
  void GoBack();

  void Start() override;
  void Update() override;

 private:
  void ShowPage(ePauseSubMenuTypes page);
  void PageClicked(ePauseSubMenuTypes page);
  void BackButtonClicked(Control&);
  void ResumeLevel(Control&);
  void ReloadLevel(Control&);
  void CallbackQuitBtnClicked(Control&);
  void GiveUp();
  void PlanReminders();

  ePauseSubMenuTypes curPauseSubMenuType = ePauseSubMenuTypes::PAUSE_MENU;
  bool m_lacksEnergy = false;  // for a restart

  Ref<InGameController> m_objInGameControllerHandle;
  Child<Label> m_objPopupHeader{this, "heading"};
  Child<Button> m_objButtonResume{this, "resume_button"};
  Child<Button> m_objButtonRestartLevel{this, "restart_button"};
  Child<Button> m_objButtonMainMenu{this, "quit_button"};
  Child<Button> m_objBackButton{this, "back_button"};
  Child<ScrollList> m_objCommandListScroll{this, "command_list_scroll"};
};

#pragma once
#include "engine/ui/controls/button.h"
#include "engine/ui/label.h"
#include "game/menu/base_screen.h"
#include "game/menu/i_screen.h"

/// A window over a fight that tells which key does what. The fight stands still behind it, and a countdown begins it
/// again.
class GameControllerHelpScreen final : public BaseScreen, public IScreen {
 public:
  void ShowScreen(int index, int subIndex) override;
  /// Without a countdown.
  void HideScreen() override;
  bool IsShown() const { return object->IsActive() && m_transGCHelpPopUp->IsActive(); }
  void Close();

  void Start() override;

 private:
  void CallBackCloseButtonClicked(Control&) { Close(); }

  Child<Object> m_transGCHelpPopUp{this, "gcHelpPopUpScreen"};
  Child<Button> m_objPopUpCloseBtn{this, "popup_close_btn"};
  Child<Label> m_objtxtGCHelpHeader{this, "gc_help_header"};
};

#pragma once
#include "engine/ui/controls/button.h"
#include "engine/ui/label.h"
#include "game/menu/base_screen.h"
#include "game/menu/i_screen.h"

/// Welcomes a player whose save has just come from the server. His button makes the menu anew, for the screens still
/// show what was there before.
class PVP_Welcomeback_PopUp final : public BaseScreen, public IScreen {
 public:
  void ShowScreen(int index, int subIndex) override;
  void HideScreen() override { object->SetActive(false); }
  void HandleBackKey() { OnWelcomeButton(); }

  /// As the button does, when what the player has missed to download is there.
  static void GoOn();

  void Start() override;

 private:
  void OnWelcomeButton();

  Child<Label> m_objWelcomeHeaderText{this, "welcomeback_text"};
  Child<Button> m_objWelcomeBtn{this, "welome_button"};
};

#pragma once
#include "engine/ui/controls/button.h"
#include "engine/ui/label.h"
#include "game/menu/base_screen.h"
#include "game/menu/i_screen.h"

/// The popup for a player whose device or social network has an account already: he gets its progress back, begins a
/// new one, or goes on without.
class PVPReturningUser final : public BaseScreen, public IScreen {
 public:
  void ShowScreen(int index, int subIndex) override;
  void HideScreen() override { object->SetActive(false); }
  void HandleBackKey();

  void Start() override;

 private:
  static void CreateNew();
  static void Skip();

  Child<Button> m_objLoadProfileBtn{this, "loadprofile_button"};
  Child<Button> m_objCreateNewBtn{this, "newprofile_button"};
  Child<Button> m_objSkipBtn{this, "skip_button"};
  Child<Object> m_skipSection{this, "skip_section"};
  Child<Label> m_LoadProfileBtnText{this, "loadprofile_button_text"};
  Child<Label> m_textGoldCoins{this, "gold_count"};
  Child<Label> m_textSilverCoins{this, "silver_count"};
};

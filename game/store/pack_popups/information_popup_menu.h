#pragma once
#include "engine/ui/controls/button.h"
#include "game/menu/i_screen.h"
#include "game/menu/pop_up_base.h"
#include "game/store/pack_popups/pack_information.h"

/// Lets players look into a pack that a popup of the menus sells: one of the starter packs, whose place in the tier it
/// gets, or the featured pack. When it closes, that popup is back. `UpperMenu::OriginatedFromStarterPack` tells which.
class InformationPopupMenu final : public PopUpBase, public IScreen {
 public:
  void ShowPopup(ePopupType /*type*/, int place, int /*subIndex*/) override { ShowScreen(place, 0); }
  void ShowScreen(int place, int subIndex) override;
  void HideScreen() override { object->SetActive(false); }
  void HandleBackKey();

  void Start() override;

 private:
  Child<PackInformation> information{this, "information"};
  Child<Button> m_objCloseButton{this, "popup_close_btn"};
};

#pragma once
#include "engine/ui/controls/button.h"
#include "game/menu/popup_type.h"
#include "game/store/pack_popups/pack_information.h"
#include "game/store/pack_popups/store_popup.h"

/// Lets players look into a pack of the store before they buy it: boosts, starter packs and custom packs.
class InformationPopupNew final : public StorePopup<ePopupType::INFO_POPUP_STARTERPACK_STORE> {
 public:
  void ShowScreen(int place, int section) override;
  void Created() override;

 private:
  Child<PackInformation> information{this, "information"};
  Child<Button> m_objCloseButton{this, "popup_close_btn"};
};

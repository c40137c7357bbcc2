#pragma once
#include "game/menu/i_screen.h"
#include "game/menu/popup_message_screen.h"
#include "game/tagteam/popups/discount_tag.h"

/// After a lost fight of the teams: boosts of all kinds for the player's cards, together and for less.
class TagMixBoostPopup final : public PopupMessageScreen, public IScreen {
 public:
  void ShowScreen(int index, int subIndex) override;
  void HideScreen() override { object->SetActive(false); }

  void Start() override;

 private:
  void CallbackEquipAllBtnClicked();

  Child<DiscountTag> pricing_section{this, "pricing_section"};
};

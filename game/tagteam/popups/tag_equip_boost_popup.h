#pragma once
#include "engine/ui/controls/button.h"
#include "game/menu/i_screen.h"
#include "game/menu/popup_message_screen.h"
#include "game/tagteam/popups/discount_tag.h"
#include "game/tagteam/tag_boost_sale.h"

/// On the way to a fight of the teams: a boost for each of the player's empty slots, one by one or all for less.
class TagEquipBoostPopup final : public PopupMessageScreen, public IScreen {
 public:
  void ShowScreen(int index, int subIndex) override;
  void HideScreen() override { object->SetActive(false); }

  void Start() override;

 private:
  Object& CardOf(int slot) const { return robot_section->Need(fmt::format("player_{}", slot)); }
  void ShowOffers();
  void ShowSlot(int slot);
  void CallbackEquipBtnClicked(int slot);
  void CallbackEquipAllBtnClicked();
  void ShowPurchase();

  TagBoostSale m_sale;

  Child<Object> robot_section{this, "robot_section"};
  Child<DiscountTag> pricing_section{this, "pricing_section"};
  Child<Button> equip_all_btn{this, "equip_all_btn"};
};

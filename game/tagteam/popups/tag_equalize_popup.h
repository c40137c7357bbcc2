#pragma once
#include "engine/ui/controls/button.h"
#include "game/menu/i_screen.h"
#include "game/menu/popup_message_screen.h"
#include "game/tagteam/popups/discount_tag.h"

/// On the way to a fight of the teams: makes robots that are weaker than their opponents as strong, for cash. All ways
/// out but a want of cash lead into the fight.
class TagEqualizePopup final : public PopupMessageScreen, public IScreen {
 public:
  void ShowScreen(int index, int subIndex) override;
  void HideScreen() override { object->SetActive(false); }
  void HandleBackKey();

  void Start() override;

 private:
  Object& CardOf(size_t place) const { return robot_section->Need(fmt::format("player_{}", place)); }
  void ShowRobot(size_t place);
  void ShowPriceOfAll();
  void CallbackEqualizeBtnClicked(size_t place);
  void CallbackEqualizeAllBtnClicked();

  Child<Object> robot_section{this, "robot_section"};
  Child<DiscountTag> pricing_section{this, "pricing_section"};
  Child<Button> equalize_all_btn{this, "equalize_all_btn"};
};

#pragma once
#include "engine/ui/controls/button.h"
#include "engine/ui/image.h"
#include "engine/ui/label.h"
#include "game/menu/i_screen.h"

class CRobot;

/// Explains the abilities of a stock robot that has them at all times: one that never changes, or the three that the
/// exclusive robot gains with its leagues. The upgrade screen and the store of stock robots open it.
class ExclusiveRobotAbilityPopup final : public Component, public IScreen {
 public:
  /// Whose abilities it shows; set it before it opens.
  static inline std::string m_sSelRobotName;

  void ShowScreen(int index, int subIndex) override;
  void HideScreen() override { object->SetActive(false); }
  void UpdateScreen() override;

  void Start() override;

 private:
  void ShowExclusive();
  void ShowSpecial();

  Child<Button> popup_close_btn{this, "popup_close_btn"};
  Child<Label> header{this, "ability_popup_header"};
  Child<Label> description{this, "ability_popup_description"};
  Child<Object> ZozavSection{this, "ZozavSection"};
  Child<Object> SpecialAbilitySection{this, "SpecialAbilitySection"};
  Child<Image> icon_img{this, "icon_img"};
  Child<Label> SplAb_text{this, "SplAb_text"};
  Child<Label> SplAb_desc_text{this, "SplAb_desc_text"};
};

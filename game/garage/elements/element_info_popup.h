#pragma once
#include "engine/ui/controls/button.h"
#include "engine/ui/label.h"
#include "game/menu/base_screen.h"
#include "game/menu/i_screen.h"

/// Explains the elements to a player whose robot has none: how to get there, or how they work.
class ElementInfoPopup final : public BaseScreen, public IScreen {
 public:
  void ShowScreen(int index, int subIndex) override;
  void HideScreen() override { object->SetActive(false); }

  void Start() override;

 private:
  Child<Label> element_info_header{this, "element_info_header"};
  Child<Label> element_desc{this, "element_desc"};
  Child<Label> element_info{this, "element_info"};
  Child<Button> popup_close_btn{this, "popup_close_btn"};
};

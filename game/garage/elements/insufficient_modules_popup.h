#pragma once
#include "engine/core/event.h"
#include "engine/ui/controls/button.h"
#include "engine/ui/label.h"
#include "game/menu/base_screen.h"
#include "game/menu/i_screen.h"
#include "game/state/game_enums.h"

/// Sells the modules that the player lacks, just as many, for cash. Whoever opens it says first which and how many.
class InsufficientModulesPopup final : public BaseScreen, public IScreen {
 public:
  static inline eElement m_eElementType = eElement::NONE;
  static inline int m_iInsuffModulesBy = 0;
  static inline Event<> OnModulesPurchaseSuccess;

  void ShowScreen(int index, int subIndex) override;
  void HideScreen() override { object->SetActive(false); }

  void Start() override;

 private:
  void CallbackBuyBtnClicked();

  std::optional<int> m_iConversionCost;  // in cash; nothing: the store has none

  Child<Label> element_icon{this, "element_icon"};
  Child<Label> element_modules{this, "element_modules"};
  Child<Label> quantity_text{this, "quantity_text"};
  Child<Button> buy_button{this, "buy_button"};
  Child<Button> popup_close_btn{this, "popup_close_btn"};
};

#pragma once
#include <array>

#include "engine/ui/controls/button.h"
#include "engine/ui/controls/toggle.h"
#include "engine/ui/label.h"
#include "game/menu/base_screen.h"
#include "game/menu/i_screen.h"
#include "game/state/game_enums.h"

/// Changes the element of the robot that the player builds: he chooses one of the other three and pays with its
/// modules.
class ElementConversionPopup final : public BaseScreen, public IScreen {
 public:
  static inline bool bIsConversionPopupActive = false;

  void ShowScreen(int index, int subIndex) override;
  void HideScreen() override;

  void Created() override;
  void Start() override;
  void Enabled() override;
  void Disabled() override;

 private:
  struct Choice {
    eElement element = eElement::NONE;
    Ref<Toggle> button;
  };

  void UpdateElementInfo();
  void UpdateCost();
  void CallbackConvertBtnClicked();
  void OnModulesPurchaseSuccessful();

  std::array<Choice, 3> m_choices;
  eElement eSelElement = eElement::NONE;

  Child<Label> deficit_txt{this, "deficit"};
  Child<Button> convert_btn{this, "convert_btn"};
  Child<Button> popup_close_btn{this, "popup_close_btn"};
};

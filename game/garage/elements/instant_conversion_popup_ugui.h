#pragma once
#include <array>

#include "engine/ui/controls/button.h"
#include "engine/ui/label.h"
#include "game/garage/elements/element_conversion.h"
#include "game/garage/parts/part_key.h"
#include "game/menu/i_screen.h"
#include "game/menu/popup_message_screen.h"

/// Makes the selected robot elemental at once, so that it may enter a challenge that wants an element. It shows the
/// robot part by part, as it is and as it will be. The challenge says first what it wants.
class InstantConversionPopup_UGUI : public PopupMessageScreen, public IScreen {
 public:
  static inline eElement m_eSelElement = eElement::NONE;
  static inline bool isAnyElementWanted = false;  ///< else the one above
  static inline std::string challenge;            ///< with its fight, as events name it: "RC3_CH2_1"
  /// The robot has its element.
  static inline Event<> OnConverted;

  void ShowScreen(int index, int subIndex) override;
  void HideScreen() override { object->SetActive(false); }
  void UpdateScreen() override;

  void Start() override;

 private:
  void CallbackElementSelected(eElement element);
  void UpdatePartsInfo();
  void UpdateRPSInfo();
  void CallbackConvertBtnClicked();

  Child<Label> m_txtHeaderText{this, "m_txtHeaderText"};
  Child<Label> m_txtConvertTo{this, "m_txtConvertTo"};
  Child<Label> m_txtConversionDesc{this, "m_txtConversionDesc"};
  Child<Object> m_playerSide{this, "player"};
  Child<Object> m_projectedSide{this, "projected"};
  Child<Object> m_transRPSBG{this, "m_transRPSBG"};
  Child<Object> m_elements{this, "elements"};
  Child<Button> m_btnClose{this, "m_btnClose"};
  Child<Button> m_btnConvert{this, "m_btnConvert"};
  Child<Label> m_btnConvert_txt{this, "m_btnConvert_txt"};
};

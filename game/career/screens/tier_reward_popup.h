#pragma once
#include "engine/ui/controls/button.h"
#include "engine/ui/label.h"
#include "game/menu/pop_up_base.h"

/// Congratulates the player on the home screen when he has cleared a tier of the tournament, or all of them, and leads
/// him to what has opened. It pays nothing.
class TierRewardPopup final : public PopUpBase {
 public:
  void ShowPopup(ePopupType, int, int) override { ShowPopUp(); }
  void ShowPopUp();
  void HideScreen() { object->SetActive(false); }
  /// Also the back key.
  void CallBackOk();

  void Start() override;

 private:
  Child<Object> m_HandlerImg{this, "thumbnail"};
  Child<Label> m_objPopupHeaderText{this, "popup_header_text"};
  Child<Label> m_objPopupMsgText{this, "popup_msg_text"};
  Child<Button> m_objOkButton{this, "ok_button"};
};

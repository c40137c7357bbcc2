#pragma once
#include <string>

#include "engine/ui/controls/button.h"
#include "engine/ui/image.h"
#include "engine/ui/label.h"
#include "game/menu/i_screen.h"
#include "game/menu/pop_up_base.h"

/// Shows the gift of a reminder by which the player came back, after he has got it. On the home screen it waits in the
/// queue for its turn.
class LocalPushRewardPopUp final : public PopUpBase, public IScreen {
 public:
  /// What the reminder said, for the next showing.
  void SetPayloadRewardStr(const std::string& str) { m_PayloadStr = str; }

  void ShowPopup(ePopupType type, int index, int subIndex) override;
  void ShowScreen(int index, int subIndex) override;
  void HideScreen() override;
  std::string GetBackScreenName() override { return {}; }
  int GetIndex() override { return m_iIndex; }
  int GetSubIndex() override { return m_iSubIndex; }
  /// The buttons, and the back key.
  void CallBackOk();

  void Start() override;

 private:
  void ShowReward();

  std::string m_PayloadStr;
  static inline int m_iIndex = 0, m_iSubIndex = 0;
  Child<Button> m_CloseButton{this, "popup_close_btn"};
  Child<Button> m_OkButton{this, "ok_button"};
  Child<Label> m_HeaderText{this, "popup_header_text"};
  Child<Label> m_Big1{this, "big_msg1"};
  Child<Label> m_Smalltext{this, "small_msg"};
  Child<Label> m_Big2{this, "big_msg2"};
  Child<Label> m_Qtytext{this, "qty_txt"};
  Child<Image> m_part_img{this, "part_img"};
  Child<Image> m_nonpart_img{this, "nonpart_img"};
};

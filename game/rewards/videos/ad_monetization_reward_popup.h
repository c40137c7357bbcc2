#pragma once
#include "engine/ui/controls/button.h"
#include "engine/ui/image.h"
#include "engine/ui/label.h"
#include "game/menu/i_screen.h"
#include "game/menu/popup_message_screen.h"

/// Shows what a watched video has brought, `UpperOffers::m_currAdmoneInfo`, and then lets the player go on to where the
/// video was offered: into his fight, or from its result.
class AdMonetizationRewardPopup final : public PopupMessageScreen, public IScreen {
 public:
  // ---- As a screen ----
  void ShowScreen(int index, int subIndex) override;
  void HideScreen() override { object->SetActive(false); }
  void UpdateScreen() override;

  /// Also the back key.
  void CallbackContinueBtnClicked();

  void Start() override;

 private:
  Child<Button> m_btnContinue{this, "continue_btn"};
  Child<Label> m_txtContinue{this, "continue_txt"};
  Child<Image> m_btnReward{this, "reward_card"};
  Child<Label> m_txtRewardType{this, "reward_type"};
  Child<Label> m_txtRewardQty{this, "reward_quantity"};
  Child<Object> m_txtAccessReward{this, "access_reward_txt"};
};

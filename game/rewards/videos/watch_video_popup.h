#pragma once
#include "engine/ui/controls/button.h"
#include "engine/ui/image.h"
#include "engine/ui/label.h"
#include "game/menu/i_screen.h"
#include "game/menu/popup_message_screen.h"

/// Offers the reward of `UpperOffers::m_currAdmoneInfo` for a video, on the way into a fight or on from its result. The
/// player watches it or declines, and then goes on. The menu and the team mode have one each.
class WatchVideoPopup final : public PopupMessageScreen, public IScreen {
 public:
  // ---- As a screen. Without an offer it closes at once ----
  void ShowScreen(int index, int subIndex) override;
  void HideScreen() override { object->SetActive(false); }
  void UpdateScreen() override;

  /// The player's money has changed.
  void UpdateUserdataOnPopup();
  /// Also the back key.
  void CallbackNoThanksBtnClicked();

  void Start() override;

 private:
  void CallbackWatchVideoBtnClicked();

  Child<Button> m_btnWatchVideo{this, "watch_video_btn"};
  Child<Button> m_btnNoThanks{this, "no_thanks_btn"};
  Child<Image> m_btnReward{this, "reward_card"};
  Child<Label> m_txtEarnReward{this, "ad_earnrewards_text"};
  Child<Label> m_txtRewardType{this, "reward_type"};
  Child<Label> m_txtRewardQty{this, "reward_quantity"};
  // Coins of the fight that would become cash.
  Child<Object> m_tranConversion{this, "conversion"};
  Child<Label> m_txtYouWonAmt{this, "you_won_amt"};
  Child<Label> m_txtConvertIntoAmt{this, "convert_into_amt"};
  Child<Label> m_txtCurrSilverBal{this, "curr_silver_amt"};
  Child<Label> m_txtCurrGoldBal{this, "curr_gold_amt"};
};

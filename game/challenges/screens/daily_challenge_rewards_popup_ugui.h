#pragma once
#include "engine/ui/controls/button.h"
#include "game/challenges/daily_challenge.h"
#include "game/menu/i_screen.h"
#include "game/menu/popup_message_screen.h"
#include "game/rewards/reward_list.h"

/// Tells the player of a milestone of the daily challenge that he has reached, and what he has got for it. After a
/// fight that reached several it opens once for each. Then the banner with the points slides in, which it would cover.
class DailyChallenge_RewardsPopUp_UGUI : public PopupMessageScreen, public IScreen {
 public:
  void ShowScreen(int index, int subIndex) override;
  void HideScreen() override;
  void HandleBackKey();

  void Start() override;

 private:
  Child<RewardList> m_scrollList{this, "m_scrollList"};
  Child<Button> m_OkButton{this, "m_OkButton"};
  Child<Button> m_CloseBtn{this, "m_CloseBtn"};
};

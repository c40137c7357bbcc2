#pragma once
#include <string>

#include "engine/core/routine.h"
#include "engine/ui/controls/button.h"
#include "engine/ui/label.h"
#include "game/menu/popup_message_screen.h"
#include "game/rewards/reward_list.h"

class IGameController;

/// Shows what the player got from one or more reward boxes, after it was given. The menu, the live events and the
/// leagues have one each: they add the boxes, and open it as their popup REWARDBOX_POPUP. From below this folder
/// `UpperMenu::ShowRewardBox` does both.
class RewardBoxPopup final : public PopupMessageScreen {
 public:
  // ---- For the next showing ----
  /// With `prioritise` robots and parts come first.
  void ParseRewardBoxes(const RewardBox& box, bool prioritise);
  bool m_bShowAnim = false;  ///< a box opens first
  std::string customStr;     ///< the number of the milestone that live events and leagues speak of
  /// The keys of the texts in the menu begin with it.
  std::string texts = kTexts;
  static constexpr const char* kTexts = "reward_box";

  void ShowPopUp();
  void HideScreen();
  /// The button, and the back key.
  void CallBackOk();

  void Start() override;

 private:
  void ShowTexts();
  Routine OpenBox();
  void SpawnVfx();

  Child<Object> PopUpwindow{this, "PopUpwindow"};
  Child<Label> m_rewardHeader{this, "reward_header_text"};
  Child<Label> m_rewardSubHeader{this, "reward_sub_header"};
  Child<Label> m_rewardMsgFooter{this, "reward_msg_footer"};
  Child<RewardList> m_scrollList{this, "Scrollist"};
  Child<Button> m_OkButton{this, "ok_btn"};
  Child<Button> m_CloseBtn{this, "popup_close_btn"};
  Child<Object> VFX_Animation{this, "VFX_Animation"};
  Child<Object> box{this, "box"};
  Child<Object> spawn_vfx{this, "spawn_vfx"};
  bool m_isByType = false;
};

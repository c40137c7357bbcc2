#pragma once
#include "engine/ui/controls/button.h"
#include "engine/ui/label.h"
#include "game/menu/i_screen.h"
#include "game/menu/popup_message_screen.h"
#include "game/rewards/reward_list.h"

/// What was in the reward boxes that a checkpoint has opened, what is in one that waits on the map, or how many the
/// player has won since the last checkpoint and where they open. The screens of the teams open it by the calls below.
class TagRewardsPopup final : public PopupMessageScreen, public IScreen {
 public:
  void ShowEarned(const std::vector<RewardBox>& boxes);
  void ShowMilestone(const RewardBox& box);
  void ShowWaiting();

  // ---- For the controller ----
  void ShowScreen(int index, int subIndex) override;
  void HideScreen() override { object->SetActive(false); }

  void Start() override;

 private:
  enum class Topic { Earned, Milestone, Waiting };
  void Open(Topic topic);
  void ShowItems();
  void ShowSummary();

  Topic m_popupType = Topic::Waiting;

  Child<Label> reward_header_text{this, "reward_header_text"};
  Child<Label> reward_sub_header{this, "reward_sub_header"};
  Child<Object> item_list{this, "item_list"};
  Child<RewardList> Scrollist{this, "Scrollist"};
  Child<Object> chest_summary{this, "chest_summary"};
  Child<Label> reward_msg1{this, "reward_msg1"};
  Child<Label> reward_msg2{this, "reward_msg2"};
  Child<Label> reward_msg3{this, "reward_msg3"};
};

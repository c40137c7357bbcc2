#pragma once
#include "engine/core/routine.h"
#include "engine/ui/controls/button.h"
#include "engine/ui/controls/scroll_list.h"
#include "engine/ui/label.h"
#include "game/menu/base_screen.h"
#include "game/menu/i_screen.h"

/// The result of a fight of the teams, which `TagResult` has settled in the arena: both teams, the player's coins, and
/// how he goes on: to the next fight, or from a checkpoint to the map.
class TagResultScreen final : public BaseScreen, public IScreen {
 public:
  void ShowScreen(int index, int subIndex) override;
  void HideScreen() override { object->SetActive(false); }
  /// On, also for the back key.
  void CallbackNextBtnClicked();

  void Start() override;
  void LateUpdate() override;

 private:
  void ShowResult();
  void ShowTeams();
  void ShowBench();
  /// What is seen only once for a fight.
  void Celebrate();
  Routine ShowWinnings();
  void PlayRewardAnimation();
  Routine ShowMixBoostPopup();

  Child<Object> player_section{this, "player_section"};
  Child<Object> opponent_section{this, "opponent_section"};
  Child<Object> checkpoint_bg{this, "checkpoint_bg"};
  Child<Label> checkpoint_txt{this, "checkpoint_txt"};
  Child<Label> result_bg{this, "result_bg"};
  Child<Label> lost_text{this, "lost_text"};
  Child<Object> reward_bg{this, "reward_bg"};
  Child<Label> reward_quantity{this, "reward_quantity"};
  Child<Object> reward_coins{this, "reward_coins"};
  Child<Object> coinPtr{this, "coinPtr"};
  Child<Object> scrollFrame{this, "scrollFrame"};
  Child<ScrollList> roster_robot_list{this, "roster_robot_list"};
  Child<Button> milestone_reward_box{this, "milestone_reward_box"};
  Child<Label> count_txt{this, "count_txt"};
  Child<Button> cta_btn{this, "cta_btn"};
};

#pragma once
#include <array>

#include "engine/ui/controls/button.h"
#include "engine/ui/controls/scroll_list.h"
#include "engine/ui/controls/taps.h"
#include "engine/ui/controls/toggle.h"
#include "engine/ui/label.h"
#include "game/career/ad_monetization_info.h"
#include "game/career/screens/difficulty_dial.h"
#include "game/menu/base_screen.h"
#include "game/menu/i_screen.h"
#include "game/tagteam/popups/tag_ad_monetization.h"

/// Before a fight of the teams: who fights whom, how hard it will be and what it brings. The player changes his team
/// here, fits boosts and gets help for wounded robots; "Fight" leads into the arena.
class TagPrefightScreen final : public BaseScreen, public IScreen {
 public:
  // ---- As a screen ----
  void ShowScreen(int index, int subIndex) override;
  void HideScreen() override { object->SetActive(false); }
  void UpdateScreen() override;
  void HandleBackKey();
  void PopUpClosed(int popup);
  /// The player has got boosts or spent money in a popup that stays open.
  void ShowPurchases();

  /// Into the arena, also for popups on the way there. Nothing on this screen reacts any more.
  void LoadTagMode();

  // ---- The video before the fight, for the popups around it ----
  /// "Watch_Video" or "Skip".
  void SendVideoAnswer(std::string answer);
  void AddFreeBuffReward();
  void NavigateToFightAfterAdReward() { LoadTagMode(); }

  void Start() override;
  void LateUpdate() override;

 private:
  // ---- What it shows ----
  void ShowRobots();
  void ShowBench();
  void ShowRating();
  void UpdatePlayerBuffSection();
  void UpdateOppBuffSection();
  void ShowHealing();
  void SetInfoSection(bool isShown);
  /// Answers whether it was open.
  bool CloseAdPanel();

  // ---- The player's team ----
  /// One of the bench takes the place of the chosen one in the team.
  void Swap(size_t benchPlace);
  void OnEditRobotBtnPressed();

  // ---- On the way to the fight ----
  void CallbackFightBtnClicked();
  void EnableDisableFreeVideoBtn();
  /// Also puts it on offer.
  bool IsAdmonetizationEnabled(eButtonMode button);
  void CallbackVideoPlayBtnClicked();

  static constexpr size_t kNobody = static_cast<size_t>(-1);
  size_t m_iSelPlayingRobot = kNobody;    // place in the team
  std::array<TapBlock, 2> m_untouchable;  // while the arena loads

  Child<Object> m_transPlayerSection{this, "player_section"};
  Child<Object> m_transOppSection{this, "opponent_section"};
  Child<Object> m_transPlayerBuffSection{this, "player_boosts"};
  Child<Object> m_transOppBuffSection{this, "opponent_boosts"};
  Child<Object> m_transCheckpointSection{this, "checkpoint_bg"};
  Child<Label> m_CheckpointTxt{this, "checkpoint_txt"};
  Child<Label> m_FightDescTxt{this, "fight_desc_txt"};
  Child<DifficultyDial> speedo_meter_bar{this, "speedo_meter_bar"};
  Child<Label> m_ReqRatingTxt{this, "required_rating_txt"};
  Child<Object> reward_bg{this, "reward_bg"};
  Child<Label> m_RewardQuantityTxt{this, "reward_quantity"};
  Child<Button> m_milestone_reward_box{this, "milestone_reward_box"};
  Child<Label> m_RewardCntTxt{this, "count_txt"};
  Child<Object> scrollFrame{this, "scrollFrame"};
  Child<ScrollList> m_listRosterRobots{this, "roster_robot_list"};
  Child<Button> m_EditTeamButton{this, "edit_roster"};
  Child<Button> m_openAdMonetization{this, "ad_button"};
  Child<TagAdMonetization> m_objTagAdMonetization{this, "ad_section"};
  Child<Button> m_openPaidHealth{this, "paid_health_button"};
  Child<Button> m_rps_info_button{this, "element_icon"};
  Child<Button> m_objPlayVideoBtn{this, "playvideo"};
  Child<Button> m_btnFight{this, "fight_btn"};
  Child<Toggle> m_btnInfo{this, "Info_button"};
  Child<Button> info_section{this, "info_section"};
};

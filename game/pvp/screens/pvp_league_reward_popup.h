#pragma once
#include "engine/ui/controls/button.h"
#include "engine/ui/label.h"
#include "game/menu/popup_message_screen.h"
#include "game/pvp/league_view.h"
#include "game/pvp/screens/league_timer.h"

/// The tabs, as analytics know them.
NAMED_ENUM(ePopupTabs, LEADERBOARD_TAB, RANK_REWARD_TAB, MILESTONE_REWARD_TAB, DAILY_REWARD_TAB)

/// What a league pays, and how the player stands in it: its ranking, and its rewards for places, milestones and days.
/// The list of leagues, the line-up and the result of a series have a button for it; `AsyncController` fetches the
/// ranking first and then opens it.
class PvPLeagueRewardPopup final : public PopupMessageScreen {
 public:
  /// Also pays the reward of yesterday, if it is still due.
  void ShowPopUp();
  void HideScreen() { object->SetActive(false); }

  void Start() override;

 private:
  void DisplayPopupType(ePopupTabs tab);

  LeagueView m_view;
  Child<Label> league_name{this, "league_name"};
  Child<LeagueTimer> league_info{this, "league_info"};
  Child<Button> m_CloseBtn{this, "popup_close_btn"};
};

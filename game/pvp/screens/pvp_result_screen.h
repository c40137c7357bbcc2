#pragma once
#include "engine/ui/controls/button.h"
#include "engine/ui/label.h"
#include "game/arena/result/series_panel.h"
#include "game/arena/result/series_robot_card.h"
#include "game/menu/base_screen.h"
#include "game/menu/i_screen.h"
#include "game/pvp/screens/league_standing.h"

/// The result of a series of the leagues, which `PvPResult` has settled in the arena: its fights, what they brought,
/// and how the player stands now. For a video he gets more steel. `AsyncController` tells it how his report went.
class PVPResultScreen final : public BaseScreen, public IScreen {
 public:
  void ShowScreen(int index, int subIndex) override;
  void HideScreen() override { object->SetActive(false); }
  /// On to the next series.
  void HandleBackKey();
  /// The backend has counted the series.
  void ShowMileStoneReward();
  /// It hasn't, and could be asked again.
  void ShowSessionDataOffLinePopUp();
  /// The player has seen the video.
  void AddRewards();

  void Start() override;

 private:
  void ShowFights();
  void ShowResult();
  void ShowVideoOffer();
  void CallbackNextBtnClicked();
  void CallbackWatchVideoBtnClicked();

  Child<LeagueStanding> league_standing{this, "league_standing"};
  Child<SeriesPanel> fights{this, "fights"};
  Child<Object> duel{this, "duel"};  // in its place where a series is one fight
  Child<SeriesRobotCard> player_robot{this, "player_robot"};
  Child<SeriesRobotCard> opponent_robot{this, "opponent_robot"};
  Child<Object> pvp_result_bg{this, "pvp_result_bg"};
  Child<Label> pvp_result{this, "pvp_result"};
  Child<Object> perfection_points{this, "perfection_points"};
  Child<Label> perfection_points_value{this, "perfection_points_value"};
  Child<Label> total_points_value{this, "total_points_value"};
  Child<Button> view_reward_button{this, "view_reward_button"};
  Child<Button> watch_video_btn{this, "watch_video_btn"};
  Child<Label> bonus_value{this, "bonus_value"};
  Child<Button> next_btn{this, "next_btn"};
};

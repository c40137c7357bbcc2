#pragma once
#include "engine/core/routine.h"
#include "engine/ui/controls/button.h"
#include "engine/ui/controls/scroll_list.h"
#include "engine/ui/controls/toggle.h"
#include "engine/ui/label.h"
#include "game/menu/base_screen.h"
#include "game/menu/i_screen.h"
#include "game/tagteam/screens/pan_camera_controller.h"
#include "game/tagteam/screens/tag_map.h"

/// The map of the chosen ladder: the player begins his next fight here, or fights a passed checkpoint again. The robots
/// of the roster wait below it while they heal; he can take one to the garage from here.
class TagMapScreen final : public BaseScreen, public IScreen {
 public:
  void ShowScreen(int index, int subIndex) override;
  void HideScreen() override { object->SetActive(false); }
  void HandleBackKey();
  /// Once for all time, and not over another popup: also when one has closed.
  void TellOfReplays();

  void Start() override;
  void Update() override;
  void LateUpdate() override;

 private:
  void ShowMap();
  void CreateBenchRobotList();
  void SetInfoSection(bool isShown);

  // ---- Fights ----
  void MapButtonClicked(int fight);
  void OfferReplay(int fight);
  void GoToPrefightScreen();

  // ---- Reward boxes ----
  /// Those that the last checkpoint has opened.
  Routine ShowReward();
  /// What a milestone holds.
  void ShowRewardAhead(int fight);

  // ---- Ways out ----
  void UpgradeEditpBtnPress(bool isUpgrade);
  void GoToGarage(bool isUpgrade);

  std::string selectedRobot;

  Child<PanCameraController> m_objPanCamController{this, "pan_camera"};
  Child<TagMap> MapScroller{this, "MapScroller"};
  Child<ScrollList> m_listRosterRobots{this, "roster_robot_list"};
  Child<Button> m_objupgradebtn{this, "upgrade_btn"};
  Child<Button> m_objeditbtn{this, "edit_btn"};
  Child<Button> m_milestone_reward_box{this, "milestone_reward_box"};
  Child<Label> reward_count_txt{this, "count_txt"};
  Child<Label> fight_no_text{this, "fight_no_text"};
  Child<Toggle> m_btnInfo{this, "Info_button"};
  Child<Button> info_section{this, "info_section"};
};

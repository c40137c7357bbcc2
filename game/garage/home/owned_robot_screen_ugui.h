#pragma once
#include "engine/ui/controls/button.h"
#include "engine/ui/controls/scroll_list.h"
#include "engine/ui/label.h"
#include "game/menu/named_panel.h"

/// The garage's home screen: the equipped robot, all others that the player owns, and the ways to whatever changes
/// them. The steps of the first tutorial that belong to the garage run here.
class OwnedRobotScreen_UGUI : public NamedPanel<eUGUIScreenPanels::OwnedRobotPanel> {
 public:
  // ---- As a screen ----
  void ShowScreen(int, int) override { ShowPanel(); }
  void ShowPanel() override;
  void UpdateScreen() override;
  bool OnBackButtonPressed() override;
  std::string GetBackScreenName() override;
  virtual void HandleBackKey();
  /// The back key during the tutorial.
  void ShowExitConfirmation();

  /// Name and rank, after the robot has changed or another one was equipped.
  virtual void UpdateRobotInfo();
  /// The store's offers, after one was bought or has ended.
  virtual void UpdateStarterPackDetails();

  void Created() override;
  void Enabled() override;
  void Start() override;
  void LateUpdate() override;

 protected:
  virtual void CreateRobotOwnedScrollList();
  void InfoOnOffClicked(Control& button);

  Child<ScrollList> OwnedRobotScrollView{this, "OwnedRobotScrollView"};
  Child<Object> StarterPackDealsButton{this, "StarterPackDealsButton"};
  Child<Button> m_btnInfo_on{this, "m_btnInfo_on"};

 private:
  // ---- Buttons, see owned_robot_screen_buttons.cpp ----
  void OnCareerModeButtonClicked(Control&);
  void OnUgradeModeButtonClicked(Control&);
  void OnEditModeButtonClicked(Control&);
  void OnCraftModeButtonClicked(Control&);
  void OnRecordEditNameBtnPressed(Control&);
  void OnLegendRobotBtnPressed(Control&);
  void OnCustomRobotBtnPressed(Control&);
  void OnAnnouncementTagClicked(Control&);

  // ---- Explanations and tutorial, see owned_robot_screen_tutorial.cpp ----
  void SetInfoSection(bool isOpen);
  void CallbackOverlayBGClicked(Control&);
  void ShowTutorial();
  /// The player is to tap that button. With a text, nothing else can be tapped.
  void ShowTutorialScene(Object* button, Object* arrow, const char* text);

  Child<Label> m_RobotName{this, "m_RobotName"};
  Child<Label> m_RobotRank{this, "m_RobotRank"};
  Child<Button> m_RecordEditNameButton{this, "m_RecordEditNameButton"};
  Child<Object> m_PeronalisationBadge{this, "m_PeronalisationBadge"};

  Child<Button> MapButton{this, "MapButton"};
  Child<Button> UpgradeButton{this, "UpgradeButton"};
  Child<Button> EditRobotButton{this, "EditRobotButton"};
  Child<Button> CraftRobotButton{this, "CraftRobotButton"};
  Child<Object> m_btnCraftingLock{this, "m_btnCraftingLock"};
  Child<Button> m_LegendRobotButton{this, "m_LegendRobotButton"};
  Child<Button> m_CustomRobotButton{this, "m_CustomRobotButton"};
  Child<Button> AnnouncementButton{this, "AnnouncementButton"};

  Child<Object> m_infoButtons{this, "m_infoButtons"};
  Child<Button> m_btnInfo_off{this, "m_btnInfo_off"};
  Child<Button> cm_InfoSection_overlay{this, "cm_InfoSection_overlay"};

  Child<Object> m_TutOverlay{this, "m_TutOverlay"};
  Child<Object> m_transNarrator{this, "m_transNarrator"};
  Child<Label> m_TutorialText{this, "m_TutorialText"};
  Child<Object> m_newown_nav_map_arrow{this, "m_newown_nav_map_arrow"};
  Child<Object> m_transInfoArrow{this, "m_transInfoArrow"};
};

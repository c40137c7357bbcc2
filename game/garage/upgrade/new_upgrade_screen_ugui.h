#pragma once
#include <array>
#include <optional>

#include "engine/ui/controls/taps.h"
#include "game/garage/upgrade/element_choice.h"
#include "game/garage/upgrade/full_upgrade_panel.h"
#include "game/garage/upgrade/robot_skills.h"
#include "game/garage/upgrade/upgrade_panel.h"
#include "game/menu/named_panel.h"

class PlayerRobotInfo;

/// The garage screen on which the player makes the selected robot stronger: a built robot part by part, a stock robot
/// as a whole. The garage, the screen before a fight and the one after it lead here. All rules and prices are in
/// `UpgradeItem`; what the item gives and costs shows `UpgradePanel`.
class NewUpgradeScreen_UGUI : public NamedPanel<eUGUIScreenPanels::UpgradeScreenPanel> {
 public:
  /// The part in focus, which stays when the screen closes.
  static inline eBodyPartType selectedPart = eBodyPartType::HEAD;

  // ---- As a screen ----
  void ShowScreen(int index, int subIndex) override;
  void HideScreen() override;
  void UpdateScreen() override;
  void ShowPanel() override { object->SetActive(true); }
  bool OnBackButtonPressed() override;
  std::string GetBackScreenName() override;
  void HandleBackKey();

  /// After the robot or the purse has changed: prices, ranks and the row of parts.
  void RefreshScreen();
  /// The player has seen a video to its end: the stage for which he watched it comes sooner.
  void AddFreeUpgradeReward();

  void Created() override;
  void Start() override;
  void Update() override;
  void LateUpdate() override;

 protected:
  std::optional<UpgradeItem> Item() const;
  void ShowRanks(const UpgradeItem& item);

  // ---- What the earlier menu does in another way ----
  /// A stage was bought at once, or delivered.
  virtual void AfterNewStage();
  virtual void TellOfMissingTokens(const UpgradeItem& item);
  virtual void ReportPurchase(const UpgradeItem& item, eUpgradeWay way, const UpgradePrice& paid, int cashOfStage);
  /// The tutorial explains a text, or waits for a button to be tapped; null: neither.
  virtual void PointAt(const Widget* target);

  std::shared_ptr<PlayerRobotInfo> UpgradeRobot;  // the selected one, from each opening on

  Child<Object> m_header{this, "m_header"};
  Child<Toggle> m_btnInfo{this, "m_btnInfo"};
  Child<Object> byor_info_section{this, "byor_info_section"};
  Child<Object> legend_info_section{this, "legend_info_section"};
  Child<UpgradePanel> m_panel{this, "m_transPartPanel"};
  Child<Button> m_transOverlayBg{this, "m_transOverlayBg"};
  Child<Object> m_transTutorialCommonPopup{this, "m_transTutorialCommonPopup"};

 private:
  /// The one that the whole robot has or gets.
  eElement Element() const;

  // ---- What it shows ----
  void ShowParts();
  void OutlinePart(bool isOutlined) const;
  void CallbackPartSelected(Control& button);
  void CallbackInfoBtnClicked(Control& toggle);
  void ShowWarningPopup();
  void CheckInventoryForUpgrade();

  // ---- Purchases, see new_upgrade_screen_purchases.cpp ----
  void Pay(eUpgradeWay way);
  void ChooseElement(const UpgradeItem& item);
  void AfterPurchase(eUpgradeWay way, const UpgradePrice& paid, int cashOfStage);
  void PlayTransform(const UpgradeItem& item);
  void StopTransformEffect();
  void CallbackVideoPlayBtnClicked();
  void ShowStartTrailEffect();

  // ---- Deliveries, see new_upgrade_screen_deliveries.cpp ----
  void FollowDelivery(eBodyPartType part);

  // ---- The first upgrade, see new_upgrade_screen_tutorial.cpp ----
  void ShowNewUpgradeTutorial();
  void CallbackTapToContinue();
  void GiveMoneyForFirstUpgrade(const UpgradeItem& item);
  void MoveArrow();
  /// False: this purchase is none of the tutorial's.
  bool EndTutorialStep(eUpgradeWay way, const UpgradePrice& paid);

  /// A stage on its way. The player may look at other parts before a video ends.
  struct Delivery {
    std::shared_ptr<PlayerRobotInfo> robot;
    eBodyPartType part = eBodyPartType::HEAD;
  };

  Delivery m_videoReward;  // for the video that runs
  eBodyPartType prevPart = eBodyPartType::HEAD;
  eElement eSelElement = eElement::NONE;  // chosen for the robot's first elemental part
  bool m_FullUpgradePanelActive = false;
  Ref<const Widget> m_pointedAt;          // by the tutorial
  std::array<TapBlock, 2> m_untouchable;  // while a part changes

  Child<Label> m_objRobotName{this, "m_objRobotName"};
  Child<Label> m_objCurrentRank{this, "m_objCurrentRank"};
  Child<Object> m_objIncrementedArrow{this, "m_objIncrementedArrow"};
  Child<Label> m_objProjRank{this, "m_objProjRank"};
  Child<RobotSkills> m_skills{this, "LeftGroupPanel"};
  Child<Object> m_transByorParts{this, "m_transByorParts"};
  Child<FullUpgradePanel> m_fullPanel{this, "m_TransFullUpgradePanel"};
  Child<ElementChoice> m_elements{this, "m_transPartElementalSection"};
  Child<Button> m_btnAnnouncement{this, "m_btnAnnouncement"};

  Child<Label> tut_narrator_text{this, "tut_narrator_text"};
  Child<Object> tap_to_continue{this, "tap_to_continue"};
  Child<Widget> tutorial_arrow{this, "tutorial_arrow"};
};

#pragma once
#include <string>
#include <vector>

#include "engine/ui/controls/scroll_list.h"
#include "game/garage/legend/legend_robot_details.h"
#include "game/menu/named_panel.h"

/// The store of stock robots: the player chooses a league, tries robots in the ring, and buys one or brings his own
/// into a higher league. What he buys is equipped; a robot that he only looked at leaves the ring with him.
class LegendRobotSelectionScreen_UGUI : public NamedPanel<eUGUIScreenPanels::LegendRobotSelectionScreenPanel> {
 public:
  // They last as long as the program.
  static inline eLeague m_eSelectedLeague = eLeague::BRONZE;
  static inline std::string m_sSelectedRobotName;  ///< empty while the player's built robot is in the ring

  // ---- As a screen ----
  void ShowScreen(int index, int subIndex) override;
  void HideScreen() override;
  void UpdateScreen() override;
  void ShowPanel() override { object->SetActive(true); }
  bool OnBackButtonPressed() override;
  std::string GetBackScreenName() override;
  void HandleBackKey();

  /// The popup of an offer has given something that is sold here.
  void RefreshScreenElements();

  void Created() override;
  void Start() override;
  void Update() override;
  void Enabled() override;
  void Disabled() override;

 private:
  void ShowEventRobot();
  void ChooseRobot();
  void CreateLegendRobotsScrollList();
  void UpdateRobotDetailsOnScreen();
  void CallbackLeagueTypeSelected(Control& tab);
  void CallbackLegendRobotSelected(const std::string& robotName);
  static void CallbackEquipRobotPopup(bool isYes);

  // ---- The shop, see legend_robot_purchases.cpp ----
  void Buy(eLegendCurrency currency);
  void CallbackIAPBtnClicked();
  void LegendRobotPurchased(const std::string& productId);

  std::vector<Ugui_LegendRobotContainer*> m_tiles;

  Child<Object> m_arrLeagueBtn{this, "m_arrLeagueBtn"};  // the tabs, "league_0" and so on
  Child<ScrollList> m_objLegendRobotsScrollRect{this, "m_objLegendRobotsScrollRect"};
  Child<LegendRobotDetails> m_details{this, "m_details"};
  Child<Button> m_btnAnnouncement{this, "m_btnAnnouncement"};
};

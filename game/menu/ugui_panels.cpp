#include "game/menu/ugui_panels.h"

namespace {

using enum eUGUIScreenPanels;
using enum eUGUIPopupPanels;

constexpr PanelLayout kLayouts[] = {
    {GenericBGPanel, "generic_bg_panel_ugui", "GenericBg_Panel_UGUI", true},
    {PrefightBGPanel, "prefight_bg_panel_ugui", "PrefightBg_Panel_UGUI", true},
    {BackgroundPanel, "background_panel_ugui", "BackgroundPanel_UGUI", true},
    {InnerWindowPanel, "homescreen_inner_panel_ugui", "InnerWindowPanel_UGUI", true},
    {UserDataPanel, "user_data_panel_ugui", "UserDataScreen_UGUI"},
    {TitleScreenPanel, "homescreen_panel_ugui", "TitleScreen_UGUI"},
    {OwnedRobotPanel, "owned_robot_panel_ugui", "OwnedRobotScreen_UGUI"},
    {CareerSelectionPanel, "CareerSelectionScreen_panel_ugui", "CareerSelectionScreen_UGUI"},
    {NewPartsSelectionScreenPanel, "newpartsselectionscreen_panel_ugui", "NewPartsSelectionScreen_UGUI"},
    {PaintShopScreenPanel, "paintshopscreen_panel_ugui", "PaintShopScreen_UGUI"},
    {AnimationSelectionScreenPanel, "animationsselectionscreen_panel_ugui", "AnimationsSelectionScreen_UGUI"},
    {UpgradeScreenPanel, "upgrade_internal_parts_new_ugui", "NewUpgradeScreen_UGUI"},
    {LegendRobotSelectionScreenPanel, "legendrobotselectionscreen_panel_ugui", "LegendRobotSelectionScreen_UGUI"},
    {DailyCalendarScreenPanel, "CalendarScreen_UGUI", "CalendarScreen_UGUI"},
    {CareerScreenPanel, "CareerScreen_panel_ugui", "CareerScreen_UGUI"},
    {NewModeSelectionPanel, "modeselectionscreen_panel_ugui", "NewModeSelectionScreen_UGUI"},
    {ChallengesModeSelectionPanel, "ChallengesModeSelection_panel_ugui", "ChallengesModeSelection_UGUI"},
    {ChallengeSelectionPanel, "ChallengeSelectionScreen_panel_ugui", "ChallengeSelectionScreen_UGUI"},
    {ChallengeScreenPanel, "ChallengeScreen_panel_ugui", "ChallengeScreen_UGUI"},
    {ChallengeFightScreenPanel, "ChallengeFightScreen_panel_ugui", "ChallengeFightScreen_UGUI"},
    {ChallengeRewardScreenPanel, "ChallengeRewardScreen_panel_ugui", "ChallengeRewardScreen_UGUI"},
    {DailyChallengeMilestonePopupPanel, "DailyChallengeMilestonePopup_UGUI", "DailyChallengeMilestonePopup_UGUI"},
    {ByorPreFightScreenPanel, "ByorPreFightScreen_panel_ugui", "ByorPreFightScreen_UGUI"},
    {CareerRewardScreenPanel, "CareerRewardScreen_panel_ugui", "CareerRewardScreen_UGUI"},
    {DailyChallenge_RewardsPopup, "DailyChallenge_RewardsPopup_UGUI", "DailyChallenge_RewardsPopUp_UGUI"},
    {InstantConversionPopupPanel, "InstantConversionPopup_UGUI", "InstantConversionPopup_UGUI"},
    {TimeBasedChallengePopupPanel, "TimeBasedChallengePopup_UGUI", "TimeBasedChallengePopup_UGUI"},
    {TagModeUnlockPopupPanel, "TagModeUnlockPopup_UGUI", "TagModeUnlockPopup_UGUI"},
    {ToolTip, "ToolTip_UGUI", "ToolTip_UGUI"},
};

template <class Id>
std::string_view NameOfLayout(Id id) {
  for (const PanelLayout& layout : kLayouts) {
    if (layout.id == decltype(layout.id)(id)) return layout.name;
  }
  return {};
}

}  // namespace

std::span<const PanelLayout> PanelLayouts() { return kLayouts; }

std::string_view DescriptionOf(eUGUIScreenPanels panel) {
  if (panel == HomeScreen2DRobot || panel == HomeScreen3DRobot) return "none";
  if (panel == WelcomeTutorial) return "FTUE/welcome_tutorial";
  if (panel == LiveEventsUIController) return "LiveEventsUIController";
  return NameOfLayout(panel);
}
std::string_view DescriptionOf(eUGUIPopupPanels panel) { return NameOfLayout(panel); }

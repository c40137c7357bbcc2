#pragma once
#include <span>
#include <string_view>
#include <variant>

#include "engine/core/enum_names.h"

/// The panels that the menu scene makes on the canvas, see ugui_screen_manager.h.
NAMED_ENUM(eUGUIScreenPanels, TitleScreenPanel, UserDataPanel, OwnedRobotPanel, BackgroundPanel, InnerWindowPanel,
           HomeScreen2DRobot, HomeScreen3DRobot, WelcomeTutorial, LiveEventsUIController, GenericBGPanel,
           PrefightBGPanel, CareerSelectionPanel, NewPartsSelectionScreenPanel, PaintShopScreenPanel,
           AnimationSelectionScreenPanel, UpgradeScreenPanel, LegendRobotSelectionScreenPanel, DailyCalendarScreenPanel,
           CareerScreenPanel, NewModeSelectionPanel, ChallengesModeSelectionPanel, ChallengeSelectionPanel,
           ChallengeScreenPanel, ChallengeFightScreenPanel, ChallengeRewardScreenPanel,
           DailyChallengeMilestonePopupPanel, ByorPreFightScreenPanel, CareerRewardScreenPanel, ToolTip)
/// Those that are popups, like the message box.
NAMED_ENUM(eUGUIPopupPanels, DailyChallenge_RewardsPopup, InstantConversionPopupPanel, TimeBasedChallengePopupPanel,
           TagModeUnlockPopupPanel)

/// The names of their layouts below "menu_scene_prefab/unity_ui/"; "none" for those that stand in the scene itself.
std::string_view DescriptionOf(eUGUIScreenPanels panel);
std::string_view DescriptionOf(eUGUIPopupPanels panel);

/// A panel as the scene makes it at its start.
struct PanelLayout {
  std::variant<eUGUIScreenPanels, eUGUIPopupPanels> id;
  const char* name;       ///< of its layout
  const char* className;  ///< of the component that the layout must have
  bool isBackground = false;
};
/// In the order in which they are made: later ones lie in front.
std::span<const PanelLayout> PanelLayouts();

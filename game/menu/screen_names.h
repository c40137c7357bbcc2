#pragma once

/// The names by which menu screens are opened and remembered, also in the save of the way back through scenes. Popups
/// and widgets that open in other ways have names here too.
namespace ScreenNames {

inline constexpr const char* NONE = "NONE";  ///< no screen

inline constexpr const char* USERDATA = "userdata_new";
inline constexpr const char* MYROBT = "myrobot_new";
inline constexpr const char* UPGRADE_NEW = "upgrade_internal_parts_new";
inline constexpr const char* UPGRADE_PREVIEW_SCREEN = "upgrade_preview_screen";
inline constexpr const char* TITLE = "title_screen";
inline constexpr const char* CUSTOMIZATION = "customization";
inline constexpr const char* OPTIONS = "options_screen";
inline constexpr const char* REWARD = "rewardscreen_update";
inline constexpr const char* REPORT = "reportscreen";
inline constexpr const char* TIER_SELECTION_NEW = "tier_selection_screen_new";
inline constexpr const char* MODE_SELECTION_SCREEN = "mode_selection_screen";
inline constexpr const char* CAREER_SELECTION_SCREEN = "Career_selection_Screen";
inline constexpr const char* CAREER_SCREEN = "CareerScreen";
inline constexpr const char* ACHIVEMENT_POPUP = "AchievementPopUp";
inline constexpr const char* DAILY_CHALLENGE_POPUP = "DailychallengePopUp";
inline constexpr const char* DAILY_CHALLENGE_REWARDS_POPUP = "DailyChallenge_RewardsPopUp";
inline constexpr const char* LEVEL_UP_POPUP = "level_up_popup_screen";
inline constexpr const char* NO_DEVICES_FOUND = "mp_no_devices_found";
inline constexpr const char* GAMECENTER = "gamecenterpopup";
inline constexpr const char* LOCAL_BLUETOOTH_SCREEN = "local_bluetooth_screen";
inline constexpr const char* NEW_MP_ROBOT_SELECTION = "new_mp_robot_selection";
inline constexpr const char* MP_POPUP_MANAGER = "multiplayer_popup_manager";
inline constexpr const char* SURPRISE_MODE_POPUP = "surpriseModePopUp";
inline constexpr const char* GLOBAL_MP_POPUP = "global_mp_popup";
inline constexpr const char* HOF_POPUP = "hof_popup_screen";
inline constexpr const char* GENERIC_PANEL_BG = "genericbg_panel";
inline constexpr const char* FREE_COINS_POPUP = "free_coins_popup";
inline constexpr const char* DAILY_BATTLE_REWARD_SCREEN = "daily_battle_reward_screen";
inline constexpr const char* TAPPABLE_BUFF_POPUP = "tappableBuffPopUpScreen";
inline constexpr const char* TIER_REWARD_POPUP = "tierrewardpopUp";
inline constexpr const char* PRIME_ROBOT_BUY_SCREEN = "prime_robot_buy_screen";
inline constexpr const char* FIGHTWARNING_POPUP = "fightWarningPopUpScreen";
inline constexpr const char* CMINISTORE_POPUP = "ContextualMinistorePopupScreen";
inline constexpr const char* GACHA_INVENTORY_SCREEN = "gacha_inventory_screen";
inline constexpr const char* DAILY_REWARDS_SCREEN = "daily_reward_screen";
inline constexpr const char* PAINT_SHOP_SCREEN = "paint_shop_screen";
inline constexpr const char* NEW_OWNED_ROBOT_SCREEN = "new_owned_robot_screen";
inline constexpr const char* ROBOT_TIER_SELECTION_SCREEN = "RobotTierSelectionScreen";
inline constexpr const char* ANIMATIONS_SELECTION_SCREEN = "AnimationsSelectionScreen";
inline constexpr const char* BYOR_SLOT_SELECTION_SCREEN = "BYORSlotSelectionScreen";
inline constexpr const char* BYOR_SHOWCASE_SCREEN = "BYORShowCaseScreen";
inline constexpr const char* LEGEND_ROBOT_SELECTION_SCREEN = "LegendRobotSelectionScreen";
inline constexpr const char* BYOR_PREFIGHT_SCREEN = "ByorPrefightScreen";
inline constexpr const char* NEW_PARTS_SELECTION_SCREEN = "NewPartsSelectionScreen";
inline constexpr const char* CRAFTING_SCREEN = "CraftingScreen";
inline constexpr const char* CALENDAR_SCREEN = "CalendarScreen";
inline constexpr const char* RECORD_ROBOT_VO_SCREEN = "RecordRobotVOScreen";
inline constexpr const char* BYORSTATERER_PACK_POPUP = "ByorstarterPackPopUp";
inline constexpr const char* COMMUNICATION_POPUP = "CommunicationDropDownPopup";
inline constexpr const char* FULL_UPGRADE_BYOR_POPUP = "FullUpgradeByorPopup";
inline constexpr const char* FULL_UPGRADE_ACHIEVED_BYOR_POPUP = "FullUpgradeAchievedByorPopup";
inline constexpr const char* FULL_UPGRADE_LEGEND_POPUP = "FullUpgradeLegendPopup";
inline constexpr const char* FULL_UPGRADE_ACHIEVED_LEGEND_POPUP = "FullUpgradeAchievedLegendPopup";
inline constexpr const char* CHALLENGE_MODE_SELECTION = "challenge_mode_selection";
inline constexpr const char* CHALLENGE_SELECTION_SCREEN = "challenge_selection_screen";
inline constexpr const char* CHALLENGE_SCREEN = "challenge_screen_new";
inline constexpr const char* CH_FIGHTS_SCREEN = "challenge_fights_screen";
inline constexpr const char* CH_REWARD_SCREEN = "challenge_reward_screen";
inline constexpr const char* GLOBAL_MP_FB_POPUP = "gmp_facebookpopup";
inline constexpr const char* GLOBAL_MP_ENTRY_SCREEN = "gmp_onlineentryscreen";
inline constexpr const char* GLOBAL_MP_SEASONINFO_SCREEN = "gmp_seasoninfoscreen";
inline constexpr const char* GLOBAL_MP_PLAYERSTATS_POPUP_SCREEN = "gmp_playerstatspopup";
inline constexpr const char* GLOBAL_MP_FOREFIETMATCH_POPUP_SCREEN = "gmp_forefietmatchpopup";
inline constexpr const char* GLOBAL_MP_COLLECTREWARD_SCRREN = "gmp_collectrewardscreen";
inline constexpr const char* GLOBAL_MP_SEASONEND_POPUP_SCREEN = "gmp_seasonend_popup";
inline constexpr const char* NARRATIVE_SCREEN = "narrativescreen";
inline constexpr const char* FN_SYNC_POPUP = "FNSyncPopup";
inline constexpr const char* DATA_COMPARE_MESSAGE_POPUP = "CompareSyncPopup";
inline constexpr const char* NEWS_FEED_SCREEN = "news_feed_screen";
inline constexpr const char* LOCAL_PUSH_NOTIFICATION_REWARD_POPUP = "LocalPushRewardPopUp";
inline constexpr const char* TIMEBASED_CHALLENGE_POPUP = "TimeBasedChallengePopup";
inline constexpr const char* INBOX_SCREEN = "inboxscreen";

}  // namespace ScreenNames

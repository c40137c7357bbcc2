#pragma once
#include "game/state/game_enums.h"
#include "game/state/save/save_keys.h"
#include "game/state/save/saved_value.h"

/// The members of `Globals` that last: how far the tutorials are, what was given once, which modes are open. Nearly all
/// of them go to the server with the save.
namespace Globals {

// ---- Tutorials ----

/// Each state that was ever reached is also saved under its own name.
extern SavedValue<eTutorialStates> CurrTutorialState;
bool bIsInUpgradeTutorial();
bool isFirstFTUECompleted();
/// No tutorials for this player.
void DISABLEDFTUE();

/// The player builds his first robot. The store's starter packs depend on it: they are told of each write.
extern SavedValue<bool> BYORTutorialModeActive;
inline Event<> OnBYORTutorialModeWritten;

// True until they have run or were shown.
inline OneWayFlag bIsPaintShopTutorialActive(PlayerPrefData::Key_Is_PaintShop_Tutorial_Active, OneWayFlag::StartsTrue);
inline OneWayFlag bIsMovesTutorialActive(PlayerPrefData::Key_Is_Moves_Tutorial_Active, OneWayFlag::StartsTrue);
inline OneWayFlag bIsLadderBadgeActive(PlayerPrefData::Key_Is_Ladder_Tutorial_Active, OneWayFlag::StartsTrue);
inline OneWayFlag bIsChallengeBadgeActive(PlayerPrefData::Key_Is_Challenge_Tutorial_Active, OneWayFlag::StartsTrue);
inline OneWayFlag bIsPersonalizeTutorialActive(PlayerPrefData::Key_Is_Personalize_Tutorial_Active,
                                               OneWayFlag::StartsTrue);
inline SavedValue<bool> bIsInboxTutorialActive(PlayerPrefData::Key_Is_Inbox_Tutorial_Active);
inline OneWayFlag bIsFirstUpgradeCashGiven(PlayerPrefData::Key_Is_First_Upgrade_Cash_Given, OneWayFlag::StartsFalse);
inline OneWayFlag bIsBuildFTUECashGiven(PlayerPrefData::Key_Is_Build_FTUE_Cash_Given, OneWayFlag::StartsFalse);

/// The tutorial fight and the upgrade after it.
namespace TutorialScreenInfo {

inline SavedValue<bool> TutorialModeActive(PlayerPrefData::Key_Tutorial_Active);
inline SavedValue<eTutorialNotification> TutorialNotification(PlayerPrefData::Key_Tutorial_Notification);
inline SavedValue<bool> bIsUpgradeFTUEActive(PlayerPrefData::Key_Upgrade_Tutorial_Active);
inline SavedValue<bool> bDelayUpgradeFTUEByOneMatch(PlayerPrefData::Key_Delay_Upgrade_FTUE);
inline SavedValue<bool> IsCoinRewardForUpgradeGiven(PlayerPrefData::Key_Is_Coin_Reward_For_Upgrade_Given);
inline SavedValue<bool> IsCashRewardForInstallGiven(PlayerPrefData::Key_Is_Cash_Reward_For_Install_Given);

/// The player fights for the first time, in a dream of two champions.
inline bool IsFirstFight() { return TutorialModeActive && TutorialNotification == eTutorialNotification::TN_1; }

// These are not saved.
inline bool m_bTutorialScreenShown[11] = {};
inline bool bTutorialScreenInitilise = false;
inline bool m_bTutorialPopUpActive = false;

inline constexpr int UPGRADE_REWARD_FOR_INSTANT_DELEVERY = 1;  ///< cash
inline constexpr int UPGRADE_REWARD_FOR_UPGRADE_PART = 1000;   ///< coins

}  // namespace TutorialScreenInfo

// ---- Modes ----

/// Live events.
bool IsEventModeUnlocked();
inline SavedValue<int> IsTagModeUnlocked(PlayerPrefData::key_IsTagUnlocked);
/// The popup that tells of team fights to replay is still to come.
inline OneWayFlag IsTagReplayabilityUnlocked(PlayerPrefData::Key_TagReplayablityUnlocked, OneWayFlag::StartsTrue);
inline SavedValue<int> IsTAGMapInfoShown(PlayerPrefData::key_IsTAGMapInfoShown);
/// Counts the team fights for analytics.
inline SavedValue<int> TagFightID_QVA("TagFightID_QVA");
inline SavedValue<int> IsChristmasCalenderExpired(PlayerPrefData::Key_CHRISTMAS_CALENDER_EXPIRED);

// ---- What was bought or given ----

inline OneWayFlag gIsPremiumUser(PlayerPrefData::Key_IS_PREMIUM_USER, OneWayFlag::StartsFalse);  ///< has paid once
inline SavedValue<int> FacebookRewardGiven(PlayerPrefData::Key_FACEBOOK_REWARD);
inline SavedValue<int> FacebookLikeCoinGiven(PlayerPrefData::Key_FACEBOOK_LIKE_COIN_COLLECTED);
inline SavedValue<int> YoutubeLikeCoinGiven(PlayerPrefData::Key_YOUTUBE_LIKE_COIN_COLLECTED);
inline SavedValue<int> FreeBatteryRechargeGiven(PlayerPrefData::Key_USER_FREE_BATTERY_RECHARGE);
inline SavedValue<int> ShowOfferInApp(PlayerPrefData::Key_SHOW_OFFER_INAPP);  ///< 2 when the first deal is over
inline SavedValue<int> RewardOldUserModules("RewardOldUserModules");          ///< to old players: 0 no, 1 due, 2 given
inline SavedValue<bool> IsFirstPushRewardRecieved(PlayerPrefData::Key_FirstPushRewardRecieved);
inline SavedValue<bool> IsSecondPushRewardRecieved(PlayerPrefData::Key_SecondPushRewardRecieved);
inline SavedValue<bool> IsThirdPushRewardRecieved(PlayerPrefData::Key_ThirdPushRewardRecieved);

// ---- Menus ----

inline SavedValue<eButtonConfig> gButtoConfigSelected(PlayerPrefData::Key_CURRENT_BUTTONCONFIG);  ///< in fights
inline SavedValue<int> LoadingTipsCnt(PlayerPrefData::Key_LOADING_TIPS);  ///< the next tip
inline SavedValue<bool> bIsInventoryButtonBadgeShow(PlayerPrefData::Key_Is_Inventory_Badge_Show);
inline SavedValue<int> LegalInfoShown(PlayerPrefData::Key_LegalInfo, false);
inline SavedValue<bool> isUserDidFBLoggin(PlayerPrefData::Key_FBLoginStatusSave);
inline SavedValue<std::string> LastEquippedCustomRobot(PlayerPrefData::Key_Last_Equipped_Custom_Robot);
// For analytics.
inline SavedValue<std::string> LastFightPlayedStats(PlayerPrefData::Key_LastFightPlayedStatsQva);
inline SavedValue<std::string> LastChampionshipFightPlayedStats(PlayerPrefData::Key_LastChampionshipFightPlayStatsQva);

/// Not saved: a popup of the menu is open. Each write tells the screens, which hide their buttons behind it.
bool bIsCustomPopUpActive();
void SetIsCustomPopUpActive(bool isActive);
inline Event<bool> OnCustomPopUpActive;

// ---- The save itself ----

inline SavedValue<int64_t> iCloudDataTimeTick(PlayerPrefData::Key_ICLOUD_TIME_TICK);
inline SavedValue<bool> AllIntKeysLoaded(PlayerPrefData::Key_AllIntKeyLoadedInString, false);

}  // namespace Globals

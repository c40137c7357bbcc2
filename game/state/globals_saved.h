#pragma once
#include "game/state/game_enums.h"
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
extern OneWayFlag bIsPaintShopTutorialActive;
extern OneWayFlag bIsMovesTutorialActive;
extern OneWayFlag bIsLadderBadgeActive;
extern OneWayFlag bIsChallengeBadgeActive;
extern OneWayFlag bIsPersonalizeTutorialActive;
extern SavedValue<bool> bIsInboxTutorialActive;
extern OneWayFlag bIsFirstUpgradeCashGiven;
extern OneWayFlag bIsBuildFTUECashGiven;

/// The tutorial fight and the upgrade after it.
namespace TutorialScreenInfo {

extern SavedValue<bool> TutorialModeActive;
extern SavedValue<eTutorialNotification> TutorialNotification;
extern SavedValue<bool> bIsUpgradeFTUEActive;
extern SavedValue<bool> bDelayUpgradeFTUEByOneMatch;
extern SavedValue<bool> IsCoinRewardForUpgradeGiven;
extern SavedValue<bool> IsCashRewardForInstallGiven;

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
extern SavedValue<int> IsTagModeUnlocked;
/// The popup that tells of team fights to replay is still to come.
extern OneWayFlag IsTagReplayabilityUnlocked;
extern SavedValue<int> IsTAGMapInfoShown;
/// Counts the team fights for analytics.
extern SavedValue<int> TagFightID_QVA;
extern SavedValue<int> IsChristmasCalenderExpired;

// ---- What was bought or given ----

extern OneWayFlag gIsPremiumUser;  ///< has paid once
extern SavedValue<int> FacebookRewardGiven;
extern SavedValue<int> FacebookLikeCoinGiven;
extern SavedValue<int> YoutubeLikeCoinGiven;
extern SavedValue<int> FreeBatteryRechargeGiven;
extern SavedValue<int> ShowOfferInApp;        ///< 2 when the first deal is over
extern SavedValue<int> RewardOldUserModules;  ///< to old players: 0 no, 1 due, 2 given
extern SavedValue<bool> IsFirstPushRewardRecieved;
extern SavedValue<bool> IsSecondPushRewardRecieved;
extern SavedValue<bool> IsThirdPushRewardRecieved;

// ---- Menus ----

extern SavedValue<eButtonConfig> gButtoConfigSelected;  ///< in fights
extern SavedValue<int> LoadingTipsCnt;                  ///< the next tip
extern SavedValue<bool> bIsInventoryButtonBadgeShow;
extern SavedValue<int> LegalInfoShown;
extern SavedValue<bool> isUserDidFBLoggin;
extern SavedValue<std::string> LastEquippedCustomRobot;
// For analytics.
extern SavedValue<std::string> LastFightPlayedStats;
extern SavedValue<std::string> LastChampionshipFightPlayedStats;

/// Not saved: a popup of the menu is open. Each write tells the screens, which hide their buttons behind it.
bool bIsCustomPopUpActive();
void SetIsCustomPopUpActive(bool isActive);
inline Event<bool> OnCustomPopUpActive;

// ---- The save itself ----

extern SavedValue<int64_t> iCloudDataTimeTick;
extern SavedValue<bool> AllIntKeysLoaded;

}  // namespace Globals

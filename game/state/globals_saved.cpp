/*
 * Defines the saved members of Globals, each bound to the key it is stored under, and the
 * functions that judge or change several of them. Code reads and writes them like plain variables,
 * and two of them also run a callback that passes the write on. The tutorial functions compare the
 * current state with ranges of eTutorialStates, so the order of that enum is part of their logic.
 * The language sets no order of construction between files, so statics elsewhere must not read
 * these while they are being built.
 */
#include "game/state/globals_saved.h"

#include "game/state/globals.h"
#include "game/state/save/save_keys.h"

using namespace PlayerPrefData;
using State = eTutorialStates;

namespace Globals {

// The enumerator's name is itself a key in the save: renaming a state loses the mark that players
// already have for it.
SavedValue<State> CurrTutorialState(Key_New_Tutorial_State, true,
                                    [](State state) { CustomPlayerPref::SetInt(NameOf(state), 1, true); });
// The event carries no value, so listeners have to read the flag themselves.
SavedValue<bool> BYORTutorialModeActive(Key_ByorTutorial_Active, true, [](bool) { OnBYORTutorialModeWritten(); });
// A flag that says something is still to come starts true. One that says something has happened,
// like gIsPremiumUser, starts false.
OneWayFlag bIsPaintShopTutorialActive(Key_Is_PaintShop_Tutorial_Active, OneWayFlag::StartsTrue);
OneWayFlag bIsMovesTutorialActive(Key_Is_Moves_Tutorial_Active, OneWayFlag::StartsTrue);
OneWayFlag bIsLadderBadgeActive(Key_Is_Ladder_Tutorial_Active, OneWayFlag::StartsTrue);
OneWayFlag bIsChallengeBadgeActive(Key_Is_Challenge_Tutorial_Active, OneWayFlag::StartsTrue);
OneWayFlag bIsPersonalizeTutorialActive(Key_Is_Personalize_Tutorial_Active, OneWayFlag::StartsTrue);
SavedValue<bool> bIsInboxTutorialActive(Key_Is_Inbox_Tutorial_Active);
OneWayFlag bIsFirstUpgradeCashGiven(Key_Is_First_Upgrade_Cash_Given, OneWayFlag::StartsFalse);
OneWayFlag bIsBuildFTUECashGiven(Key_Is_Build_FTUE_Cash_Given, OneWayFlag::StartsFalse);
SavedValue<int> IsTagModeUnlocked(key_IsTagUnlocked);
OneWayFlag IsTagReplayabilityUnlocked(Key_TagReplayablityUnlocked, OneWayFlag::StartsTrue);
SavedValue<int> IsTAGMapInfoShown(key_IsTAGMapInfoShown);
// The text is the key in the save. Changing it would make existing players start again from the
// default.
SavedValue<int> TagFightID_QVA("TagFightID_QVA");
SavedValue<int> IsChristmasCalenderExpired(Key_CHRISTMAS_CALENDER_EXPIRED);
OneWayFlag gIsPremiumUser(Key_IS_PREMIUM_USER, OneWayFlag::StartsFalse);
SavedValue<int> FacebookRewardGiven(Key_FACEBOOK_REWARD);
SavedValue<int> FacebookLikeCoinGiven(Key_FACEBOOK_LIKE_COIN_COLLECTED);
SavedValue<int> YoutubeLikeCoinGiven(Key_YOUTUBE_LIKE_COIN_COLLECTED);
SavedValue<int> FreeBatteryRechargeGiven(Key_USER_FREE_BATTERY_RECHARGE);
SavedValue<int> ShowOfferInApp(Key_SHOW_OFFER_INAPP);
SavedValue<int> RewardOldUserModules("RewardOldUserModules");
SavedValue<bool> IsFirstPushRewardRecieved(Key_FirstPushRewardRecieved);
SavedValue<bool> IsSecondPushRewardRecieved(Key_SecondPushRewardRecieved);
SavedValue<bool> IsThirdPushRewardRecieved(Key_ThirdPushRewardRecieved);
SavedValue<eButtonConfig> gButtoConfigSelected(Key_CURRENT_BUTTONCONFIG);
SavedValue<int> LoadingTipsCnt(Key_LOADING_TIPS);
SavedValue<bool> bIsInventoryButtonBadgeShow(Key_Is_Inventory_Badge_Show);
SavedValue<int> LegalInfoShown(Key_LegalInfo, false);
SavedValue<bool> isUserDidFBLoggin(Key_FBLoginStatusSave);
SavedValue<std::string> LastEquippedCustomRobot(Key_Last_Equipped_Custom_Robot);
SavedValue<std::string> LastFightPlayedStats(Key_LastFightPlayedStatsQva);
SavedValue<std::string> LastChampionshipFightPlayedStats(Key_LastChampionshipFightPlayStatsQva);
SavedValue<int64_t> iCloudDataTimeTick(Key_ICLOUD_TIME_TICK);
SavedValue<bool> AllIntKeysLoaded(Key_AllIntKeyLoadedInString, false);

namespace TutorialScreenInfo {
SavedValue<bool> TutorialModeActive(Key_Tutorial_Active);
SavedValue<eTutorialNotification> TutorialNotification(Key_Tutorial_Notification);
SavedValue<bool> bIsUpgradeFTUEActive(Key_Upgrade_Tutorial_Active);
SavedValue<bool> bDelayUpgradeFTUEByOneMatch(Key_Delay_Upgrade_FTUE);
SavedValue<bool> IsCoinRewardForUpgradeGiven(Key_Is_Coin_Reward_For_Upgrade_Given);
SavedValue<bool> IsCashRewardForInstallGiven(Key_Is_Cash_Reward_For_Install_Given);
}  // namespace TutorialScreenInfo

}  // namespace Globals

bool Globals::bIsInUpgradeTutorial() {
  const State state = CurrTutorialState;
  // Both ends count. A state inserted between these two in the enum becomes part of the upgrade
  // tutorial.
  return state >= State::UPGRADE_INTRO && state <= State::UPGRADE_MAP_PROGRESSION;
}

bool Globals::isFirstFTUECompleted() {
  const State state = CurrTutorialState;
  // The early states form one range, both ends included, and the two NEWOWN states are tested
  // singly. A new early state outside the range would count as completed unless it is added here.
  const bool isAtStart = state >= State::TITLE_GAME_INTRODUCTION && state <= State::MODESEL_FORCE_INTRO;
  return !isAtStart && state != State::NEWOWN_FIRST_FIGHT && state != State::NEWOWN_EDIT_ROBOT;
}

void Globals::DISABLEDFTUE() {
  CurrTutorialState = State::NONE;
  // The write also raises OnBYORTutorialModeWritten, so the store's packs learn of it.
  BYORTutorialModeActive = false;
  // Pointers, because a list of the flags themselves would hold copies and the writes would miss
  // the globals.
  for (OneWayFlag* flag : {&bIsPaintShopTutorialActive, &bIsMovesTutorialActive, &bIsLadderBadgeActive,
                           &bIsChallengeBadgeActive, &bIsPersonalizeTutorialActive}) {
    *flag = true;
  }
}

// Read straight from the prefs under a literal key, so whoever unlocks the mode must write 1 under
// the same text.
bool Globals::IsEventModeUnlocked() { return CustomPlayerPref::GetInt("bIsLEUnlocked") == 1; }

bool Globals::bIsCustomPopUpActive() { return isCustomPopUpActive; }
void Globals::SetIsCustomPopUpActive(bool isActive) {
  // Stored before the event, so that a listener that asks bIsCustomPopUpActive gets the new value.
  isCustomPopUpActive = isActive;
  OnCustomPopUpActive(isActive);
}

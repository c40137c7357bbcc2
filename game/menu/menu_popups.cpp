#include "game/menu/menu_popups.h"

#include "engine/core/object.h"
#include "game/menu/i_screen.h"

namespace {

using enum ePopupType;

constexpr const char* kOwn = "HandleBackKey";
constexpr MenuPopup kPopups[] = {
    {LEVEL_UP_REWARD, "LevelUpPopUpScreen"},
    {TAPPABLE_BUFF, "TappableBuffPopUpScreen", kOwn},
    {BATTERY, "Hud_Popup", nullptr, "ShowBatteryPopup"},
    {FREE_COIN, "FreeCoinPopup", "CloseFreeCoinScreen"},
    {TIER_REWARD, "TierRewardPopup", "CallBackOk", "ShowPopUp"},
    {FIGHT_WARNING_POPPUP, "FightWarningPopupScreen", nullptr, "ShowPopUp"},
    {CMINI_STORE_POPUP, "ContextualMinistorePopupScreen", nullptr, "ShowPopUp"},
    {RECORD_ROBOT_VO_POPUP, "RecordRobotVOScreen"},
    {BYORSTARTERPACK_POPUP, "ByorStarterPackPopUp", "CallBackOnClickNo"},
    {COMMUNICATION_POPUP, "CommunicationPopup"},
    {FULL_UPGRADE_BYOR_POPUP, "FullUpgradeByorPopup"},
    {FULL_UPGRADE_ACHIEVED_BYOR_POPUP, "FullUpgradeAchievedByorPopup"},
    {FULL_UPGRADE_LEGEND_POPUP, "FullUpgradeLegendPopup"},
    {FULL_UPGRADE_ACHIEVED_LEGEND_POPUP, "FullUpgradeAchievedLegendPopup"},
    {ADMONETIZATION_WATCH_VIDEO_POPUP, "WatchVideoPopup", "CallbackNoThanksBtnClicked"},
    {ADMONETIZATION_REWARD_POPUP, "AdMonetizationRewardPopup", "CallbackContinueBtnClicked"},
    {CONTEXTUAL_OFFER_POPUP, "ContextualOfferPoup", kOwn},
    {TAG_MODE_UNLOCK_POPUP, "TagModeUnlockPopup_UGUI", kOwn},
    {MODULE, "Hud_Popup", nullptr, "ShowModulePopup"},
    {ELEMENT_CONVERSION_POPUP, "ElementConversionPopup"},
    {ELEMENT_INFO_POPUP, "ElementInfoPopup"},
    {SHORT_OF_MODULES_POPUP, "InsufficientModulesPopup"},
    {RPS_COMPARISON_POPUP, "RPSComparisonPopup", kOwn},
    {INSTANT_CONVERSION_POPUP, "InstantConversionPopup_UGUI"},
    {REWARDBOX_POPUP, "RewardBoxPopup", "CallBackOk", "ShowPopUp"},
    {EXCLUSIVE_ROBOT_ABILITY_POPUP, "ExclusiveRobotAbilityPopup"},
    {PLEASE_WAIT_POPUP, "PVP_PleaseWait_Screen"},
    {PVP_LOGIN_POPUP, "PVPLoginController", kOwn},
    {PVP_WELCOMEBACK_POPUP, "PVP_Welcomeback_PopUp", kOwn},
    {PVP_RETURNINGUSER_POPUP, "PVPReturningUser", kOwn},
    {FN_SYNC_POPUP, "FNSyncPopup", kOwn},
    {TITLE_OFFER_POPUP, "TitleOfferPoup", kOwn},
    {DAILY_CHALLENGE_POPUP, "DailyChallengeMilestonePopup_UGUI", kOwn, "Showscreen"},
    {DAILY_CHALLENGE_REWRADS_POPUP, "DailyChallenge_RewardsPopUp_UGUI", kOwn},
    {INFO_POPUP_STARTERPACK_MENU, "InformationPopupMenu", kOwn},
    {ROBOT_DUPLICATION_POPUP, "RobotDuplicationPopUp", kOwn},
    {FEATURED_OFFER_POPUP, "FeaturedOfferPopup", kOwn},
    {PROMOTIONAL_EVENT_POPUP, "PromotionEventPopup", kOwn},
    {REWARDED_LOCAL_PUSH_NOTE_POPUP, "LocalPushRewardPopUp"},
    {NEWS_FEED, "NewsFeedScreen", "CloseClicked"},
    {ASSET_DOWNLOAD_POPUP, "AssetDownload_Downloading"},
    {CALENDAR_EVENT_POPUP, "CalendarEventPopup", kOwn},
    {ZOZA_EVENT_POPUP, "ZozaEventPopup", kOwn},
};

}  // namespace

std::span<const MenuPopup> MenuPopups() { return kPopups; }

const MenuPopup* FindMenuPopup(ePopupType type) {
  const auto* found = std::ranges::find(kPopups, type, &MenuPopup::type);
  return found == std::end(kPopups) ? nullptr : found;
}

void OpenPopup(Component& popup, const MenuPopup& how, int index, int subIndex) {
  if (auto* screen = dynamic_cast<IScreen*>(&popup)) return screen->ShowScreen(index, subIndex);
  const bool isOfHud = how.type == BATTERY || how.type == MODULE;
  popup.object->Call(how.showOperation, static_cast<double>(isOfHud ? static_cast<int>(how.type) : index));
}

void ClosePopup(Component& popup) {
  if (auto* screen = dynamic_cast<IScreen*>(&popup)) return screen->HideScreen();
  popup.object->Call("HideScreen");
}

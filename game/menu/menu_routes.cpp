#include "game/menu/menu_routes.h"

#include "game/menu/screen_names.h"

namespace {

using enum MenuView;
using enum BarStep;
using namespace ScreenNames;

const MenuRoute kRoutes[] = {
    {TITLE, "TitleScreen_UGUI", "Home_Screen", Home, true, {Show}, {HideBack}, true},
    // The garage.
    {NEW_OWNED_ROBOT_SCREEN, "OwnedRobotScreen_UGUI", "OwnedRobot_Screen", Robot, true, {Show}, {}},
    {NEW_PARTS_SELECTION_SCREEN, "NewPartsSelectionScreen_UGUI", "Parts_Screen", Robot, false, {Show}, {}},
    {ANIMATIONS_SELECTION_SCREEN, "AnimationsSelectionScreen_UGUI", "Moves_Screen", Robot, false, {}, {}},
    {PAINT_SHOP_SCREEN, "PaintShopScreen_UGUI", "Paint_Screen", Robot, true, {}, {}},
    {UPGRADE_NEW, "NewUpgradeScreen_UGUI", "Upgrade_Screen", Robot, true, {Show}, {}},
    {LEGEND_ROBOT_SELECTION_SCREEN, "LegendRobotSelectionScreen_UGUI", "Legend_Buy_Screen", Robot, false, {}, {}},
    {BYOR_SHOWCASE_SCREEN, "BYORShowCaseScreen", nullptr, Robot, false, {Hide}, {}},
    {CRAFTING_SCREEN, "CraftingScreen", nullptr, Other, false, {Show}, {}},
    // Ways into a fight, and back.
    {MODE_SELECTION_SCREEN, "NewModeSelectionScreen_UGUI", nullptr, Other, true, {Show}, {}},
    {CAREER_SELECTION_SCREEN, "CareerSelectionScreen_UGUI", nullptr, Other, true, {}, {}},
    {CAREER_SCREEN, "CareerScreen_UGUI", nullptr, Other, true, {}, {}},
    {BYOR_PREFIGHT_SCREEN, "ByorPreFightScreen_UGUI", "PreFight_Screen", Other, true, {Show}, {}},
    {REWARD, "CareerRewardScreen_UGUI", "Result_Screen", Other, true, {Show}, {HideBack, NoMoneyButtons}},
    {CHALLENGE_MODE_SELECTION,
     "ChallengesModeSelection_UGUI",
     "Challenge_Selection_Screen",
     Other,
     false,
     {Show},
     {Inventory},
     true},
    {CHALLENGE_SELECTION_SCREEN, "ChallengeSelectionScreen_UGUI", nullptr, Other, false, {Show}, {Inventory}, true},
    {CHALLENGE_SCREEN, "ChallengeScreen_UGUI", nullptr, Other, false, {Show}, {Inventory}, true},
    {CH_FIGHTS_SCREEN, "ChallengeFightScreen_UGUI", "PreFight_Screen", Other, false, {Show}, {Inventory}, true},
    {CH_REWARD_SCREEN, "ChallengeRewardScreen_UGUI", nullptr, Other, false, {}, {Show, HideBack}, true},
    // The rest.
    {OPTIONS, "OptionsScreen", nullptr, Other, true, {Show}, {}},
    {INBOX_SCREEN, "InBoxScreen", nullptr, Other, true, {}, {Show, NoInbox, NoInventory}},
    {GACHA_INVENTORY_SCREEN, "GachaInventoryScreen", nullptr, Other, true, {}, {Show, NoInventory, NoInbox}},
    {GAMECENTER, "GameCenterScreen", nullptr, Other, true, {}, {Hide}},
    {DAILY_REWARDS_SCREEN, "DailyRewardScreen", nullptr, Other, true, {}, {Hide}},
    {CALENDAR_SCREEN, "CalendarScreen_UGUI", nullptr, Other, true, {}, {Hide}},
};

constexpr const char* kOwn = "HandleBackKey";
constexpr BackKeyOfPopup kBackKeys[] = {
    {ePopupType::TAPPABLE_BUFF, "TappableBuffPopUpScreen", kOwn},
    {ePopupType::FREE_COIN, "FreeCoinPopup", "CloseFreeCoinScreen"},
    {ePopupType::TIER_REWARD, "TierRewardPopup", "CallBackOk"},
    {ePopupType::REWARDBOX_POPUP, "RewardBoxPopup", "CallBackOk"},
    {ePopupType::BYORSTARTERPACK_POPUP, "ByorStarterPackPopUp", "CallBackOnClickNo"},
    {ePopupType::ADMONETIZATION_WATCH_VIDEO_POPUP, "WatchVideoPopup", "CallbackNoThanksBtnClicked"},
    {ePopupType::ADMONETIZATION_REWARD_POPUP, "AdMonetizationRewardPopup", "CallbackContinueBtnClicked"},
    {ePopupType::NEWS_FEED, "NewsFeedScreen", "CloseClicked"},
    {ePopupType::CONTEXTUAL_OFFER_POPUP, "ContextualOfferPoup", kOwn},
    {ePopupType::TAG_MODE_UNLOCK_POPUP, "TagModeUnlockPopup_UGUI", kOwn},
    {ePopupType::RPS_COMPARISON_POPUP, "RPSComparisonPopup", kOwn},
    {ePopupType::PVP_LOGIN_POPUP, "PVPLoginController", kOwn},
    {ePopupType::PVP_WELCOMEBACK_POPUP, "PVP_Welcomeback_PopUp", kOwn},
    {ePopupType::PVP_RETURNINGUSER_POPUP, "PVPReturningUser", kOwn},
    {ePopupType::DAILY_CHALLENGE_POPUP, "DailyChallengeMilestonePopup_UGUI", kOwn},
    {ePopupType::DAILY_CHALLENGE_REWRADS_POPUP, "DailyChallenge_RewardsPopUp_UGUI", kOwn},
    {ePopupType::INFO_POPUP_STARTERPACK_MENU, "InformationPopupMenu", kOwn},
    {ePopupType::ROBOT_DUPLICATION_POPUP, "RobotDuplicationPopUp", kOwn},
    {ePopupType::FEATURED_OFFER_POPUP, "FeaturedOfferPopup", kOwn},
    {ePopupType::PROMOTIONAL_EVENT_POPUP, "PromotionEventPopup", kOwn},
    {ePopupType::CALENDAR_EVENT_POPUP, "CalendarEventPopup", kOwn},
    {ePopupType::ZOZA_EVENT_POPUP, "ZozaEventPopup", kOwn},
};

}  // namespace

std::span<const MenuRoute> MenuRoutes() { return kRoutes; }

const MenuRoute* FindRoute(std::string_view screenName) {
  for (const MenuRoute& route : kRoutes) {
    if (route.screenName == screenName) return &route;
  }
  return nullptr;
}

const BackKeyOfPopup* FindBackKey(ePopupType type) {
  for (const BackKeyOfPopup& popup : kBackKeys) {
    if (popup.type == type) return &popup;
  }
  return nullptr;
}

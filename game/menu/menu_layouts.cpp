#include "game/menu/menu_layouts.h"

#include "engine/content/content_check.h"
#include "engine/scene/template.h"
#include "game/assets/asset_bundles.h"
#include "game/menu/ugui_panels.h"

namespace {

constexpr MenuLayout kLayouts[] = {
    {"popup_message_screen", "PopupMessageScreen"},
    {"options_screen", "OptionsScreen"},
    {"AchievementPopUp", "AchievementPopUp"},
    {"DailychallengePopUp", "DailychallengePopUp"},
    {"LocalPushRewardPopUp", "LocalPushRewardPopUp"},
    {"level_up_popup_screen", "LevelUpPopUpScreen"},
    {"gamecenterpopup", "GameCenterScreen"},
    {"tappableBuffPopUpScreen", "TappableBuffPopUpScreen"},
    {"free_coins_popup", "FreeCoinPopup"},
    {"tierrewardpopUp", "TierRewardPopup"},
    {"fightWarningPopUpScreen", "FightWarningPopupScreen"},
    {"RewardBoxPopup", "RewardBoxPopup"},
    {"ContextualMinistorePopupScreen", "ContextualMinistorePopupScreen"},
    {"gacha_inventory_screen", "GachaInventoryScreen"},
    {"daily_reward_screen", "DailyRewardScreen"},
    {"RobotTierSelectionScreen", "RobotTierSelectionScreen"},
    {"CraftingScreen", "CraftingScreen"},
    {"BYORShowCaseScreen", "BYORShowCaseScreen"},
    {"RecordRobotVOScreen", "RecordRobotVOScreen"},
    {"ByorstarterPackPopUp", "ByorStarterPackPopUp"},
    {"CommunicationDropDownPopup", "CommunicationPopup"},
    {"full_upgrade_byor_popup", "FullUpgradeByorPopup"},
    {"full_upgrade_achived_byor_popup", "FullUpgradeAchievedByorPopup"},
    {"full_upgrade_legend_popup", "FullUpgradeLegendPopup"},
    {"full_upgrade_achived_legend_popup", "FullUpgradeAchievedLegendPopup"},
    {"WatchVideoPopup", "WatchVideoPopup"},
    {"AdMonetizationRewardPopup", "AdMonetizationRewardPopup"},
    {"ContextualOfferPoup", "ContextualOfferPoup"},
    {"RobotDuplicationPopUp", "RobotDuplicationPopUp"},
    {"ElementConversionPopup", "ElementConversionPopup"},
    {"ElementInfoPopup", "ElementInfoPopup"},
    {"ShortOfModulePopup", "InsufficientModulesPopup"},
    {"RPSComparisonPopup", "RPSComparisonPopup"},
    {"ExclusiveRobotAbilityPopup", "ExclusiveRobotAbilityPopup"},
    {"TitleOfferPopup", "TitleOfferPoup"},
    {"pvp_login_screen", "PVPLoginController"},
    {"pvp_pleasewait_screen", "PVP_PleaseWait_Screen"},
    {"pvp_welcomeback_screen", "PVP_Welcomeback_PopUp"},
    {"pvp_returning_user_popup", "PVPReturningUser"},
    {"InformationPopupMenu", "InformationPopupMenu"},
    {"FeaturedOfferPopUp", "FeaturedOfferPopup"},
    {"PromotionEventPopup", "PromotionEventPopup"},
    {"AssetDownload_Downloading", "AssetDownload_Downloading"},
    {"FNSyncPopup", "FNSyncPopup"},
    {"CalendarEventPopup", "CalendarEventPopup"},
    {"ZozaEventPopup", "ZozaEventPopup"},
    {"HUD_Popoup", "Hud_Popup"},
    {"news_feed_screen", "NewsFeedScreen"},
    {"inboxscreen", "InBoxScreen"},
};

/// A layout without its class shows nothing, and nobody notices: whoever builds a screen must put it there.
void CheckClass(ContentCheck& check, const std::string& path, const char* className, bool mayBeBelow) {
  check.WantsAsset<Template>(path);
  if (!FindComponentClass(className)) return;  // nobody has built it yet
  const auto layout = LoadAsset<Template>(path);
  if (!layout) return;
  bool hasClass = ComponentOfClass(layout->Root(), className);
  if (mayBeBelow) {
    for (Component* component : layout->Root().GetAllBelow<Component>(true)) {
      hasClass |= component->ClassName() == className;
    }
  }
  if (!hasClass) check.Complain(fmt::format("the layout lacks its component {}", className), {path + ".xml", 1});
}

const ContentQuestions s_questions([](ContentCheck& check) {
  const std::string folder = "menu_scene_prefab/";
  for (const MenuLayout& layout : kLayouts) CheckClass(check, folder + layout.name, layout.className, false);
  for (const PanelLayout& layout : PanelLayouts()) {
    const bool isScreen = std::holds_alternative<eUGUIScreenPanels>(layout.id);
    CheckClass(check, folder + "unity_ui/" + layout.name, layout.className, isScreen);
  }
});

}  // namespace

std::span<const MenuLayout> MenuLayouts() { return kLayouts; }

Object* CreateFromResource(const std::string& path, Object* parent) {
  const auto layout = AssetBundles::LoadResource<Template>(path);
  return layout ? Object::Copy(layout->Root(), parent) : nullptr;
}

Component* ComponentOfClass(const Object& object, std::string_view className) {
  for (Component* component : object.Components()) {
    if (component->ClassName() == className) return component;
  }
  return nullptr;
}

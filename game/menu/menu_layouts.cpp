#include "game/menu/menu_layouts.h"

#include "engine/content/content_check.h"
#include "engine/scene/template.h"
#include "game/assets/asset_bundles.h"
#include "game/menu/earlier_menu.h"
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

const std::string kFolder = "menu_scene_prefab/";

/// On panels, screens may stand below the top.
std::shared_ptr<const Component> FindIn(const std::string& path, std::string_view className, bool mayBeBelow) {
  const auto layout = LoadAsset<Template>(path);
  if (!layout) return nullptr;
  const Component* found = ComponentOfClass(layout->Root(), className);
  if (!found && mayBeBelow) {
    const auto all = layout->Root().GetAllBelow<Component>(true);
    const auto below = std::ranges::find(all, className, &Component::ClassName);
    if (below != all.end()) found = *below;
  }
  return {layout, found};
}

std::string PathOf(const PanelLayout& panel) { return kFolder + "unity_ui/" + panel.name; }
bool MayBeBelow(const PanelLayout& panel) { return std::holds_alternative<eUGUIScreenPanels>(panel.id); }

const ContentQuestions s_questions([](ContentCheck& check) {
  for (const MenuLayout& layout : kLayouts) WantsLayout(check, kFolder + layout.name, layout.className);
  for (const PanelLayout& panel : PanelLayouts()) WantsLayout(check, PathOf(panel), panel.className, MayBeBelow(panel));
  for (const auto& [current, layout] : EarlierScreens()) WantsLayout(check, kFolder + layout.name, layout.className);
  check.WantsAsset<Template>("arena_decoration/Menu3Dscene_halloween");
});

}  // namespace

std::span<const MenuLayout> MenuLayouts() { return kLayouts; }

Object* CreateFromResource(const std::string& path, Object* parent) {
  const auto layout = AssetBundles::LoadResource<Template>(path);
  return layout ? Object::Copy(layout->Root(), parent) : nullptr;
}

Object* FindOrCreateScreen(Object& controller, const std::string& name) {
  if (Object* made = controller.FindChild(name)) return made;
  Object* made = CreateFromResource(kFolder + name, &controller);
  if (made) made->SetName(name);
  return made;
}

Component* ComponentOfClass(const Object& object, std::string_view className) {
  for (Component* component : object.Components()) {
    if (component->ClassName() == className) return component;
  }
  return nullptr;
}

std::shared_ptr<const Component> FindInLayouts(std::string_view className) {
  for (const MenuLayout& layout : kLayouts) {
    if (layout.className == className) return FindIn(kFolder + layout.name, className, false);
  }
  for (const PanelLayout& panel : PanelLayouts()) {
    if (panel.className == className) return FindIn(PathOf(panel), className, MayBeBelow(panel));
  }
  return nullptr;
}

void WantsLayout(ContentCheck& check, const std::string& path, std::string_view className, bool mayBeBelow) {
  check.WantsAsset<Template>(path);
  if (!FindIn(path, className, mayBeBelow)) {
    check.Complain(fmt::format("the layout lacks its component {}", className), {path + ".xml", 1});
  }
}

void WantsOperation(ContentCheck& check, std::string_view className, std::string_view operation,
                    std::source_location where) {
  const auto screen = FindInLayouts(className);
  if (!screen || screen->object->HasOperation(operation)) return;
  check.Complain(fmt::format("{} has no operation {}", className, operation), where);
}

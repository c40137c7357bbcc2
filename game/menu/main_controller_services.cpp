// What the menu's controller does beside opening screens: popups by their type, rewards, the store, timers.
#include "engine/scene/scenes.h"
#include "game/menu/i_achievement_banner.h"
#include "game/menu/i_screen.h"
#include "game/menu/main_controller.h"
#include "game/menu/menu_layouts.h"
#include "game/plugins/pricing/pricing_item.h"
#include "game/plugins/pricing/pricing_plugin.h"
#include "game/state/globals.h"
#include "game/state/globals_text.h"
#include "game/state/screen_return.h"
#include "game/state/utility_tables.h"

void MainController::IsNewsFeedEnable() {
  if (const auto item = PricingPlugin::Instance()->GetItem("NEWSFEED")) Globals::gNewsFeedEnable = item->isDiscounted;
}

void MainController::InitHalloweenFestivalFlag() {
  if (!Globals::bHalloweenFestivalFlag) return;
  CreateFromResource("arena_decoration/" + Scenes::CurrentName() + "_halloween");
}

void MainController::GetAddTimeInterval() {
  const std::string minutes = Utility::GetVariableValue("ADD_TIME_INTERVAL_FOR_INTERSTETIAL_AD");
  Globals::m_iAddTimeInterval = minutes.empty() ? 3 : Globals::ConvertToInt(minutes);
}

IAchievementBanner* MainController::OpenBanner() {
  Component* popup = FindScreen("AchievementPopUp");
  if (auto* screen = dynamic_cast<IScreen*>(popup)) {
    screen->ShowScreen(Globals::LastScreenInfo::m_iIndex, Globals::LastScreenInfo::m_iSubIndex);
  }
  return dynamic_cast<IAchievementBanner*>(popup);
}
void MainController::RunAnimation(eAchievement eCurrentAchievement) {
  if (IAchievementBanner* banner = OpenBanner()) banner->RunBannerAnim(eCurrentAchievement);
}
void MainController::RunAnimation(const std::string& message) {
  if (IAchievementBanner* banner = OpenBanner()) banner->RunBannerAnim(message);
}

// There is no popup by type, no store, no upgrade and no reward of a notification yet.
void MainController::HideCustomPopUp(ePopupType) {}
void MainController::InitInapp() {}
void MainController::UpdateUpgradeTimers() {}
void MainController::CheckForRewardPushNotification() {}
void MainController::CheckForRewardLocalPushNotification() {}

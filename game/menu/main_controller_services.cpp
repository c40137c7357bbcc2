// What the menu's controller does beside opening screens and popups: switches, experience, gifts, the way to the store.
#include "engine/core/random.h"
#include "engine/scene/scenes.h"
#include "game/menu/arrived_gifts.h"
#include "game/menu/base_screen.h"
#include "game/menu/game_controller.h"
#include "game/menu/i_achievement_banner.h"
#include "game/menu/i_screen.h"
#include "game/menu/i_user_data_screen.h"
#include "game/menu/main_controller.h"
#include "game/menu/menu_layouts.h"
#include "game/menu/new_achievements.h"
#include "game/menu/popup_host.h"
#include "game/plugins/pricing/pricing_item.h"
#include "game/plugins/pricing/pricing_plugin.h"
#include "game/state/fight_analysis_data.h"
#include "game/state/fight_details.h"
#include "game/state/globals.h"
#include "game/state/globals_saved.h"
#include "game/state/labels/globals_text.h"
#include "game/state/purse/user_data.h"
#include "game/state/save/save_keys.h"
#include "game/state/scene_change.h"
#include "game/state/screen_return.h"
#include "game/state/utility_tables.h"

using namespace Globals;

// ---- Read at the start ----

void MainController::IsNewsFeedEnable() {
  if (const auto item = PricingPlugin::Instance()->GetItem("NEWSFEED")) gNewsFeedEnable = item->isDiscounted;
}

void MainController::InitHalloweenFestivalFlag() {
  if (bHalloweenFestivalFlag) CreateFromResource("arena_decoration/" + Scenes::CurrentName() + "_halloween");
}

void MainController::InitHandleBlockConditionFlag() {
  if (const auto item = PricingPlugin::Instance()->GetItem("HANDLE_BLOCK_CONDITION")) {
    bHandleBlockCondition = item->isOnSale;
  }
}

void MainController::InitInapp() {
  constexpr const char* kBilling = "inapp_framework";
  if (!FindObject(kBilling)) {
    if (Object* billing = CreateFromResource(std::string("sdk_prefabs/") + kBilling)) billing->SetName(kBilling);
  }
}

void MainController::GetAddTimeInterval() {
  const std::string minutes = Utility::GetVariableValue("ADD_TIME_INTERVAL_FOR_INTERSTETIAL_AD");
  m_iAddTimeInterval = minutes.empty() ? 3 : ConvertToInt(minutes);
}

// ---- Messages ----

IAchievementBanner* MainController::OpenBanner() {
  Component* popup = FindScreen("AchievementPopUp");
  if (auto* screen = dynamic_cast<IScreen*>(popup)) {
    screen->ShowScreen(LastScreenInfo::m_iIndex, LastScreenInfo::m_iSubIndex);
  }
  return dynamic_cast<IAchievementBanner*>(popup);
}
void MainController::RunAnimation(eAchievement eCurrentAchievement) {
  if (IAchievementBanner* banner = OpenBanner()) banner->RunBannerAnim(eCurrentAchievement);
}
void MainController::RunAnimation(const std::string& message) {
  if (IAchievementBanner* banner = OpenBanner()) banner->RunBannerAnim(message);
}

// ---- The player's data ----

void MainController::UpdateUserDataOnScreen() { UserDataScreenObject()->UpdateScreen(); }
void MainController::UpdateBatteryImage() { UserDataScreenObject()->UpdateBatteryImage(); }

void MainController::UpdateXp(UserLevel::eXPCategory categoryEvent, int qty) {
  if (UserLevel::Instance().UpdateXP(categoryEvent, qty)) {
    if (IGameController* active = PopupHost::Find()) active->ShowLevelUpPopup();
    ShowNewAchievements(eAchievementCause::LEVEL);
    UpperMenu::UpdateLeaderboard_PlayerLevel(UserLevel::Instance().CurrentLevel());
  }
  PopupHost::UpdateUserData();
}

static const bool s_spentMoneyCounts = [] {
  PlayerGameCurrency::OnCashSpent.Add(
      [](int cash) { MainController::UpdateXp(UserLevel::eXPCategory::GOLD_SPENT, cash); });
  PlayerGameCurrency::OnCoinSpent.Add(
      [](int coins) { MainController::UpdateXp(UserLevel::eXPCategory::SILVER_SPENT, coins); });
  return true;
}();

void MainController::CheckForRewardPushNotification() {
  if (!ArrivedGifts::TakePushReward()) return;
  UpdateUserDataOnScreen();
  RunAnimation(BaseScreen::GetValueText(ArrivedGifts::kMessage));
}

void MainController::CheckForRewardLocalPushNotification() {
  const std::string payload = ArrivedGifts::TakeLocalPushReward();
  if (payload.empty()) return;
  if (bIsTimeBasedChallengedPopUpActive) HidePopup("TimeBasedChallengePopup_UGUI");
  UpdateUserDataOnScreen();
  ShowLocalPushRewardPopUp(payload);
}

// ---- Ways out of the menu ----

void MainController::CheckForNewArena() {
  constexpr const char* kIsFirst = PlayerPrefData::Key_FirstFightAfterPurchasingNewRobots;
  if (!UserData::Instance().bOwnedNewRobot()) return;
  const bool isFirst = CustomPlayerPref::GetInt(kIsFirst) == 1;
  const FightAnalysisData& fight = FightAnalysisData::Instance();
  const auto isDrawn = [isFirst] { return Random::Range(1.0f, 101.0f) < 50 || isFirst; };
  bool isNew = false;
  switch (FightDetails::Instance().m_eGamemodePlayed) {
    case eGameModes::FREESPARRING:
      isNew = isDrawn();
      break;
    case eGameModes::TOURNAMENT:
      isNew = !fight.m_bIsCurrentTierTournamentLastFight && isDrawn();
      break;
    case eGameModes::LADDER:
      isNew = isFirst || fight.m_iCurrentLadderFightNo % 4 == 0;
      break;
    default:
      break;
  }
  if (!isNew) return;
  NextLeveltoLoad = "arena_jungle";
  eCurrLoadingType = eLoadingType::LOADING2;
  if (isFirst) CustomPlayerPref::SetInt(kIsFirst, 0, true);
}

void MainController::TitleScreenButtonClicked(eTitleScreenButtons eBtn) {
  using enum eTitleScreenButtons;
  switch (eBtn) {
    case GAMECENTER:
      return ShowScreen(ScreenNames::GAMECENTER, true);
    case ACHIEVEMENT:
      return ChangeScene(eCurrLoadingType, "ProfileScene");
    case SETTINGS:
      return ShowScreen(ScreenNames::OPTIONS, true);
    case CAREER:
      return HideCurrentScreen();
    case CHALLENGE_MENU:
      return ShowScreen(ScreenNames::CHALLENGE_SCREEN, true);
  }
}

void MainController::OpenStore() {
  GameController::Instance().Show(eGameControllers::InAppController, ScreenNames::NONE);
}

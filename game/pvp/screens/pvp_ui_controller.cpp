#include "game/pvp/screens/pvp_ui_controller.h"

#include "engine/content/content_check.h"
#include "engine/ui/controls/control.h"
#include "game/career/tournament.h"
#include "game/home/user_data_screen.h"
#include "game/menu/arrived_gifts.h"
#include "game/menu/base_screen.h"
#include "game/menu/game_controller.h"
#include "game/menu/main_controller.h"
#include "game/menu/screen_calls.h"
#include "game/menu/screen_names.h"
#include "game/pvp/online/async_controller.h"
#include "game/pvp/pvp_data.h"
#include "game/pvp/pvp_result.h"
#include "game/pvp/pvp_tags.h"
#include "game/pvp/screens/generic_panel_screen.h"
#include "game/pvp/screens/pvp_screen_names.h"
#include "game/rewards/local_push_reward_pop_up.h"
#include "game/sound/music_controller.h"
#include "game/state/internet_cheker.h"
#include "game/state/scene_change.h"
#include "game/utils/qv_progress_bar_circle.h"

namespace {

using enum ePopupType;
using enum BarStep;
using Box = PopupMessageScreen;

MenuRoute Screen(const char* name, const char* className, std::vector<BarStep> after = {},
                 const char* walletName = nullptr) {
  return {name, className, walletName, MenuView::Other, false, {Show}, std::move(after)};
}

const ModeScreens s_mode{
    .controller = eGameControllers::PVPController,
    .recordedAs = eController::PVP_CONTROLLER,
    .fights = eGameModes::PVP,
    .layouts = {{"menu_scene_prefab/pvp_pleasewait_screen", "PVP_PleaseWait_Screen"},
                {"menu_scene_prefab/genericbg_panel", "GenericPanelScreen"},
                {"menu_scene_prefab/userdata", "UserDataScreen"},
                {"menu_scene_prefab/AchievementPopUp", "AchievementPopUp"},
                {"menu_scene_prefab/ContextualMinistorePopupScreen", "ContextualMinistorePopupScreen"},
                {"menu_scene_prefab/ContextualOfferPoup", "ContextualOfferPoup"},
                {"menu_scene_prefab/RobotDuplicationPopUp", "RobotDuplicationPopUp"},
                {"menu_scene_prefab/LocalPushRewardPopUp", "LocalPushRewardPopUp"},
                {"menu_scene_prefab/RewardBoxPopup", "RewardBoxPopup"},
                {"menu_scene_prefab/tappableBuffPopUpScreen", "TappableBuffPopUpScreen"},
                {"menu_scene_prefab/gacha_inventory_screen", "GachaInventoryScreen"},
                {"menu_scene_prefab/PVPLeagueSelectionScreen", "PVPLeagueSelectionScreen"},
                {"menu_scene_prefab/PVPRobotSelectionScreen", "PVPRobotSelectionScreen"},
                {"menu_scene_prefab/PVPResultScreen", "PVPResultScreen"},
                {"menu_scene_prefab/PVPOpponentSelectionScreen", "PVPOpponentSelectionScreen"},
                {"menu_scene_prefab/PVPPrefightScreen", "PVPPrefightScreen"},
                {"menu_scene_prefab/ModStorePopup", "ModStorePopup"},
                {"menu_scene_prefab/PotionsStorePopup", "PotionsStorePopup"},
                {"menu_scene_prefab/PvPLeagueRewardPopup", "PvPLeagueRewardPopup"},
                {"menu_scene_prefab/inboxscreen", "InBoxScreen"},
                {"menu_scene_prefab/RobotOfferPopup", "RobotOfferPopup"},
                {"menu_scene_prefab/free_coins_popup", "FreeCoinPopup"},
                {"menu_scene_prefab/level_up_popup_screen", "LevelUpPopUpScreen"}},
    .screens = {Screen(PVPScreenNames::PVP_LEAGUE_SELECTION_SCREEN, "PVPLeagueSelectionScreen"),
                Screen(PVPScreenNames::PVP_ROBOT_SELECTION_SCREEN, "PVPRobotSelectionScreen", {}, "PreFight_Screen"),
                Screen(PVPScreenNames::PVP_OPPONENT_SELECTION_SCREEN, "PVPOpponentSelectionScreen"),
                Screen(PVPScreenNames::PVP_PREFIGHT_SCREEN, "PVPPrefightScreen"),
                Screen(PVPScreenNames::PVP_RESULT_SCREEN, "PVPResultScreen", {HideBack}, "Result_Screen"),
                Screen(ScreenNames::INBOX_SCREEN, "InBoxScreen", {NoInbox, NoInventory, NoMoneyButtons})},
    .popups = {{BATTERY, "Hud_Popup", nullptr, "ShowPVPBatteryPopup"},
               {MOD_STORE_POPUP, "ModStorePopup"},
               {POTIONS_STORE_POPUP, "PotionsStorePopup"},
               {PVP_REWARD_POPUP, "PvPLeagueRewardPopup", nullptr, "ShowPopUp"},
               {ROBOT_OFFER_POPUP, "RobotOfferPopup"}}};

const RegisterComponent<PVPUIController> s_class;
const ContentQuestions s_questions([](ContentCheck& check) {
  s_mode.Check(check);
  for (const char* text :
       {"pvp_no_internet_common_header", "no_internet_msg", "retry_btn_text", "ok_text", "warning_title",
        "server_under_maintenece_text", "league_fail_header_text", "league_fail_desc_text"}) {
    check.Wants("text", text);
  }
});

void Close() {
  ScreenCalls::PlayTap();
  Box::ClosePopUpMessage();
}

constexpr double kGiftDelayAtStart = 0.5, kGiftDelay = 0.25;

const char* SceneOf(eGameControllers controller) {
  if (controller == eGameControllers::InAppController) return "InappScene";
  return controller == eGameControllers::ProfileScreenController ? "ProfileScene" : nullptr;
}

}  // namespace

PVPUIController::PVPUIController() : ModeController(s_mode) {}

void PVPUIController::Enabled() {
  InternetCheker::OnInternetConnectivityStatusChange.Add(this, &PVPUIController::OnConnectivityChange);
}

void PVPUIController::Disabled() {
  InternetCheker::OnInternetConnectivityStatusChange.Remove(this, &PVPUIController::OnConnectivityChange);
}

void PVPUIController::Start() {
  MainController::SetTimeScale(1);
  MainController::InitInapp();
  if (MusicController* music = GameController::Instance().MusicControllerHandle()) music->Play(eMusicType::THEME_MUSIC);
  Show("");
}

// ---- Screens ----

IUserDataScreen* PVPUIController::UserDataScreenObject() const {
  auto* bar = Screen<UserDataScreen>();
  return bar ? bar : ModeController::UserDataScreenObject();
}

void PVPUIController::ShowScreen(const std::string& screenName, bool hideCurrentScreen) {
  QV_AsyncMultiplayer* online = QV_AsyncMultiplayer::Instance();
  if (online && screenName == PVPScreenNames::PVP_LEAGUE_SELECTION_SCREEN &&
      std::exchange(PvPData::Instance().bProcessRewards, false)) {
    online->GetRunningLeagues_QV(PVPTags::GET_LEAGUES);  // their rewards come with the answer
  }
  ModeController::ShowScreen(screenName, hideCurrentScreen);
}

void PVPUIController::Open() {
  QVProgressBar_Circle::HideProgressBar();  // of the loading screen
  if (auto* background = Screen<GenericPanelScreen>()) background->ShowScreen(0, 0);
  if (HasOpenScreen()) return ModeController::Open();
  In<&PVPUIController::CheckForRewardLocalPushNotification>(kGiftDelayAtStart);
  InitScreen();
}

void PVPUIController::InitScreen() {
  if (!InternetCheker::bInternetAvailable()) return OnInternetConnectivityLoss();
  if (AsyncController::Instance()) AsyncController::Instance()->Init();
}

void PVPUIController::OpenFirstScreen() {
  if (HasOpenScreen()) return;
  // All other screens are about the league that the player has entered.
  if (!PvPData::Instance().CurrentLeague()) SetCurrentScreenName(PVPScreenNames::PVP_LEAGUE_SELECTION_SCREEN);
  ModeController::Open();
  // Of the last series, whose result may never open: the internet was gone, or the league is.
  PvPResult::Instance().GiveExperience([](UserLevel::eXPCategory category) { MainController::UpdateXp(category); });
}

// ---- Without the online services ----

Box::ButtonCallback PVPUIController::After(std::function<void()> next) {
  return [next = std::move(next)](Control&) {
    Close();
    next();
  };
}

void PVPUIController::OnInternetConnectivityLoss() {
  ScreenCalls::AskToRetry("no_internet_msg", After([this] { InitScreen(); }),
                          After([this] { GoToModeSelectionScreen(); }));
}

void PVPUIController::OnConnectivityChange(bool isOnline) {
  if (isOnline) return;
  if (Box::IsAsking()) {
    return Box::WhenAnswered(*this, [this] { OnConnectivityChange(InternetCheker::bInternetAvailable()); });
  }
  const auto onAnswer = [this](Control& button) {
    Close();
    if (button.object->Name() != "yes_button") return GoToModeSelectionScreen();
    if (!InternetCheker::bInternetAvailable()) return OnConnectivityChange(false);
    if (!HasOpenScreen()) InitScreen();
  };
  Box::ShowPopUpMessage(NotifyPopUp::NOTIFY_CUSTOM_TWO_BTN, "", Box::GetValueText("no_internet_msg"), nullptr, nullptr,
                        onAnswer, "retry_btn_text|ok_text");
}

void PVPUIController::OnServerUnderMaintainenceGeneric() {
  TellAndLeave("warning_title", "server_under_maintenece_text");
}
void PVPUIController::OnGetRunningLeagueFailure() { TellAndLeave("league_fail_header_text", "league_fail_desc_text"); }

void PVPUIController::TellAndLeave(const char* title, const char* message) {
  ScreenCalls::Tell(title, message, [this] { GoToModeSelectionScreen(); });
}

// ---- Gifts ----

void PVPUIController::Paused(bool isPaused) {
  if (isPaused) return;
  In<&PVPUIController::CheckForRewardPushNotification>(kGiftDelay);
  In<&PVPUIController::CheckForRewardLocalPushNotification>(kGiftDelay);
}

void PVPUIController::CheckForRewardPushNotification() {
  if (!ArrivedGifts::TakePushReward()) return;
  UpdateUserDataOnScreen();
  RunAnimation(BaseScreen::GetValueText(ArrivedGifts::kMessage));
}

void PVPUIController::CheckForRewardLocalPushNotification() {
  auto* popup = Screen<LocalPushRewardPopUp>();
  const std::string payload = popup ? ArrivedGifts::TakeLocalPushReward() : "";
  if (payload.empty()) return;
  UpdateUserDataOnScreen();
  popup->SetPayloadRewardStr(payload);
  popup->ShowScreen(0, 0);
}

// ---- Other scenes ----

bool PVPUIController::LeaveFor(eGameControllers controller) {
  const char* scene = SceneOf(controller);
  if (!scene) return false;
  const bool isBeginner = Tournament::Instance().CurrentProgressedTier() < 3;
  ChangeScene(isBeginner ? eLoadingType::LOADING9 : eLoadingType::LOADING3, scene);
  return true;
}

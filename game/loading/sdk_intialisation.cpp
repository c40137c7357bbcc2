#include "game/loading/sdk_intialisation.h"

#include "engine/app/platform.h"
#include "engine/core/object.h"
#include "engine/render/screen.h"
#include "engine/storage/preferences.h"
#include "game/daily/event/calendar_event_manager.h"
#include "game/daily/nodes/zoza_event_manager.h"
#include "game/loading/device_class.h"
#include "game/loading/logo_video.h"
#include "game/loading/reminders.h"
#include "game/moregames/qv_more_game_manger.h"
#include "game/plugins/notifications/qv_push_notification.h"
#include "game/plugins/qv_plugins_manager.h"
#include "game/profile/game_center.h"
#include "game/state/clock/server_timer.h"
#include "game/state/globals.h"
#include "game/state/globals_player.h"
#include "game/state/globals_saved.h"
#include "game/state/save/save_keys.h"
#include "game/state/save/saved_time.h"
#include "game/store/qv_tapjoy.h"
#include "game/utils/device_info_manager.h"
#include "game/utils/qv_progress_bar_circle.h"

namespace {

const RegisterComponent<SDKIntialisation> s_class;

constexpr float kTallScreen = 2;  // width by height
constexpr int kMemoryForServices = 1200;

/// The phone may answer before the services start.
const bool s_keepsToken = (QVPushNotification::onPushNotificationRegistration.Add(
                               [](const std::string& token) { Globals::PNAccessToken = token; }),
                           true);

}  // namespace

bool SDKIntialisation::StartServices() {
  static bool isStarted = false;
  if (std::exchange(isStarted, true)) return false;
  Object::Make("SDKinitialiser")->Add<SDKIntialisation>();
  return true;
}

void SDKIntialisation::Created() { object->MakePersistent(); }

void SDKIntialisation::Start() {
  CountStart();
  CheckForLDDevices();
  InitialiseSDK();
  Reminders::OnStart();
  CalendarEventManager::Instance().Initialize();
  ZozaEventManager::Instance().Initialize();
}

/// Offers and advertisements go by the number of starts and by the time since this one.
void SDKIntialisation::CountStart() {
  const Preferences::Hold together(Preferences::Shared());
  const DateTime now = Globals::GetDateTime();
  if (!CustomPlayerPref::HasKey(PlayerPrefData::key_LaunchDate)) {
    CustomPlayerPref::SetTime(PlayerPrefData::key_LaunchDate, now);
  }
  CustomPlayerPref::SetTime(PlayerPrefData::key_LaunchTimeInterval, now);
  Globals::UserSessions = Globals::UserSessions + 1;
}

void SDKIntialisation::CheckForLDDevices() {
  const auto width = static_cast<float>(Screen::Width()), height = static_cast<float>(Screen::Height());
  if (width / height >= kTallScreen) Globals::IsIPhoneX = true;
  const Platform::Graphics& graphics = Platform::GetGraphics();
  Globals::gIsLDBuild = IsLowEnd({graphics.chip, graphics.memoryMegabytes, DeviceInfoManager::GetDeviceModel()});
  if (Globals::gIsLDBuild) Globals::IsChristmasCalenderExpired = 1;
}

void SDKIntialisation::InitialiseSDK() {
  EnableDisableSDK();
  InitGameBalancingAndPricingPlugin();
  QVMoreGames::QVMoreGameManger::Initialize(QVMoreGames::MOREGAMES_ORIENTATION::LANDSCAPE);
  QVPushNotification::SetPushNotificationState(true);
  QVPushNotification::onNotificationOpened.Add(&Reminders::OnOpened);
  QVTapjoy::Instance().Initialize();
  GameCenter::InitGpgs();
}

void SDKIntialisation::EnableDisableSDK() {
  if (Platform::GetGraphics().memoryMegabytes > kMemoryForServices) return;
  Globals::gDisableEvents = Globals::gDisableFacebook = true;
  Globals::gChartboostEnable = Globals::gSupersonicEnable = false;
}

void SDKIntialisation::InitGameBalancingAndPricingPlugin() {
  LogoVideo::CallBackPricingToolInitialise();
  ServerTimer::Instance()->GetCurrentTimerDetails();
  LogoVideo::CallBackGameVariableInitialise();
}

void SDKIntialisation::ReadConfigFile() {
  const std::string text = QVPluginsManager::ReadFromExternalStorage("kdm_config.txt").value_or("");
  if (text.find("FNsandbox") != text.npos) Globals::IsFNSandboxOn = true;
  if (text.find("EnableDebugLog") != text.npos) Globals::isDebugLogOn = true;
}

// ---- The game leaves the screen ----

void SDKIntialisation::Paused(bool paused) {
  if (paused) {
    Reminders::OnLeaving();
    isProgressBarActive = QVProgressBar_Circle::IsProgressBarActive();
    if (isProgressBarActive) QVProgressBar_Circle::HideProgressBar();
  } else {
    Reminders::OnReturn();
    if (isProgressBarActive) QVProgressBar_Circle::ShowProgressBar(ProgressBarPosition::RIGHT_BOTTOM);
  }
}

void SDKIntialisation::Quitting() { Reminders::OnLeaving(); }

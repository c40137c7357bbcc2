#include "game/loading/intro_video.h"

#include "engine/app/platform.h"
#include "engine/app/program.h"
#include "engine/core/log.h"
#include "engine/input/input.h"
#include "engine/storage/preferences.h"
#include "engine/ui/controls/button.h"
#include "game/bundles/ab_utility.h"
#include "game/loading/asset_downloader.h"
#include "game/loading/player_consent.h"
#include "game/loading/sdk_intialisation.h"
#include "game/loading/upper_start.h"
#include "game/plugins/currency/qv_currency_util.h"
#include "game/plugins/notifications/qv_push_notification.h"
#include "game/plugins/pricing/pricing_plugin.h"
#include "game/plugins/qv_country_util.h"
#include "game/plugins/qv_plugins_manager.h"
#include "game/robots/robots_info.h"
#include "game/state/clock/loading_time_test.h"
#include "game/state/globals_analytics.h"
#include "game/state/globals_player.h"
#include "game/state/internet_cheker.h"
#include "game/state/labels/utility_text.h"
#include "game/state/save/custom_player_pref.h"
#include "game/state/save/save_keys.h"
#include "game/state/scene_change.h"
#include "game/state/utility_tables.h"
#include "game/store/offers/title_offers_handler.h"
#include "game/utils/qv_progress_bar_circle.h"

namespace {

const RegisterComponent<IntroVideo> s_class;

constexpr const char* kStep = "InitializeQVPlugins";
constexpr double kLookAgain = 0.5;
constexpr int kPriceTimeout = 3;  // seconds; then those of the last start count, so that the menu comes soon

/// With the time since the start of the game.
void LogStep(const char* step) { LoadingTimeTest::Instance().LogEstimatedGameLoadTime(step); }

}  // namespace

void IntroVideo::Created() {
  LoadingTimeTest::Instance().SetStartTimeForGameLoad();
  QVPluginsManager::Initialize();  // for those who begin here
  CustomPlayerPref::LoadAllGameData();
}

void IntroVideo::Start() {
  Guarded("the first scene's texts", [&] { BaseScreen::Start(); });
  if (!CheckToSkipTrailer()) LogStep("there is no trailer game_video.mp4");
  StartRoutine(GotoNextScene());
  if (Globals::gQVAEnable) QVPluginsManager::InitializeQVAnalytics();
  NoteStart();
}

void IntroVideo::Update() {
  if (Input::IsKeyReleased("Escape")) Program::Quit();
}

bool IntroVideo::CheckToSkipTrailer() {
  const int count = CustomPlayerPref::GetInt(PlayerPrefData::Key_TRAILER_PLAYED_COUNT);
  if (count > 0) return true;
  CustomPlayerPref::SetInt(PlayerPrefData::Key_TRAILER_PLAYED_COUNT, count + 1, true);
  return false;
}

void IntroVideo::NoteStart() {
  constexpr const char* kClearedFor = "ClearCacheOneTimeForVersion";
  const std::string version = Utility::GetAPKVersion();
  if (ABUtility::GetStringPlayerPrefs(kClearedFor) != version) {
    ABUtility::CleanCache();
    ABUtility::SetStringPlayerPrefs(kClearedFor, version);
  }
  Globals::m_sLastLoginTime = Globals::ReadSRSLastLoginTime();
  Globals::SaveSRSLastLoginTime();
  TitleOffersHandler::UpdateTitleOfferTime();
}

Routine IntroVideo::GotoNextScene() {
  co_await InitializeQVPlugins();
  PlayerConsent::Ask([self = Ref(this)] {
    if (self) ChangeScene(eLoadingType::LOADING12, "Video_Logo");
  });
}

Routine IntroVideo::InitializeQVPlugins() {
  LoadingTimeTest::Instance().SetStartTime(kStep);
  QVProgressBar_Circle::ShowProgressBar(ProgressBarPosition::RIGHT_BOTTOM);
  QVCurrencyUtil::Initialize();
  UpperStart::StartAppPlatform();
  InternetCheker::Initialize();
  co_await InitGameBalancingAndPricingPlugin();
  QVPushNotification::SetPermissionTexts(GetValueText("notifications_reason_msg"),
                                         GetValueText("notifications_settings_msg"));
  AssetOnDemand::Downloader::CacheInstallTimeAssetInfo([self = Ref(this)] {
    if (self) self->m_isContentReady = true;
  });
  while (!m_isContentReady) co_await NextFrame();
  LoadingTimeTest::Instance().LogEstimatedTime(kStep);
}

Routine IntroVideo::InitGameBalancingAndPricingPlugin() {
  const auto onVariables = [self = Ref(this)] {
    LogStep("the game variables are there");
    // Offers go by it.
    QVCountryUtil::GetCountryCode_Callback([](const std::optional<std::string>& country) {
      if (country) Preferences::Shared().SetString(PlayerPrefData::Key_Country, *country);
    });
    if (self) self->StartRoutine(self->FollowGameVariables());
  };
  GameBalancingPlugin::Initialize(Platform::Language(), true, onVariables, true);
  const auto onPrices = [self = Ref(this)] {
    LogStep("the prices are there");
    if (self) self->m_arePricesReady = true;
  };
  PricingPlugin::Instance()->RefreshPricingItems(onPrices, kPriceTimeout);
  while (!m_arePricesReady || !m_areRobotsReady) co_await RealSeconds(kLookAgain);
  ReloadDynamicLangDataFile();
}

Routine IntroVideo::FollowGameVariables() {
  UpperStart::StartABTests();
  SDKIntialisation::ReadConfigFile();
  UpperStart::StartBackend();
  UpperStart::StartRemoteConfiguration();
  while (!UpperStart::IsRemoteConfigurationReady()) co_await RealSeconds(kLookAgain);
  LogStep("the remote configuration is there");
  UpperStart::ReadABTests();
  while (!m_arePricesReady) co_await NextFrame();  // they hold the weights of the robots' ranks
  CRobotsInfo& robots = CRobotsInfo::Instance();
  if (robots.State() == eCatalogueState::CREATED) robots.Init();
  while (robots.State() == eCatalogueState::LOADING) co_await NextFrame();
  if (robots.State() == eCatalogueState::FAILED) {
    ShowThatItFailed();
    co_return;
  }
  LogStep("the robots are there");
  m_areRobotsReady = true;
}

void IntroVideo::ShowThatItFailed() {
  QVProgressBar_Circle::HideProgressBar();
  m_objPermissionPopup->SetActive(true);
  Ref(m_objPermissionPopup->GetBelow<Button>())->clicked.Add([](Control&) { Program::Quit(); });
}

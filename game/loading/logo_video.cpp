#include "game/loading/logo_video.h"

#include "engine/app/program.h"
#include "engine/input/input.h"
#include "engine/scene/scenes.h"
#include "engine/storage/preferences.h"
#include "game/assets/asset_on_demand.h"
#include "game/loading/game_settings.h"
#include "game/loading/loading_common.h"
#include "game/loading/native_indicator.h"
#include "game/loading/sdk_intialisation.h"
#include "game/plugins/game_update/qv_game_update_manager.h"
#include "game/plugins/pricing/pricing_plugin.h"
#include "game/state/catalogue/in_app_data.h"
#include "game/state/clock/loading_time_test.h"
#include "game/state/game_debug.h"
#include "game/state/globals.h"
#include "game/state/globals_player.h"
#include "game/state/globals_saved.h"
#include "game/state/save/player_pref_data.h"
#include "game/state/table_lines.h"
#include "game/store/packs/custom_pack_data.h"
#include "game/utils/qv_progress_bar_circle.h"

namespace {

const RegisterComponent<LogoVideo> s_class;

constexpr double kPause = 0.2;

}  // namespace

void LogoVideo::Created() {
  instance = this;
  nextSceneHandle = AssetOnDemand::LoadSceneAsync("Menu3Dscene", LoadSceneMode::Single, false);
  Loading_common::Deactive();
}

void LogoVideo::Start() {
  BaseScreen::Start();
  QVProgressBar_Circle::ShowProgressBar(ProgressBarPosition::RIGHT_BOTTOM);
  if (SDKIntialisation::StartServices()) return;
  CallBackPricingToolInitialise();
  CallBackGameVariableInitialise();
}

void LogoVideo::Update() {
  if (!Input::IsKeyReleased("Escape")) return;
  if (m_goLegal_info_popup->IsShown()) return m_goLegal_info_popup->HandleBackKey();
  if (m_UpdateAlertPopup->IsShown()) return m_UpdateAlertPopup->HandleBackKey();
  Program::Quit();
}

void LogoVideo::CallBackPricingToolInitialise() {
  ReadAdMonitizationCurrencyValues();
  QV::Debug::Debug::Log("Pricing is initialized: {0}", PricingPlugin::Instance()->IsInitialized());
}

void LogoVideo::ReadAdMonitizationCurrencyValues() {
  constexpr const char* kTable = "currency_values.txt";
  ReadTable(kTable, [](const TableLine& line) {
    const int coins = line.Int(0);
    const int cash = line.Int(1);
    Globals::AdMonitization_Silver = coins;
    Globals::AdMonitization_Gold = cash;
  });
}

void LogoVideo::CallBackGameVariableInitialise() {
  UpdateGameVariableValues();
  if (!instance) return;
  const auto goOn = [] { instance->In<&LogoVideo::CheackForForceUpdate>(kPause); };
  if (!Globals::ENABLE_LEGAL_INFO || Globals::LegalInfoShown) return goOn();
  QVProgressBar_Circle::HideProgressBar();
  instance->m_goLegal_info_popup->ShowLegalPopup([] { instance->CheackForForceUpdate(); });
}

void LogoVideo::CheackForForceUpdate() {
  const GameUpdateConfigData& update = QVGameUpdateManager::CheckForGameUpdate();
  const bool isDeclined = !update.IsForceUpdate && PlayerPrefData::GetSavedGameVersion() == update.NewVersion;
  if (!update.IsVersionChanged || isDeclined) return LoadMenuScene();
  QVProgressBar_Circle::HideProgressBar();
  NativeIndicator::Instance().HideWifiImages();
  m_UpdateAlertPopup->Show(update, [this] { LoadMenuScene(); });
}

void LogoVideo::LoadMenuScene() {
  Globals::iCloudDataTimeTick = Globals::GetDateTime().Ticks();
  CustomPackData::Instance().DownloadImages();
  InAppData::Instance();  // reads the store's tables while the picture still stands
  nextSceneHandle->Release();
  LoadingTimeTest::Instance().LogEstimatedGameLoadTime("the menu opens");
}

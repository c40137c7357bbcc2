#include "game/rewards/videos/qv_ad_support_manager.h"

#include "engine/content/content_check.h"
#include "game/menu/i_game_controller.h"
#include "game/menu/menu_layouts.h"
#include "game/menu/screen_calls.h"
#include "game/plugins/ads/ad_mediation_manager.h"
#include "game/reports/reward_reports.h"
#include "game/rewards/videos/free_reward_ad_handler.h"
#include "game/sound/music_controller.h"
#include "game/state/globals_analytics.h"
#include "game/state/globals_player.h"
#include "game/state/globals_saved.h"
#include "game/state/purse/user_data.h"
#include "game/state/upper_game.h"
#include "game/utils/debug.h"
#include "game/utils/qv_unity_manager.h"

using namespace QVAdSupportManager;

namespace {

std::string s_screenName;

// ---- Rewards that belong to a screen or a manager ----

/// Takes the reward by an operation of that name. Its argument is what the placement pays, or 1 where the configuration
/// has no amount. Who stands in no loaded scene gets nothing. The managers of events are told also while none runs.
struct Owner {
  const char* placement;
  const char* className;
  const char* operation;
};
constexpr Owner kOwners[] = {
    {PLACEMENT_FREE_UPGRADE, "NewUpgradeScreen_UGUI", "AddFreeUpgradeReward"},
    {PLACEMENT_FREE_PAINT, "PaintShopScreen_UGUI", "AddFreePaintReward"},
    {PLACEMENT_FREE_MOVES, "AnimationsSelectionScreen_UGUI", "AddFreeMoveReward"},
    {PLACEMENT_POSTFIGHT_REWARD, "CareerRewardScreen_UGUI", "AddFreeReward"},
    {PLACEMENT_FREE_BOOST, "ByorPreFightScreen_UGUI", "AddFreeBuffReward"},
    {PLACEMENT_CHALLENGE_AD_PREFIGHT, "ChallengeFightScreen_UGUI", "AddFreeReward"},
    {PLACEMENT_TAG_AD_PREFIGHT, "TagPrefightScreen", "AddFreeBuffReward"},
    {PLACEMENT_TAG_PREFIGHT, "TagAdMonetization", "EnableRewardPopup"},
    {PLACEMENT_PVP_PREFIGHT, "PVPOpponentSelectionScreen", "FindNewOpponents"},
    {PLACEMENT_PVP_POSTFIGHT, "PVPResultScreen", "AddRewards"},
    {PLACEMENT_EVENT_PREFIGHT, "RobotHealPopup", "AddFreeHealth"},
    {PLACEMENT_UNLOCK_CALENDAR_OBJECTIVE, "CalendarEventManager", "OnWatchAdResult"},
    {PLACEMENT_UNLOCK_ZOZA_NODE, "ZozaEventManager", "OnWatchAdResult"},
};

const ContentQuestions s_questions([](ContentCheck& check) {
  for (const Owner& owner : kOwners) WantsOperation(check, owner.className, owner.operation);
});

// ---- Money and energy ----

void GiveCash(int quantity) {
  PlayerGameCurrency& purse = UserData::Instance().m_objBalance;
  purse.AddCash(quantity);
  PlayerWalletQVA::Send_Ad_QVA({eRewardType::Currency, "cash", quantity});
  if (!Globals::gQVAEnable) return;
  Globals::SendQVA("Free_Gold", s_screenName, {"Video", "", "", "", "", "", "", "", "", "Source"}, "3",
                   std::to_string(quantity), std::to_string(purse.Cash()));
}

void GiveEnergy(EnergyBattery& battery, const char* event, const RewardItem& energy) {
  battery.FillBatteryLevelByValue(energy.m_quantity);
  PlayerWalletQVA::Send_Ad_QVA(energy);
  if (!Globals::gQVAEnable) return;
  const UpperGame::Progress progress = UpperGame::GetProgress();
  UpperGame::SendEvent(event, fmt::format("Free_EC;R{}_Fight_{}", progress.tier + 1, progress.fightIndex), "", "", "");
}

void ReleaseReward(const AdRequestInfo& result) {
  const std::string& placement = result.placementKey;
  UserData& user = UserData::Instance();
  if (placement == PLACEMENT_FREE_GOLD_VIDEO) {
    GiveCash(result.quantity);
  } else if (placement == PLACEMENT_FREE_ENERGY_CORE_VIDEO) {
    GiveEnergy(user.m_robotBattery, "Energy_Core", {eRewardType::Energycore, "Energycore", result.quantity});
  } else if (placement == PLACEMENT_FREE_PVP_ENERGY_CORE_VIDEO) {
    GiveEnergy(user.m_PvPEnergyCore, "PvP_Energy_Core", {eRewardType::PvPEnergycore, "PvPEnergycore", result.quantity});
  } else if (const auto* owner = std::ranges::find(kOwners, placement, &Owner::placement); owner != std::end(kOwners)) {
    ScreenCalls::Call(owner->className, owner->operation, std::max<double>(result.quantity, 1));
  }
  Globals::ResetLastAdTime();
  // The calendar counts videos, but not those that it shows itself.
  if (placement != PLACEMENT_UNLOCK_CALENDAR_OBJECTIVE)
    ScreenCalls::Call("CalendarEventManager", "CheckForWatchFreeAd");
}

// ---- Around an ad ----

MusicController* Music() {
  const Object* music = FindObject("MusicController");
  return music ? music->Get<MusicController>() : nullptr;
}
void PauseMusic() {
  if (MusicController* music = Music()) music->Pause();
}
void StartMusicOnVideoFinish() {
  if (MusicController* music = Music()) music->Resume();
}

/// A video that was closed early brings no result.
const bool s_closed = (AdMediationManager::OnAdClosed.Add([](AdType) { StartMusicOnVideoFinish(); }), true);

/// Of the first of these that the scene has.
void UpdateUserDataOnScreen() {
  for (const char* name : {"MainUIController", "InAppUIController", "ProfileScreenController", "TagUIController",
                           "LiveEventsUIController", "PVPUIController"}) {
    Object* object = FindObject(name);
    if (!object) continue;
    if (auto* controller = object->Get<IGameController>()) return controller->UpdateUserDataOnScreen();
    object->Call("UpdateUserDataOnScreen");
    return;
  }
}

Callback OrUsual(Callback callback) { return callback ? std::move(callback) : &OnAdResult; }

Routine ShowInterstitialLater(std::string placement, double delay, Callback callback) {
  co_await Seconds(delay);
  ShowInterstitialAd(placement, std::move(callback));
}

}  // namespace

bool QVAdSupportManager::IsVideoAvailable(const std::string& placement) {
  const bool isAvailable = AdMediationManager::IsVideoAdAvailable(placement);
  QVPluginsLogs::LogFormat("QVAdSupportManager.IsVideoAvailable->>{0}: {1}", placement, isAvailable);
  return isAvailable;
}

bool QVAdSupportManager::IsInterstitialAvailable(const std::string& placement) {
  const bool isAvailable = AdMediationManager::IsInterstitialAdAvailable(placement);
  QVPluginsLogs::LogFormat("QVAdSupportManager.IsInterstitialAvailable->>{0}: {1}", placement, isAvailable);
  return isAvailable;
}

void QVAdSupportManager::ShowVideoRewardAd(const std::string& placement, Callback callback) {
  if (!IsVideoAvailable(placement)) return;
  PauseMusic();
  AdMediationManager::ShowVideoAd(placement, OrUsual(std::move(callback)));
}

void QVAdSupportManager::ShowInterstitialAd(const std::string& placement, Callback callback) {
  if (!IsInterstitialAvailable(placement)) return;
  PauseMusic();
  AdMediationManager::ShowInterstitialAd(placement, OrUsual(std::move(callback)));
}

void QVAdSupportManager::ShowInterstitialAd_Delay(const std::string& placement, double delay, Callback callback) {
  QVUnityManager::unityManager->StartRoutine(ShowInterstitialLater(placement, delay, std::move(callback)));
}

void QVAdSupportManager::PreloadVideoRewardAd(const std::string& placement, Callback callback) {
  AdMediationManager::PreloadVideoAd(placement, std::move(callback));
}
void QVAdSupportManager::PreloadInterstitialAd(const std::string& placement, Callback callback) {
  AdMediationManager::PreloadInterstitialAd(placement, std::move(callback));
}

void QVAdSupportManager::SetScreenName(const std::string& name) { s_screenName = name; }

void QVAdSupportManager::OnAdResult(const AdRequestInfo& result) {
  QVPluginsLogs::LogFormat("QVAdSupportManager.OnAdResult->>{0}", result.ToString());
  if (result.isRequestSuccessfull && !result.isVGPRequested && result.shouldReleaseReward) ReleaseReward(result);
  FreeRewardAdHandler::m_objCurrFreeReward.Reset();
  StartMusicOnVideoFinish();
  UpdateUserDataOnScreen();
}

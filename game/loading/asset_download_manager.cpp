/*
 * Decides what the player sees while the asset packs are fetched: the popup, the menu's first
 * screen or a message about the internet. The first request checks the packs, hands the work to
 * the downloader and picks the matching text; the downloader's closing event then sets the flag of
 * completion and opens the menu if the popup is still up. The downloader calls back in here to
 * show and hide the message about the internet, which two flags keep from repeating or from
 * closing a different message.
 */
#include "game/loading/asset_download_manager.h"

#include "game/assets/asset_pack_bundle_config.h"
#include "game/assets/asset_pack_log.h"
#include "game/assets/qv_asset_on_demand.h"
#include "game/assets/qv_async_handler.h"
#include "game/loading/asset_download_downloading.h"
#include "game/loading/asset_downloader.h"
#include "game/menu/game_controller.h"
#include "game/menu/main_controller.h"
#include "game/menu/popup_type.h"
#include "game/menu/screen_calls.h"
#include "game/menu/upper_menu.h"
#include "game/plugins/attribution/qv_apps_flyer.h"
#include "game/state/globals.h"
#include "game/state/globals_analytics.h"
#include "game/state/globals_saved.h"

namespace {

constexpr double kLookAgain = 0.2;
constexpr double kPauseAfterRetry = 2;

// UpperMenu's two hooks are filled in as a side effect of initialising this constant; the comma
// expression yields the true at its end.
const bool s_answers = (
    UpperMenu::IsDownloadComplete = [] { return AssetDownload_Manager::Instance().IsDownloadComplete(); },
    UpperMenu::DownloadAssets =
        [](bool isShownAgain) { AssetDownload_Manager::Instance().CheckForAssetOnDemand(isShownAgain); },
    true);

MainController* Menu() { return GameController::Instance().MainControllerHandle(); }

/// Only in the menu scene.
AssetDownload_Downloading* Popup() {
  MainController* menu = Menu();
  return menu ? menu->Screen<AssetDownload_Downloading>() : nullptr;
}

}  // namespace

// Created at the first call, and only from then on does it hear the events that its constructor
// subscribes to.
AssetDownload_Manager& AssetDownload_Manager::Instance() {
  static AssetDownload_Manager instance;
  return instance;
}

AssetDownload_Manager::AssetDownload_Manager() {
  AssetOnDemand::onAssetDownloadProcessCompleted.Add(this, &AssetDownload_Manager::OnDownloadCompleteCalback);
  Globals::OnFirstFTUEComplete.Add(this, &AssetDownload_Manager::OnFirstFTUECompleteCallback);
  // There is one message box: whatever is shown next, or closes, ends the message about the internet.
  PopupMessageScreen::PopupActivateDeactivateEvent.Add([this](bool) { m_isNoInternetPopupUp = false; });
}

bool AssetDownload_Manager::IsDownloadComplete() const {
  // Without packs on demand in the configuration there is nothing to wait for, so the answer is
  // yes before a download has run.
  return m_isDownloadComplete || AssetPackBundleConfig::Instance().GetAllOnDemandAssetPacksWithSize().empty();
}

bool AssetDownload_Manager::IsDownloadPopUpActive() const {
  const AssetDownload_Downloading* popup = Popup();
  return popup && popup->IsPopUpActive();
}

void AssetDownload_Manager::CheckForAssetOnDemand(bool showDownloadingUI) {
  // The exchange marks the start and tests it in one step, so a second call during the check of
  // the packs can't begin another download.
  if (!std::exchange(m_isDownloadStarted, true)) {
    StartDownload();
  } else if (!showDownloadingUI) {
    Menu()->InitScreen();
  } else if (AssetDownload_Downloading* popup = Popup()) {
    popup->ShowDownloadingUI();
  }
}

Task AssetDownload_Manager::StartDownload() {
  if (AssetDownload_Downloading* popup = Popup()) popup->ShowAssetVerificationUI();
  const auto status = QVAssetOnDemand::IsAllAssetPacksDownloaded();
  while (!status->IsDone()) co_await RealSeconds(kLookAgain);
  // Called even if all packs are there, since they still have to be opened.
  AssetOnDemand::Downloader::DownloadAllOnDemandAssetPacks(status->IsAllAssetDownloaded());
  // Looked up again, because the menu scene may have gone during the wait and the earlier pointer
  // with it.
  AssetDownload_Downloading* popup = Popup();
  if (!popup) co_return;
  status->IsAllAssetDownloaded() ? popup->ShowCachingUI() : popup->ShowDownloadingUI();
}

void AssetDownload_Manager::OnDownloadCompleteCalback() {
  // Set before the listeners run, so that one which asks IsDownloadComplete gets a yes.
  m_isDownloadComplete = true;
  DownloadCompleteCallbackForOldUser();
  // A player who went on without waiting is not to be torn from his screen.
  if (!DownloadCompleteCallbackForOldUser.IsEmpty() || !IsDownloadPopUpActive()) return;
  Menu()->HideCustomPopUp(ePopupType::ASSET_DOWNLOAD_POPUP);
  Menu()->InvokeInitScreen(0);
}

void AssetDownload_Manager::OnFirstFTUECompleteCallback() {
  // The message may have been used up during the tutorial; from now on it can come once more, this
  // time with the retry button.
  m_isNoInternetPopupShowed = false;
  if (Globals::IsDisableAppsFlyer()) return;
  QVPlugins::QVAppsFlyer::TutorialCompleteEvent("TUTORIAL_END", "TUTORIAL_END");
}

void AssetDownload_Manager::ShowNoInternetConnectionPopUp() {
  AssetPackLog::Log("isNoInternetPopupShowed:{0}", m_isNoInternetPopupShowed);
  // After the plain message the flag stays set until the tutorial ends. After the one with a
  // button it is cleared two seconds after the press, so the downloader, which looks repeatedly,
  // can't bring the message back at once.
  if (std::exchange(m_isNoInternetPopupShowed, true)) return;
  if (Globals::isFirstFTUECompleted() && !m_isDownloadComplete) {
    PopupMessageScreen::ShowRetryPopUpMessage(NotifyPopUp::NOTIFY_RETRY, "",
                                              BaseScreen::GetValueText("no_internet_msg"), "RETRY", [](Control&) {
                                                ScreenCalls::PlayTap();
                                                PopupMessageScreen::ClosePopUpMessage();
                                                AllowNoInternetPopup();
                                              });
  } else {
    ScreenCalls::Tell("", "no_internet_msg");
  }
  // Set last, because showing a message raises the event that clears this flag.
  m_isNoInternetPopupUp = true;
}

Task AssetDownload_Manager::AllowNoInternetPopup() {
  co_await RealSeconds(kPauseAfterRetry);
  Instance().m_isNoInternetPopupShowed = false;
}

void AssetDownload_Manager::HideNoInternetConnectionPopUp() {
  // If another message has taken the box since, the flag is down and that message stays open.
  if (m_isNoInternetPopupUp) PopupMessageScreen::ClosePopUpMessage();
}

/*
 * Drives the popup that accompanies the download: first a text while the packs are checked, then a
 * bar with percentage and size, then a text while they are opened. The download itself runs
 * elsewhere; a routine here only polls its progress, so closing the popup doesn't stop it. The
 * highest progress seen is kept in the object and limits what the bar may show.
 */
#include "game/loading/asset_download_downloading.h"

#include "game/assets/qv_asset_on_demand.h"
#include "game/assets/qv_async_handler.h"
#include "game/loading/asset_downloader.h"
#include "game/menu/main_controller.h"
#include "game/menu/popup_type.h"
#include "game/menu/screen_calls.h"
#include "game/sound/sound_effect.h"
#include "game/state/globals_saved.h"

namespace {

const RegisterComponent<AssetDownload_Downloading> s_class;

constexpr const char* INFO_TXT_1 = "download_additional_data_downloading";
constexpr const char* INFO_TXT_2 = "download_additional_data_no_continue_button";
constexpr const char* CACHING_ASSETS_TXT = "caching_assets_text";
constexpr const char* ASSET_VERIFICATION_TXT = "asset_verification_text";

constexpr double kLookAgain = 0.2;
constexpr double kRefresh = 2;

}  // namespace

void AssetDownload_Downloading::Start() {
  PopupMessageScreen::Start();
  _continueBtn->clicked.Add([this](Control&) { OnClickContinue(); });
  // Hidden until Open asks for it; IsPopUpActive reads this same state.
  object->SetActive(false);
}

void AssetDownload_Downloading::ShowScreen(int, int) { object->SetActive(true); }
void AssetDownload_Downloading::HideScreen() { object->SetActive(false); }

void AssetDownload_Downloading::Open() {
  if (!IsPopUpActive()) ScreenCalls::Menu().ShowCustomPopUp(ePopupType::ASSET_DOWNLOAD_POPUP);
}

void AssetDownload_Downloading::ShowAssetVerificationUI() {
  Open();
  ShowContinueButton(false);
  // Must come after ShowContinueButton, which sets a text of its own in the same label.
  _infoText->SetText(GetValueText(ASSET_VERIFICATION_TXT));
  m_progressSection->SetActive(false);
}

void AssetDownload_Downloading::ShowCachingUI() { _infoText->SetText(GetValueText(CACHING_ASSETS_TXT)); }

void AssetDownload_Downloading::ShowDownloadingUI() {
  Open();
  ShowContinueButton(!Globals::isFirstFTUECompleted());
  // The popup can be asked for again while it still follows the download; without the stop two
  // routines would write to the same labels.
  m_following.Stop();
  m_following = StartRoutine(FollowDownload());
}

void AssetDownload_Downloading::ShowContinueButton(bool isShown) {
  m_buttons->SetActive(isShown);
  _infoText->SetText(GetValueText(isShown ? INFO_TXT_1 : INFO_TXT_2));
}

/// It ends with the popup.
Routine AssetDownload_Downloading::FollowDownload() {
  int64_t totalDownloadSize = 0;
  for (;;) {
    // As long as the size is 0 each round asks for it anew; once known it is kept for the rest of
    // the routine.
    if (totalDownloadSize == 0) {
      const auto status = QVAssetOnDemand::IsAllAssetPacksDownloaded();
      while (!status->IsDone()) co_await RealSeconds(kLookAgain);
      totalDownloadSize = status->TotalDownloadSize();
    }
    const double progress = AssetOnDemand::Downloader::OnDemandAssetDownloadProgress();
    UpdateDownloadProgress(static_cast<float>(progress), totalDownloadSize);
    co_await RealSeconds(kRefresh);
  }
}

void AssetDownload_Downloading::UpdateDownloadProgress(float progress, int64_t totalSize) {
  m_progressSection->SetActive(true);
  // A new try of the download starts again from 0. If 0.6 was reached, the bar stays at 0.6 until
  // the new try passes it.
  progressreached = std::max(progress, progressreached);
  _progressBar->SetValue(progressreached);
  _percentageText->SetText(fmt::format("{:.2f}%", progressreached * 100));
  _downloadSizeText->SetText(SizeText(progressreached, totalSize));
}

// The unit follows from the rounded total, and both numbers use it. 524288 bytes are 0.5 MB, which
// rounds to 0, so the size is given as 512 KB, and a progress of 0.5 yields "256 KB / 512 KB".
// 700000 bytes round to 1 MB already.
std::string AssetDownload_Downloading::SizeText(float progress, int64_t totalSize) {
  const auto bytes = static_cast<float>(totalSize);
  const float megabytes = std::nearbyint(bytes / (1 << 20));
  const bool isLarge = megabytes >= 1;
  const float size = isLarge ? megabytes : std::nearbyint(bytes / 1024);
  return fmt::format("{:.0f} {unit} / {:.0f} {unit}", std::nearbyint(progress * size), size,
                     fmt::arg("unit", isLarge ? "MB" : "KB"));
}

void AssetDownload_Downloading::OnClickContinue() {
  ScreenCalls::Menu().HideCustomPopUp(ePopupType::ASSET_DOWNLOAD_POPUP);
  ScreenCalls::Play(SoundEffect::Button_Tap_Positive);
  ScreenCalls::Menu().InitScreen();
}

#pragma once
#include "engine/ui/controls/button.h"
#include "engine/ui/controls/progress_bar.h"
#include "engine/ui/label.h"
#include "game/menu/i_screen.h"
#include "game/menu/popup_message_screen.h"

/// Shows the player how far the download of the asset packs is. A new player may go on without waiting for it.
class AssetDownload_Downloading final : public PopupMessageScreen, public IScreen {
 public:
  // ---- What it shows, one after the other. Each opens the popup if it isn't ----
  void ShowAssetVerificationUI();
  void ShowDownloadingUI();
  void ShowCachingUI();

  bool IsPopUpActive() const { return object->IsActive(); }

  /// `progress` from 0 to 1; one that is lower than before changes nothing.
  void UpdateDownloadProgress(float progress, int64_t totalSize);
  /// "12 MB / 150 MB"
  static std::string SizeText(float progress, int64_t totalSize);

  void ShowScreen(int index, int subIndex) override;
  void HideScreen() override;

  void Start() override;

 private:
  void Open();
  void ShowContinueButton(bool isShown);
  void OnClickContinue();
  Routine FollowDownload();

  RoutineHandle m_following;
  float progressreached = 0;

  Child<Label> _infoText{this, "info_text"};
  Child<Object> m_progressSection{this, "progress_section"};
  Child<Label> _percentageText{this, "percentage_text"};
  Child<Label> _downloadSizeText{this, "download_size_text"};
  Child<ProgressBar> _progressBar{this, "progress_bar"};
  Child<Object> m_buttons{this, "buttons"};
  Child<Button> _continueBtn{this, "continue_button"};
};

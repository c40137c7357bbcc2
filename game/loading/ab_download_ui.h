#pragma once
#include "engine/ui/controls/button.h"
#include "engine/ui/label.h"
#include "game/bundles/load_asset_bundles.h"
#include "game/menu/base_screen.h"

class ABDownloadManager;
class InputTapController;

/// The screen of the older downloader: it shows how far the asset bundles are, what went wrong and how strong the Wi-Fi
/// is, and goes on to the logo scene when all are there. Most of it appears in the phone's own views, over the video.
class ABDownloadUI final : public BaseScreen {
 public:
  // ---- For clips of the scene ----
  /// Another tip, of those that the loading screens show.
  void ShowLoadingTips();
  /// How far the download is, at once instead of at the next refresh.
  void ShowNativeMsgIndicator();

  /// "45.68", and nothing at all for 0.
  static std::string PercentText(float percent);

  void Describe(Members& m) override;
  void Enabled() override;
  void Start() override;
  void Update() override;
  void Disabled() override;

 private:
  enum class ePopupState { None, ErrorState, ExitState };

  void OnStateChanged(ABUISTATE a_state);
  void ShowDownload();
  void ShowErrorMessage();
  void HideNativeMsgWithIndicator();
  void ShowProgress();
  void ShowText(const std::string& text);
  void CheckForWIFIStrength();
  void HideWifiImages();
  void GotoNextScene();

  void HandleBackKey();
  void SkipVideo();
  void ShowPopup(ePopupState popup);
  void CloseExitPopup();

  // Set by the scene.
  Ref<LoadAssetBundles> mLAB;
  Ref<ABDownloadManager> mABDManager;
  float WaitTime = 50;                   // seconds from one refresh of the progress to the next
  float WeakWIFIAnalyzerWaitTime = 0.5;  // the same for the Wi-Fi

  ABUISTATE state = ABUISTATE::ABUISTATE_NONE;
  ePopupState m_objPopupState = ePopupState::None;
  int errorCount = 0;  // since the download last began
  double m_fStartTime = 0;
  double m_fWeakWIFIAnalyzerStartTime = 0;
  Ref<InputTapController> m_DoubleTap;

  Child<Object> m_objpopup{this, "popup_bg"};
  Child<Label> m_objPopupHeader{this, "popup_header_text"};
  Child<Label> m_objPopuMsg{this, "popup_msg_text"};
  Child<Button> m_objYesbtn{this, "yes_button"};
  Child<Button> m_objNobtn{this, "no_button"};
  Child<Label> m_objTips{this, "loading_tips"};
  Child<Label> m_objDownloadPercentage_txt{this, "download_percentage_text"};
};

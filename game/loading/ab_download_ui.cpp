#include "game/loading/ab_download_ui.h"

#include "engine/app/program.h"
#include "engine/core/clock.h"
#include "engine/core/date_time.h"
#include "engine/input/input.h"
#include "engine/render/screen.h"
#include "game/analytics/tolmar_mobile_analytics_manager.h"
#include "game/bundles/ab_download_manager.h"
#include "game/bundles/ab_utility.h"
#include "game/bundles/native_video.h"
#include "game/bundles/wifi.h"
#include "game/fight/controls/input_tap_controller.h"
#include "game/loading/loading.h"
#include "game/loading/native_indicator.h"
#include "game/menu/screen_calls.h"
#include "game/plugins/qv_plugins_manager.h"
#include "game/state/globals_analytics.h"
#include "game/state/scene_change.h"

using enum ABUISTATE;

namespace {

const auto s_class = RegisterComponent<ABDownloadUI>()
                         .Operation("ShowLoadingTips", &ABDownloadUI::ShowLoadingTips)
                         .Operation("ShowNativeMsgIndicator", &ABDownloadUI::ShowNativeMsgIndicator);

constexpr int kReportedErrors = 2;  // of each download, however often it is tried again
constexpr int kStrongWifi = 14;     // above this speed

/// Of a text in the phone's views, in pixels.
struct Place {
  float x, y, width;
};
Place PlaceOfText() {
  const auto width = static_cast<float>(Screen::Width()), height = static_cast<float>(Screen::Height());
  return {width - std::trunc(0.3f * width), height - std::trunc(0.05f * height), width / 2};
}

void SendEvent(const char* event, const std::string& details = {}) {
  TolmarMobileAnalyticsManager::getInstance().SendEvent(event, "ABDownload screen" + details);
}
std::string DateAndTime() { return DateTime::Now().Text(";d/M/yyyy;H:m:s"); }

}  // namespace

void ABDownloadUI::Describe(Members& m) {
  m("mLAB", mLAB)("mABDManager", mABDManager);
  m("WaitTime", WaitTime)("WeakWIFIAnalyzerWaitTime", WeakWIFIAnalyzerWaitTime);
}

void ABDownloadUI::Enabled() { LoadAssetBundles::OnStateChanged.Add(this, &ABDownloadUI::OnStateChanged); }
void ABDownloadUI::Disabled() { LoadAssetBundles::OnStateChanged.Remove(this, &ABDownloadUI::OnStateChanged); }

void ABDownloadUI::Start() {
  BaseScreen::Start();
  m_objYesbtn->clicked.Add([](Control&) { Program::Quit(); });
  m_objNobtn->clicked.Add([this](Control&) { CloseExitPopup(); });
  ShowPopup(ePopupState::None);
  m_DoubleTap = &object->Need<InputTapController>();

  const auto width = static_cast<float>(Screen::Width()), height = static_cast<float>(Screen::Height());
  NativeIndicator& indicator = NativeIndicator::Instance();
  indicator.Create("loading_circle", "strong_wifi", "weak_wifi", width - 50, height - 50, 1000, "", width, height, 800);
  indicator.Show();
  indicator.HideWifiImages();

  if (Globals::gQVAEnable) QVPluginsManager::InitializeQVAnalytics();
  m_fStartTime = m_fWeakWIFIAnalyzerStartTime = Time::Real();
  mABDManager->Initialize();  // last, because the download may be complete before it returns
}

void ABDownloadUI::Update() {
  if (Input::IsKeyReleased("Escape")) HandleBackKey();
  if (m_DoubleTap->IsDoubleTap) SkipVideo();
  if (state != ABUISTATE_DOWNLOADING) return;
  if (Time::Real() - m_fStartTime >= WaitTime) {
    m_fStartTime = Time::Real();
    ShowProgress();
  }
  ShowDownload();
}

// ---- The download ----

void ABDownloadUI::OnStateChanged(ABUISTATE a_state) {
  state = a_state;
  switch (state) {
    case ABUISTATE_DOWNLOADING:
      errorCount = 0;
      NativeIndicator::Instance().Show();
      ShowDownload();
      return SendEvent("Download_Start_time", DateAndTime());
    case ABUISTATE_ERROR:
    case ABUISTATE_CANCEL:
      HideNativeMsgWithIndicator();
      ShowErrorMessage();
      if (state == ABUISTATE_ERROR) ++errorCount;
      if (errorCount <= kReportedErrors) SendEvent("Download_Status", ";Fail");
      return;
    case ABUISTATE_CONNECTING:
    case ABUISTATE_CACHING:
      return ShowPopup(ePopupState::None);
    case ABUISTATE_COMPLETED:
      errorCount = 0;
      ShowText("");
      HideWifiImages();
      GotoNextScene();
      return SendEvent("Download_Status", ";Success" + DateAndTime());
    default:
      return;
  }
}

void ABDownloadUI::ShowDownload() {
  if (m_objPopupState == ePopupState::ErrorState) ShowPopup(ePopupState::None);
  const bool isDue = Time::Real() - m_fWeakWIFIAnalyzerStartTime >= WeakWIFIAnalyzerWaitTime;
  if (!isDue || m_objPopupState != ePopupState::None || !ABUtility::isWifiInternetAvailable()) return;
  m_fWeakWIFIAnalyzerStartTime = Time::Real();
  CheckForWIFIStrength();
}

/// A question of the player's own goes first.
void ABDownloadUI::ShowErrorMessage() {
  if (m_objPopupState != ePopupState::ExitState) ShowPopup(ePopupState::ErrorState);
}

void ABDownloadUI::GotoNextScene() {
  NativeIndicator::Instance().Show();
  ChangeScene(eLoadingType::LOADING1, "Video_Logo");
}

// ---- What it shows of it ----

std::string ABDownloadUI::PercentText(float percent) {
  std::string text = fmt::format("{:.2f}", percent);
  text.erase(text.find_last_not_of('0') + 1);
  if (text.ends_with('.')) text.pop_back();
  return text.starts_with('0') ? text.substr(1) : text;
}

void ABDownloadUI::ShowProgress() {
  const std::string message = GetValueText("newab_data_downloading_msg");
  const std::string text = fmt::format("{} {} %", message, PercentText(mLAB->GetProgress()));
  NativeVideo& video = NativeVideo::Instance();
  if (!video.isVideoPlaying()) return ShowText(text);
  const Place place = PlaceOfText();
  video.SetOverlayText2(text, place.x, place.y, place.width);
}

void ABDownloadUI::ShowText(const std::string& text) {
  const Place place = PlaceOfText();
  NativeIndicator& indicator = NativeIndicator::Instance();
  indicator.SetText(text, place.x, place.y, place.width);
  if (!indicator.HasView()) m_objDownloadPercentage_txt->SetText(text);
}

void ABDownloadUI::ShowNativeMsgIndicator() {
  ShowProgress();
  NativeIndicator::Instance().Show();
}
void ABDownloadUI::HideNativeMsgWithIndicator() {
  ShowText("");
  NativeIndicator::Instance().Hide();
}

void ABDownloadUI::CheckForWIFIStrength() {
  // Both views got the picture of a strong Wi-Fi in the place of that of a weak one.
  const bool isStrong = Wifi::Instance().getSignalStrength() > kStrongWifi;
  NativeVideo& video = NativeVideo::Instance();
  video.isVideoPlaying() ? video.ShowWifiState(isStrong) : NativeIndicator::Instance().ShowWifiState(isStrong);
}
void ABDownloadUI::HideWifiImages() {
  NativeVideo& video = NativeVideo::Instance();
  video.isVideoPlaying() ? video.HideWifiImages() : NativeIndicator::Instance().HideWifiImages();
}

void ABDownloadUI::ShowLoadingTips() { m_objTips->SetText(Loading::NextTip()); }

// ---- The player's answers ----

void ABDownloadUI::HandleBackKey() {
  if (NativeVideo::Instance().isVideoPlaying()) return SkipVideo();
  m_objPopupState == ePopupState::ExitState ? CloseExitPopup() : ShowPopup(ePopupState::ExitState);
}

void ABDownloadUI::SkipVideo() {
  if (!NativeVideo::Instance().isVideoPlaying()) return;
  NativeVideo::Instance().hide();
  SendEvent("Skip_Video");
}

void ABDownloadUI::CloseExitPopup() {
  const bool isFailed = state == ABUISTATE_ERROR || state == ABUISTATE_CANCEL;
  ShowPopup(isFailed ? ePopupState::ErrorState : ePopupState::None);
}

void ABDownloadUI::ShowPopup(ePopupState popup) {
  m_objPopupState = popup;
  m_objpopup->SetActive(popup != ePopupState::None);
  if (popup == ePopupState::None) return;
  const bool asks = popup == ePopupState::ExitState;
  m_objPopupHeader->SetText(GetValueText(asks ? "exit_confirmation_title" : "download_error_header"));
  m_objPopuMsg->SetText(GetValueText(asks ? ScreenCalls::SaveBeforeQuitting() : "newab_data_download_error_msg"));
  for (const Ref<Button> button : {m_objYesbtn.Get(), m_objNobtn.Get()}) button->object->SetActive(asks);
}

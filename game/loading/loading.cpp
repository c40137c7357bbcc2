#include "game/loading/loading.h"

#include "engine/content/content_check.h"
#include "engine/core/clock.h"
#include "engine/core/log.h"
#include "engine/render/quality.h"
#include "engine/scene/scenes.h"
#include "engine/ui/label.h"
#include "game/assets/asset_on_demand.h"
#include "game/loading/loading_art.h"
#include "game/loading/loading_common.h"
#include "game/menu/popup_message_screen.h"
#include "game/picture/quality_level.h"
#include "game/picture/resolution_manager.h"
#include "game/state/globals.h"
#include "game/state/globals_saved.h"
#include "game/state/scene_change.h"
#include "game/utils/device_info_manager.h"
#include "game/utils/qv_progress_bar_circle.h"

namespace {

const auto s_class = RegisterComponent<Loading>().Operation("QualitySetting", &Loading::QualitySetting);

constexpr int kTips = 42;
constexpr float kTipSeconds = 3;
constexpr double kPause = 0.3;

const ContentQuestions s_questions([](ContentCheck& check) {
  for (int tip = 1; tip <= kTips; ++tip) check.Wants("text", fmt::format("loading_tips{}", tip));
  check.Wants("text", "loading_keys_tip");
});

/// He has to know how to box, and needs the time to read it.
bool IsFirstFight() {
  return !Globals::isFirstFTUECompleted() && std::ranges::count(Globals::arenaNames, Globals::NextLeveltoLoad) > 0;
}

}  // namespace

void Loading::Start() {
  BaseScreen::Start();
  // Before the kind may change below: the way back to the menu keeps the one that the caller chose.
  Loading_common::ActiveFightEnd();
  Time::SetScale(1);  // a game left paused would never leave this scene
  QVProgressBar_Circle::ShowProgressBar(ProgressBarPosition::RIGHT_BOTTOM);
  ShowArt();
  UpdateLoadingTip();
  In<&Loading::LoadNextScene>(IsFirstFight() ? kTipSeconds : kPause);
}

void Loading::ShowArt() {
  using namespace Globals;
  if (eCurrLoadingType != eLoadingType::NONE && !isFirstFTUECompleted()) eCurrLoadingType = eLoadingType::LOADING12;
  Object* art = LoadingArt::Make(eCurrLoadingType, m_transCurrLoading);
  if (!art) LoadingArt::MakeDefault(m_transCurrLoading);
  // Wide screens show this one smaller, but its picture covers them too.
  if (IsIPhoneX && m_transCurrLoading) m_transCurrLoading->SetLocalScale({1.1f, 1.1f, 1});
}

void Loading::Update() {
  // The messages of the last scene are gone.
  PopupMessageScreen::SetIsPopUpActive(false);
  Globals::TutorialScreenInfo::m_bTutorialPopUpActive = false;
  // Once, on the way from the first scene. The picture stands by then, so that nobody sees the change.
  if (cnt++ == 3 && Globals::NextLeveltoLoad == "Video_Logo") ResolutionManager::SetLowResolution();
}

void Loading::LoadNextScene() {
  std::string scene = Globals::NextLeveltoLoad;
  if (!Scenes::Exists(scene)) {
    LogError("there is no scene {}: the menu is loaded in its place", scene);
    scene = "Menu3Dscene";
  }
  AssetOnDemand::LoadSceneAsync(scene);
}

std::string Loading::NextTip() {
  const int last = Globals::LoadingTipsCnt;
  Globals::LoadingTipsCnt = last < kTips ? last + 1 : 1;
  return GetValueText(fmt::format("loading_tips{}", int(Globals::LoadingTipsCnt)));
}

void Loading::UpdateLoadingTip() {
  if (!m_objTips) return;
  const std::string tip = IsFirstFight() ? GetValueText("loading_keys_tip") : NextTip();
  m_objTips->SetText(tip);
  Loading_common::ShowTip(tip);
  In<&Loading::UpdateLoadingTip>(kTipSeconds);
}

void Loading::QualitySetting() {
  QualityLevelNames.clear();
  for (const auto& [name, level] : NamesOf(QualityLevel::EQuality()).All()) QualityLevelNames.push_back(name);
  DeviceModel = DeviceInfoManager::GetDeviceModel();
  Quality::SetLevel(0);
}

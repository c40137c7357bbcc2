#include "game/loading/game_video.h"

#include "engine/core/log.h"
#include "engine/scene/scenes.h"
#include "engine/ui/controls/button.h"
#include "engine/ui/controls/progress_bar.h"
#include "engine/ui/label.h"
#include "game/assets/asset_on_demand.h"

static const RegisterComponent<GameVideo> s_class;

void GameVideo::Start() {
  BaseScreen::Start();
  m_LoadingScreen->clicked.Add([this](Control&) { ShowMenuScreen(); });
  for (const Ref<Object> part :
       {m_LoadingScreen->object, m_LoadingBarBg.Get(), m_LoadingText->object, m_ProgressBar->object, m_HlxLogo.Get()}) {
    part->SetActive(false);
  }
  In<&GameVideo::PlayGameVideo>(1);
}

void GameVideo::PlayGameVideo() {
  // The phone's player would pause the game meanwhile, and wake it at the end.
  LogInfo("there is no trailer game_video_andriod.mp4");
  m_bGameTrailerPlayed = true;
  Paused(false);
}

void GameVideo::Paused(bool paused) {
  if (!paused && m_bGameTrailerPlayed) AssetOnDemand::LoadSceneAsync("AssetDataScene");
}

void GameVideo::Update() {
  if (loadOp) m_ProgressBar->SetValue(loadOp->IsDone() ? 1 : 0);
}

void GameVideo::ShowMenuScreen() {
  if (loadOp && loadOp->IsDone()) object->Destroy();
}

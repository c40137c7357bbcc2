#include "game/challenges/screens/daily_challenge_banner.h"

#include "game/challenges/daily_challenge.h"
#include "game/menu/screen_calls.h"
#include "game/sound/sound_effect.h"

namespace {

const auto s_class =
    RegisterComponent<DailychallengePopUp>().Operation("RunBannerAnim", &DailychallengePopUp::RunBannerAnim);

}  // namespace

void DailychallengePopUp::Start() {
  BaseScreen::Start();
  tw_position->SetEnabled(false);
  HideScreen();
}

void DailychallengePopUp::ShowScreen(int, int) {
  object->SetActive(true);
  ScreenCalls::Play(SoundEffect::Achievement_unlocked);
}

void DailychallengePopUp::RunBannerAnim() {
  if (tw_position->IsEnabled()) return;
  m_discText->SetText(
      fmt::format("{} {}", GetValueText("DC_objective_score_text"), DailyChallenge::Instance().GetProgressText()));
  tw_position->Reset();
  tw_position->PlayForward();
}

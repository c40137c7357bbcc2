#include "game/fight/arena_special_camera.h"

#include "engine/animation/clip_player.h"
#include "engine/content/content_check.h"
#include "engine/input/input.h"
#include "engine/render/camera.h"
#include "game/fight/game_camera.h"
#include "game/menu/fades/fade_in_out.h"
#include "game/state/utility_scene.h"

namespace {

const RegisterComponent<ArenaSpecialCamera> s_class;

constexpr const char* kFolder = "cameras/";
constexpr std::array ArenaAnimation = {"panaromic_centre_tutorial_intro_3", "panaromic_centre_tutorial_intro_2"};
constexpr float kIntroFade = 0.5f;  // seconds

const ContentQuestions s_questions([](ContentCheck& check) {
  for (const std::string clip : ArenaAnimation) check.WantsAsset<ClipHolder>(kFolder + clip);
});

}  // namespace

void ArenaSpecialCamera::Created() {
  m_clips = object->GetOrAdd<ClipPlayer>();
  for (const char* name : ArenaAnimation) {
    if (auto clip = Utility::LoadAnimClipFromAssetBunddle(std::string(kFolder) + name, name)) {
      m_clips->AddClip(std::move(clip), name);
    }
  }
  MySpCam = object->GetBelow<Camera>(true);
  if (const Object* camera = FindObject("Game Camera")) hGameCamera = camera->Get<GameCamera>();
}

void ArenaSpecialCamera::SetSPCamState(eArenaSpCameraState state) {
  spcam_state = state;
  state == eArenaSpCameraState::None ? DisableSPCam() : PlaySPCam();
}

void ArenaSpecialCamera::PlaySPCam() {
  ShowOnly(true);
  bSPCamActive = true;
  SpCamAnimIndex = 0;
  m_isFadingOut = false;
  m_clips->Play(ArenaAnimation.front());
  m_clips->Sample();
  if (m_objCameraFade) m_objCameraFade->FadeIn(kIntroFade);
}

void ArenaSpecialCamera::DisableSPCam() {
  m_clips->Stop();
  bSPCamActive = false;
  ShowOnly(false);
  if (hGameCamera) hGameCamera->Snap();
}

void ArenaSpecialCamera::ShowOnly(bool isSpecial) {
  if (MySpCam) MySpCam->SetEnabled(isSpecial);
  if (!hGameCamera) return;
  hGameCamera->SetEnabled(!isSpecial);
  if (auto* camera = hGameCamera->object->Get<Camera>()) camera->SetEnabled(!isSpecial);
}

bool ArenaSpecialCamera::IsSkipped() const {
  const std::vector<Touch>& touches = Input::Touches();
  const bool isTapped = !touches.empty() && touches.front().phase == Touch::Phase::Began;
  return m_clips->IsPlaying() && (isTapped || Input::IsKeyReleased("Escape"));
}

void ArenaSpecialCamera::Update() {
  if (!bSPCamActive) return;
  const bool isSkipped = IsSkipped();
  if (!isSkipped && m_clips->IsPlaying()) return FadeAtTheEnd();
  if (!isSkipped && ++SpCamAnimIndex < ArenaAnimation.size()) {
    m_clips->Play(ArenaAnimation.at(SpCamAnimIndex));
    return;
  }
  DisableSPCam();
  if (const auto call = std::exchange(delegateArenaAnimationOver, nullptr)) call();
}

void ArenaSpecialCamera::FadeAtTheEnd() {
  if (m_isFadingOut || SpCamAnimIndex + 1 < ArenaAnimation.size() || !m_objCameraFade) return;
  const ClipState& last = *m_clips->State(ArenaAnimation.back());
  const float left = last.Length() - last.Time();
  if (left > kIntroFade) return;
  m_isFadingOut = true;
  m_objCameraFade->FadeOut(left);
}

#include "game/arena/ingame_music_controller.h"

#include "engine/audio/audio_source.h"
#include "engine/core/clock.h"
#include "engine/core/object.h"
#include "game/state/globals.h"

namespace {

const RegisterComponent<IngameMusicController> s_class;

constexpr float kSilent = 0.01f;

}  // namespace

void IngameMusicController::Play(eIngameMusicType type) {
  currentAudioSource = type;
  Resume();
}

void IngameMusicController::Resume() {
  m_isStopping = false;
  vol = Globals::gMusicVol;
  AudioSource* source = Source(currentAudioSource);
  if (!source) return;
  source->volume = vol;
  if (!source->IsPlaying()) source->Play();
}

/// By real time: the music of a victory begins when the fight's clock already stands.
void IngameMusicController::Update() {
  AudioSource* current = Source(currentAudioSource);
  FollowVolume(current);
  for (AudioSource* source : AudioSourcePool) {
    if (!source || !source->IsPlaying() || (source == current && !m_isStopping)) continue;
    source->volume -= vol / std::max(fadeTime, 0.001f) * Time::RealFrame();
    if (source->volume <= kSilent) source->Stop();
  }
}

void IngameMusicController::StopOthers() {
  for (AudioSource* source : AudioSourcePool) {
    if (source && source != Source(currentAudioSource)) source->Stop();
  }
}

void IngameMusicController::Pause() {
  StopOthers();
  if (AudioSource* source = Source(currentAudioSource)) source->Pause();
}

void IngameMusicController::StopImmediately() {
  StopOthers();
  if (AudioSource* source = Source(currentAudioSource)) source->Stop();
}

/*
 * Changes from one piece to another through two flags that `Update` works off frame by frame.
 * `Play` begins at once in silence, but while another piece sounds it only notes the next one and
 * starts the fade-out. When that is done, `Update` stops the old source and calls `Begin` for the
 * noted piece.
 */
#include "game/sound/music_controller.h"

#include "engine/audio/audio_source.h"
#include "engine/core/clock.h"
#include "engine/core/object.h"
#include "game/state/globals.h"

static const RegisterComponent<MusicController> s_class;

void MusicController::Play(eMusicType index) {
  const bool isPlaying = IsPlaying(currentAudioSource);
  if (isPlaying && index == currentAudioSource) return;
  vol = Globals::gMusicVol;
  // A volume of 0.8 and a fade of 0.5 seconds give 1.6 per second. The lower limit keeps a fade
  // time of 0 from dividing by zero.
  fadeFactor = vol / std::max(fadeTime, 0.001f);
  if (isPlaying) {
    nextAudioSource = index;
    FadeIn = false;
    FadeOut = true;
  } else {
    Begin(index);
  }
}

void MusicController::Begin(eMusicType type) {
  currentAudioSource = type;
  nextAudioSource = eMusicType::NONE;
  FadeIn = true;
  FadeOut = false;
  if (AudioSource* source = Source(type)) {
    source->volume = 0;
    source->Play();
  }
}

void MusicController::Update() {
  AudioSource* source = Source(currentAudioSource);
  if (!source) return;
  FollowVolume(source);
  if (FadeIn) {
    source->volume += fadeFactor * Time::Frame();
    if (source->volume >= vol) {
      source->volume = vol;
      FadeIn = false;
    }
  }
  if (FadeOut) {
    source->volume -= fadeFactor * Time::Frame();
    if (source->volume > 0.01f) return;
    source->Stop();
    FadeOut = false;
    if (nextAudioSource != eMusicType::NONE) Begin(nextAudioSource);
  }
}

void MusicController::Pause() {
  if (AudioSource* source = Source(currentAudioSource)) source->Pause();
}

void MusicController::Resume() {
  AudioSource* source = Source(currentAudioSource);
  if (source && !source->IsPlaying()) source->Play();
}

void MusicController::FadeOutToStop() {
  FadeIn = false;
  FadeOut = true;
}

void MusicController::StopImmediately() {
  for (AudioSource* source : AudioSourcePool) {
    if (source && source->IsPlaying()) source->Stop();
  }
}

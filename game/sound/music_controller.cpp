#include "game/sound/music_controller.h"

#include "engine/audio/audio_source.h"
#include "engine/core/clock.h"
#include "engine/core/object.h"
#include "game/state/game_debug.h"
#include "game/state/globals.h"

static const RegisterComponent<MusicController> s_class;

void MusicController::Describe(Members& m) { m("AudioSourcePool", AudioSourcePool)("fadeTime", fadeTime); }

AudioSource* MusicController::Source(eMusicType type) const {
  const auto place = static_cast<size_t>(type);
  return place < AudioSourcePool.size() ? AudioSourcePool[place].Get() : nullptr;
}

void MusicController::Start() {
  vol = Globals::gMusicVol;
  for (AudioSource* source : AudioSourcePool) {
    if (source) source->volume = vol;
  }
}

void MusicController::Play(eMusicType index) {
  const bool isPlaying = IsPlaying(currentAudioSource);
  if (isPlaying && index == currentAudioSource) return;
  vol = Globals::gMusicVol;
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
  FadeIn = true;
  if (AudioSource* source = Source(type)) {
    source->volume = 0;
    source->Play();
  }
}

void MusicController::Update() {
  AudioSource* source = Source(currentAudioSource);
  if (!source) return;
  if (vol != Globals::gMusicVol) source->volume = vol = Globals::gMusicVol;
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
    if (nextAudioSource != eMusicType::NONE) Begin(std::exchange(nextAudioSource, eMusicType::NONE));
  }
}

bool MusicController::SetClip(eMusicType index, const std::string& musicpath) {
  auto clip = LoadAsset<Sound>(musicpath);
  if (!clip) QV::Debug::Debug::Log("Clip Not Found....!");
  AudioSource* source = Source(index);
  if (clip && source) source->SetClip(clip);
  return clip && source;
}

void MusicController::Play(eMusicType index, const std::string& musicpath) {
  if (SetClip(index, musicpath)) Play(index);
}

void MusicController::LoadMusic(eMusicType index, const std::string& musicpath) { SetClip(index, musicpath); }

void MusicController::Pause() {
  if (AudioSource* source = Source(currentAudioSource)) source->Pause();
}

void MusicController::Resume() {
  AudioSource* source = Source(currentAudioSource);
  if (source && !source->IsPlaying()) source->Play();
}

void MusicController::StopImmediately() {
  for (AudioSource* source : AudioSourcePool) {
    if (source && source->IsPlaying()) source->Stop();
  }
}

float MusicController::GetMusicLength(eMusicType index) const {
  const AudioSource* source = Source(index);
  return source && source->Clip() ? static_cast<float>(source->Clip()->Seconds()) : 0;
}

bool MusicController::IsPlaying(eMusicType type) const {
  const AudioSource* source = Source(type);
  return source && source->IsPlaying();
}

#include "game/arena/ingame_music_controller.h"

#include "engine/audio/audio_source.h"
#include "engine/core/clock.h"
#include "engine/core/object.h"
#include "game/assets/asset_bundles.h"
#include "game/state/game_debug.h"
#include "game/state/globals.h"

namespace {

const RegisterComponent<IngameMusicController> s_class;

constexpr float kSilent = 0.01f;

}  // namespace

void IngameMusicController::Describe(Members& m) { m("AudioSourcePool", AudioSourcePool)("fadeTime", fadeTime); }

AudioSource* IngameMusicController::Source(eIngameMusicType type) const {
  const auto place = static_cast<size_t>(type);
  return place < AudioSourcePool.size() ? AudioSourcePool[place].Get() : nullptr;
}

void IngameMusicController::Start() {
  vol = Globals::gMusicVol;
  for (AudioSource* source : AudioSourcePool) {
    if (source) source->volume = vol;
  }
}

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
  if (vol != Globals::gMusicVol) {
    vol = Globals::gMusicVol;
    if (current) current->volume = vol;
  }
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

bool IngameMusicController::SetClip(eIngameMusicType type, const std::string& path) {
  AudioSource* source = Source(type);
  const auto clip = AssetBundles::LoadResource<Sound>(path);
  if (!clip) QV::Debug::Debug::Log("Clip Not Found....!");
  if (clip && source) source->SetClip(clip);
  return clip && source;
}

void IngameMusicController::Play(eIngameMusicType type, const std::string& path) {
  if (SetClip(type, path)) Play(type);
}

float IngameMusicController::GetMusicLength(eIngameMusicType type) const {
  const AudioSource* source = Source(type);
  return source && source->Clip() ? static_cast<float>(source->Clip()->Seconds()) : 0;
}

bool IngameMusicController::IsPlaying(eIngameMusicType type) const {
  const AudioSource* source = Source(type);
  return source && source->IsPlaying();
}

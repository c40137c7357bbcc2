/*
 * Finds the source of a piece by its place, gives it clips, and keeps `vol` in step with the
 * volume that the player set.
 */
#include "game/sound/music_sources.h"

#include "engine/audio/audio_source.h"
#include "engine/core/object.h"
#include "game/assets/asset_bundles.h"
#include "game/state/game_debug.h"
#include "game/state/globals.h"

void MusicSources::Describe(Members& m) { m("AudioSourcePool", AudioSourcePool)("fadeTime", fadeTime); }

void MusicSources::Start() {
  vol = Globals::gMusicVol;
  for (AudioSource* source : AudioSourcePool) {
    if (source) source->volume = vol;
  }
}

AudioSource* MusicSources::SourceAt(int place) const {
  // A negative place, such as -1 for no piece, becomes a huge unsigned number, so the one
  // comparison rejects it too.
  const auto index = static_cast<size_t>(place);
  return index < AudioSourcePool.size() ? AudioSourcePool[index].Get() : nullptr;
}

float MusicSources::Length(const AudioSource* source) {
  return source && source->Clip() ? static_cast<float>(source->Clip()->Seconds()) : 0;
}

bool MusicSources::IsPlaying(const AudioSource* source) { return source && source->IsPlaying(); }

bool MusicSources::SetClip(AudioSource* source, const std::string& path) {
  const auto clip = AssetBundles::LoadResource<Sound>(path);
  if (!clip) QV::Debug::Debug::Log("Clip Not Found....!");
  if (clip && source) source->SetClip(clip);
  return clip && source;
}

void MusicSources::FollowVolume(AudioSource* current) {
  // Leaving early while nothing has changed matters: setting the volume every frame would undo a
  // running fade.
  if (vol == Globals::gMusicVol) return;
  vol = Globals::gMusicVol;
  if (current) current->volume = vol;
}

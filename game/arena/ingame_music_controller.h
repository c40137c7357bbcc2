#pragma once
#include <vector>

#include "engine/core/component.h"
#include "game/fight/fight_screens.h"

class AudioSource;

/// Plays the music of a fight, on the arena's object "MusicController". One piece is the current one, the last that was
/// asked for; whatever else still plays fades away under it. It follows the volume that the player chooses.
class IngameMusicController final : public Component {
 public:
  /// A piece that plays already just goes on. Another one begins at its full volume.
  void Play(eIngameMusicType type);
  /// With another clip. Nothing changes when there is none at that path.
  void Play(eIngameMusicType type, const std::string& path);
  void LoadMusic(eIngameMusicType type, const std::string& path) { SetClip(type, path); }

  void Pause();
  /// The current piece goes on, or begins anew after a stop.
  void Resume();
  /// Without a fade.
  void StopImmediately();
  void FadeOutToStop() { m_isStopping = true; }

  /// In seconds; 0 without a clip.
  float GetMusicLength(eIngameMusicType type) const;
  bool IsPlaying(eIngameMusicType type) const;

  void Describe(Members& m) override;
  void Start() override;
  void Update() override;

 private:
  AudioSource* Source(eIngameMusicType type) const;
  bool SetClip(eIngameMusicType type, const std::string& path);
  void StopOthers();

  std::vector<Ref<AudioSource>> AudioSourcePool;
  eIngameMusicType currentAudioSource = eIngameMusicType::THEME_MUSIC;
  bool m_isStopping = false;  // the current piece fades away too
  float fadeTime = 0.5f;      // seconds from the full volume to silence
  float vol = 0;
};

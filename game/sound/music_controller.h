#pragma once
#include <memory>
#include <string>
#include <vector>

#include "engine/core/component.h"
#include "engine/core/enum_names.h"

class AudioSource;

/// A music's number is the place of its source in the list.
NAMED_ENUM(eMusicType, NONE = -1, THEME_MUSIC, ROBOT_THEME_MUSIC)

/// Plays the music of the menus' scenes: one piece at a time, faded in and out, at the volume that the player chose.
class MusicController final : public Component {
 public:
  /// Fades over from the piece that plays. That one itself just goes on, also when it is fading out.
  void Play(eMusicType index);
  /// With another clip. Nothing changes when there is none at that path.
  void Play(eMusicType index, const std::string& musicpath);
  void LoadMusic(eMusicType index, const std::string& musicpath);

  // ---- The present piece ----
  void Pause();
  /// After a stop it begins anew.
  void Resume();
  /// What was to follow still does.
  void FadeOutToStop() { FadeOut = true; }
  /// Of all pieces, without a fade.
  void StopImmediately();

  /// In seconds; 0 without a clip.
  float GetMusicLength(eMusicType index) const;
  bool IsPlaying(eMusicType type) const;

  void Describe(Members& m) override;
  void Start() override;
  void Update() override;

 private:
  AudioSource* Source(eMusicType type) const;
  bool SetClip(eMusicType index, const std::string& musicpath);
  /// From silence.
  void Begin(eMusicType type);

  std::vector<Ref<AudioSource>> AudioSourcePool;
  eMusicType currentAudioSource = eMusicType::THEME_MUSIC;
  eMusicType nextAudioSource = eMusicType::NONE;
  bool FadeIn = false;
  bool FadeOut = false;
  float fadeTime = 0.5f;  // seconds from silence to the full volume
  float fadeFactor = 0;   // volume per second, as it was at the last Play
  float vol = 0;
};

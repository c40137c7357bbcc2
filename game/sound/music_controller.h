#pragma once
#include "engine/core/enum_names.h"
#include "game/sound/music_sources.h"

NAMED_ENUM(eMusicType, NONE = -1, THEME_MUSIC, ROBOT_THEME_MUSIC)

/// Plays the music of the menus' scenes: one piece at a time, faded in and out, at the volume that the player chose.
class MusicController final : public Music<eMusicType> {
 public:
  using Music::Play;
  /// Fades over from the piece that plays. That one itself just goes on, also when it is fading out.
  void Play(eMusicType index) override;

  // ---- The present piece ----
  void Pause();
  /// After a stop it begins anew.
  void Resume();
  /// What was to follow still does.
  void FadeOutToStop();
  /// Of all pieces, without a fade.
  void StopImmediately();

  void Update() override;

 private:
  /// From silence.
  void Begin(eMusicType type);

  eMusicType currentAudioSource = eMusicType::THEME_MUSIC;
  eMusicType nextAudioSource = eMusicType::NONE;
  bool FadeIn = false;
  bool FadeOut = false;
  float fadeFactor = 0;  // volume per second, as it was at the last Play
};

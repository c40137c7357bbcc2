#pragma once
#include "game/fight/fight_screens.h"
#include "game/sound/music_sources.h"

/// Plays the music of a fight, on the arena's object "MusicController". One piece is the current one, the last that was
/// asked for; whatever else still plays fades away under it. It follows the volume that the player chooses.
class IngameMusicController final : public Music<eIngameMusicType> {
 public:
  using Music::Play;
  /// A piece that plays already just goes on. Another one begins at its full volume.
  void Play(eIngameMusicType type) override;

  void Pause();
  /// The current piece goes on, or begins anew after a stop.
  void Resume();
  /// Without a fade.
  void StopImmediately();
  void FadeOutToStop() { m_isStopping = true; }

  void Update() override;

 private:
  void StopOthers();

  eIngameMusicType currentAudioSource = eIngameMusicType::THEME_MUSIC;
  bool m_isStopping = false;  // the current piece fades away too
};

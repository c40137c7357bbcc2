#pragma once
#include <array>
#include <optional>

#include "game/sound/sound_pool.h"

NAMED_ENUM(CrowdSoundEffect, NoSound = -1, Crowd_Intro, Crowd_Ingame, Crowd_Chant)

/// Plays the sounds of an arena's audience at the volume that the player chose for it, on the object "CrowdSFXManager".
/// A sound without a clip is silent.
class CrowdSFXManager final : public Component {
 public:
  /// Both answer the object that plays, or none.
  Object* PlaySound(CrowdSoundEffect sound) { return PlaySoundAtPoint(sound, {0, 0, 0}); }
  Object* PlaySoundAtPoint(CrowdSoundEffect sound, const glm::vec3& point);
  void Stop(CrowdSoundEffect sound);
  void StopAll() { m_pool.StopAll(); }
  Object* IsAlreadyPlaying(CrowdSoundEffect sound) const;

  /// Shared by all arenas; 0 becomes 0.01.
  static float GetVolume() { return Volume; }
  void SetVolume(float volume);

  void Describe(Members& m) override;
  void Created() override;
  void Update() override;

 private:
  const Sound_Specs* GetSoundSpecs(CrowdSoundEffect sound) const;

  std::vector<Sound_Specs> sounds_specs;  // as the scene lists them
  std::array<std::optional<Sound_Specs>, 3> sounds_specs_Ordered;
  int PoolSize = 3;
  SoundPool m_pool;
  static inline float Volume = 1;
  float tempVol = 0;  // of the player's choice, as it was last heeded
};

#pragma once
#include <optional>

#include "game/sound/sound_effect.h"
#include "game/sound/sound_pool.h"

/// Wants to know when the volume of the sound effects changes.
class SoundManagerObserver : public Component {
 public:
  virtual void SoundManagerVolumeChanged(float oldVol, float newVol) = 0;
};

/// Plays the sound effects of a scene at the volume that the player chose: taps, hits, voices. It stands on the scene's
/// object "SoundManager"; content/sound has the lists of settings. An effect without a clip is silent: callers need not
/// care.
class SoundManager final : public Component {
 public:
  /// Of the present scene, or none.
  static SoundManager* Find();
  /// In the present scene, if it has one. For callers that don't need what the others answer.
  static void Play(SoundEffect snd);

  // ---- All answer the object that plays, or none ----
  Object* PlaySound(SoundEffect snd) { return PlaySoundAtPoint(snd, {0, 0, 0}); }
  /// After so many seconds.
  Object* PlaySound(SoundEffect snd, float delay);
  /// With another clip, which the effect keeps. Nothing changes when there is none at that path.
  Object* PlaySound(SoundEffect snd, const std::string& clipPath, float delay = 0);
  Object* PlaySound(SoundEffect snd, std::shared_ptr<Sound> audClip);
  /// After so many samples, 44,100 a second.
  Object* PlaySoundAtPoint(SoundEffect snd, const glm::vec3& pt, uint64_t delay = 0);
  /// At that volume in place of the player's, for a slider that is being moved.
  Object* PlaySoundwithVolume(SoundEffect snd, float vol);

  // ---- Clips of one fight ----
  /// The effect is silent when there is none at that path.
  void LoadSFX(SoundEffect snd, const std::string& clipPath);
  void Release(SoundEffect snd);

  // ---- What was started. Two effects with the same clip are one here ----
  void Stop(SoundEffect snd);
  void StopAll() { m_pool.StopAll(); }
  void Pause(SoundEffect snd);
  void Resume(SoundEffect snd);
  /// Not while it waits out a delay.
  Object* IsAlreadyPlaying(SoundEffect snd);

  // ---- Volume, shared by all scenes; 0 becomes 0.01 ----
  static float GetVolume() { return Volume; }
  void SetVolume(float vol);
  void AddObserver(SoundManagerObserver* observer) { observers.emplace_back(observer); }
  void RemoveObserver(SoundManagerObserver* observer);

  /// None while the effect has no settings. They may be changed.
  Sound_Specs* GetSoundSpecs(SoundEffect snd);

  void Describe(Members& m) override;
  void Created() override;
  void Update() override;

 private:
  static bool IsEffect(SoundEffect snd);
  Object* Play(SoundEffect snd, float volume, const glm::vec3& pt, double delay);
  void SetClip(SoundEffect snd, std::shared_ptr<Sound> clip);

  std::vector<Sound_Specs> sounds_specs;  // as the scene lists them
  std::array<std::optional<Sound_Specs>, kSoundCount> sounds_specs_Ordered;
  int PoolSize = 5;
  SoundPool m_pool;
  std::vector<Ref<SoundManagerObserver>> observers;
  static inline float Volume = 1;
  float tempVol = 0;  // of the player's choice, as it was last heeded
};

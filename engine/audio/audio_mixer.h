#pragma once
#include <memory>
#include <optional>
#include <vector>

#include "engine/audio/audio_device.h"
#include "engine/core/ref.h"

class AudioListener;
class AudioSource;

/// Moves all sources through their sounds and gives the device's voices to the most important ones. The others run on
/// unheard, so they are at the right place when a voice becomes free. Only the files of this folder know it.
class AudioMixer {
 public:
  static AudioMixer& Get();

  void Add(AudioSource& source) { m_sources.push_back(&source); }
  void Remove(AudioSource& source) { std::erase(m_sources, &source); }
  void Add(AudioListener& listener) { m_listeners.push_back(&listener); }
  void Remove(AudioListener& listener) { std::erase(m_listeners, &listener); }
  uint64_t NextTurn() { return ++m_turn; }
  /// Its source is gone, but it does not break off.
  void FadeOut(std::unique_ptr<AudioDevice::Voice> voice);

  void Use(AudioDevice::Kind kind) { m_kind = kind; }
  bool IsHeard() const { return m_kind.has_value(); }
  bool UsesSpeakers() const { return m_kind == AudioDevice::Kind::Speakers; }
  void Hold(bool held);
  std::span<const float> LastPlayed() const;

 private:
  AudioMixer();
  void Advance();
  void WeakenFading(double frame);
  void Mix();
  void LookForDevice();
  void CloseDevice();
  float GainOf(const AudioSource& source, float distance) const;
  void Play(AudioSource& source);

  std::optional<AudioDevice::Kind> m_kind;  // none: nobody hears anything
  std::unique_ptr<AudioDevice> m_device;
  bool m_isDeviceKnown = false;  // it was opened, or there is none
  double m_nextLook = 0;         // for a device that was lost
  std::vector<AudioSource*> m_sources;
  std::vector<AudioListener*> m_listeners;
  struct Fading {
    std::unique_ptr<AudioDevice::Voice> voice;
    float gain;
    float share = 1;  // of the gain
  };
  std::vector<Fading> m_fading;
  uint64_t m_turn = 0;
};

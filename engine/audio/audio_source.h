#pragma once
#include <memory>

#include "engine/audio/audio_device.h"
#include "engine/audio/sound.h"
#include "engine/core/component.h"
#include "engine/core/enum_names.h"

/// What a source is doing. One that waits out its delay does not play yet; a stopped one has ended.
NAMED_ENUM(AudioState, Ended, Waiting, Playing, Paused)
/// How a sound gets weaker with the distance. A custom one counts as logarithmic.
NAMED_ENUM(AudioRolloff, Logarithmic, Linear, Custom)

/// Plays one sound at a time at its object's place. Sounds run in real time: slow motion and a stopped game don't touch
/// them. Members may be changed while it plays.
class AudioSource : public Component {
 public:
  float volume = 1;  // up to 1
  float pitch = 1;   // 2 plays twice as fast; at 0 the sound stands still
  bool loop = false;
  int priority = 128;  // when too much plays at once, the lowest numbers are heard
  AudioRolloff rolloff = AudioRolloff::Logarithmic;
  float minDistance = 1;  // up to here it is heard in full, and comes from less and less of a side
  float maxDistance = 500;

  const std::shared_ptr<Sound>& Clip() const { return m_clip; }
  /// Another sound than before ends the one that plays.
  void SetClip(std::shared_ptr<Sound> clip);

  /// Goes on after a pause; begins anew in all other cases. Does nothing without a clip or when it is not active.
  void Play();
  /// Begins anew after so many seconds.
  void PlayDelayed(double seconds);
  /// Holds the sound, or the rest of its delay.
  void Pause();
  void Stop();
  AudioState State() const { return m_state; }
  bool IsPlaying() const { return m_state == AudioState::Playing; }

  /// Seconds of the sound; its whole length after it has played to its end, 0 after a stop.
  double Position() const { return m_position; }
  void SetPosition(double seconds);

  void Describe(Members& members) override;
  void Enabled() override;
  void Disabled() override;

 private:
  friend class AudioMixer;
  std::shared_ptr<Sound> m_clip;
  AudioState m_state = AudioState::Ended;
  double m_delay = 0;  // seconds that are left
  double m_position = 0;
  uint64_t m_turn = 0;                          // grows with each start of any source
  std::unique_ptr<AudioDevice::Voice> m_voice;  // none while it is not heard
};

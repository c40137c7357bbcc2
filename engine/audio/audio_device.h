#pragma once
#include <memory>
#include <span>
#include <vector>

#include "engine/audio/sound.h"

/// An open output of the sound library with its voices: the speakers, or the silent device, which plays only when it is
/// told to. Only the mixer knows it.
class AudioDevice {
 public:
  enum class Kind { Silent, Speakers };
  /// None when there is no such device.
  static std::unique_ptr<AudioDevice> Open(Kind kind);
  ~AudioDevice();

  /// One sound that is being played. The device must outlive it.
  class Voice {
   public:
    ~Voice();
    bool IsPlaying() const;
    double Position() const;  // seconds
    void SetSound(float gain, float pitch, bool loop);
    float Gain() const;
    void SetGain(float gain);
    /// From -1, left, to 1, right. Only sounds with one channel have a side.
    void SetSide(float side);

   private:
    friend class AudioDevice;
    Voice() = default;
    unsigned m_source = 0;
    std::shared_ptr<const unsigned> m_buffer;
  };
  /// Begins at that second of the sound. None when the device has no voice left.
  std::unique_ptr<Voice> Play(const std::shared_ptr<Sound>& sound, double position, float gain, float pitch, bool loop);

  /// False once the speakers are gone.
  bool IsConnected() const;
  void Hold(bool held);
  /// Makes the silent device play for so long.
  void Advance(double seconds);
  std::span<const float> LastPlayed() const { return m_played; }

 private:
  AudioDevice() = default;
  std::shared_ptr<const unsigned> BufferOf(const std::shared_ptr<Sound>& sound);

  struct Loaded {
    std::weak_ptr<Sound> sound;
    uint32_t version;
    std::shared_ptr<const unsigned> buffer;
  };
  void* m_device = nullptr;
  void* m_context = nullptr;
  Kind m_kind = Kind::Silent;
  bool m_isHeld = false;
  std::vector<Loaded> m_loaded;
  std::vector<float> m_played;
  double m_framesDue = 0;
};

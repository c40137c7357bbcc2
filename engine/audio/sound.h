#pragma once
#include <memory>
#include <span>
#include <string>
#include <vector>

#include "engine/content/asset.h"

/// A sound as samples from -1 to 1, interleaved by channel. It is loaded from a .ogg or .wav file, recorded, or made
/// from samples. `AudioSource` plays it.
class Sound : public Asset {
 public:
  Sound(std::string name, std::vector<float> samples, int channels, int rate);
  /// Nothing when the bytes are no sound, or one of more than ten minutes. As long as nobody hears it, only its length
  /// is read.
  static std::shared_ptr<Sound> Decode(const AssetFile& file);
  /// The bytes of a .wav file with 16 bits a sample. What lies beyond -1 to 1 is cut off.
  std::string ToWav() const;

  int Channels() const { return m_channels; }
  int Rate() const { return m_rate; }
  /// Samples of each channel.
  size_t FrameCount() const { return m_frames; }
  double Seconds() const { return static_cast<double>(FrameCount()) / m_rate; }

  const std::vector<float>& Samples() const;
  /// Replaces the samples from that one on; what does not fit is left out. Heard from the next play on.
  void Write(size_t first, std::span<const float> samples);
  /// Grows with each change of the samples.
  uint32_t Version() const { return m_version; }

 private:
  Sound() = default;

  mutable std::vector<float> m_samples;
  mutable std::string m_encoded;  // the file, until somebody asks for the samples
  mutable size_t m_frames = 0;
  int m_channels = 1;
  int m_rate = 1;
  uint32_t m_version = 0;
};

/// Whole numbers from -32767 to 32767, cut toward zero.
std::vector<int16_t> To16Bits(std::span<const float> samples);

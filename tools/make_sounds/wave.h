#pragma once
#include <cstdint>
#include <string_view>
#include <vector>

/// Samples of one channel, 44,100 a second.
using Wave = std::vector<float>;
constexpr float kRate = 44100;
inline size_t Samples(float seconds) { return seconds > 0 ? static_cast<size_t>(seconds * kRate + 0.5f) : 0; }

struct Stereo {
  Wave left, right;
  /// Lays another sound over it; `side` runs from -1, left, to 1, right.
  void Add(const Stereo& sound, size_t at, float level, float side = 0);
  void Resize(size_t length) {
    left.resize(length);
    right.resize(length);
  }
};

/// Chance that gives the same sound for the same name on every machine.
class Chance {
 public:
  explicit Chance(std::string_view name);
  float Noise() { return Between(-1, 1); }
  float Between(float low, float high);

 private:
  uint64_t m_state = 0xcbf29ce484222325u;
};

/// A value on its way through a sound: "200>800>300" rises and falls again, in equal parts of the time and equal
/// musical steps.
class Curve {
 public:
  explicit Curve(std::string_view text);
  float At(float part) const;
  Curve operator*(float factor) const;

 private:
  std::vector<float> m_points;
};

/// Two poles whose frequency may move with each sample.
class Filter {
 public:
  /// `sharpness` above 1 rings at the frequency. The band is never louder than the input.
  void Run(float input, float frequency, float sharpness = 0.7f);
  float low = 0, band = 0, high = 0;

 private:
  float m_first = 0, m_second = 0;
};

/// From -1 to 1, without the hard edges that sound shrill at high pitches.
float Saw(float phase, float step);
float Square(float phase, float step, float width);

/// Leaves quiet parts as they are and rounds off loud ones.
float Rounded(float sample, float drive);
/// The wave played faster or slower, as a tape would be.
Wave AtSpeed(const Wave& wave, float speed);

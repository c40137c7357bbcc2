#include "tools/make_sounds/wave.h"

#include <algorithm>
#include <charconv>
#include <cmath>
#include <numbers>
#include <stdexcept>
#include <string>

void Stereo::Add(const Stereo& sound, size_t at, float level, float side) {
  if (left.size() < at + sound.left.size()) Resize(at + sound.left.size());
  const float toLeft = level * std::min(1.0f, 1 - side), toRight = level * std::min(1.0f, 1 + side);
  for (size_t i = 0; i < sound.left.size(); ++i) {
    left[at + i] += sound.left[i] * toLeft;
    right[at + i] += sound.right[i] * toRight;
  }
}

Chance::Chance(std::string_view name) {
  for (char c : name) m_state = (m_state ^ static_cast<unsigned char>(c)) * 0x100000001b3u;
}

float Chance::Between(float low, float high) {
  m_state = m_state * 6364136223846793005u + 1442695040888963407u;
  return low + (high - low) * static_cast<float>(m_state >> 40) / static_cast<float>(1 << 24);
}

Curve::Curve(std::string_view text) {
  for (size_t at = 0; at <= text.size();) {
    const size_t end = std::min(text.find('>', at), text.size());
    float number = 0;
    const auto read = std::from_chars(text.data() + at, text.data() + end, number);
    if (read.ec != std::errc() || read.ptr != text.data() + end) {
      throw std::runtime_error("\"" + std::string(text) + "\" is no number, nor numbers with > between them");
    }
    m_points.push_back(number);
    at = end + 1;
  }
}

float Curve::At(float part) const {
  const float place = std::clamp(part, 0.0f, 1.0f) * static_cast<float>(m_points.size() - 1);
  const auto first = static_cast<size_t>(place);
  const float from = m_points[first], to = m_points[std::min(first + 1, m_points.size() - 1)];
  const float rest = place - static_cast<float>(first);
  return from > 0 && to > 0 ? from * std::pow(to / from, rest) : from + (to - from) * rest;
}

Curve Curve::operator*(float factor) const {
  Curve result = *this;
  for (float& point : result.m_points) point *= factor;
  return result;
}

void Filter::Run(float input, float frequency, float sharpness) {
  const float g = std::tan(std::numbers::pi_v<float> * std::clamp(frequency, 10.0f, 0.45f * kRate) / kRate);
  const float damping = 1 / sharpness;
  high = (input - (damping + g) * m_first - m_second) / (1 + g * (g + damping));
  band = g * high + m_first;
  low = g * band + m_second;
  m_first = g * high + band;
  m_second = g * band + low;
  band *= damping;
}

namespace {

/// What a jump of 2 at phase 0 has too much, for the samples next to it.
float Edge(float phase, float step) {
  if (phase < step) {
    const float t = phase / step;
    return t + t - t * t - 1;
  }
  if (phase > 1 - step) {
    const float t = (phase - 1) / step;
    return t * t + t + t + 1;
  }
  return 0;
}

}  // namespace

float Saw(float phase, float step) { return 2 * phase - 1 - Edge(phase, step); }

float Square(float phase, float step, float width) {
  return (phase < width ? 1.0f : -1.0f) + Edge(phase, step) - Edge(std::fmod(phase + 1 - width, 1.0f), step);
}

float Rounded(float sample, float drive) { return drive > 0 ? std::tanh(sample * drive) / std::tanh(drive) : sample; }

Wave AtSpeed(const Wave& wave, float speed) {
  if (speed == 1 || wave.empty()) return wave;
  Wave result(static_cast<size_t>(static_cast<float>(wave.size()) / speed));
  for (size_t i = 0; i < result.size(); ++i) {
    const double place = static_cast<double>(i) * speed;
    const auto at = static_cast<size_t>(place);
    const auto t = static_cast<float>(place - static_cast<double>(at));
    const auto sample = [&](size_t index) { return wave[std::min(index, wave.size() - 1)]; };
    // A curve through four neighbours keeps the highs that a straight line would dull.
    const float a = sample(at ? at - 1 : 0), b = sample(at), c = sample(at + 1), d = sample(at + 2);
    result[i] = b + 0.5f * t * (c - a + t * (2 * a - 5 * b + 4 * c - d + t * (3 * (b - c) + d - a)));
  }
  return result;
}

#include "tools/make_sounds/mastering.h"

#include <algorithm>
#include <array>
#include <cmath>
#include <deque>

namespace {

constexpr float kCeiling = 0.9f;

/// Eight echoes of different length that feed each other.
void AddRoom(Stereo& sound, float seconds, float wet) {
  constexpr std::array<float, 8> kMetres{0.41f, 0.53f, 0.59f, 0.67f, 0.79f, 0.89f, 0.97f, 1.09f};
  const float size = std::clamp(0.012f + 0.016f * seconds, 0.01f, 0.06f);  // seconds from wall to wall
  std::array<Wave, 8> lines;
  std::array<size_t, 8> at{};
  std::array<float, 8> keeps{}, dull{};
  for (size_t i = 0; i < lines.size(); ++i) {
    lines[i].resize(Samples(size * kMetres[i] * 1.4f) + i);
    keeps[i] = std::pow(0.001f, static_cast<float>(lines[i].size()) / (seconds * kRate));
  }
  const size_t length = sound.left.size();
  sound.Resize(length + Samples(seconds * 0.9f));
  for (size_t n = 0; n < sound.left.size(); ++n) {
    const float in = 0.5f * (sound.left[n] + sound.right[n]);
    const float difference = 0.5f * (sound.left[n] - sound.right[n]);
    std::array<float, 8> out;
    float sum = 0;
    for (size_t i = 0; i < lines.size(); ++i) {
      dull[i] += (lines[i][at[i]] - dull[i]) * 0.55f;  // walls swallow the highs
      out[i] = dull[i] * keeps[i];
      sum += out[i];
    }
    for (size_t i = 0; i < lines.size(); ++i) {
      lines[i][at[i]] = out[i] - sum * 0.25f + in + (i % 2 ? difference : -difference);
      at[i] = (at[i] + 1) % lines[i].size();
    }
    sound.left[n] += wet * 0.5f * (out[0] - out[2] + out[4] - out[6]);
    sound.right[n] += wet * 0.5f * (out[1] - out[3] + out[5] - out[7]);
  }
}

void AddAir(Stereo& sound, float air) {
  for (Wave* wave : {&sound.left, &sound.right}) {
    Filter filter;
    for (float& sample : *wave) {
      filter.Run(sample, 2500);
      sample += air * filter.high;
    }
  }
}

void FoldIntoLoop(Stereo& sound, size_t length) {
  sound.Resize(std::max(sound.left.size(), length));
  for (Wave* wave : {&sound.left, &sound.right}) {
    for (size_t i = length; i < wave->size(); ++i) (*wave)[i % length] += (*wave)[i];
    wave->resize(length);
  }
}

/// Decibels of its loudest moment, without the lows that small speakers don't have.
float LoudnessOf(const Stereo& sound, float moment) {
  constexpr float kStep = 0.02f;
  const size_t step = Samples(kStep), steps = std::max<size_t>(std::lround(moment / kStep), 1), window = step * steps;
  std::vector<double> energy(sound.left.size() / step + 2);
  for (const Wave* wave : {&sound.left, &sound.right}) {
    Filter lows, highs;
    for (size_t i = 0; i < wave->size(); ++i) {
      lows.Run((*wave)[i], 100);
      highs.Run(lows.high, 1800);
      const float heard = lows.high + 0.6f * highs.high;  // the ear is keenest up there
      energy[i / step] += heard * heard / 2;
    }
  }
  double loudest = 1e-12;
  for (size_t i = 0; i < energy.size(); ++i) {
    double sum = 0;
    for (size_t k = i; k < std::min(i + steps, energy.size()); ++k) sum += energy[k];
    loudest = std::max(loudest, sum / static_cast<double>(window));
  }
  return static_cast<float>(10 * std::log10(loudest));
}

/// Turns peaks down a little before they come, so that nothing is cut off.
void Limit(Stereo& sound, bool isLoop) {
  const size_t length = sound.left.size(), window = Samples(0.004f);
  const size_t rounds = isLoop ? 2 : 1;  // in a loop the end knows the beginning
  std::vector<float> wanted(length * rounds);
  for (size_t i = 0; i < wanted.size(); ++i) {
    const float peak = std::max(std::abs(sound.left[i % length]), std::abs(sound.right[i % length]));
    wanted[i] = peak > kCeiling ? kCeiling / peak : 1;
  }
  // The lowest within the window ahead, let go slowly, then averaged over the window.
  std::vector<float> gains(wanted.size() + window, 1.0f);
  std::deque<size_t> lowest;
  float gain = 1;
  for (size_t i = 0; i < gains.size(); ++i) {
    if (i < wanted.size()) {
      while (!lowest.empty() && wanted[lowest.back()] >= wanted[i]) lowest.pop_back();
      lowest.push_back(i);
    }
    while (!lowest.empty() && lowest.front() + window < i) lowest.pop_front();
    const float now = lowest.empty() ? 1 : wanted[lowest.front()];
    gain = std::min(now, gain + (1 - gain) * 0.0004f);
    gains[i] = gain;
  }
  double sum = 0;
  for (size_t i = 0; i < gains.size(); ++i) {
    sum += gains[i];
    if (i >= window) sum -= gains[i - window];
    if (i < window || i - window < length * (rounds - 1)) continue;
    const size_t target = (i - window) % length;
    sound.left[target] *= static_cast<float>(sum / static_cast<double>(window));
    sound.right[target] *= static_cast<float>(sum / static_cast<double>(window));
  }
}

void TrimEnd(Stereo& sound) {
  constexpr float kSilent = 0.0012f;
  size_t end = sound.left.size();
  while (end > 1 && std::abs(sound.left[end - 1]) < kSilent && std::abs(sound.right[end - 1]) < kSilent) --end;
  sound.Resize(end);
  const size_t fade = std::min(end, Samples(0.01f));
  for (size_t i = 0; i < fade; ++i) {
    const float level = static_cast<float>(i) / static_cast<float>(fade);
    sound.left[end - 1 - i] *= level;
    sound.right[end - 1 - i] *= level;
  }
}

}  // namespace

void Master(Stereo& sound, const RecipeLine& settings) {
  if (sound.left.empty()) return;
  if (settings.Number("wet", 0) > 0) AddRoom(sound, settings.Number("room", 0.5f), settings.Number("wet", 0));
  if (settings.Has("air")) AddAir(sound, settings.Number("air", 0));
  const size_t loop = Samples(settings.Number("loop", 0));
  if (loop) FoldIntoLoop(sound, loop);
  const float loudness = LoudnessOf(sound, settings.Number("moment", 0.08f));
  const float gain = std::pow(10.0f, (settings.Number("loud", -16) - loudness) / 20);
  for (Wave* wave : {&sound.left, &sound.right}) {
    Filter rumble;
    // A loop is filtered twice, so that its beginning has the state of its end.
    for (size_t round = loop ? 0 : 1; round < 2; ++round) {
      for (float& sample : *wave) {
        rumble.Run(sample, 28);
        if (round == 1) sample = rumble.high * gain;
      }
    }
  }
  Limit(sound, loop > 0);
  if (!loop) TrimEnd(sound);
}

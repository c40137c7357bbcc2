#include "tools/make_sounds/instruments.h"

#include <fmt/format.h>

#include <algorithm>
#include <cmath>
#include <numbers>
#include <stdexcept>

#include "tools/make_sounds/speech.h"

namespace {

constexpr float kTurn = 2 * std::numbers::pi_v<float>;

Wave Tone(const RecipeLine& layer, float transpose, size_t length, Chance& chance) {
  const Curve pitch = layer.Get("pitch", "440") * transpose;
  const std::string wave = layer.Text("wave", "sine");
  const float wobble = layer.Number("wobble", 0);
  const int voices = std::max(static_cast<int>(layer.Number("voices", 1)), 1);
  Wave result(length);
  for (int voice = 0; voice < voices; ++voice) {
    const float detune = voices == 1 ? 1 : std::pow(2.0f, chance.Between(-0.012f, 0.012f));
    float phase = voice == 0 ? 0 : chance.Between(0, 1);
    for (size_t i = 0; i < length; ++i) {
      const float seconds = static_cast<float>(i) / kRate;
      const float bend = 1 + wobble * std::sin(kTurn * 6 * seconds);
      const float step = pitch.At(static_cast<float>(i) / static_cast<float>(length)) * detune * bend / kRate;
      float sample;
      if (wave == "saw") {
        sample = Saw(phase, step);
      } else if (wave == "square") {
        sample = Square(phase, step, 0.5f);
      } else if (wave == "triangle") {
        sample = 4 * std::abs(phase - 0.5f) - 1;
      } else if (wave == "sine") {
        sample = std::sin(kTurn * phase);
      } else {
        throw std::runtime_error(fmt::format("there is no wave \"{}\"", wave));
      }
      result[i] += sample / std::sqrt(static_cast<float>(voices));
      phase += step;
      phase -= std::floor(phase);
    }
  }
  return result;
}

/// Rings in the tones of a free plate with sides of 1 to 1.37, each with a twin slightly beside it: steel is never
/// quite even, and the beats between the twins are what makes it sound like steel.
Wave Metal(const RecipeLine& layer, float transpose, size_t length, Chance& chance) {
  const float pitch = layer.Number("pitch", 200) * transpose;
  const float bright = std::clamp(layer.Number("bright", 0.5f), 0.0f, 1.0f);
  const float ring = layer.Number("length", 0.5f);
  std::vector<float> ratios;
  for (int m = 1; m <= 9; ++m) {
    for (int n = 1; n <= 9; ++n) {
      ratios.push_back((static_cast<float>(m * m) + static_cast<float>(n * n) / 1.88f) / (1 + 1 / 1.88f));
    }
  }
  std::sort(ratios.begin(), ratios.end());
  Wave result(length);
  for (float ratio : ratios) {
    for (int twin = 0; twin < 2; ++twin) {
      const float frequency = pitch * ratio * chance.Between(0.985f, 1.015f);
      if (frequency > 0.4f * kRate) continue;
      // High tones are weaker and die sooner, the more so the duller the plate.
      const float level = chance.Between(0.3f, 1) * std::pow(ratio, -1.1f + 0.9f * bright);
      const float seconds = ring * std::pow(ratio, -0.75f + 0.4f * bright);
      const float fade = std::pow(0.001f, 1 / (seconds * kRate));
      const float turn = kTurn * frequency / kRate;
      // A pointer that turns and shrinks: cheaper than a sine for each sample.
      float x = 0, y = level;
      const float c = std::cos(turn) * fade, s = std::sin(turn) * fade;
      for (size_t i = 0; i < length && std::abs(x) + std::abs(y) > 1e-5f; ++i) {
        result[i] += x;
        const float next = x * c + y * s;
        y = y * c - x * s;
        x = next;
      }
    }
  }
  for (float& sample : result) sample *= 0.2f;
  return result;
}

/// A throat that buzzes and hisses through the three resonances of a vowel.
Wave Voice(const RecipeLine& layer, float transpose, size_t length, Chance& chance) {
  static const std::map<std::string, std::array<float, 3>> vowels{{"a", {730, 1090, 2440}},
                                                                  {"e", {530, 1840, 2480}},
                                                                  {"i", {270, 2290, 3010}},
                                                                  {"o", {570, 840, 2410}},
                                                                  {"u", {300, 870, 2240}}};
  const auto vowel = vowels.find(layer.Text("vowel", "a"));
  if (vowel == vowels.end()) throw std::runtime_error("a vowel is one of a, e, i, o, u");
  const Curve pitch = layer.Get("pitch", "180>230>170") * transpose;
  const float throat = chance.Between(0.9f, 1.2f), wobble = chance.Between(4, 7), breath = layer.Number("breath", 0.3f);
  std::array<Filter, 3> filters;
  Wave result(length);
  float phase = 0, drift = 0;
  for (size_t i = 0; i < length; ++i) {
    drift = 0.999f * drift + 0.001f * chance.Noise();
    const float bend = 1 + 0.012f * std::sin(kTurn * wobble * static_cast<float>(i) / kRate) + drift;
    const float step = pitch.At(static_cast<float>(i) / static_cast<float>(length)) * bend / kRate;
    phase += step;
    phase -= std::floor(phase);
    const float source = Saw(phase, step) * (1 - breath) + chance.Noise() * breath;
    for (size_t k = 0; k < filters.size(); ++k) {
      filters[k].Run(source, vowel->second[k] * throat, 8);
      result[i] += filters[k].band * (k == 0 ? 0.5f : k == 1 ? 0.35f : 0.15f);
    }
  }
  return result;
}

/// Everything that all instruments have in common: colour, loudness over time, drive.
void Shape(Wave& wave, const RecipeLine& layer, float transpose, bool fadesByItself, float shortestRelease = 0) {
  const Curve low = layer.Get("low", "0") * transpose, high = layer.Get("high", "0") * transpose;
  const bool cutsLow = layer.Has("low"), cutsHigh = layer.Has("high");
  const float attack = std::max(layer.Number("attack", 0.001f), 1e-4f), drive = layer.Number("drive", 0);
  const float release = std::max(layer.Number("release", 0), shortestRelease);
  const float tremble = layer.Number("tremble", 0), depth = layer.Number("depth", 0.5f);
  const float seconds = static_cast<float>(wave.size()) / kRate;
  Filter lowCut, highCut, highCutAgain;
  for (size_t i = 0; i < wave.size(); ++i) {
    const float time = static_cast<float>(i) / kRate, part = time / seconds;
    float sample = wave[i];
    if (cutsLow) {
      lowCut.Run(sample, low.At(part));
      sample = lowCut.high;
    }
    if (cutsHigh) {
      highCut.Run(sample, high.At(part));
      highCutAgain.Run(highCut.low, high.At(part));
      sample = highCutAgain.low;
    }
    float level = 1;
    if (time < attack) level = std::sin(kTurn / 4 * time / attack);
    if (release > 0) {
      if (time > seconds - release) level *= std::sin(kTurn / 4 * (seconds - time) / release);
    } else if (!fadesByItself && time > attack) {
      level *= std::pow(0.001f, (time - attack) / std::max(seconds - attack, 1e-3f));
    }
    if (tremble > 0) level *= 1 - depth * (0.5f + 0.5f * std::sin(kTurn * tremble * time));
    wave[i] = Rounded(sample * level, drive);
  }
}

}  // namespace

Wave PlayInstrument(const RecipeLine& layer, float transpose, Chance& chance) {
  const size_t length = Samples(layer.Number("length", 0.5f));
  if (layer.word == "say") {
    Wave speech = Say(layer.Text("text"), layer.Get("pitch", "90") * transpose, layer.Number("robot", 0.6f));
    Shape(speech, layer, transpose, true, 0.05f);
    return speech;
  }
  Wave wave;
  if (layer.word == "tone") {
    wave = Tone(layer, transpose, length, chance);
  } else if (layer.word == "noise") {
    wave.resize(length);
    for (float& sample : wave) sample = chance.Noise();
  } else if (layer.word == "metal") {
    wave = Metal(layer, transpose, length, chance);
  } else if (layer.word == "voice") {
    wave = Voice(layer, transpose, length, chance);
  } else {
    throw std::runtime_error(fmt::format("there is no instrument or earlier sound \"{}\"", layer.word));
  }
  Shape(wave, layer, transpose, layer.word == "metal");
  return wave;
}

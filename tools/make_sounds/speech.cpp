#include "tools/make_sounds/speech.h"

#include <spawn.h>
#include <sys/wait.h>
#include <unistd.h>

#include <cmath>
#include <filesystem>

#include "engine/audio/sound.h"
#include "engine/storage/files.h"

namespace {

Wave Speak(const std::string& text) {
  const std::string file = std::filesystem::temp_directory_path() / ("speech-" + std::to_string(getpid()) + ".wav");
  const char* words[] = {"flite", "-voice",     "rms", "--setf",     "duration_stretch=1.15",
                         "-t",    text.c_str(), "-o",  file.c_str(), nullptr};
  pid_t child = 0;
  int status = 1;
  if (posix_spawnp(&child, words[0], nullptr, nullptr, const_cast<char**>(words), environ) == 0) {
    waitpid(child, &status, 0);
  }
  const auto sound = Sound::Decode({file, ReadFile(file).value_or("")});
  std::filesystem::remove(file);
  if (status != 0 || !sound) throw std::runtime_error("flite does not speak; install the Debian package flite");
  Wave speech = AtSpeed(sound->Samples(), static_cast<float>(sound->Rate()) / kRate);
  const auto isHeard = [](float sample) { return std::abs(sample) > 0.01f; };
  speech.erase(std::find_if(speech.rbegin(), speech.rend(), isHeard).base(), speech.end());
  speech.erase(speech.begin(), std::find_if(speech.begin(), speech.end(), isHeard));
  return speech;
}

}  // namespace

Wave Say(const std::string& text, const Curve& pitch, float robot) {
  const Wave speech = Speak(text);
  // The loudness of the voice in each of these bands opens the same band of the machine's hum.
  constexpr int kBands = 32;
  struct Band {
    float frequency;
    Filter voice, voiceAgain, hum, humAgain;
    float loudness = 0;
  };
  std::array<Band, kBands> bands;
  for (int i = 0; i < kBands; ++i) {
    bands[static_cast<size_t>(i)].frequency = 140 * std::pow(7500.0f / 140, static_cast<float>(i) / (kBands - 1));
  }
  constexpr float kSharpness = 7;
  Chance chance(text);
  Wave result(speech.size());
  float phase = 0, second = 0.3f;
  for (size_t i = 0; i < speech.size(); ++i) {
    const float step = pitch.At(static_cast<float>(i) / static_cast<float>(speech.size())) / kRate;
    phase = std::fmod(phase + step, 1.0f);
    second = std::fmod(second + step * 1.008f, 1.0f);
    const float hum = 0.5f * (Saw(phase, step) + Saw(second, step));
    float machine = 0;
    for (Band& band : bands) {
      band.voice.Run(speech[i], band.frequency, kSharpness);
      band.voiceAgain.Run(band.voice.band, band.frequency, kSharpness);
      band.loudness += (std::abs(band.voiceAgain.band) - band.loudness) * 0.006f;
      // Hissing sounds have no pitch, so the high bands are opened for noise as well.
      const float hiss = band.frequency > 2500 ? 0.6f : 0.04f;
      band.hum.Run(hum * (1 - hiss) + chance.Noise() * hiss, band.frequency, kSharpness);
      band.humAgain.Run(band.hum.band, band.frequency, kSharpness);
      machine += band.humAgain.band * band.loudness * std::pow(band.frequency / 500, 0.95f);
    }
    result[i] = speech[i] * (1 - robot) + machine * robot * 0.4f;
  }
  return result;
}

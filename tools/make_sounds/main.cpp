// Makes the game's sounds from the recipes beside this file, into content/. The sounds are committed as .ogg files, so
// building and playing need neither this program nor the voices of flite; an artist's file may take the place of any of
// them. After changing a recipe:
//
//     tools/build Release make_sounds && build/make_sounds NAME...
//
// makes all sounds whose path contains one of the names, all of them without a name. Files whose sound stays the same
// are not written again. A table of lengths, peaks and loudness is printed, since nobody listens to 300 files.
#include <fmt/format.h>
#include <sndfile.h>

#include <algorithm>
#include <cmath>
#include <filesystem>

#include "engine/audio/sound.h"
#include "engine/storage/files.h"
#include "tools/make_sounds/maker.h"

namespace {

namespace fs = std::filesystem;

std::shared_ptr<Sound> ReadSound(const fs::path& file) {
  return Sound::Decode({file.string(), ReadFile(file).value_or("")});
}

void WriteOgg(const fs::path& file, const std::vector<float>& samples, int channels) {
  SF_INFO info{};
  info.samplerate = static_cast<int>(kRate);
  info.channels = channels;
  info.format = SF_FORMAT_OGG | SF_FORMAT_VORBIS;
  SNDFILE* target = sf_open(file.c_str(), SFM_WRITE, &info);
  if (!target) throw std::runtime_error(fmt::format("{} can't be written", file.string()));
  double quality = 0.4;
  sf_command(target, SFC_SET_VBR_ENCODING_QUALITY, &quality, sizeof(quality));
  // The encoder overruns its stack with long blocks.
  for (size_t at = 0; at < samples.size(); at += 4096) {
    sf_write_float(target, &samples[at], static_cast<sf_count_t>(std::min(samples.size() - at, size_t{4096})));
  }
  sf_close(target);
}

/// One channel where a source must have a place in the ring, two for music and the hall.
std::vector<float> Interleaved(const Stereo& sound, int channels) {
  std::vector<float> samples;
  for (size_t i = 0; i < sound.left.size(); ++i) {
    if (channels == 1) {
      samples.push_back((sound.left[i] + sound.right[i]) / 2);
    } else {
      samples.insert(samples.end(), {sound.left[i], sound.right[i]});
    }
  }
  return samples;
}

void Report(const std::string& name, const Sound& sound) {
  const std::vector<float>& samples = sound.Samples();
  const auto channels = static_cast<size_t>(sound.Channels());
  float peak = 0, step = 0;
  double energy = 0;
  for (size_t i = 0; i < samples.size(); ++i) {
    peak = std::max(peak, std::abs(samples[i]));
    energy += samples[i] * samples[i];
    if (i >= channels) step = std::max(step, std::abs(samples[i] - samples[i - channels]));
  }
  // A loop clicks when the step from its end to its beginning is larger than those inside it.
  const float seam = std::abs(samples[0] - samples[samples.size() - channels]);
  fmt::print("{:<58} {:6.2f} s  peak {:4.2f}  mean {:5.1f} dB  seam {:3.0f} % of the largest step\n", name,
             sound.Seconds(), peak, 10 * std::log10(energy / static_cast<double>(samples.size()) + 1e-12),
             100 * seam / std::max(step, 1e-6f));
}

void MakeSounds(const std::vector<std::string>& wanted) {
  const fs::path recipesFolder = "tools/make_sounds", content = "content";
  std::vector<Recipe> recipes;
  for (const char* file : {"sounds.txt", "robots.txt", "music.txt"}) {
    if (!fs::exists(recipesFolder / file)) continue;
    std::vector<Recipe> more = ReadRecipes(recipesFolder / file);
    std::move(more.begin(), more.end(), std::back_inserter(recipes));
  }
  const Maker maker(recipes);
  for (const Recipe& recipe : recipes) {
    const std::string& name = recipe.head.word;
    const auto isWanted = [&](const std::string& part) { return name.find(part) != std::string::npos; };
    if (name[0] == '@' || (!wanted.empty() && std::none_of(wanted.begin(), wanted.end(), isWanted))) continue;
    const int channels = recipe.head.Has("stereo") ? 2 : 1;
    const std::vector<float> samples = Interleaved(maker.Make(recipe), channels);
    if (samples.empty()) throw std::runtime_error(fmt::format("{} is silent", name));
    const fs::path file = content / (name + ".ogg"), fresh = content / (name + ".new.ogg");
    fs::create_directories(file.parent_path());
    WriteOgg(fresh, samples, channels);
    const auto before = fs::exists(file) ? ReadSound(file) : nullptr, now = ReadSound(fresh);
    if (before && before->Samples() == now->Samples()) {
      fs::remove(fresh);  // only the encoder's random number differs
    } else {
      fs::rename(fresh, file);
    }
    Report(name, *now);
  }
}

}  // namespace

int main(int argc, char** argv) {
  try {
    MakeSounds({argv + 1, argv + argc});
  } catch (const std::exception& error) {
    fmt::print(stderr, "{}\n", error.what());
    return 1;
  }
  return 0;
}

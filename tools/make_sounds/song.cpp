#include "tools/make_sounds/song.h"

#include <fmt/format.h>

#include <algorithm>
#include <cmath>
#include <sstream>
#include <stdexcept>

Song::Song(const Recipe& recipe)
    : m_recipe(recipe),
      m_bars(std::max(static_cast<int>(recipe.head.Number("bars", 8)), 1)),
      m_step(15 / recipe.head.Number("tempo", 100)) {
  constexpr std::string_view kKeys = "a.bc.d.ef.g.";
  const std::string key = recipe.head.Text("key", "a");
  const size_t found = key.size() == 1 ? kKeys.find(key) : std::string_view::npos;
  if (found == std::string_view::npos) throw std::runtime_error(recipe.head.place + ": no key");
  m_key = static_cast<int>(found);
  std::istringstream chords(recipe.head.Text("chords", "1"));
  for (int chord; chords >> chord;) m_chords.push_back(chord);
  if (m_chords.empty()) m_chords.push_back(1);
}

namespace {

/// Turns the track down at each blow and up again within a tenth of a second.
void MakeRoom(Stereo& track, const std::vector<float>& blows, float depth) {
  size_t blow = 0;
  for (size_t i = 0; i < track.left.size(); ++i) {
    const float time = static_cast<float>(i) / kRate;
    while (blow + 1 < blows.size() && blows[blow + 1] <= time) ++blow;
    if (time < blows[blow]) continue;
    const float level = 1 - depth * std::exp(-(time - blows[blow]) / 0.11f);
    track.left[i] *= level;
    track.right[i] *= level;
  }
}

}  // namespace

float Song::PitchOf(int step) const {
  constexpr std::array<int, 7> kMinor{0, 2, 3, 5, 7, 8, 10};
  const int octave = static_cast<int>(std::floor(static_cast<float>(step) / 7));
  const int halfTones = m_key + 12 * octave + kMinor[static_cast<size_t>(step - 7 * octave)];
  return std::exp2(static_cast<float>(halfTones) / 12);
}

std::vector<Song::Note> Song::NotesOf(const RecipeLine& line) const {
  const int from = static_cast<int>(line.Number("from", 1)), to = static_cast<int>(line.Number("to", 999));
  const float octave = std::exp2(line.Number("octave", 0));
  std::vector<Note> notes;
  for (int bar = std::max(from, 1); bar <= std::min(to, m_bars); ++bar) {
    const std::string& pattern = line.words[static_cast<size_t>(bar - from) % line.words.size()];
    if (pattern.size() != 16) {
      throw std::runtime_error(fmt::format("{}: {} has not 16 signs", line.place, pattern));
    }
    const int chord = m_chords[static_cast<size_t>(bar - 1) % m_chords.size()];
    for (int i = 0; i < 16; ++i) {
      const char sign = pattern[static_cast<size_t>(i)];
      if (sign == '.') continue;
      if (sign == '-') {
        if (!notes.empty()) notes.back().hold += m_step;
        continue;
      }
      Note note{m_step * static_cast<float>(16 * (bar - 1) + i), m_step, octave, 1};
      if (sign >= '1' && sign <= '9') {
        note.transpose *= PitchOf(chord - 1 + sign - '1');
      } else if (sign == 'X' || sign == 'o') {
        note.level = sign == 'X' ? 1.35f : 0.5f;
      } else if (sign != 'x') {
        throw std::runtime_error(fmt::format("{}: {} is no note", line.place, sign));
      }
      notes.push_back(note);
    }
  }
  return notes;
}

void Song::Play(Stereo& sound, const Instrument& instrument) const {
  std::vector<float> blows;
  for (const RecipeLine& line : m_recipe.layers) {
    if (line.words.empty()) continue;
    const std::vector<Note> notes = NotesOf(line);
    if (blows.empty()) {
      for (const Note& note : notes) blows.push_back(note.time);
    }
    Stereo track;
    std::map<std::tuple<float, float, int>, Stereo> played;  // the same note sounds often
    const float echo = line.Number("echo", 0);
    int variant = 0;
    for (const Note& note : notes) {
      variant = (variant + 1) % 3;  // three blows that differ a little sound alive
      const auto [known, isNew] = played.try_emplace({note.transpose, note.hold, variant});
      if (isNew) known->second = instrument(line, note.transpose, note.hold, variant);
      float level = note.level;
      for (int repeat = 0; repeat < (echo > 0 ? 4 : 1); ++repeat, level *= echo) {
        const float time = note.time + m_step * 3 * static_cast<float>(repeat);
        track.Add(known->second, Samples(time), level, repeat == 0 ? 0 : repeat % 2 ? -0.7f : 0.7f);
      }
    }
    if (line.Has("duck") && !blows.empty()) MakeRoom(track, blows, line.Number("duck", 0));
    sound.Add(track, 0, line.Number("level", 1), line.Number("side", 0));
  }
}

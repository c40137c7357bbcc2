#pragma once
#include <functional>

#include "tools/make_sounds/recipe.h"

/// A piece of music. Its first line has tempo=BEATS a minute, bars=N, key=a..g (natural minor) and chords="1 6 3 7":
/// for each bar the step of the scale on which its chord stands; 0 and below lie under the first step.
///
/// Each layer is a sound of the recipes and its patterns, a bar for each, over and over:
///
///   @kick  x...x...x...x...  x...x...x..x..x.   from=5 to=16
///
/// Sixteen signs a bar: "." silence, "-" the note before goes on, "x" a blow, "X" a strong one, "o" a soft one. Digits
/// are notes, counted along the scale from the chord's own: 1 3 5 is the chord, 8 the octave. A sound that is played as
/// a note is written for the tone A. More settings: level, side, octave, echo=LEVEL, and duck=DEPTH makes room for each
/// blow of the first layer.
class Song {
 public:
  explicit Song(const Recipe& recipe);
  float Seconds() const { return m_step * 16 * static_cast<float>(m_bars); }
  using Instrument = std::function<Stereo(const RecipeLine& line, float transpose, float hold, int variant)>;
  void Play(Stereo& sound, const Instrument& instrument) const;

 private:
  struct Note {
    float time, hold, transpose, level;
  };
  std::vector<Note> NotesOf(const RecipeLine& line) const;
  float PitchOf(int step) const;

  const Recipe& m_recipe;
  int m_bars;
  float m_step;  // seconds of a sixteenth
  int m_key;     // half tones above A
  std::vector<int> m_chords;
};

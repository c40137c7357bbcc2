#pragma once
#include <map>
#include <string>

#include "tools/make_sounds/recipe.h"

/// Mixes sounds from their recipes. A layer is played by an instrument or by any sound of the recipes before it:
///
///   at=SECONDS level=LEVEL side=-1..1          when, how loud, where
///   up=HALFTONES speed=FACTOR                  higher; faster and higher, as a tape would play it
///   repeat=N within=SECONDS vary=0..1 wide=0..1   so many, scattered over that time, each a little different
///   repeat=N every=SECONDS fade=LEVEL          so many at even distances, each weaker than the one before
///
/// A layer with patterns belongs to a piece of music, see song.h.
class Maker {
 public:
  explicit Maker(const std::vector<Recipe>& recipes);
  /// Before mastering. `hold` is how much longer its layers with "hold=1" sound: notes of a piece of music.
  Stereo Mix(const Recipe& recipe, float transpose = 1, float hold = 0, int variant = 0) const;
  /// Mixes and masters.
  Stereo Make(const Recipe& recipe) const;

 private:
  Stereo PlayLayer(const RecipeLine& layer, float transpose, float hold, Chance& chance) const;
  void AddLayer(Stereo& sound, const RecipeLine& layer, float transpose, float hold, Chance& chance) const;

  std::map<std::string, Recipe> m_recipes;
};

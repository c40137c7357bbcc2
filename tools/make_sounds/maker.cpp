#include "tools/make_sounds/maker.h"

#include <fmt/format.h>

#include <algorithm>
#include <cmath>
#include <stdexcept>

#include "tools/make_sounds/instruments.h"
#include "tools/make_sounds/mastering.h"
#include "tools/make_sounds/song.h"

Maker::Maker(const std::vector<Recipe>& recipes) {
  const auto isSound = [&](const std::string& word) {
    return std::ranges::any_of(recipes, [&](const Recipe& recipe) { return recipe.head.word == word; });
  };
  for (const Recipe& recipe : recipes) {
    for (const RecipeLine& layer : recipe.layers) {
      // Neither itself nor one below, or the two would ask each other for ever.
      if (!m_recipes.contains(layer.word) && (layer.word[0] == '@' || isSound(layer.word))) {
        throw std::runtime_error(fmt::format("{}: there is no {} above it", layer.place, layer.word));
      }
    }
    if (!m_recipes.emplace(recipe.head.word, recipe).second) {
      throw std::runtime_error(fmt::format("{}: {} has a recipe already", recipe.head.place, recipe.head.word));
    }
  }
}

Stereo Maker::PlayLayer(const RecipeLine& layer, float transpose, float hold, Chance& chance) const {
  const auto known = m_recipes.find(layer.word);
  if (known != m_recipes.end()) {
    return Mix(known->second, transpose, hold, static_cast<int>(chance.Between(0, 1000)));
  }
  Stereo sound;
  if (hold > 0 && layer.Has("hold")) {
    RecipeLine longer = layer;
    longer.settings["length"] = fmt::format("{}", layer.Number("length", 0.5f) + hold);
    sound.left = PlayInstrument(longer, transpose, chance);
  } else {
    sound.left = PlayInstrument(layer, transpose, chance);
  }
  sound.right = sound.left;
  return sound;
}

void Maker::AddLayer(Stereo& sound, const RecipeLine& layer, float transpose, float hold, Chance& chance) const {
  const int count = static_cast<int>(layer.Number("repeat", 1));
  const float vary = layer.Number("vary", 0), within = layer.Number("within", 0), every = layer.Number("every", 0);
  const float speed = layer.Number("speed", 1);
  transpose *= std::exp2(layer.Number("up", 0) / 12);
  float level = layer.Number("level", 1);
  for (int i = 0; i < count; ++i) {
    const float different = std::exp2(chance.Between(-vary, vary));
    Stereo played = PlayLayer(layer, transpose * different, hold, chance);
    if (speed != 1) played = {AtSpeed(played.left, speed), AtSpeed(played.right, speed)};
    // The first one comes at once, or a tap would be heard late.
    const float scattered = i == 0 ? 0 : chance.Between(0, within);
    const float at = layer.Number("at", 0) + every * static_cast<float>(i) + scattered;
    const float side =
        layer.Number("side", 0) + (layer.Has("wide") ? chance.Between(-1, 1) * layer.Number("wide", 0) : 0);
    sound.Add(played, Samples(at), level * (1 - vary * chance.Between(0, 0.7f)), std::clamp(side, -1.0f, 1.0f));
    level *= layer.Number("fade", 1);
  }
}

Stereo Maker::Mix(const Recipe& recipe, float transpose, float hold, int variant) const {
  Stereo sound;
  for (const RecipeLine& layer : recipe.layers) {
    try {
      if (!layer.words.empty()) continue;
      Chance chance(fmt::format("{} {} {}", recipe.head.word, &layer - recipe.layers.data(), variant));
      AddLayer(sound, layer, transpose, hold, chance);
    } catch (const std::exception& error) {
      if (std::string_view(error.what()).find(".txt:") != std::string_view::npos) throw;
      throw std::runtime_error(fmt::format("{}: {}", layer.place, error.what()));
    }
  }
  return sound;
}

Stereo Maker::Make(const Recipe& recipe) const {
  Stereo sound = Mix(recipe);
  RecipeLine settings = recipe.head;
  if (recipe.head.Has("tempo")) {
    const Song song(recipe);
    song.Play(sound, [this](const RecipeLine& line, float transpose, float hold, int variant) {
      return Mix(m_recipes.at(line.word), transpose, hold, variant);
    });
    if (!recipe.head.Has("once")) settings.settings["loop"] = fmt::format("{}", song.Seconds());
  }
  Master(sound, settings);
  return sound;
}

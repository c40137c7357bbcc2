#pragma once
#include <filesystem>
#include <map>
#include <string>
#include <vector>

#include "tools/make_sounds/wave.h"

/// One line of a recipe: a word, more words, and settings like "pitch=200>400".
struct RecipeLine {
  std::string word;
  std::vector<std::string> words;
  std::map<std::string, std::string> settings;
  std::string place;  // file and line, for complaints

  bool Has(const std::string& name) const { return settings.contains(name); }
  Curve Get(const std::string& name, const char* otherwise) const {
    const auto found = settings.find(name);
    return Curve(found == settings.end() ? otherwise : std::string_view(found->second));
  }
  float Number(const std::string& name, float otherwise) const { return Has(name) ? Get(name, "0").At(0) : otherwise; }
  std::string Text(const std::string& name, const char* otherwise = "") const {
    const auto found = settings.find(name);
    return found == settings.end() ? otherwise : found->second;
  }
};

/// A sound's first line, which stands at the margin, and the indented ones below it.
struct Recipe {
  RecipeLine head;
  std::vector<RecipeLine> layers;
};

/// Recipes of a file in their order. Settings of a line "all" hold for the recipes after it, up to the next such line.
/// Faults are thrown with file and line.
std::vector<Recipe> ReadRecipes(const std::filesystem::path& file);

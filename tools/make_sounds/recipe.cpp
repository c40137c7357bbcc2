#include "tools/make_sounds/recipe.h"

#include <fmt/format.h>

#include <fstream>
#include <stdexcept>

namespace {

/// Splits at blanks, but not within double quotes, which go.
std::vector<std::string> Words(const std::string& line) {
  std::vector<std::string> words;
  bool isQuoted = false, isInWord = false;
  for (char c : line) {
    if (c == '#' && !isQuoted) break;
    if (c == '"') {
      isQuoted = !isQuoted;
    } else if (c == ' ' && !isQuoted) {
      isInWord = false;
    } else {
      if (!isInWord) words.emplace_back();
      isInWord = true;
      words.back() += c;
    }
  }
  return words;
}

}  // namespace

std::vector<Recipe> ReadRecipes(const std::filesystem::path& path) {
  std::ifstream file(path);
  if (!file) throw std::runtime_error(fmt::format("{} can't be read", path.string()));
  std::vector<Recipe> recipes;
  std::map<std::string, std::string> forAll;
  std::string text;
  for (int number = 1; std::getline(file, text); ++number) {
    RecipeLine line;
    line.place = fmt::format("{}:{}", path.filename().string(), number);
    for (const std::string& word : Words(text)) {
      const size_t equals = word.find('=');
      if (equals != std::string::npos) {
        line.settings[word.substr(0, equals)] = word.substr(equals + 1);
      } else if (line.word.empty()) {
        line.word = word;
      } else {
        line.words.push_back(word);
      }
    }
    if (line.word.empty()) continue;
    if (text[0] == ' ') {
      if (recipes.empty()) throw std::runtime_error(line.place + ": a layer before any sound");
      recipes.back().layers.push_back(std::move(line));
    } else if (line.word == "all") {
      forAll = line.settings;
    } else {
      line.settings.insert(forAll.begin(), forAll.end());  // its own settings win
      recipes.push_back({std::move(line), {}});
    }
  }
  return recipes;
}

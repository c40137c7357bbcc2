#pragma once
#include <array>
#include <string>
#include <vector>

#include "game/menu/base_screen.h"

/// A text of the game with all its translations, as a file of content/texts has it.
struct SourceText {
  static constexpr size_t kLanguages = 10;

  std::string key;
  /// In the order of `eLangauges`; "text" or "text~size". Empty ones are not translated yet.
  std::array<std::string, kLanguages> texts;
  std::string file;
  int line = 0;
};

/// All of them; the notes in content/texts/README.md show the form of the files. What does not fit is logged with file,
/// line and reason, and left out. The game reads its texts as one table for each language, "localization/german.txt",
/// which is made of these; a text without a translation is English there. Any thread may ask.
std::vector<SourceText> ReadSourceTexts();
/// The folder of the tables. A real file there would hide the texts of its language.
constexpr const char* kTextTables = "HalvaneGamesData/game_variable_api_files/cdn_files/localization/";

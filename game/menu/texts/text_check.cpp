// Whether each text is there in all languages, with the same places, icons and colours. Runs with the tests.
#include "engine/content/content_check.h"
#include "engine/content/content_files.h"
#include "engine/ui/utf8.h"
#include "game/menu/texts/text_sources.h"

namespace {

/// Places for values, signs that the fonts draw as icons, and colours, in any order.
std::multiset<std::u32string> SignsOf(const std::string& text) {
  constexpr std::u32string_view kIcons = U"*$£¤¥§¶º¼½¾¹²³·¬±";
  std::multiset<std::u32string> signs;
  const std::u32string letters = FromUtf8(text);
  for (size_t i = 0; i < letters.size(); ++i) {
    const bool isPlace = letters[i] == U'{';
    const bool isColor = letters[i] == U'[';
    if (isPlace || isColor) signs.insert(letters.substr(i, letters.find(isPlace ? U'}' : U']', i) - i));
    if (kIcons.find(letters[i]) != std::u32string_view::npos) signs.insert(letters.substr(i, 1));
  }
  return signs;
}

const ContentQuestions s_questions([](ContentCheck& check) {
  for (const std::string& path : ContentFiles::List(kTextTables)) {
    if (!path.ends_with("_dynamic.txt")) check.Complain("its texts belong into a file of content/texts", {path, 1});
  }
  for (const SourceText& text : ReadSourceTexts()) {
    const ContentCheck::Place place(text.file, text.line);
    check.Defines("text", text.key, place);
    for (size_t language = 0; language < text.texts.size(); ++language) {
      const std::string name = NameOf(static_cast<eLangauges>(language + 1));
      if (text.texts[language].empty()) {
        check.Complain(fmt::format("{} is missing in {}", text.key, name), place);
      } else if (SignsOf(text.texts[language]) != SignsOf(text.texts[0])) {
        check.Complain(fmt::format("{} has other places, icons or colours in {} than in English", text.key, name),
                       place);
      }
    }
  }
});

}  // namespace

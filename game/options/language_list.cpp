#include "game/options/language_list.h"

#include "engine/content/content_check.h"
#include "engine/content/text_file.h"
#include "engine/scene/template.h"
#include "engine/ui/controls/scroll_list.h"
#include "engine/ui/controls/toggle.h"
#include "game/menu/base_screen.h"
#include "game/menu/i_user_data_screen.h"
#include "game/menu/main_controller.h"
#include "game/menu/screen_calls.h"
#include "game/state/labels/globals_text.h"
#include "game/state/table_lines.h"

namespace {

const RegisterComponent<LanguageList> s_class;

constexpr const char* kTable = "data/language_items";
constexpr int kGroup = 4;  // of the radio buttons

std::string ButtonOf(eLangauges language) {
  return "menuprefabs/options/language/" + Globals::ToLower(NameOf(language));
}

/// Portuguese has texts, but nobody can choose it: saves with it go back to the device's language.
std::vector<eLangauges> Languages() {
  std::vector<eLangauges> languages;
  ReadTable(kTable, LoadText(kTable).value_or(""), [&languages](const TableLine& line) {
    const auto language = line.Enum<eLangauges>(0);
    if (language != eLangauges::Portuguese) languages.push_back(language);
  });
  return languages;
}

const ContentQuestions s_questions([](ContentCheck& check) {
  for (const eLangauges language : Languages()) check.WantsAsset<Template>(ButtonOf(language));
});

}  // namespace

void LanguageList::Created() {
  auto& list = object->Need<ScrollList>();
  for (const eLangauges language : Languages()) {
    Object* button = MakeFromTemplate(ButtonOf(language));
    if (!button) continue;
    button->SetName(NameOf(language));
    button->Need<RadioButton>().GroupByNumber(kGroup);
    list.Add(button);
  }
  list.changed.Add(this, &LanguageList::Choose);
}

void LanguageList::Enabled() { Highlight(); }

void LanguageList::Choose(Control& button) {
  ScreenCalls::PlayTap();
  const Object* item = object->Need<ScrollList>().ItemOf(&button);
  const auto language = item ? EnumOf<eLangauges>(item->Name()) : std::nullopt;
  if (!language || *language == BaseScreen::m_eSelectedLanguage) return Highlight();
  BaseScreen::m_eSelectedLanguage = *language;
  BaseScreen::LoadResourcesforFont(false, true);
  BaseScreen::ChangeLangauge(*language);
  Highlight();
  MainController& menu = ScreenCalls::Menu();
  menu.UpdateUserDataOnScreen();
  menu.UserDataScreenObject()->UpdateScreenHeading();
}

void LanguageList::Highlight() {
  for (Object* item : object->Need<ScrollList>().Holder()->Children()) {
    item->Need<RadioButton>().SetOnSilently(item->Name() == NameOf(BaseScreen::m_eSelectedLanguage));
  }
}

// The texts of the chosen language, as BaseScreen hands them out.
#include <charconv>

#include "device/phone_text.h"
#include "engine/app/platform.h"
#include "engine/core/log.h"
#include "engine/core/text.h"
#include "engine/ui/label.h"
#include "game/analytics/tolmar_mobile_analytics_manager.h"
#include "game/menu/base_screen.h"
#include "game/menu/texts/change_font_asset.h"
#include "game/state/globals_saved.h"
#include "game/state/labels/globals_text.h"
#include "game/state/labels/utility_text.h"
#include "game/state/save/save_keys.h"
#include "game/state/upper_game.h"
#include "game/state/utility_tables.h"

namespace {

struct MultiLangualObject {
  std::string m_strText;
  float m_fFontSize = 0;  // 0: the label's own
};
std::unordered_map<std::string, MultiLangualObject> s_texts;

std::optional<float> ReadSize(std::string_view text) {
  text = Trimmed(text);
  float size = 0;
  const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), size);
  return error == std::errc() && end == text.data() + text.size() ? std::optional(size) : std::nullopt;
}

/// Reads lines of key~text~size. Those without a proper size, and those that `add` refuses, are logged.
void ReadTexts(const std::string& table, const char* warning,
               const std::function<bool(const std::string& key, MultiLangualObject)>& add) {
  std::istringstream lines(Utility::GetFileData(table).value_or(""));
  for (std::string whole; std::getline(lines, whole);) {
    const std::string_view line = Trimmed(whole);
    if (line.empty() || line[0] == '#') continue;
    const size_t keyEnd = line.find('~');
    if (keyEnd == std::string_view::npos) continue;
    const size_t textEnd = std::min(line.find('~', keyEnd + 1), line.size());
    const std::string key(line.substr(0, keyEnd));
    std::optional<float> size = 0;
    if (textEnd < line.size()) size = ReadSize(line.substr(textEnd + 1, line.find('~', textEnd + 1) - textEnd - 1));
    std::string text =
        key == "version" ? Utility::GetAPKVersion() : std::string(line.substr(keyEnd + 1, textEnd - keyEnd - 1));
    if (!size || !add(key, {std::move(text), *size})) LogWarning("{}{}", warning, key);
  }
}

std::string TableOf(eLangauges language, const char* ending) {
  return "localization/" + Globals::ToLower(NameOf(language)) + ending;
}

eLangauges LanguageOfDevice() {
  using enum eLangauges;
  static constexpr std::pair<std::string_view, eLangauges> kLanguages[] = {
      {"Chinese", Chinese},   {"French", French},  {"German", German},   {"Italian", Italian},
      {"Japanese", Japanese}, {"Korean", Koriean}, {"Russian", Russian}, {"Spanish", Spanish},
  };
  for (const auto& [name, language] : kLanguages) {
    if (name == Platform::Language()) return language;
  }
  return English;
}

/// The phone may speak before the first screen does.
std::string TextOfPhone(const std::string& key, const std::string& first, const std::string& second) {
  if (s_texts.empty()) BaseScreen::SelectDefaultLangauge();
  return BaseScreen::GetValueText(key, first, second);
}

const bool s_answers = (UpperGame::GetValueText = &BaseScreen::GetValueText, FillPhoneText = &TextOfPhone, true);

}  // namespace

std::string BaseScreen::GetValueText(const std::string& key) {
  const auto found = s_texts.find(key);
  return found == s_texts.end() ? "NULL" : found->second.m_strText;
}

std::string BaseScreen::FillText(const std::string& key, std::vector<TextArgument> values) {
  const auto found = s_texts.find(key);
  if (found == s_texts.end()) return "NULL";
  std::string text = found->second.m_strText;
  values.resize(std::max<size_t>(values.size(), 5), TextArgument(""));
  try {
    text = FormatText(text, values);
  } catch (const std::runtime_error& error) {
    LogWarning("The text {} is shown without its values: {}", key, error.what());
  }
  std::ranges::replace(text, '^', '\n');
  return std::string(Trimmed(text));
}

float BaseScreen::GetFontSizeofText(const std::string& key) {
  const auto found = s_texts.find(key);
  return found == s_texts.end() ? 0 : std::max(0.0f, found->second.m_fFontSize);
}

void BaseScreen::SetTextFontSize(Label& label, const std::string& key, float defaultSize) {
  const float size = GetFontSizeofText(key);
  label.SetCharacterSize(size > 0 ? size : defaultSize);
}

void BaseScreen::ChangSpriteTextObject(Object* root) {
  if (!root) return;
  for (Label* label : root->GetAllBelow<Label>(true)) {
    ChangeFontAssetandMaterial(*label);
    const std::string& key = label->object->Name();
    if (!s_texts.contains(key)) continue;
    label->SetText(GetValueText(key));
    if (const float size = GetFontSizeofText(key); size > 0) label->SetCharacterSize(size);
  }
}

bool BaseScreen::AreTextsLoaded() { return !s_texts.empty(); }

void BaseScreen::SelectDefaultLangauge() {
  const auto saved = static_cast<eLangauges>(CustomPlayerPref::GetInt(PlayerPrefData::Key_CURRENT_LANGAUGE));
  const bool isKnown = !NamesOf(saved).Name(static_cast<int>(saved)).empty();
  m_eSelectedLanguage = isKnown && saved != eLangauges::Portuguese ? saved : LanguageOfDevice();
  LoadResourcesforFont(false, false);
  ChangeLangauge(m_eSelectedLanguage);
  if (static_cast<int>(eTutorialStates(Globals::CurrTutorialState)) == 0) {
    TolmarMobileAnalyticsManager::getInstance().SendEvent("Language_Selected", NameOf(m_eSelectedLanguage));
  }
}

void BaseScreen::ChangeLangauge(eLangauges language) {
  CustomPlayerPref::SetInt(PlayerPrefData::Key_CURRENT_LANGAUGE, static_cast<int>(language), true);
  s_texts.clear();
  ReadTexts(TableOf(language, ".txt"), "Key already define once ", [](const std::string& key, MultiLangualObject text) {
    return s_texts.emplace(key, std::move(text)).second;
  });
  ReloadDynamicLangDataFile();
  for (BaseScreen* screen : FindComponents<BaseScreen>(true)) screen->ChangSpriteTextObject();
  ChangeFontAsset::OnChangeFontAssetEvent(language);
}

void BaseScreen::ReloadDynamicLangDataFile() {
  ReadTexts(TableOf(m_eSelectedLanguage, "_dynamic.txt"), "DynamicLang : Key already define once ",
            [](const std::string& key, MultiLangualObject text) {
              s_texts[key] = std::move(text);
              return true;
            });
}

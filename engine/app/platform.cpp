#include "engine/app/platform.h"

namespace {

constexpr std::pair<const char*, const char*> kLanguages[] = {
    {"en", "English"},    {"es", "Spanish"}, {"it", "Italian"},  {"fr", "French"}, {"de", "German"},
    {"pt", "Portuguese"}, {"zh", "Chinese"}, {"ja", "Japanese"}, {"ko", "Korean"}, {"ru", "Russian"},
};

std::string DesktopLanguage() {
  for (const char* variable : {"LC_ALL", "LC_MESSAGES", "LANG"}) {
    const char* locale = std::getenv(variable);  // "de_DE.UTF-8"
    if (!locale || !*locale) continue;
    for (auto [code, name] : kLanguages) {
      if (std::string_view(locale).starts_with(code)) return name;
    }
    break;
  }
  return "English";
}

std::string& TheLanguage() {
  static std::string language = DesktopLanguage();
  return language;
}

std::string& TheLink() {
  static std::string link;
  return link;
}

}  // namespace

const std::string& Platform::Link() { return TheLink(); }
void Platform::OpenLink(const std::string& link) {
  TheLink() = link;
  OnLink(link);
}

const std::vector<std::string>& Platform::Languages() {
  static const auto s_names = [] {
    std::vector<std::string> names;
    for (const auto& [code, name] : kLanguages) names.emplace_back(name);
    return names;
  }();
  return s_names;
}
const std::string& Platform::Language() { return TheLanguage(); }
void Platform::SetLanguage(std::string language) { TheLanguage() = std::move(language); }

Platform::Graphics& Platform::GetGraphics() {
  static Graphics graphics;
  return graphics;
}

#include "engine/app/platform.h"

namespace {

std::string DesktopLanguage() {
  static constexpr std::pair<const char*, const char*> kLanguages[] = {
      {"es", "Spanish"}, {"it", "Italian"},  {"fr", "French"}, {"de", "German"},  {"pt", "Portuguese"},
      {"zh", "Chinese"}, {"ja", "Japanese"}, {"ko", "Korean"}, {"ru", "Russian"},
  };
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

const std::string& Platform::Language() { return TheLanguage(); }
void Platform::SetLanguage(std::string language) { TheLanguage() = std::move(language); }

Platform::Graphics& Platform::GetGraphics() {
  static Graphics graphics;
  return graphics;
}

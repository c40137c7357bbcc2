// The sprite kit's letters for each language.
#include "engine/ui/font.h"
#include "engine/ui/label.h"
#include "game/menu/base_screen.h"

namespace {

using FontAsset = std::shared_ptr<Font>;
FontAsset s_menu, s_currency;           // the menus' own, and the one of prices
FontAsset s_ingameEffect, s_bigEffect;  // only while a fight needs them

std::string Folder(eLangauges language) {
  switch (language) {
    case eLangauges::Chinese:
      return "fonts/chinese/";
    case eLangauges::Japanese:
      return "fonts/japanese/";
    case eLangauges::Koriean:
      return "fonts/koriean/";
    case eLangauges::Russian:
      return "fonts/russian/";
    default:
      return "fonts/efigs/";
  }
}

void Load(FontAsset& font, const std::string& path, bool refresh) {
  if (!font || refresh) font = LoadAsset<Font>(path);
}

}  // namespace

void BaseScreen::LoadResourcesforFont(bool isInGame, bool refreshAll) {
  const std::string folder = Folder(m_eSelectedLanguage);
  if (isInGame) {
    Load(s_ingameEffect, folder + "ingame_effect/ta_ingameeffect", refreshAll);
    Load(s_bigEffect, folder + "big_effect/ta_bigeffect", refreshAll);
  } else {
    s_ingameEffect = s_bigEffect = nullptr;
  }
  const bool isLatin = folder == "fonts/efigs/";
  Load(s_menu, folder + (isLatin ? "36_Agency FB/ta_menufont" : "menu_font/ta_menufont_agencynormal"), refreshAll);
  if (isLatin) Load(s_currency, "fonts/common/32_Arial_Currency/ta_32_arial_bold_currency", refreshAll);
}

void BaseScreen::ChangeFontAssetandMaterial(Label& label) {
  const std::string name = label.Font()->name;
  const auto isNamed = [&](std::string_view part) { return name.find(part) != std::string::npos; };
  FontAsset font;
  if (isNamed("menufont")) {
    font = s_menu;
  } else if (isNamed("ingameeffect")) {
    font = s_ingameEffect;
  } else if (isNamed("bigeffect")) {
    font = s_bigEffect;
  } else if (isNamed("32_arial_bold_currency")) {
    font = bIsEFIGSLang() ? s_currency : s_menu;
  }
  if (font) label.SetFont(font);
}

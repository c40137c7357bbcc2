#include "game/state/labels/globals_symbols.h"

namespace {

template <class Value, size_t Count>
std::string Pick(const char* const (&texts)[Count], Value value) {
  const auto place = static_cast<size_t>(value);
  return place < Count ? texts[place] : "";
}

}  // namespace

std::string_view DescriptionOf(eFontSymbols symbol) {
  static constexpr const char* kTags[] = {"<sprite=13>", "<sprite=0>",  "<sprite=12>", "<sprite=11>", "<sprite=17>",
                                          "<sprite=10>", "<sprite=9>",  "<sprite=8>",  "<sprite=7>",  "<sprite=2>",
                                          "<sprite=14>", "<sprite=15>", "<sprite=16>", "<sprite=1>"};
  const auto place = static_cast<size_t>(symbol);
  return place < std::size(kTags) ? kTags[place] : "";
}

std::string Globals::GetElementSymbol(eElement element) {
  return Pick({EL_FIRE_SYMBOL, EL_DARKMATTER_SYMBOL, EL_ELECTRIC_SYMBOL, EL_ICE_SYMBOL}, element);
}

std::string Globals::GetElementCurrencySymbol(eElement element) { return Pick({"¬", "³", "²", "±"}, element); }

std::string Globals::GetElementQVAId(eElement element) { return Pick({"4", "5", "6", "7"}, element); }

std::string Globals::GetCategoryText(eRobotCategory category) { return Pick({"C1", "C2", "C3", "C4"}, category); }

std::string Globals::GetLeagueSymbol(eLeague league) {
  return Pick({BR_SYMBOL, SL_SYMBOL, GL_SYMBOL, PL_SYMBOL}, league);
}

std::string Globals::GetSymbol(eLeague league, eElement element) {
  return league == eLeague::ELEMENTAL ? GetElementSymbol(element) : GetLeagueSymbol(league);
}

std::string Globals::GetTextMeshProFontSymbols(std::string_view symbol) {
  static constexpr std::tuple<std::string_view, std::string_view, eFontSymbols> kSymbols[] = {
      {RANK_SYMBOL, {}, eFontSymbols::RANK_SYMBOL},
      {SILVER_SYMBOL, {}, eFontSymbols::SILVER_SYMBOL},
      {GOLD_SYMBOL, {}, eFontSymbols::GOLD_SYMBOL},
      {BR_SYMBOL, "BRONZE", eFontSymbols::BR_SYMBOL},
      {SL_SYMBOL, "SILVER", eFontSymbols::SL_SYMBOL},
      {GL_SYMBOL, "GOLD", eFontSymbols::GL_SYMBOL},
      {PL_SYMBOL, "PLATINUM", eFontSymbols::PL_SYMBOL},
      {EL_FIRE_SYMBOL, "FIRE", eFontSymbols::EL_FIRE_SYMBOL},
      {EL_ICE_SYMBOL, "ICE", eFontSymbols::EL_ICE_SYMBOL},
      {EL_ELECTRIC_SYMBOL, "ELECTRIC", eFontSymbols::EL_ELECTRIC_SYMBOL},
      {EL_DARKMATTER_SYMBOL, "DARKMATTER", eFontSymbols::EL_DARKMATTER_SYMBOL},
      {SHARDS_SYMBOL, {}, eFontSymbols::SHARDS_SYMBOL},
      {STEEL_SYMBOL, {}, eFontSymbols::STEEL_SYMBOL},
      {CLOCK_SYMBOL, {}, eFontSymbols::CLOCK_SYMBOL},
  };
  if (symbol.empty()) return {};
  for (const auto& [character, name, tag] : kSymbols) {
    if (symbol == character || symbol == name) return std::string(DescriptionOf(tag));
  }
  return {};
}

#pragma once
#include <string>
#include <string_view>

#include "game/state/game_enums.h"

/// Signs in texts that are drawn as icons: currencies, leagues, elements.
NAMED_ENUM(eFontSymbols, RANK_SYMBOL, STEEL_SYMBOL, SILVER_SYMBOL, GOLD_SYMBOL, SHARDS_SYMBOL, BR_SYMBOL, SL_SYMBOL,
           GL_SYMBOL, PL_SYMBOL, EL_FIRE_SYMBOL, EL_ICE_SYMBOL, EL_ELECTRIC_SYMBOL, EL_DARKMATTER_SYMBOL, CLOCK_SYMBOL)
/// The tag that the newer screens write: "<sprite=13>".
std::string_view DescriptionOf(eFontSymbols symbol);

namespace Globals {

// The characters that the earlier screens write. In the names of currencies silver is coins and gold is cash.
inline constexpr char RANK_SYMBOL[] = "*";
inline constexpr char SILVER_SYMBOL[] = "£";
inline constexpr char GOLD_SYMBOL[] = "$";
inline constexpr char BR_SYMBOL[] = "¤";
inline constexpr char SL_SYMBOL[] = "¥";
inline constexpr char GL_SYMBOL[] = "§";
inline constexpr char PL_SYMBOL[] = "¶";
inline constexpr char EL_FIRE_SYMBOL[] = "º";
inline constexpr char EL_ICE_SYMBOL[] = "¼";
inline constexpr char EL_ELECTRIC_SYMBOL[] = "½";
inline constexpr char EL_DARKMATTER_SYMBOL[] = "¾";
inline constexpr char SHARDS_SYMBOL[] = "¹";
inline constexpr char STEEL_SYMBOL[] = "·";
inline constexpr char CLOCK_SYMBOL[] = "NA";  ///< has no character

// All answer an empty text for NONE and whatever else has no sign.
std::string GetElementSymbol(eElement element);
/// Of the modules that pay for an element.
std::string GetElementCurrencySymbol(eElement element);
/// The element's number in analytics events.
std::string GetElementQVAId(eElement element);
/// "C1"
std::string GetCategoryText(eRobotCategory category);
/// Elemental robots have none: `GetSymbol` gives that of their element.
std::string GetLeagueSymbol(eLeague league);
std::string GetSymbol(eLeague league, eElement element);
/// The tag for one of the characters above, or for the name of a league or element in capitals: "GOLD" is the league.
std::string GetTextMeshProFontSymbols(std::string_view symbol);

}  // namespace Globals

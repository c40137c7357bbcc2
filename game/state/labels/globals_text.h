#pragma once
#include <cstdint>
#include <string>
#include <string_view>
#include <vector>

#include "engine/core/text.h"

class DateTime;

/// How the game reads its tables, variables and stored texts: a bad number is an error line in the log and a 0, and the
/// reader goes on. Any thread may call.
namespace Globals {

/// Pieces without the blanks around them. Empty ones stay, so that the columns of a table keep their places: "" is one
/// piece. The separator is taken as it is; with `aLowerCase` the pieces are in lower case.
std::vector<std::string> Split(std::string_view s, std::string_view c, bool aLowerCase = false);
std::vector<std::string> Split(std::string_view s, char c, bool aLowerCase = false);

// By ASCII, as all names in tables and saves are written.
using ::ToLower;
using ::ToUpper;

// Without regard to case and to blanks around the texts.
bool Equals(std::string_view s1, std::string_view s2);
bool Contains(std::string_view s1, std::string_view s2);
bool StartsWith(std::string_view s1, std::string_view s2);
bool EndsWith(std::string_view s1, std::string_view s2);

int ConvertToInt(std::string_view s);
int64_t ConvertToLong(std::string_view s);
// "2.5" on every device; a comma stands between thousands, so that "2,5" is 25.
float ConvertToFloat(std::string_view s);
double ConvertToDouble(std::string_view s);
/// The first digits in the text: 1200 of "Pack_1200_coins"; 0 without any, or when they are too many.
int ExtractNumber(std::string_view input);

/// The text with `val` in place of one character; as it was when it has no such character.
std::string ReplaceTextAt(std::string_view aStr, int aIdx, std::string_view val);
/// Also for the word "null".
bool IsNullorEmpty(std::string_view str);
/// Month before day, as in "12/31/2023 11:59:59 PM". 1 January 1970 and a line in the log for what is no date.
DateTime ParseDateTime(std::string_view dateStr);

}  // namespace Globals

#pragma once
#include <string>
#include <string_view>

/// Broken bytes become U+FFFD.
std::u32string FromUtf8(std::string_view text);
std::string ToUtf8(std::u32string_view text);
/// Capitals of all alphabets, whatever the program's language settings.
char32_t ToUpper(char32_t letter);

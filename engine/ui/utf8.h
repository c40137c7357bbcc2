#pragma once
#include <string>
#include <string_view>

/// Broken bytes become U+FFFD.
std::u32string FromUtf8(std::string_view text);
std::string ToUtf8(std::u32string_view text);
// Letters of all alphabets, whatever the program's language settings.
char32_t ToUpper(char32_t letter);
char32_t ToLower(char32_t letter);

#pragma once
#include <string>
#include <string_view>

/// Without the white space at its ends.
std::string_view Trimmed(std::string_view text);

// Only the letters A to Z change, so any UTF-8 text may come. engine/ui/utf8.h knows all alphabets.
std::string ToLower(std::string_view text);
std::string ToUpper(std::string_view text);

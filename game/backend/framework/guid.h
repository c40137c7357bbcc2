#pragma once
#include <optional>
#include <string>
#include <string_view>

namespace Fenwright {

/// The 32 lower-case digits with which paths name a quest or a group. The text may be written in any usual way, with
/// hyphens and in brackets; nothing for any other text.
std::optional<std::string> GuidDigits(std::string_view text);
/// The same digits in their groups: "00112233-4455-6677-8899-aabbccddeeff".
std::string GuidWithHyphens(std::string digits);

}  // namespace Fenwright

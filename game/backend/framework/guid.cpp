#include "game/backend/framework/guid.h"

std::optional<std::string> Fenwright::GuidDigits(std::string_view text) {
  const bool isBracketed =
      (text.starts_with('{') && text.ends_with('}')) || (text.starts_with('(') && text.ends_with(')'));
  if (isBracketed) text = text.substr(1, text.size() - 2);
  constexpr std::string_view kWithHyphens = "xxxxxxxx-xxxx-xxxx-xxxx-xxxxxxxxxxxx";
  const bool hasHyphens = text.size() == kWithHyphens.size();
  if (!hasHyphens && (isBracketed || text.size() != 32)) return std::nullopt;

  std::string digits;
  for (size_t i = 0; i < text.size(); ++i) {
    const auto sign = static_cast<unsigned char>(text[i]);
    if (hasHyphens && kWithHyphens[i] == '-') {
      if (sign != '-') return std::nullopt;
    } else if (std::isxdigit(sign)) {
      digits += static_cast<char>(std::tolower(sign));
    } else {
      return std::nullopt;
    }
  }
  return digits;
}

std::string Fenwright::GuidWithHyphens(std::string digits) {
  for (const size_t at : {8u, 13u, 18u, 23u}) {
    if (at < digits.size()) digits.insert(at, 1, '-');
  }
  return digits;
}

#include "engine/ui/layout_rules.h"

#include <fmt/core.h>

#include <charconv>

namespace {

/// All numbers of a text, or nothing if a word is none.
std::optional<std::vector<float>> ReadNumbers(std::istringstream& words) {
  std::vector<float> numbers;
  for (std::string word; words >> word;) {
    float number = 0;
    const auto result = std::from_chars(word.data(), word.data() + word.size(), number);
    if (result.ec != std::errc() || result.ptr != word.data() + word.size()) return {};
    numbers.push_back(number);
  }
  return numbers;
}

constexpr std::string_view kSides[2][4] = {{"left", "center", "right", "fill"}, {"top", "middle", "bottom", "fill"}};

std::optional<Align> SideOf(std::string_view word, int axis) {
  if (word == "center" || word == "middle") return Align::Center;
  for (int i = 0; i < 4; ++i) {
    if (kSides[axis][i] == word) return static_cast<Align>(i);
  }
  return {};
}

}  // namespace

std::string MemberTypeOf<Anchor>::Text(const void* value) const {
  const auto& anchor = *static_cast<const Anchor*>(value);
  return fmt::format("{} {} {} {}", kSides[0][static_cast<int>(anchor.x)], kSides[1][static_cast<int>(anchor.y)],
                     anchor.offset.x, anchor.offset.y);
}

bool MemberTypeOf<Anchor>::SetText(void* value, std::string_view text) const {
  std::istringstream words{std::string(text)};
  std::string across, up;
  words >> across >> up;
  const auto x = SideOf(across, 0), y = SideOf(up, 1);
  const auto offset = ReadNumbers(words);
  if (!x || !y || !offset || offset->size() > 2) return false;
  *static_cast<Anchor*>(value) = {
      *x, *y, {offset->empty() ? 0 : offset->front(), offset->empty() ? 0 : offset->back()}};
  return true;
}

std::string MemberTypeOf<Insets>::Text(const void* value) const {
  const auto& insets = *static_cast<const Insets*>(value);
  return fmt::format("{} {} {} {}", insets.left, insets.top, insets.right, insets.bottom);
}

bool MemberTypeOf<Insets>::SetText(void* value, std::string_view text) const {
  std::istringstream words{std::string(text)};
  const auto n = ReadNumbers(words);
  auto& insets = *static_cast<Insets*>(value);
  if (!n) return false;
  switch (n->size()) {
    case 1:
      insets = {(*n)[0], (*n)[0], (*n)[0], (*n)[0]};
      return true;
    case 2:
      insets = {(*n)[0], (*n)[1], (*n)[0], (*n)[1]};
      return true;
    case 4:
      insets = {(*n)[0], (*n)[1], (*n)[2], (*n)[3]};
      return true;
    default:
      return false;
  }
}

void LayoutRules::Describe(Members& m) {
  m("w", width)("h", height)("grow", grow)("at", anchor)("self", self)("only", only)("pivot", pivot);
  m("flow", flow)("gap", gap)("pad", pad)("align", align)("pack", pack)("columns", columns);
}

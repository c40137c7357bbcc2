#include "engine/ui/paint.h"

#include <charconv>
#include <map>

#include "engine/ui/skins.h"

namespace {

std::map<std::string, Color, std::less<>>& Names() {
  static std::map<std::string, Color, std::less<>> names;
  return names;
}

/// In one word, also for a colour that code worked out.
std::string InOneWord(const Color& color) {
  const glm::vec4 parts = glm::round(glm::clamp(color.Numbers(), 0.0f, 1.0f) * 255.0f) / 255.0f;
  return Color{parts.r, parts.g, parts.b, parts.a}.Text();
}

}  // namespace

void NameColor(std::string name, const Color& color) { Names()[std::move(name)] = color; }

std::optional<Color> ColorOf(std::string_view text) {
  Skins::Load();
  if (const auto named = Names().find(text); named != Names().end()) return named->second;
  if (text.starts_with('#')) text.remove_prefix(1);
  if (text.size() != 6 && text.size() != 8) return {};
  uint32_t digits = 0;
  const auto result = std::from_chars(text.data(), text.data() + text.size(), digits, 16);
  if (result.ec != std::errc() || result.ptr != text.data() + text.size()) return {};
  if (text.size() == 6) digits = digits << 8 | 0xff;
  const auto part = [digits](int shift) { return static_cast<float>(digits >> shift & 0xff) / 255; };
  return Color{part(24), part(16), part(8), part(0)};
}

std::string MemberTypeOf<Paint>::Text(const void* value) const {
  const auto& paint = *static_cast<const Paint*>(value);
  return paint.from == paint.to ? InOneWord(paint.from) : InOneWord(paint.from) + " " + InOneWord(paint.to);
}

bool MemberTypeOf<Paint>::SetText(void* value, std::string_view text) const {
  std::istringstream words{std::string(text)};
  std::string first, second, more;
  words >> first >> second >> more;
  const auto from = ColorOf(first), to = second.empty() ? from : ColorOf(second);
  if (!from || !to || !more.empty()) return false;
  *static_cast<Paint*>(value) = {*from, *to};
  return true;
}

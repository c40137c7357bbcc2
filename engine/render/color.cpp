#include "engine/render/color.h"

#include <fmt/format.h>

#include <charconv>

bool Color::Parse(std::string_view text, Color& color) {
  if (!text.starts_with('#')) {
    std::vector<float> numbers;
    const char* at = text.data();
    const char* end = at + text.size();
    while (at != end) {
      if (*at == ' ' || *at == ',') {
        ++at;
        continue;
      }
      float number = 0;
      const auto [next, fault] = std::from_chars(at, end, number);
      if (fault != std::errc()) return false;
      numbers.push_back(number);
      at = next;
    }
    if (numbers.size() != 3 && numbers.size() != 4) return false;
    color = {numbers[0], numbers[1], numbers[2], numbers.size() == 4 ? numbers[3] : 1};
    return true;
  }
  text.remove_prefix(1);
  uint32_t bytes = 0;
  const auto [next, fault] = std::from_chars(text.data(), text.data() + text.size(), bytes, 16);
  if (fault != std::errc() || next != text.data() + text.size() || (text.size() != 6 && text.size() != 8)) return false;
  if (text.size() == 6) bytes = bytes << 8 | 255;
  const auto part = [bytes](int shift) { return static_cast<float>(bytes >> shift & 255) / 255; };
  color = {part(24), part(16), part(8), part(0)};
  return true;
}

std::string Color::Text() const {
  const glm::vec4 bytes = Numbers() * 255.0f;
  const glm::vec4 whole = glm::round(bytes);
  const bool isExact = glm::all(glm::lessThan(glm::abs(bytes - whole), glm::vec4(1e-3f))) &&
                       glm::all(glm::greaterThanEqual(whole, glm::vec4(0))) &&
                       glm::all(glm::lessThanEqual(whole, glm::vec4(255)));
  if (!isExact) return fmt::format("{} {} {} {}", r, g, b, a);
  const glm::ivec4 parts(whole);
  std::string text = fmt::format("#{:02x}{:02x}{:02x}", parts.r, parts.g, parts.b);
  if (parts.a != 255) text += fmt::format("{:02x}", parts.a);
  return text;
}

glm::vec4 Color::Light() const {
  const auto light = [](float part) { return std::pow(std::max(part, 0.0f), 2.2f); };
  return {light(r), light(g), light(b), a};
}

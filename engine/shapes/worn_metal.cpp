/*
 * Paints a repeating picture of wear from chance and fixed shapes. MakePixels fills four layers of
 * floats one after another and then packs them into bytes. The layers may leave the range from 0
 * to 1 while they add up and are clamped only at the end.
 */
#include "engine/shapes/worn_metal.h"

#include <glm/vec2.hpp>

namespace {

constexpr int kSize = WornMetal::kSize;

/// One of the four channels. Everything drawn over an edge comes in again at the opposite one.
class Layer {
 public:
  explicit Layer(float value) : m_values(kSize * kSize, value) {}

  // The masks wrap both coordinates, -1 to 511 and 512 to 0, which works only while kSize is a
  // power of two.
  float& At(int x, int y) { return m_values[static_cast<size_t>((y & (kSize - 1)) * kSize + (x & (kSize - 1)))]; }
  /// Adds a soft spot, strongest in its middle.
  void AddSpot(glm::vec2 middle, float radius, float value) {
    const int reach = static_cast<int>(radius) + 1;
    const int x0 = static_cast<int>(middle.x), y0 = static_cast<int>(middle.y);
    for (int y = y0 - reach; y <= y0 + reach; ++y) {
      for (int x = x0 - reach; x <= x0 + reach; ++x) {
        const float away = glm::distance(middle, glm::vec2(x, y)) / radius;
        // Squaring makes the spot fade softly: halfway out, a quarter of the value is left.
        if (away < 1) At(x, y) += value * (1 - away) * (1 - away);
      }
    }
  }

 private:
  std::vector<float> m_values;
};

/// Its own source of chance: the picture is the same in every run, and the game's chance stays untouched.
class Chance {
 public:
  float Between(float low, float high) {
    m_state = m_state * 6364136223846793005u + 1442695040888963407u;
    // The shift keeps the upper 24 bits, as many as a float holds exactly, so the share stays
    // below 1.
    return low + (high - low) * static_cast<float>(m_state >> 40) / static_cast<float>(1 << 24);
  }
  glm::vec2 Place() {
    const float x = Between(0, kSize);
    return {x, Between(0, kSize)};
  }

 private:
  uint64_t m_state = 7;
};

void AddDirt(Layer& dirt, Chance& chance) {
  for (int i = 0; i < 260; ++i) {
    const bool isDark = chance.Between(0, 3) < 2;
    dirt.AddSpot(chance.Place(), chance.Between(12, 72), isDark ? chance.Between(-0.28f, 0) : chance.Between(0, 0.16f));
  }
}

void AddScratches(Layer& scratches, Chance& chance) {
  for (int i = 0; i < 2600; ++i) {
    const glm::vec2 start = chance.Place();
    const float length = chance.Between(10, 100), slope = chance.Between(-0.02f, 0.02f);
    const float value = chance.Between(-0.17f, 0.17f);
    for (int x = 0; x < static_cast<int>(length); ++x) {
      // A slope of at most 0.02 lets even the longest scratch drift by no more than about 2
      // pixels.
      scratches.At(static_cast<int>(start.x) + x, static_cast<int>(start.y + slope * static_cast<float>(x))) += value;
    }
  }
}

void AddChips(Layer& chips, Chance& chance) {
  // Each smaller size comes twice as often, so fine chips break up the edges of the large blots.
  constexpr std::pair<int, float> kSizes[] = {{900, 24.0f}, {1800, 13.0f}, {3600, 7.0f}, {7200, 4.0f}};
  for (const auto& [count, radius] : kSizes) {
    for (int i = 0; i < count; ++i) chips.AddSpot(chance.Place(), radius, chance.Between(-0.26f, 0.29f));
  }
}

void AddPanelLines(Layer& lines, Layer& dirt) {
  const auto dot = [&](int x, int y) {
    lines.At(x, y) = 1;
    for (int side : {-1, 1}) lines.At(x, y + side) = std::max(lines.At(x, y + side), 0.45f);
  };
  // Level lines that step down at 45 degrees and up again, so that they meet themselves.
  for (const auto& [level, from, step] : {std::array{96, 180, 26}, std::array{300, 60, 34}, std::array{430, 330, 22}}) {
    int y = level;
    for (int x = 0; x < kSize; ++x) {
      // The first line drops from 96 to 122, runs level, and is back at 96 before the right edge.
      // `from` + 150 + `step` must stay within kSize for the ends to meet.
      if (x >= from && x < from + step) ++y;
      if (x >= from + 150 && x < from + 150 + step) --y;
      dot(x, y);
    }
  }
  // Joins the lowered stretch of the first line to the second line at 300. The maximum keeps the
  // soft sides from dimming a line already drawn.
  for (int y = 122; y < 300; ++y) {
    lines.At(330, y) = 1;
    for (int side : {-1, 1}) lines.At(330 + side, y) = std::max(lines.At(330 + side, y), 0.45f);
  }
  constexpr glm::ivec2 kRivets[] = {{40, 60},   {120, 60}, {40, 270},  {300, 270},
                                    {480, 400}, {360, 70}, {200, 400}, {420, 200}};
  for (const glm::ivec2& rivet : kRivets) {
    for (int y = -5; y <= 5; ++y) {
      for (int x = -5; x <= 5; ++x) {
        const float away = std::hypot(static_cast<float>(x), static_cast<float>(y));
        if (away < 3.2f) dirt.At(rivet.x + x, rivet.y + y) = 1;
        if (away >= 3.2f && away < 4.8f) lines.At(rivet.x + x, rivet.y + y) = 0.9f;
      }
    }
  }
}

}  // namespace

std::vector<uint8_t> WornMetal::MakePixels() {
  Chance chance;
  Layer dirt(0.8f), scratches(0.5f), chips(0.4f), lines(0);
  // The three steps share one Chance, so an extra draw in one changes all that follows. The panel
  // lines come last because they set the dirt under rivets to 1, and later spots would stain it.
  AddDirt(dirt, chance);
  AddScratches(scratches, chance);
  AddChips(chips, chance);
  AddPanelLines(lines, dirt);
  std::vector<uint8_t> pixels;
  pixels.reserve(kSize * kSize * 4);
  for (int y = 0; y < kSize; ++y) {
    for (int x = 0; x < kSize; ++x) {
      // The order of the layers is the order of the bytes in a pixel: red, green, blue, alpha.
      // Untouched dirt of 0.8 becomes 204.
      for (Layer* layer : {&dirt, &scratches, &chips, &lines}) {
        pixels.push_back(static_cast<uint8_t>(std::lround(std::clamp(layer->At(x, y), 0.0f, 1.0f) * 255)));
      }
    }
  }
  return pixels;
}

// Paints the pictures of effects and elements: clouds, flames, snow and the like. They are committed as .png files, so
// that an artist's picture may take the place of any of them. After a change here:
//
//     tools/build Release make_effect_pictures && build/make_effect_pictures
#include <glm/glm.hpp>

#include "engine/render/picture.h"
#include "engine/storage/files.h"

namespace {

constexpr int kSize = 128;

/// Smooth noise from 0 to 1 that repeats after `cells` cells; `place` runs from 0 to 1 over the picture.
float Noise(glm::vec2 place, glm::ivec2 cells, int seed) {
  const glm::vec2 spot = place * glm::vec2(cells);
  const glm::ivec2 cell(glm::floor(spot));
  const glm::vec2 inside = spot - glm::vec2(cell);
  const glm::vec2 share = inside * inside * (3.0f - 2.0f * inside);
  const auto value = [&](int x, int y) {
    const auto wrapped = [](int number, int count) { return static_cast<uint32_t>((number % count + count) % count); };
    uint32_t hash = wrapped(cell.x + x, cells.x) * 374761393u + wrapped(cell.y + y, cells.y) * 668265263u +
                    static_cast<uint32_t>(seed) * 2246822519u;
    hash = (hash ^ (hash >> 13)) * 1274126177u;
    return static_cast<float>((hash ^ (hash >> 16)) & 0xffff) / 65535;
  };
  return glm::mix(glm::mix(value(0, 0), value(1, 0), share.x), glm::mix(value(0, 1), value(1, 1), share.x), share.y);
}

/// Several layers of it, each twice as fine and half as strong.
float Clouds(glm::vec2 place, glm::ivec2 cells, int seed) {
  float sum = 0, strength = 0.5f;
  for (int layer = 0; layer < 5; ++layer, strength /= 2, cells *= 2)
    sum += strength * Noise(place, cells, seed + layer);
  return sum;
}

/// Bright lines between dark fields.
float Veins(glm::vec2 place, glm::ivec2 cells, int seed) {
  return 1 - std::abs(Clouds(place, cells, seed) * 2 - 1) * 3;
}

Color Grey(float value, float alpha = 1) { return {value, value, value, alpha}; }

/// The height of the frost, and of the snow on it.
float Frost(glm::vec2 place) { return Clouds(place, {9, 9}, 31); }

/// Both from 0 to 1.
Color Arc(float along, float across) {
  const float middle = 0.5f + (Noise({along, 0.3f}, {9, 2}, 17) - 0.5f) * 0.5f * std::sin(along * 3.14159f) +
                       (Noise({along, 0.6f}, {23, 2}, 18) - 0.5f) * 0.16f;
  const float away = std::abs(across - middle);
  const float ends = glm::smoothstep(0.0f, 0.12f, along) * (1 - glm::smoothstep(0.88f, 1.0f, along));
  return Grey(1, (std::exp(-away * 110) + 0.1f * std::exp(-away * 25)) * ends);
}

struct Painting {
  const char* path;
  std::function<Color(glm::vec2 place)> paint;
  glm::ivec2 size{kSize};
};
const Painting kPaintings[] = {
    // One cloud with soft edges, for smoke and dust. The light comes from above.
    {"effects/textures/cloud",
     [](glm::vec2 place) {
       const float away = glm::length(place * 2.0f - 1.0f);
       const float matter = Clouds(place, {4, 4}, 1);
       const float alpha = glm::smoothstep(0.0f, 0.55f, matter * 1.5f - away * away * 0.9f);
       return Grey(0.55f + 0.3f * place.y + 0.35f * (matter - 0.5f), alpha * (1 - glm::smoothstep(0.8f, 1.0f, away)));
     }},
    // A ball of light.
    {"effects/textures/glow",
     [](glm::vec2 place) {
       const float inside = std::max(1 - glm::length(place * 2.0f - 1.0f), 0.0f);
       return Grey(1, inside * inside * (3 - 2 * inside));
     }},
    // The flash of a blow: a small hot core with uneven rays.
    {"effects/textures/flare",
     [](glm::vec2 place) {
       const glm::vec2 way = place * 2.0f - 1.0f;
       const float away = glm::length(way);
       const float round = std::atan2(way.y, way.x) / 6.28319f + 0.5f;
       const float rays =
           std::pow(Noise({round, 0.5f}, {26, 2}, 91), 4.0f) + std::pow(Noise({round, 0.5f}, {11, 2}, 92), 6.0f);
       const float light =
           0.9f * std::exp(-away * 9) + 0.5f * rays * std::exp(-away * 3.6f) + 0.12f * std::exp(-away * 3);
       return Grey(1, std::min(light, 1.0f) * (1 - glm::smoothstep(0.55f, 1.0f, away)));
     }},
    // What a fast fist leaves in the air: soft at both sides.
    {"effects/textures/band",
     [](glm::vec2 place) {
       const float inside = 1 - std::abs(place.x * 2 - 1);
       return Grey(1, inside * (0.6f + 0.4f * Noise(place, {12, 2}, 81)));
     }},
    // A wave of pressure, seen from the front.
    {"effects/textures/ring",
     [](glm::vec2 place) {
       const float away = glm::length(place * 2.0f - 1.0f);
       const float band =
           std::pow(glm::smoothstep(0.35f, 0.94f, away), 6.0f) * (1 - glm::smoothstep(0.94f, 0.99f, away));
       return Grey(1, band * (0.65f + 0.7f * (Clouds(place, {6, 6}, 5) - 0.4f)));
     }},
    // A shield of light: six-sided cells, bright at the rim.
    {"effects/textures/shield",
     [](glm::vec2 place) {
       const glm::vec2 step(1, 1.73205f);
       const auto fromCell = [&step](glm::vec2 spot) { return glm::abs(glm::mod(spot, step) - step * 0.5f); };
       const glm::vec2 spot = place * 9.0f;
       const glm::vec2 one = fromCell(spot), other = fromCell(spot + step * 0.5f);
       const glm::vec2 inside = glm::dot(one, one) < glm::dot(other, other) ? one : other;
       const float edge = glm::smoothstep(0.40f, 0.48f, std::max(inside.x, glm::dot(inside, glm::vec2(0.5f, 0.866f))));
       const float away = glm::length(place * 2.0f - 1.0f);
       const float rim = std::pow(glm::smoothstep(0.3f, 0.93f, away), 3.0f);
       return Grey(1, (0.10f + 0.45f * edge + 0.5f * rim) * (1 - glm::smoothstep(0.93f, 0.98f, away)));
     }},
    // A torn piece of armor.
    {"effects/textures/chip",
     [](glm::vec2 place) {
       const glm::vec2 way = place * 2.0f - 1.0f;
       const float round = std::atan2(way.y, way.x) / 6.28319f + 0.5f;
       const float size = 0.45f + 0.5f * Noise({round, 0.5f}, {6, 2}, 95);
       return Grey(0.35f + 0.6f * place.y, glm::length(way) < size ? 1.0f : 0.0f);
     }},
    // A tongue of fire, wide below.
    {"effects/textures/flame",
     [](glm::vec2 place) {
       const float sway = (Noise({0.5f, place.y}, {2, 4}, 11) - 0.5f) * 0.5f * place.y;
       const float width = 0.34f * std::sqrt(std::max(place.y * 5, 0.0f)) * std::pow(1 - place.y, 1.2f);
       const float across = std::abs(place.x - 0.5f + sway) / std::max(width, 0.01f);
       const float holes = glm::smoothstep(0.25f, 0.5f, Clouds(place, {4, 2}, 12) + 0.25f * (1 - place.y));
       return Grey(1, std::clamp(1 - across, 0.0f, 1.0f) * holes);
     }},
    // A note of music.
    {"effects/textures/note",
     [](glm::vec2 place) {
       const glm::vec2 way = place - glm::vec2(0.36f, 0.24f);
       const glm::vec2 tilted(way.x * 0.92f + way.y * 0.39f, way.y * 0.92f - way.x * 0.39f);
       const float head = 1 - glm::smoothstep(0.85f, 1.0f, glm::length(tilted / glm::vec2(0.17f, 0.12f)));
       const float right = place.x - 0.515f;
       const bool isBesideStem = place.y > 0.26f && place.y < 0.88f;
       const float stem = isBesideStem ? 1 - glm::smoothstep(0.018f, 0.03f, std::abs(right)) : 0;
       const float flagHeight = 0.88f - 0.56f * std::pow(std::max(right, 0.0f), 0.8f);
       const float flag = (1 - glm::smoothstep(0.03f, 0.055f, std::abs(place.y - flagHeight))) *
                          (1 - glm::smoothstep(0.22f, 0.28f, right));
       return Grey(1, std::max({head, stem, right > 0 ? flag : 0.0f}));
     }},
    // A jagged spark of electricity from left to right, and one that stands, for streaks.
    {"effects/textures/arc", [](glm::vec2 place) { return Arc(place.x, place.y); }},
    {"effects/textures/bolt", [](glm::vec2 place) { return Arc(place.y, place.x); }},

    // What the robots' shader lays over their paint. All of these repeat.
    {"effects/Elemental/Textures/Fire texture seamless",
     [](glm::vec2 place) {
       const float heat = std::clamp(Veins(place, {5, 3}, 41), 0.0f, 1.0f);
       return Color{0.75f * heat, heat * heat * 0.4f, heat * heat * heat * 0.1f, 1};
     }},
    {"effects/Elemental/Textures/seamlessContrast",
     [](glm::vec2 place) {
       return Grey(glm::smoothstep(0.36f, 0.62f, Clouds(place, {5, 5}, 21)));
     }},
    {"effects/Elemental/Textures/Snow_depth_01",
     [](glm::vec2 place) {
       const float height = Frost(place);
       return Color{0.80f + 0.2f * height, 0.86f + 0.14f * height, 0.95f + 0.05f * height, 1};
     }},
    {"effects/Elemental/Textures/Snow_normal",
     [](glm::vec2 place) {
       const float step = 1.0f / kSize;
       const glm::vec3 normal = glm::normalize(glm::vec3(Frost(place) - Frost(place + glm::vec2(step, 0)),
                                                         Frost(place) - Frost(place + glm::vec2(0, step)), 0.06f));
       return Color{normal.x / 2 + 0.5f, normal.y / 2 + 0.5f, normal.z / 2 + 0.5f, 1};
     }},
    {"effects/Elemental/Textures/Electric",
     [](glm::vec2 place) {
       return Grey(std::clamp(Veins(place, {6, 6}, 51) * 1.2f, 0.0f, 1.0f));
     }},
    {"effects/Elemental/Textures/DarkMatter3",
     [](glm::vec2 place) {
       const glm::vec2 drift(Clouds(place, {3, 3}, 61), Clouds(place, {3, 3}, 62));
       return Grey(glm::smoothstep(0.3f, 0.7f, Clouds(place + drift * 0.4f, {4, 4}, 63)));
     }},
    {"effects/Elemental/Textures/seamless",
     [](glm::vec2 place) {
       const float light = std::clamp(Veins(place, {3, 8}, 71), 0.0f, 1.0f);
       return Color{light * 0.6f, light * 0.85f, light, 1};
     }},

    // What game cameras lay over their picture.
    // The sun, from which rays come: a low one in dust.
    {"effects/lens/sun",
     [](glm::vec2 place) {
       const float inside = std::max(1 - glm::length(place * 2.0f - 1.0f), 0.0f);
       return Color{1, 0.62f + 0.3f * inside, 0.3f + 0.5f * inside, std::pow(inside, 4.0f)};
     }},
    {"effects/lens/moon",
     [](glm::vec2 place) {
       const float inside = std::max(1 - glm::length(place * 2.0f - 1.0f), 0.0f);
       return Color{0.55f + 0.3f * inside, 0.72f + 0.2f * inside, 1, std::pow(inside, 4.0f)};
     }},
    // Drops and dust out of focus, seen where light falls into the lens.
    {"effects/lens/dirt",
     [](glm::vec2 place) {
       float light = 0.25f * Clouds(place, {3, 3}, 91);
       for (int i = 0; i < 70; ++i) {
         const float chance = static_cast<float>(i) / 70;
         const glm::vec2 spot(Noise({chance, 0.1f}, {70, 2}, 92), Noise({chance, 0.1f}, {70, 2}, 93));
         const float size = 0.008f + 0.035f * std::pow(Noise({chance, 0.1f}, {70, 2}, 94), 3.0f);
         const float away = glm::distance(place * glm::vec2(1.78f, 1), spot * glm::vec2(1.78f, 1)) / size;
         light += (1 - glm::smoothstep(0.7f, 1.0f, away)) * (0.3f + 0.5f * away) * Noise({chance, 0.1f}, {70, 2}, 95);
       }
       return Grey(std::min(light, 1.0f));
     },
     {512, 288}},
    // Which way hot air bends the light; repeats.
    {"effects/lens/haze",
     [](glm::vec2 place) {
       return Color{Clouds(place, {6, 4}, 95), Clouds(place, {6, 4}, 96), 0.5f, 1};
     }},
    {"effects/lens/haze_mask",
     [](glm::vec2 place) { return Grey(1 - glm::smoothstep(0.2f, 1.0f, glm::length(place * 2.0f - 1.0f))); }},
    // A table of colours that changes none: 16 squares with more and more blue, red to the right and green upwards.
    {"effects/lens/neutral_colors",
     [](glm::vec2 place) {
       const glm::vec2 pixel = place * glm::vec2(256, 16) - 0.5f;
       return Color{std::fmod(pixel.x, 16.0f) / 15, pixel.y / 15, std::floor(pixel.x / 16) / 15, 1};
     },
     {256, 16}},
};

}  // namespace

int main() {
  for (const Painting& painting : kPaintings) {
    const auto picture = Picture::Make(painting.size.x, painting.size.y);
    for (int y = 0; y < painting.size.y; ++y) {
      for (int x = 0; x < painting.size.x; ++x) {
        picture->Set(x, y, painting.paint((glm::vec2(x, y) + 0.5f) / glm::vec2(painting.size)));
      }
    }
    const std::filesystem::path file = std::string("content/") + painting.path + ".png";
    create_directories(file.parent_path());
    if (!WriteFile(file, picture->ToPng())) {
      fmt::print(stderr, "{} can't be written. Start this in the project's folder.\n", file.string());
      return 1;
    }
  }
}

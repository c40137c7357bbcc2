/*
 * Reads a description of surrounding light from text and answers how bright each direction is,
 * sharp or blurred. LoadStudio, registered for .studio files, parses a Studio, wraps it in a
 * BlurredStudio and fills a cube map from it. The blurred one samples the sharp light once into a
 * table and averages entries of it. DirectionOf and PlaceOf must stay each other's inverse, or the
 * blurred levels would show light from the wrong side.
 */
#include "engine/shapes/studio.h"

#include "engine/core/log.h"
#include "engine/render/cube_map.h"

namespace {

using glm::vec3;

/// 1 in the box, fading out at its edge.
float InBox(const Studio::SoftBox& box, const vec3& direction) {
  const vec3 middle = glm::normalize(box.direction);
  const float ahead = glm::dot(direction, middle);
  if (ahead <= 0.01f) return 0;
  const vec3 up = std::abs(middle.y) > 0.99f ? vec3(0, 0, 1) : vec3(0, 1, 0);
  const vec3 across = glm::normalize(glm::cross(up, middle));
  const vec3 upwards = glm::cross(middle, across);
  // Dividing by `ahead` projects the direction onto a plane at distance 1, so 1 is the edge of the
  // box: with halfWidth 0.5, a direction 45 degrees to the side gives 2 and lies outside. The
  // check above keeps out directions behind the box and a division by 0.
  const float x = std::abs(glm::dot(direction, across)) / ahead / box.halfWidth;
  const float y = std::abs(glm::dot(direction, upwards)) / ahead / box.halfHeight;
  return (1 - glm::smoothstep(0.9f, 1.12f, x)) * (1 - glm::smoothstep(0.9f, 1.12f, y));
}

/// Even places in a ball of radius 1.
std::vector<vec3> SpotsInBall(int count) {
  std::vector<vec3> spots;
  for (int i = 0; i < count; ++i) {
    const float share = (static_cast<float>(i) + 0.5f) / static_cast<float>(count);
    const float height = 1 - 2 * share, around = static_cast<float>(i) * 2.39996f;
    const float radius = std::sqrt(1 - height * height);
    // The golden ratio spreads the distances apart from the directions.
    const float away = std::cbrt(glm::fract(static_cast<float>(i) * 0.618034f + 0.5f));
    spots.push_back(vec3(radius * std::cos(around), height, radius * std::sin(around)) * away);
  }
  return spots;
}

// The table is an octahedron around the middle, unfolded to a square: its lower half are the four corners.
constexpr int kTableSide = 96;

// Swaps between the lower half and the corners, and undoes itself: (0.8, 0.6) becomes (0.4, 0.2)
// and back again. That is why both directions of the mapping can use it.
glm::vec2 Fold(const glm::vec2& place) {
  const glm::vec2 sign(place.x < 0 ? -1 : 1, place.y < 0 ? -1 : 1);
  return (1.0f - glm::vec2(std::abs(place.y), std::abs(place.x))) * sign;
}

vec3 DirectionOf(int x, int y) {
  const glm::vec2 place = (glm::vec2(x, y) + 0.5f) * (2.0f / kTableSide) - 1.0f;
  const float height = 1 - std::abs(place.x) - std::abs(place.y);
  const glm::vec2 ground = height < 0 ? Fold(place) : place;
  return glm::normalize(vec3(ground.x, height, ground.y));
}

size_t PlaceOf(const vec3& direction) {
  const float size = std::abs(direction.x) + std::abs(direction.y) + std::abs(direction.z);
  glm::vec2 place = glm::vec2(direction.x, direction.z) / std::max(size, 1e-6f);
  if (direction.y < 0) place = Fold(place);
  const auto texel = [](float at) {
    // A place of exactly 1 would give 96, one past the end, hence the clamp.
    return std::clamp(static_cast<int>((at + 1) * (kTableSide / 2.0f)), 0, kTableSide - 1);
  };
  return static_cast<size_t>(texel(place.y) * kTableSide + texel(place.x));
}

std::shared_ptr<CubeMap> LoadStudio(const AssetFile& file) {
  const Studio studio = Studio::Parse(file.path, file.Text());
  // Keeps a reference to `studio`, which must therefore outlive it.
  const BlurredStudio blurred(studio);
  return CubeMap::Make(64, 7, [&](const vec3& direction, int level) { return blurred.Light(direction, level); });
}

const RegisterAsset<CubeMap> s_studios({".studio"}, &LoadStudio);

}  // namespace

Studio Studio::Parse(std::string_view path, const std::string& text) {
  Studio studio;
  std::istringstream lines(text);
  int number = 0;
  for (std::string line; std::getline(lines, line);) {
    ++number;
    std::istringstream words(line.substr(0, line.find('#')));
    std::string word;
    if (!(words >> word)) continue;
    const auto read = [&words](vec3& v) { words >> v.x >> v.y >> v.z; };
    if (word == "below") {
      read(studio.below);
    } else if (word == "above") {
      read(studio.above);
    } else if (word == "box") {
      SoftBox box{};
      read(box.direction);
      words >> box.halfWidth >> box.halfHeight;
      read(box.light);
      // InBox normalizes the direction and divides by both sizes, so zeros must not get in. A bad
      // box is dropped and reported, and reading goes on.
      const bool holds = words && glm::length(box.direction) > 0 && box.halfWidth > 0 && box.halfHeight > 0;
      if (holds) studio.boxes.push_back(box);
      if (!holds) words.setstate(std::ios::failbit);
    } else {
      words.setstate(std::ios::failbit);
    }
    if (!words) LogError("{}, line {}: expected below, above or box with their numbers: {}", path, number, line);
  }
  return studio;
}

glm::vec3 Studio::Light(const glm::vec3& direction) const {
  // The blend is 0.4 at the horizon, all `below` from about y = -0.57 down and all `above` from
  // about 0.86 up. Boxes are laid over it in order, so a later one covers an earlier one.
  vec3 light = glm::mix(below, above, glm::clamp(0.7f * direction.y + 0.4f, 0.0f, 1.0f));
  for (const SoftBox& box : boxes) light = glm::mix(light, box.light, InBox(box, direction));
  return direction.y < -0.05f ? light * 0.3f : light;
}

BlurredStudio::BlurredStudio(const Studio& studio) : m_studio(studio) {
  for (int y = 0; y < kTableSide; ++y) {
    for (int x = 0; x < kTableSide; ++x) m_table.push_back(studio.Light(DirectionOf(x, y)));
  }
}

glm::vec3 BlurredStudio::Light(const glm::vec3& direction, int level) const {
  if (level <= 0) return m_studio.Light(direction);
  static const std::vector<std::vector<vec3>> spots = [] {
    std::vector<std::vector<vec3>> all;
    for (int i = 0; i <= 6; ++i) all.push_back(SpotsInBall(10 + 45 * i));
    return all;
  }();
  const float share = static_cast<float>(level) / 5;
  // The spread grows from 0.074 at level 1 to 0.734 at level 4. At 1 the ball around the tip of a
  // unit direction just touches the origin, so the spots reach across the half space.
  const float spread = level >= 5 ? 1 : 1.1f * share * share + 0.03f;
  const std::vector<vec3>& around = spots[static_cast<size_t>(std::min(level, 6))];
  vec3 sum(0);
  for (const vec3& spot : around) sum += m_table[PlaceOf(direction + spot * spread)];
  return sum / static_cast<float>(around.size());
}

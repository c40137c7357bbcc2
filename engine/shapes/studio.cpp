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

std::shared_ptr<CubeMap> LoadStudio(const AssetFile& file) {
  const Studio studio = Studio::Parse(file.path, file.Text());
  return CubeMap::Make(64, 7, [&](const vec3& direction, int level) { return studio.Blurred(direction, level); });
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
  vec3 light = glm::mix(below, above, glm::clamp(0.7f * direction.y + 0.4f, 0.0f, 1.0f));
  for (const SoftBox& box : boxes) light = glm::mix(light, box.light, InBox(box, direction));
  return direction.y < -0.05f ? light * 0.3f : light;
}

glm::vec3 Studio::Blurred(const glm::vec3& direction, int level) const {
  static const std::vector<std::vector<vec3>> kSpots = [] {
    std::vector<std::vector<vec3>> spots;
    for (int i = 0; i <= 6; ++i) spots.push_back(SpotsInBall(40 + 50 * i));
    return spots;
  }();
  const size_t index = static_cast<size_t>(std::clamp(level, 0, 6));
  const float share = static_cast<float>(level) / 5;
  const float spread = level >= 5 ? 1 : 1.1f * share * share + 0.03f;
  vec3 sum(0);
  for (const vec3& spot : kSpots[index]) {
    const vec3 around = direction + spot * spread;
    sum += Light(glm::length(around) > 1e-4f ? glm::normalize(around) : direction);
  }
  return sum / static_cast<float>(kSpots[index].size());
}

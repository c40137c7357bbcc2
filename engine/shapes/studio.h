#pragma once
#include <glm/vec3.hpp>
#include <string>
#include <string_view>
#include <vector>

/// The light around a place, as metal mirrors it: a dim ground with soft boxes of light on it. Each arena has a text
/// file of its own, see content/arena_cubemaps/byor_arena.studio.
struct Studio {
  struct SoftBox {
    glm::vec3 direction;
    float halfWidth;  // at distance 1
    float halfHeight;
    glm::vec3 light;
  };
  glm::vec3 below{0.035f, 0.04f, 0.055f};
  glm::vec3 above{0.10f, 0.115f, 0.15f};
  std::vector<SoftBox> boxes;

  static Studio Parse(std::string_view path, const std::string& text);
  glm::vec3 Light(const glm::vec3& direction) const;
};

/// The same light, blurred more with each level; from level 5 on it is the light of a whole half space.
class BlurredStudio {
 public:
  explicit BlurredStudio(const Studio& studio);
  glm::vec3 Light(const glm::vec3& direction, int level) const;

 private:
  const Studio& m_studio;
  std::vector<glm::vec3> m_table;  // light from evenly spread directions: blurring takes half a million looks at it
};

#pragma once
#include <functional>
#include <glm/vec3.hpp>

#include "engine/render/texture.h"

/// What metal mirrors: light from all directions around a place. Level 0 is sharp, each further level has half the size
/// and should hold the same light blurred more; the last one is the light of a whole half space.
class CubeMap final : public Texture {
 public:
  /// Works out the light from each direction on each level: `light(direction, level)`.
  static std::shared_ptr<CubeMap> Make(int size, int levels,
                                       const std::function<glm::vec3(const glm::vec3&, int)>& light);
  ~CubeMap() override;

  int Width() const override { return m_size; }
  int Height() const override { return m_size; }
  int Levels() const { return static_cast<int>(m_levels.size()); }
  glm::vec3 At(const glm::vec3& direction, int level) const;

  bool IsCube() const override { return true; }
  unsigned Upload() override;

 private:
  CubeMap() = default;

  int m_size = 0;
  std::vector<std::vector<glm::vec3>> m_levels;  // six faces one after the other
  unsigned m_texture = 0;
};

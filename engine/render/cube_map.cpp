#include "engine/render/cube_map.h"

#include <GLES3/gl3.h>

#include "engine/render/gpu_garbage.h"

namespace {

// The direction of a face's point, in the order and with the turns that OpenGL gives its faces. The world is
// left-handed like OpenGL's cube maps, so directions are the world's own.
glm::vec3 DirectionOf(int face, float s, float t) {
  switch (face) {
    case 0:
      return {1, -t, -s};
    case 1:
      return {-1, -t, s};
    case 2:
      return {s, 1, t};
    case 3:
      return {s, -1, -t};
    case 4:
      return {s, -t, 1};
    default:
      return {-s, -t, -1};
  }
}

}  // namespace

std::shared_ptr<CubeMap> CubeMap::Make(int size, int levels,
                                       const std::function<glm::vec3(const glm::vec3&, int)>& light) {
  std::shared_ptr<CubeMap> map(new CubeMap);
  map->m_size = std::max(size, 1);
  for (int level = 0; level < levels && map->m_size >> level; ++level) {
    const int side = map->m_size >> level;
    auto& texels = map->m_levels.emplace_back();
    texels.reserve(static_cast<size_t>(side) * side * 6);
    for (int face = 0; face < 6; ++face) {
      for (int y = 0; y < side; ++y) {
        for (int x = 0; x < side; ++x) {
          const auto place = [side](int i) {
            return (static_cast<float>(i) + 0.5f) * 2 / static_cast<float>(side) - 1;
          };
          texels.push_back(light(glm::normalize(DirectionOf(face, place(x), place(y))), level));
        }
      }
    }
  }
  return map;
}

CubeMap::~CubeMap() { GpuGarbage::Add(GpuGarbage::Kind::Texture, m_texture); }

glm::vec3 CubeMap::At(const glm::vec3& direction, int level) const {
  const glm::vec3 size = glm::abs(direction);
  const int axis = size.x >= size.y && size.x >= size.z ? 0 : size.y >= size.z ? 1 : 2;
  if (m_levels.empty() || size[axis] == 0) return glm::vec3(0);
  const int face = axis * 2 + (direction[axis] < 0);
  const glm::vec3 onFace = direction / size[axis];
  // s and t are found by their own axes: each is one coordinate of the direction, up to its sign.
  const glm::vec3 alongS = DirectionOf(face, 1, 0) - DirectionOf(face, 0, 0);
  const glm::vec3 alongT = DirectionOf(face, 0, 1) - DirectionOf(face, 0, 0);
  level = std::clamp(level, 0, Levels() - 1);
  const int side = m_size >> level;
  const auto texel = [side](float place) {
    return std::clamp(static_cast<int>((place + 1) * 0.5f * static_cast<float>(side)), 0, side - 1);
  };
  const int x = texel(glm::dot(onFace, alongS));
  const int y = texel(glm::dot(onFace, alongT));
  return m_levels[level][(static_cast<size_t>(face) * side + y) * side + x];
}

unsigned CubeMap::Upload() {
  const bool isNew = !m_texture;
  if (isNew) glGenTextures(1, &m_texture);
  glBindTexture(GL_TEXTURE_CUBE_MAP, m_texture);
  if (!isNew) return m_texture;
  glPixelStorei(GL_UNPACK_ALIGNMENT, 1);
  for (int level = 0; level < Levels(); ++level) {
    const int side = m_size >> level;
    for (int face = 0; face < 6; ++face) {
      glTexImage2D(GL_TEXTURE_CUBE_MAP_POSITIVE_X + static_cast<GLenum>(face), level, GL_RGB16F, side, side, 0, GL_RGB,
                   GL_FLOAT, &m_levels[level][static_cast<size_t>(face) * side * side]);
    }
  }
  glTexParameteri(GL_TEXTURE_CUBE_MAP, GL_TEXTURE_MAX_LEVEL, Levels() - 1);
  SetFilter(Filter::Mipmaps);
  ApplySampling(GL_TEXTURE_CUBE_MAP);
  return m_texture;
}

/*
 * Collects loose triangles and then turns them into an indexed mesh. AddTriangle appends three
 * corners of its own for each triangle; Finish, called after the last one, joins those that agree
 * after rounding, points the triangles at the joined list and works out `outward`.
 */
#include "engine/shapes/shape_mesh.h"

namespace {

template <int Count>
struct BytesHash {
  size_t operator()(const std::array<int, Count>& key) const {
    size_t hash = 1469598103934665603u;
    for (int value : key) hash = (hash ^ static_cast<uint32_t>(value)) * 1099511628211u;
    return hash;
  }
};

/// Tenths of a millimetre: corners of one piece that should meet differ by rounding only.
std::array<int, 3> PlaceKey(const glm::vec3& p) {
  return {static_cast<int>(std::lround(p.x * 1e4f)), static_cast<int>(std::lround(p.y * 1e4f)),
          static_cast<int>(std::lround(p.z * 1e4f))};
}

}  // namespace

void ShapeMesh::AddTriangle(const ShapeCorner& a, const ShapeCorner& b, const ShapeCorner& c) {
  const glm::vec3 across = glm::cross(b.position - a.position, c.position - a.position);
  // The length of the cross product is twice the area, so triangles below about 5e-8 square metres
  // are dropped.
  if (glm::dot(across, across) < 1e-14f) return;  // the tip of a cone
  const bool turned = glm::dot(across, a.normal + b.normal + c.normal) < 0;
  // The normals decide which side is out; swapping b and c turns the triangle round. The arguments
  // must not be elements of `corners`, which may move as it grows.
  for (const ShapeCorner* corner : {&a, turned ? &c : &b, turned ? &b : &c}) {
    triangles.push_back(static_cast<uint32_t>(corners.size()));
    corners.push_back(*corner);
  }
}

void ShapeMesh::Finish() {
  std::unordered_map<std::array<int, 3>, glm::vec3, BytesHash<3>> outward;
  std::unordered_map<std::array<int, 10>, uint32_t, BytesHash<10>> known;
  std::vector<ShapeCorner> joined;
  std::vector<uint32_t> newIndex(corners.size());
  for (size_t i = 0; i < corners.size(); ++i) {
    const ShapeCorner& corner = corners[i];
    const auto place = PlaceKey(corner.position);
    // The factor makes steps of 0.01 in the normal.
    const auto direction = PlaceKey(corner.normal * 0.01f);
    const auto [at, isNew] = known.try_emplace(
        {place[0], place[1], place[2], direction[0], direction[1], direction[2],
         static_cast<int>(std::lround(corner.texture.x * 1e3f)), static_cast<int>(std::lround(corner.texture.y * 1e3f)),
         static_cast<int>(std::lround(corner.edgeDistance * 1e3f)), static_cast<int>(corner.material)},
        static_cast<uint32_t>(joined.size()));
    if (isNew) {
      joined.push_back(corner);
      // At a cube's corner three normals add up to (1, 1, 1), which gives 0.577 on each axis.
      outward[place] += corner.normal;
    }
    newIndex[i] = at->second;
  }
  for (ShapeCorner& corner : joined) {
    const glm::vec3 sum = outward[PlaceKey(corner.position)];
    corner.outward = glm::dot(sum, sum) > 1e-6f ? glm::normalize(sum) : corner.normal;
  }
  corners = std::move(joined);
  for (uint32_t& index : triangles) index = newIndex[index];
}

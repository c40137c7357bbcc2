/*
 * Gives each corner of a resting model a share of light between 0 and 1, by how near other pieces
 * stand. BakeOpenSky hashes the input and looks for stored bytes under that hash; on a hit they go
 * straight into the corners. Otherwise the pieces' boxes become Shades in the model's space, and
 * BakeMesh sends rays from the corners of one mesh against the boxes of that mesh, its parent and
 * its children. AsBytes and TakeFrom must walk meshes and corners in the same order, since the
 * stored bytes carry no index.
 */
#include "engine/shapes/open_sky.h"

#include "engine/shapes/rest_meshes.h"
#include "engine/storage/files.h"

namespace {

using glm::vec3;

constexpr int kDirections = 22;
constexpr float kReach = 0.3f;    // metres: what is further away takes no light
constexpr float kLift = 0.006f;   // metres above the surface, where the looks start
// The fingerprint covers the geometry and this number only, so a change to kReach, kLift, the
// directions or the shrinking of the boxes needs a new one, or results of the old method are still
// taken.
constexpr uint64_t kVersion = 3;  // of the method; a new one makes old results worthless

// Heights go in steps of 1/11 from 0.955 down to -0.955. Equal steps in height cut a sphere into
// bands of equal area, so the directions don't crowd at the poles.
std::array<vec3, kDirections> EvenDirections() {
  std::array<vec3, kDirections> directions;
  for (size_t i = 0; i < kDirections; ++i) {
    const float height = 1 - 2 * (static_cast<float>(i) + 0.5f) / kDirections;
    const float around = static_cast<float>(i) * 2.39996f;  // the golden angle
    const float radius = std::sqrt(1 - height * height);
    directions[i] = {radius * std::cos(around), height, radius * std::sin(around)};
  }
  return directions;
}

/// A box as others see it, from the model's space.
struct Shade {
  glm::mat4 toBox;
  vec3 halfSize;
  vec3 middle;
  float radius;
  uint32_t firstCorner, endCorner;
  int mesh;
};

/// How far along the direction the box begins; negative when it is missed.
float DistanceTo(const Shade& box, const vec3& from, const vec3& direction) {
  // toBox may scale, and the direction is not normalised again afterwards, so what is measured
  // along the ray stays metres of the model.
  const vec3 start = vec3(box.toBox * glm::vec4(from, 1)), along = glm::mat3(box.toBox) * direction;
  float enter = 0, leave = kReach;
  for (int axis = 0; axis < 3; ++axis) {
    const float speed = std::abs(along[axis]) < 1e-6f ? 1e-6f : along[axis];
    float first = (-box.halfSize[axis] - start[axis]) / speed, second = (box.halfSize[axis] - start[axis]) / speed;
    if (first > second) std::swap(first, second);
    // The ray is in the box while it is between the faces on all three axes. Entries at 0.1, -0.5
    // and -0.2 make the box begin at 0.1; a start inside gives 0.
    enter = std::max(enter, first);
    leave = std::min(leave, second);
    if (enter >= leave) return -1;
  }
  return enter;
}

std::vector<Shade> ShadesOf(const std::vector<MeshAtRest>& meshes) {
  std::vector<Shade> shades;
  for (size_t i = 0; i < meshes.size(); ++i) {
    const auto& boxes = meshes[i].boxes;
    for (size_t j = 0; j < boxes.size(); ++j) {
      glm::mat4 place = boxes[j].place;
      place[3] += glm::vec4(meshes[i].origin, 0);
      // A little smaller than the piece: round ones fill only a part of their box.
      const vec3 half = boxes[j].halfSize * 0.88f;
      // These ranges hold only while the corners keep the order in which the pieces were added;
      // ShapeMesh::Finish may renumber them.
      const uint32_t end = j + 1 < boxes.size() ? boxes[j + 1].firstCorner : UINT32_MAX;
      shades.push_back({glm::inverse(place), half, vec3(place[3]), glm::length(half), boxes[j].firstCorner, end,
                        static_cast<int>(i)});
    }
  }
  return shades;
}

void BakeMesh(MeshAtRest& mesh, int index, const std::vector<Shade>& near) {
  static const auto kSky = EvenDirections();
  std::vector<const Shade*> close;
  for (size_t i = 0; i < mesh.mesh.corners.size(); ++i) {
    ShapeCorner& corner = mesh.mesh.corners[i];
    const vec3 from = corner.position + mesh.origin + corner.normal * kLift;
    close.clear();
    for (const Shade& shade : near) {
      const bool isOwn = shade.mesh == index && i >= shade.firstCorner && i < shade.endCorner;
      const vec3 away = shade.middle - from;
      const float reach = shade.radius + kReach;
      if (!isOwn && glm::dot(away, away) < reach * reach) close.push_back(&shade);
    }
    float sum = 0, weights = 0;
    for (const vec3& direction : kSky) {
      // Directions behind the surface or nearly along it are left out, and the others count more
      // the closer they are to the normal.
      const float weight = glm::dot(direction, corner.normal);
      if (weight <= 0.05f) continue;
      float free = 1;
      for (const Shade* shade : close) {
        const float distance = DistanceTo(*shade, from, direction);
        // The nearest box decides: at 0.15 of 0.3 metres half of the light from there is left, at
        // 0 none.
        if (distance >= 0) free = std::min(free, distance / kReach);
      }
      sum += weight * free;
      weights += weight;
    }
    corner.openSky = weights > 0 ? sum / weights : 1;
  }
}

uint64_t Fingerprint(const std::vector<MeshAtRest>& meshes) {
  uint64_t hash = 1469598103934665603u + kVersion;
  const auto add = [&hash](const void* bytes, size_t size) {
    for (size_t i = 0; i < size; ++i) hash = (hash ^ static_cast<const unsigned char*>(bytes)[i]) * 1099511628211u;
  };
  for (const MeshAtRest& mesh : meshes) {
    add(&mesh.origin, sizeof mesh.origin);
    add(&mesh.parent, sizeof mesh.parent);
    for (const MeshAtRest::Box& box : mesh.boxes) add(&box, sizeof box);
    // Position and normal are the first six floats. openSky must stay out, since it is the result
    // and not the input.
    for (const ShapeCorner& corner : mesh.mesh.corners) add(&corner, 6 * sizeof(float));
  }
  return hash;
}

std::filesystem::path CacheFile(uint64_t fingerprint) {
  const char* cache = std::getenv("XDG_CACHE_HOME");
  const char* home = std::getenv("HOME");
  std::filesystem::path folder = cache && *cache ? std::filesystem::path(cache)
                                 : home          ? std::filesystem::path(home) / ".cache"
                                                 : std::filesystem::temp_directory_path();
  return folder / "robot-boxing" / fmt::format("open-sky-{:016x}", fingerprint);
}

size_t CountCorners(const std::vector<MeshAtRest>& meshes) {
  size_t count = 0;
  for (const MeshAtRest& mesh : meshes) count += mesh.mesh.corners.size();
  return count;
}

bool TakeFrom(const std::string& bytes, std::vector<MeshAtRest>& meshes) {
  // The length is checked before the first corner is written, so a refused file leaves the meshes
  // as they were.
  if (bytes.size() != CountCorners(meshes)) return false;
  size_t next = 0;
  for (MeshAtRest& mesh : meshes) {
    for (ShapeCorner& corner : mesh.mesh.corners) {
      corner.openSky = static_cast<float>(static_cast<unsigned char>(bytes[next++])) / 255;
    }
  }
  return true;
}

std::string AsBytes(const std::vector<MeshAtRest>& meshes) {
  std::string bytes;
  for (const MeshAtRest& mesh : meshes) {
    for (const ShapeCorner& corner : mesh.mesh.corners) {
      // 0.5 is stored as 128 and comes back as 0.502, so values from the cache can differ slightly
      // from fresh ones.
      bytes.push_back(static_cast<char>(static_cast<unsigned char>(std::lround(corner.openSky * 255))));
    }
  }
  return bytes;
}

}  // namespace

void BakeOpenSky(std::vector<MeshAtRest>& meshes) {
  const std::filesystem::path cache = CacheFile(Fingerprint(meshes));
  if (TakeFrom(ReadFile(cache).value_or(""), meshes)) return;
  const std::vector<Shade> shades = ShadesOf(meshes);
  for (size_t i = 0; i < meshes.size(); ++i) {
    const int index = static_cast<int>(i);
    std::vector<Shade> near;
    std::copy_if(shades.begin(), shades.end(), std::back_inserter(near), [&](const Shade& shade) {
      // A parent of -1 matches no shade, because shade.mesh counts from 0.
      return shade.mesh == index || shade.mesh == meshes[i].parent ||
             meshes[static_cast<size_t>(shade.mesh)].parent == index;
    });
    BakeMesh(meshes[i], index, near);
  }
  try {
    FileReplacement file(cache);
    file.Write(AsBytes(meshes));
    file.Finish();
  } catch (const std::system_error&) {
    // Nothing that the player must hear of: the next start takes a moment longer.
  }
}

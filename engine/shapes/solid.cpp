/*
 * Turns the description of a solid into triangles with bevelled edges and appends them to a larger
 * mesh. AddSolid drives it: BuildSolid fills a fresh Surface with the body in its own space,
 * AddMarks lays paint on the front, and then the corners are tapered, leaned, placed and
 * regrouped. Flat-sided bodies are made of Face and Strip, turned ones of a profile handed to
 * Lathe, and a horn lays its own rings. BevelOf serves both the building and FrontOf, so paint is
 * cut to the same front that was built.
 */
#include "engine/shapes/solid.h"

#include <glm/gtc/constants.hpp>
#include <glm/gtc/matrix_inverse.hpp>

namespace {

using glm::vec2;
using glm::vec3;

constexpr float kPi = glm::pi<float>();
constexpr float kMarkLift = 0.0015f;  // metres: enough for a depth buffer of 24 bits at 20 m

/// A point on the outline that is turned around the y axis, with the normal it has there.
struct ProfilePoint {
  float radius;
  float height;
  vec2 normal;  // outwards, up
  float edgeDistance;
};

/// The outline with all sides moved inwards.
std::vector<vec2> Inset(const std::vector<vec2>& outline, float by) {
  std::vector<vec2> inner;
  for (size_t i = 0; i < outline.size(); ++i) {
    const vec2 before = glm::normalize(outline[i] - outline[(i + outline.size() - 1) % outline.size()]);
    const vec2 after = glm::normalize(outline[(i + 1) % outline.size()] - outline[i]);
    const vec2 inwards = vec2(-before.y, before.x) + vec2(-after.y, after.x);
    // Dividing by half the squared length moves both sides by exactly `by`: at a square corner
    // `inwards` is 1 long in x and in y, its square is 2, and the point moves by `by` on both
    // axes. The floor of 0.5 keeps a very sharp corner from shooting far inwards. The outline must
    // run counter-clockwise, and neighbouring points must differ.
    inner.push_back(outline[i] + inwards * (2 * by / std::max(glm::dot(inwards, inwards), 0.5f)));
  }
  return inner;
}

/// Collects the triangles of one piece in its own space, +y up.
class Surface {
 public:
  ShapeMesh mesh;
  float material = 0;

  // Lays the texture flat along the axis that `faceNormal` points to most. That is kept apart from
  // the shading normal so that all corners of a triangle can share one projection even where their
  // normals differ, as on a bevel. The factor 0.9 makes one texture unit span about 1.11 m.
  ShapeCorner Corner(vec3 position, vec3 normal, float edgeDistance, const vec3& faceNormal) const {
    const vec3 size = glm::abs(faceNormal);
    vec2 texture(position.x, position.y);
    if (size.y >= size.x && size.y >= size.z) {
      texture = {position.x, position.z};
    } else if (size.x > size.z) {
      texture = {position.z, position.y};
    }
    return {position, normal, normal, texture * 0.9f, edgeDistance, material, 1};
  }

  /// A flat convex face. Its middle has a corner of its own for each edge, with the distance to that edge: so the
  /// distance grows evenly inwards. Small faces do without.
  void Face(const std::vector<vec3>& outline, const vec3& normal) {
    vec3 middle(0);
    for (const vec3& point : outline) middle += point / static_cast<float>(outline.size());
    std::vector<float> distances;
    for (size_t i = 0; i < outline.size(); ++i) {
      const vec3 a = outline[i], b = outline[(i + 1) % outline.size()];
      const vec3 along = b - a;
      const float length = glm::length(along);
      // The cross product over the edge's length is the middle's distance from that edge: a face
      // of 0.4 by 0.1 gives 0.05 to the long edges and 0.2 to the short ones. An edge of no length
      // counts as 0, which sends the face into the simple fan below.
      distances.push_back(length > 1e-5f ? glm::length(glm::cross(along, middle - a)) / length : 0);
    }
    if (*std::min_element(distances.begin(), distances.end()) < 0.022f) {
      for (size_t i = 1; i + 1 < outline.size(); ++i) {
        mesh.AddTriangle(Corner(outline[0], normal, 0.01f, normal), Corner(outline[i], normal, 0.01f, normal),
                         Corner(outline[i + 1], normal, 0.01f, normal));
      }
      return;
    }
    // The middle is handed in once per edge with another distance each time. One shared corner
    // could hold only one of them, and the distance would then grow unevenly on a long face.
    for (size_t i = 0; i < outline.size(); ++i) {
      mesh.AddTriangle(Corner(outline[i], normal, 0, normal),
                       Corner(outline[(i + 1) % outline.size()], normal, 0, normal),
                       Corner(middle, normal, distances[i], normal));
    }
  }

  /// Four corners a, b and c, d, where a lies beside c: the bevel between two faces.
  void Strip(const vec3& a, const vec3& b, const vec3& normal1, const vec3& c, const vec3& d, const vec3& normal2) {
    // The extra hundredth breaks the tie between two axes, so the whole strip takes the projection
    // of the face with normal1. The normals still differ from side to side, which lets the shading
    // turn across the bevel.
    const vec3 between = normal1 * 1.01f + normal2;
    const ShapeCorner corners[] = {Corner(a, normal1, 0, between), Corner(b, normal1, 0, between),
                                   Corner(c, normal2, 0, between), Corner(d, normal2, 0, between)};
    mesh.AddTriangle(corners[0], corners[1], corners[2]);
    mesh.AddTriangle(corners[1], corners[3], corners[2]);
  }

  // Builds 6 faces, 12 edge strips and 8 corner triangles from the same points, so that the parts
  // meet without gaps. `bevel` must stay below each half size, or `inner` turns negative; BevelOf
  // sees to that.
  void Box(const vec3& half, float bevel) {
    const vec3 inner = half - bevel;
    const auto axis = [](int i) { return vec3(i == 0, i == 1, i == 2); };
    // A corner of the box on the face of one axis.
    const auto on = [&](int face, const vec3& signs) {
      // Full size along the face's own axis, pulled in by the bevel along the other two: with half
      // sizes of 0.5 and a bevel of 0.028, the face of x has a corner at (0.5, 0.472, 0.472).
      vec3 point = inner * signs;
      point[face] = half[face] * signs[face];
      return point;
    };
    for (int i = 0; i < 3; ++i) {
      const int j = (i + 1) % 3, k = (i + 2) % 3;
      for (float si : {-1.0f, 1.0f}) {
        std::vector<vec3> outline;
        for (const vec2& s : {vec2(-1, -1), vec2(1, -1), vec2(1, 1), vec2(-1, 1)}) {
          vec3 signs(0);
          signs[i] = si, signs[j] = s.x, signs[k] = s.y;
          outline.push_back(on(i, signs));
        }
        Face(outline, axis(i) * si);
        // Pairing each axis only with the next one meets every edge once: 3 axes by 2 by 2 signs
        // make 12. The strip runs along the third axis, k.
        for (float sj : {-1.0f, 1.0f}) {
          vec3 low(0);
          low[i] = si, low[j] = sj, low[k] = -1;
          vec3 high = low;
          high[k] = 1;
          Strip(on(i, low), on(i, high), axis(i) * si, on(j, low), on(j, high), axis(j) * sj);
        }
      }
    }
    for (int bits = 0; bits < 8; ++bits) {
      const vec3 signs(bits & 1 ? 1 : -1, bits & 2 ? 1 : -1, bits & 4 ? 1 : -1);
      ShapeCorner corners[3];
      // The three points lie on the three faces that meet here, each with the normal of its face.
      // The 1.1 lets z win the choice of projection.
      for (int i = 0; i < 3; ++i) corners[i] = Corner(on(i, signs), axis(i) * signs, 0, signs * vec3(1, 1, 1.1f));
      mesh.AddTriangle(corners[0], corners[1], corners[2]);
    }
  }

  /// A convex outline in x and y with a thickness in z.
  void Slab(const std::vector<vec2>& outline, float halfDepth, float bevel) {
    // The caps use the inset outline at full depth and the sides the full outline at reduced
    // depth, so the strips between them slope across the bevel.
    const std::vector<vec2> inner = Inset(outline, bevel);
    const size_t count = outline.size();
    for (float side : {-1.0f, 1.0f}) {
      std::vector<vec3> cap;
      for (const vec2& point : inner) cap.emplace_back(point, halfDepth * side);
      Face(cap, {0, 0, side});
    }
    for (size_t i = 0; i < count; ++i) {
      const size_t next = (i + 1) % count;
      const vec2 along = glm::normalize(outline[next] - outline[i]);
      // Points outwards only for a counter-clockwise outline: a lower side running along (1, 0)
      // gets (0, -1).
      const vec3 normal(along.y, -along.x, 0);
      const float edge = halfDepth - bevel;
      for (float side : {-1.0f, 1.0f}) {
        Strip({inner[i], halfDepth * side}, {inner[next], halfDepth * side}, {0, 0, side}, {outline[i], edge * side},
              {outline[next], edge * side}, normal);
      }
      Face({{outline[i], edge}, {outline[next], edge}, {outline[next], -edge}, {outline[i], -edge}}, normal);
    }
  }

  /// Turns a profile around the y axis.
  void Lathe(int sides, const std::vector<ProfilePoint>& profile) {
    for (int i = 0; i < sides; ++i) {
      for (size_t j = 0; j + 1 < profile.size(); ++j) {
        ShapeCorner corners[4];
        for (int k = 0; k < 4; ++k) {
          // The high bit of k picks the profile point, the low bit the step around the axis. The
          // last step uses the full turn instead of going back to 0, so the texture runs on there
          // and does not jump back across one side.
          const ProfilePoint& point = profile[j + static_cast<size_t>(k >> 1)];
          const float step = static_cast<float>(i + (k & 1));
          const float angle = 2 * kPi * step / static_cast<float>(sides);
          const vec3 direction(std::sin(angle), 0, std::cos(angle));
          const vec3 normal = direction * point.normal.x + vec3(0, point.normal.y, 0);
          corners[k] =
              Corner(direction * point.radius + vec3(0, point.height, 0), normal, point.edgeDistance, {0, 1, 0});
          // Where both normals point almost straight up or down, the flat projection stays;
          // elsewhere the texture is wrapped around. The end of a straight cylinder sums to 1 +
          // 0.917 and stays flat, its bevel to 0.917 and is wrapped. Taking the larger radius for
          // both rows keeps the texture from shearing on cones.
          if (std::abs(profile[j].normal.y) + std::abs(profile[j + 1].normal.y) < 1.9f) {
            corners[k].texture = vec2(angle * std::max(profile[j].radius, profile[j + 1].radius), point.height) * 0.9f;
          }
        }
        mesh.AddTriangle(corners[0], corners[1], corners[2]);
        mesh.AddTriangle(corners[1], corners[3], corners[2]);
      }
    }
  }
};

int SidesFor(float radius) { return radius < 0.03f ? 6 : radius < 0.06f ? 8 : radius < 0.12f ? 12 : 16; }

void AddCylinder(Surface& surface, float top, float bottom, float height) {
  const float half = height / 2, radius = std::max(top, bottom);
  // Thin rods get no bevel. Otherwise the smallest limit holds: radius 0.04 and height 0.5 give
  // min(0.014, 0.125, 0.01) = 0.01.
  const float bevel = radius < 0.035f ? 0 : std::min({0.014f, height * 0.25f, radius * 0.25f});
  const vec2 side = glm::normalize(vec2(height, bottom - top));
  std::vector<ProfilePoint> profile;
  // Adds one end to the profile. The lower end runs from the axis out and the upper one from the
  // rim in, so calling it for the bottom first and the top last gives one unbroken line. A radius
  // below 0.006 counts as a tip and gets a single point.
  const auto end = [&](float r, float y, float up) {
    const float rim = std::max(r - bevel, 0.0f);
    // Lit as if it were a little domed: else a whole end flashes at once when it mirrors a lamp.
    const ProfilePoint points[] = {
        {0, y, {0, up}, rim}, {rim, y, {0.4f, 0.917f * up}, 0}, {r, y - up * bevel, side, 0}};
    if (r < 0.006f) {
      profile.push_back({r, y, side, 0.01f});
    } else if (up < 0) {
      profile.insert(profile.end(), std::begin(points), std::end(points));
    } else {
      profile.insert(profile.end(), std::rbegin(points), std::rend(points));
    }
  };
  end(bottom, -half, -1);
  // Without a bevel the rim has two normals in one place, so the profile holds it twice.
  if (half > 0.03f && radius > 0.05f) profile.push_back({(top + bottom) / 2, 0, side, half});
  end(top, half, 1);
  surface.Lathe(SidesFor(radius), profile);
}

void AddSphere(Surface& surface, float radius, bool half) {
  // Whole-number division sets the rings: 16 sides give a sphere 8 rings and a dome 4, steps of
  // 22.5 degrees both ways, while a dome with 6 sides has just 1.
  const int sides = SidesFor(radius), rings = half ? sides / 4 : sides / 2;
  std::vector<ProfilePoint> profile;
  // The flat base comes first. Its rim is then repeated by the loop with a normal that points
  // outwards, which keeps the edge hard.
  if (half) profile = {{0, 0, {0, -1}, radius}, {radius, 0, {0, -1}, 0}};
  for (int i = 0; i <= rings; ++i) {
    const float share = static_cast<float>(i) / static_cast<float>(rings);
    const float angle = half ? kPi / 2 * share : kPi * (share - 0.5f);
    const vec2 normal(std::cos(angle), std::sin(angle));
    profile.push_back({radius * normal.x, radius * normal.y, normal, half && i == 0 ? 0 : std::min(radius, 1.0f)});
  }
  surface.Lathe(sides, profile);
}

void AddTube(Surface& surface, float outer, float inner, float height) {
  // Two bevels of at most 0.3 of the wall leave at least 0.4 of it flat: a wall of 0.02 gets
  // bevels of 0.006 and a flat rim of 0.008.
  const float half = height / 2, bevel = std::min({0.012f, (outer - inner) * 0.3f, height * 0.25f});
  std::vector<ProfilePoint> profile;
  // Around the cut through its wall: out and up, over the top, down inside, and back below.
  for (const float up : {1.0f, -1.0f}) {
    const float first = up > 0 ? outer : inner, second = up > 0 ? inner : outer;
    profile.push_back({first, -up * (half - bevel), {up, 0}, 0});
    profile.push_back({first, up * (half - bevel), {up, 0}, 0});
    profile.push_back({first - up * bevel, up * half, {0, up}, 0});
    profile.push_back({second + up * bevel, up * half, {0, up}, 0});
  }
  // Lathe only joins neighbouring points, so the first one is repeated to close the cut.
  profile.push_back(profile.front());
  surface.Lathe(SidesFor(outer), profile);
}

void AddRing(Surface& surface, float radius, float thickness) {
  std::vector<ProfilePoint> profile;
  for (int i = 0; i <= 6; ++i) {
    const float angle = 2 * kPi * static_cast<float>(i) / 6;
    const vec2 normal(std::cos(angle), std::sin(angle));
    profile.push_back({radius + thickness / 2 * normal.x, thickness / 2 * normal.y, normal, 0.02f});
  }
  surface.Lathe(SidesFor(radius), profile);
}

/// A cone whose tip bends to the front.
void AddHorn(Surface& surface, float radius, float length, float bend) {
  constexpr int kRings = 5, kSides = 8;
  vec3 middle(0);
  std::array<std::array<ShapeCorner, kSides + 1>, kRings + 1> corners;
  for (size_t i = 0; i <= kRings; ++i) {
    const float share = static_cast<float>(i) / kRings;
    const float angle = glm::radians(bend) * share;
    const vec3 up(0, std::cos(angle), std::sin(angle)), front(0, -up.z, up.y);
    for (size_t j = 0; j <= kSides; ++j) {
      const float around = 2 * kPi * static_cast<float>(j) / kSides;
      const vec3 normal = vec3(std::sin(around), 0, 0) + front * std::cos(around);
      const float r = radius * (1 - share * 0.97f);
      corners[i][j] = surface.Corner(middle + normal * r, normal, i == 0 ? 0 : 0.03f, {0, 0, 1});
    }
    // Moves on only after the ring is laid, in that ring's direction. With a bend of 60 degrees
    // the five steps point 0, 12, 24, 36 and 48 degrees forward, and the last ring is turned by
    // 60.
    middle += up * (length / kRings);
  }
  for (size_t i = 0; i < kRings; ++i) {
    for (size_t j = 0; j < kSides; ++j) {
      surface.mesh.AddTriangle(corners[i][j], corners[i][j + 1], corners[i + 1][j]);
      surface.mesh.AddTriangle(corners[i][j + 1], corners[i + 1][j + 1], corners[i + 1][j]);
    }
  }
}

/// Counter-clockwise in x and y. A side of it looks to the front.
std::vector<vec2> RegularOutline(int sides, float radius) {
  std::vector<vec2> outline;
  for (int i = 0; i < sides; ++i) {
    // The half step puts a side, not a corner, at -y: six sides start at -60 degrees and end at
    // -120. BuildSolid later turns -y to +z, the front.
    const float angle = 2 * kPi * (static_cast<float>(i) + 0.5f) / static_cast<float>(sides) - kPi / 2;
    outline.push_back(vec2(std::cos(angle), std::sin(angle)) * radius);
  }
  return outline;
}

float BevelOf(const Solid& solid) {
  const vec3 half = solid.HalfSize();
  const float most = solid.kind == Solid::Kind::Box ? solid.bevel : std::min(solid.bevel, 0.02f);
  return std::min(most, std::min({half.x, half.y, half.z}) * 0.45f);
}

std::vector<vec2> PlateOutline(const Solid& solid) {
  const float x = solid.size[0] / 2, y = solid.size[1] / 2;
  const float cut = solid.size[3];
  if (cut < 0.015f) return {{-x, -y}, {x, -y}, {x, y}, {-x, y}};  // the bevel takes more than that
  // The limit of 0.9 leaves some of each side between two cuts. A plate of 0.4 by 0.2 with a cut
  // of 0.1 gets 0.09 at all corners, as y / 2 is 0.1.
  const float low = std::min({cut, x * 0.9f, y * 0.9f});
  const float high = std::min({cut * 1.6f, x * 0.9f, y * 0.9f});  // the upper corners are cut further
  return {{low - x, -y}, {x - low, -y}, {x, low - y},   {x, y - high},
          {x - high, y}, {high - x, y}, {-x, y - high}, {-x, low - y}};
}

void BuildSolid(Surface& surface, const Solid& solid) {
  const auto& size = solid.size;
  switch (solid.kind) {
    case Solid::Kind::Box:
      surface.Box(solid.HalfSize(), BevelOf(solid));
      break;
    case Solid::Kind::Plate:
      surface.Slab(PlateOutline(solid), size[2] / 2, BevelOf(solid));
      break;
    case Solid::Kind::Prism:
      surface.Slab(RegularOutline(static_cast<int>(size[0]), size[1]), size[2] / 2, BevelOf(solid));
      // A quarter turn about x, not a mirroring, so the order of the corners stays right. It
      // touches all corners in the mesh, so the surface must hold nothing but the prism.
      for (ShapeCorner& corner : surface.mesh.corners) {  // it was made lying on its back
        corner.position = {corner.position.x, corner.position.z, -corner.position.y};
        corner.normal = {corner.normal.x, corner.normal.z, -corner.normal.y};
      }
      break;
    case Solid::Kind::Cylinder:
      AddCylinder(surface, size[0], size[1], size[2]);
      break;
    case Solid::Kind::Sphere:
    case Solid::Kind::Dome:
      AddSphere(surface, size[0], solid.kind == Solid::Kind::Dome);
      break;
    case Solid::Kind::Tube:
      AddTube(surface, size[0], size[1], size[2]);
      break;
    case Solid::Kind::Ring:
      AddRing(surface, size[0], size[1]);
      break;
    case Solid::Kind::Horn:
      AddHorn(surface, size[0], size[1], size[2]);
      break;
  }
}

void AddMarks(Surface& surface, const Solid& solid, bool mirrored) {
  const std::vector<vec2> front = FrontOf(solid);
  if (front.empty()) return;
  const float depth = solid.size[2] / 2 + kMarkLift;
  for (const ShapeMark& mark : solid.marks) {
    // Overwrites the body's material, which is why marks come after BuildSolid.
    surface.material = static_cast<float>(mark.material);
    for (const auto& triangle : MarkTriangles(mark, front, mirrored)) {
      ShapeCorner corners[3];
      for (int i = 0; i < 3; ++i)
        corners[i] = surface.Corner({triangle[static_cast<size_t>(i)], depth}, {0, 0, 1}, 0.04f, {0, 0, 1});
      surface.mesh.AddTriangle(corners[0], corners[1], corners[2]);
    }
  }
}

}  // namespace

// AddSolid measures taper and lean against this height. A dome counts as its whole sphere, so its
// base at height 0 already lies at half of both.
glm::vec3 Solid::HalfSize() const {
  switch (kind) {
    case Kind::Box:
    case Kind::Plate:
      return vec3(size[0], size[1], size[2]) / 2.0f;
    case Kind::Prism:
      return {size[1], size[2] / 2, size[1]};
    case Kind::Cylinder:
      return {std::max(size[0], size[1]), size[2] / 2, std::max(size[0], size[1])};
    case Kind::Sphere:
    case Kind::Dome:
      return vec3(size[0]);
    case Kind::Tube:
      return {size[0], size[2] / 2, size[0]};
    case Kind::Ring:
      return {size[0] + size[1] / 2, size[1] / 2, size[0] + size[1] / 2};
    case Kind::Horn:
      return {size[0], size[1], size[0]};
  }
  return {};
}

std::vector<glm::vec2> FrontOf(const Solid& solid) {
  const float bevel = BevelOf(solid);
  if (solid.kind == Solid::Kind::Box) {
    const vec2 half = vec2(solid.size[0], solid.size[1]) / 2.0f - bevel;
    return {-half, {half.x, -half.y}, half, {-half.x, half.y}};
  }
  if (solid.kind == Solid::Kind::Plate) return Inset(PlateOutline(solid), bevel);
  return {};
}

void AddSolid(ShapeMesh& mesh, const Solid& solid, const glm::mat4& place, glm::vec2 shift) {
  Surface surface;
  surface.material = static_cast<float>(solid.material);
  BuildSolid(surface, solid);
  AddMarks(surface, solid, glm::determinant(glm::mat3(place)) < 0);

  // The floor keeps the divisions below finite for a solid without height.
  const float half = std::max(solid.HalfSize().y, 1e-4f);
  for (ShapeCorner& corner : surface.mesh.corners) {
    vec3& p = corner.position;
    const float share = (p.y + half) / (2 * half);
    const vec2 scale = glm::mix(vec2(1), solid.taper, share);
    // Taper and lean grow evenly from the bottom, where share is 0, to the top, where it is 1: a
    // lean of 0.1 moves the middle by 0.05. The matrix needs the position from before the change,
    // so it must be built before `p` is overwritten. A taper of 0 would leave it without an
    // inverse at the top.
    const vec2 slope = (solid.taper - 1.0f) / (2 * half);  // how the scale changes with the height
    // The taper's derivative turns the normals.
    const glm::mat3 change({scale.x, 0, 0}, {p.x * slope.x, 1, p.z * slope.y + solid.lean / (2 * half)},
                           {0, 0, scale.y});
    p = {p.x * scale.x, p.y, p.z * scale.y + solid.lean * share};
    corner.normal = glm::inverseTranspose(glm::mat3(place) * change) * corner.normal;
    corner.normal = glm::normalize(corner.normal);
    p = vec3(place * glm::vec4(p, 1));
    corner.texture += shift;
  }
  const auto& corners = surface.mesh.corners;
  ShapeMesh placed;
  // The corners are taken in threes, as the steps above added them. Grouping them anew lets
  // AddTriangle and Finish work on final positions, and a mesh of its own keeps Finish away from
  // pieces added earlier.
  for (size_t i = 0; i + 2 < corners.size(); i += 3) placed.AddTriangle(corners[i], corners[i + 1], corners[i + 2]);
  placed.Finish();
  // Indices in `placed` start at 0: if the mesh already holds 120 corners, index 5 becomes 125.
  const uint32_t first = static_cast<uint32_t>(mesh.corners.size());
  mesh.corners.insert(mesh.corners.end(), placed.corners.begin(), placed.corners.end());
  for (uint32_t index : placed.triangles) mesh.triangles.push_back(first + index);
}

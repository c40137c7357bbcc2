/*
 * Turns solids into triangles and measures them, so that a missing or inverted face shows up as a
 * wrong volume. Measure does this for the tests of size, mirroring and taper; the last test looks
 * at the triangles of a text on a plate's front.
 */
#include "engine/shapes/solid.h"

#include <gtest/gtest.h>

#include <glm/gtc/matrix_transform.hpp>

namespace {

struct Measures {
  float volume = 0;
  glm::vec3 low{1e9f}, high{-1e9f};
};

/// The volume is only right when every triangle is there and points outwards.
Measures Measure(const Solid& solid, const glm::mat4& place = glm::mat4(1)) {
  ShapeMesh mesh;
  AddSolid(mesh, solid, place, {});
  Measures measures;
  for (size_t i = 0; i < mesh.triangles.size(); i += 3) {
    const glm::vec3 a = mesh.corners[mesh.triangles[i]].position, b = mesh.corners[mesh.triangles[i + 1]].position,
                    c = mesh.corners[mesh.triangles[i + 2]].position;
    // Each triangle spans a tetrahedron with the origin, and its signed sixth is added up. Parts
    // outside the body cancel out, wherever the origin lies, as long as the surface is closed.
    measures.volume += glm::dot(a, glm::cross(b, c)) / 6;
  }
  for (const ShapeCorner& corner : mesh.corners) {
    measures.low = glm::min(measures.low, corner.position);
    measures.high = glm::max(measures.high, corner.position);
  }
  return measures;
}

TEST(Solid, IsClosedAndHasItsSize) {
  using Kind = Solid::Kind;
  struct Case {
    const char* name;
    Kind kind;
    std::array<float, 4> size;
    // The true volume from the formula: the cylinder has π · 0.5² · 2 = 1.571, and the ring, with
    // a tube 0.1 thick in radius, 2π² · 0.5 · 0.1² = 0.0987.
    float volume;
    glm::vec3 extent;
  };
  // Corners of round bodies lie on the circle, so they hold a little less than the true volume.
  const Case cases[] = {
      {"box", Kind::Box, {1, 2, 3, 0}, 6, {1, 2, 3}},
      {"plate", Kind::Plate, {1, 1, 0.2f, 0}, 0.2f, {1, 1, 0.2f}},
      {"prism", Kind::Prism, {4, 1, 1, 0}, 2, {1.414f, 1, 1.414f}},
      {"cylinder", Kind::Cylinder, {0.5f, 0.5f, 2, 0}, 1.571f, {1, 2, 1}},
      {"cone", Kind::Cylinder, {0.001f, 0.5f, 3, 0}, 0.785f, {1, 3, 1}},
      {"sphere", Kind::Sphere, {0.5f, 0, 0, 0}, 0.524f, {1, 1, 1}},
      {"dome", Kind::Dome, {0.5f, 0, 0, 0}, 0.262f, {1, 0.5f, 1}},
      {"tube", Kind::Tube, {0.5f, 0.4f, 1, 0}, 0.283f, {1, 1, 1}},
      {"ring", Kind::Ring, {0.5f, 0.2f, 0, 0}, 0.0987f, {1.2f, 0.2f, 1.2f}},
  };
  const glm::mat4 mirror = glm::scale(glm::mat4(1), {-1, 1, 1});
  for (const Case& c : cases) {
    SCOPED_TRACE(c.name);
    Solid solid;
    solid.kind = c.kind;
    solid.size = c.size;
    solid.bevel = 0.002f;
    const Measures measures = Measure(solid);
    EXPECT_NEAR(measures.volume, c.volume, c.volume * 0.22f);
    EXPECT_LT(glm::distance(measures.high - measures.low, c.extent), 0.09f);
    // Mirroring reverses the winding and would make the volume negative, so equal volumes mean
    // that AddSolid turns the triangles back.
    EXPECT_NEAR(Measure(solid, mirror).volume, measures.volume, 1e-4f);
  }
}

TEST(Solid, TaperNarrowsTheTop) {
  Solid box;
  box.size = {1, 1, 1, 0};
  box.taper = {0.5f, 1};
  // Only one direction shrinks, from 1 to 0.5, so the mean cross-section is (1 + 0.5) / 2 = 0.75.
  EXPECT_NEAR(Measure(box).volume, 0.75f, 0.02f);
}

TEST(Solid, NumbersReadFromTheFrontOnBothSides) {
  Solid plate;
  plate.kind = Solid::Kind::Plate;
  plate.size = {1, 1, 0.1f, 0};
  ShapeMark text;  // below, the 7 has only its foot, left of the L
  text.text = "7L";
  text.size = 0.5f;
  for (const bool isMirrored : {false, true}) {
    float farthest = 0;  // to the reader's left, which is +x of what he faces
    for (const auto& triangle : MarkTriangles(text, FrontOf(plate), isMirrored)) {
      for (const glm::vec2& corner : triangle) {
        // Text 0.5 high reaches down to -0.25, so this keeps only its lowest strip. On the
        // mirrored side x is negated to get what the reader sees.
        if (corner.y < -0.2f) farthest = std::max(farthest, corner.x * (isMirrored ? -1.0f : 1.0f));
      }
    }
    EXPECT_NEAR(farthest, 0.25f, 0.01f);
  }
  // Far larger than the plate, so the triangles have to be cut at its edges, 0.5 from the middle.
  text.size = 4;
  for (const auto& triangle : MarkTriangles(text, FrontOf(plate), false)) {
    for (const glm::vec2& corner : triangle) EXPECT_LE(std::max(std::abs(corner.x), std::abs(corner.y)), 0.501f);
  }
}

}  // namespace

#pragma once
#include <glm/mat4x4.hpp>
#include <glm/vec2.hpp>
#include <glm/vec3.hpp>
#include <vector>

/// What a surface is made of. The shader for painted metal finds the number at each corner.
enum class ShapeMaterial { Dark, Steel, Chrome, PaintA, PaintB, Glow, PaintC };

/// A corner of a mesh as that shader gets it: 14 floats.
struct ShapeCorner {
  glm::vec3 position;
  glm::vec3 normal;
  glm::vec3 outward;   // where the outline moves it; the same for all corners at one place
  glm::vec2 texture;   // place on the piece * 0.9, with a shift of its own for each piece
  float edgeDistance;  // metres to the next edge of the piece: paint wears off near 0
  float material;
  float openSky;  // 1 = nothing near, 0 = hidden between other pieces
};
static_assert(sizeof(ShapeCorner) == 14 * sizeof(float));

struct ShapeMesh {
  std::vector<ShapeCorner> corners;
  std::vector<uint32_t> triangles;  // cross(b - a, c - a) points out of the solid

  void AddTriangle(const ShapeCorner& a, const ShapeCorner& b, const ShapeCorner& c);
  /// Joins equal corners and works out `outward`.
  void Finish();
};

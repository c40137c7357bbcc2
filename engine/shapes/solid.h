#pragma once
#include <string>
#include <string_view>
#include <vector>

#include "engine/shapes/shape_mesh.h"

/// A flat mark of paint on the front (+z) of a box or plate: a number, stripes, or a seam between two sheets. What
/// reaches beyond the front is cut off.
struct ShapeMark {
  enum class Kind { Text, Stripes };
  Kind kind = Kind::Text;
  std::string text;   // digits, capital letters and blanks
  float size = 0.1f;  // height of the letters, or width of a stripe, metres
  int count = 1;      // of stripes, with gaps as wide as they are
  float angle = 0;    // degrees; a stripe at 0 runs from side to side
  glm::vec2 at{0};    // from the middle of the front
  ShapeMaterial material = ShapeMaterial::PaintC;
};

/// One piece of a model: a simple body with bevelled edges, which catch the light.
struct Solid {
  enum class Kind { Box, Plate, Prism, Cylinder, Sphere, Dome, Tube, Ring, Horn };

  Kind kind = Kind::Box;
  /// Box: width, height, depth. Plate: the same and how much of its corners is cut. Prism: sides, radius, height.
  /// Cylinder: radius at the top and bottom, height. Sphere and dome: radius. Tube: outer and inner radius, height.
  /// Ring: radius, thickness. Horn: radius at the root, length, degrees of its bend to the front.
  std::array<float, 4> size{};
  ShapeMaterial material = ShapeMaterial::Steel;
  float bevel = 0.028f;
  glm::vec2 taper{1};  // width and depth at the top as a share of those at the bottom
  float lean = 0;      // how far the top stands forward, metres
  std::vector<ShapeMark> marks;

  /// The size of the box around it, before its place.
  glm::vec3 HalfSize() const;
};

/// Adds a piece to a mesh. `place` may mirror it. `shift` moves its texture, so that no two pieces wear alike.
void AddSolid(ShapeMesh& mesh, const Solid& solid, const glm::mat4& place, glm::vec2 shift);

/// The convex front of a box or plate in its own x and y, in the order of its corners; empty for other solids.
std::vector<glm::vec2> FrontOf(const Solid& solid);
/// The triangles of a mark in x and y, cut to the front. `mirrored` keeps letters readable on a mirrored piece.
std::vector<std::array<glm::vec2, 3>> MarkTriangles(const ShapeMark& mark, const std::vector<glm::vec2>& front,
                                                    bool mirrored);

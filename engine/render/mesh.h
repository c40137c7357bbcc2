#pragma once
#include <cstdint>
#include <glm/vec2.hpp>
#include <glm/vec3.hpp>
#include <span>

#include "engine/content/asset.h"
#include "engine/render/bounds.h"

/// The numbers of one corner, in the order in which they stand in memory.
struct VertexLayout {
  enum class Kind { Float, Byte };  // bytes reach the shader as 0 to 1
  struct Input {
    int location;  // in the shader
    int count;     // 1 to 4 numbers
    Kind kind = Kind::Float;
    bool operator==(const Input&) const = default;
  };
  std::vector<Input> inputs;

  int BytesPerVertex() const;
  bool operator==(const VertexLayout&) const = default;

  /// Position, normal, texture: 8 floats, locations 0, 1 and 3.
  static const VertexLayout& Plain();
  /// Position, colour of four bytes, texture: for lines, sprites and particles. Locations 0, 7 and 3.
  static const VertexLayout& Colored();
  /// Robots and ring: position 3, normal 3, outward 3, texture 2, edge distance 1, material 1, open sky 1: 14 floats,
  /// locations 0 to 6. See content/shaders/robot_surface.glsl.
  static const VertexLayout& Steel();
};

/// Triangles that can be drawn, made by code or loaded. A triangle is seen from the side to which cross(b - a, c - a)
/// points; from there its corners run clockwise on the screen. Several parts let one mesh have several materials.
class Mesh final : public Asset {
 public:
  enum class Shape { Triangles, Strip, Lines };

  static std::shared_ptr<Mesh> Make(std::string name = {});
  /// From plain lists; without normals each triangle's own normals are worked out when all are missing.
  static std::shared_ptr<Mesh> Make(std::span<const glm::vec3> positions, std::span<const uint32_t> triangles,
                                    std::span<const glm::vec3> normals = {}, std::span<const glm::vec2> texture = {});
  ~Mesh() override;

  // ---- Contents; every call replaces what was there ----
  void SetVertices(const VertexLayout& layout, std::span<const float> numbers);
  void SetVertexBytes(const VertexLayout& layout, std::span<const std::byte> bytes);
  /// Corners of one part, three for each triangle. None at all: the vertices as they come.
  void SetTriangles(std::span<const uint32_t> corners, int part = 0);
  /// Draws the vertices once for each of these records, whose inputs stand beside those of the vertices.
  void SetInstances(const VertexLayout& layout, std::span<const std::byte> bytes);
  /// Vertices without any numbers: the shader makes them from gl_VertexID.
  void SetVertexCount(int count);
  void SetShape(Shape shape) { m_shape = shape; }
  void SetBounds(const Bounds& bounds) { m_bounds = bounds; }

  // ---- Readable ----
  const VertexLayout& Layout() const { return m_layout; }
  std::span<const std::byte> VertexBytes() const { return m_vertices; }
  int VertexCount() const { return m_vertexCount; }
  int PartCount() const { return static_cast<int>(m_parts.size()); }
  std::vector<glm::vec3> Positions() const;
  std::span<const uint32_t> Triangles(int part = 0) const;
  /// Of the positions, in the mesh's own space.
  const Bounds& GetBounds() const { return m_bounds; }

  // ---- For the renderer ----
  void Draw(int part) const;

 private:
  struct Part {
    std::vector<uint32_t> corners;
  };
  struct Buffers;
  Mesh();
  template <class T>
  std::vector<T> Collect(int location) const;

  VertexLayout m_layout;
  VertexLayout m_instanceLayout;
  std::vector<std::byte> m_vertices;
  std::vector<std::byte> m_instances;
  std::vector<Part> m_parts;
  int m_vertexCount = 0;
  int m_instanceCount = 1;
  Shape m_shape = Shape::Triangles;
  Bounds m_bounds;
  std::unique_ptr<Buffers> m_buffers;
};

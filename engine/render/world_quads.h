#pragma once
#include <span>

#include "engine/render/mesh.h"
#include "engine/render/picture.h"
#include "engine/render/renderer.h"

/// Collects coloured quads in the world for particles, trails, sprites and lines, and makes one mesh of them. Corners
/// are given around the quad; the texture spans it from (0, 0) at the first to (1, 1) at the third corner.
class QuadList {
 public:
  struct Corner {
    glm::vec3 position;
    uint32_t color;  // bytes red, green, blue, alpha
    glm::vec2 texture;
  };
  static uint32_t Pack(const Color& color);

  void Clear() { m_corners.clear(); }
  bool IsEmpty() const { return m_corners.empty(); }
  void Add(const Corner& a, const Corner& b, const Corner& c, const Corner& d);
  /// A flat card around a point that faces the camera; `turn` in degrees.
  void AddCard(const Camera& camera, const glm::vec3& middle, const glm::vec2& size, const Color& color, float turn = 0,
               const glm::vec4& texture = {0, 0, 1, 1});
  /// A band from one point to the next that turns its broad side to the camera.
  void AddLine(const Camera& camera, const glm::vec3& from, const glm::vec3& to, float width, const Color& fromColor,
               const Color& toColor);
  struct BandPoint {
    glm::vec3 position;
    float width;
    Color color;
  };
  /// The same through many points, without gaps where it bends.
  void AddBand(const Camera& camera, std::span<const BandPoint> points);
  /// The mesh of all quads; it stays the same object and is filled anew by each call. Draw it in the world's own space
  /// with a material of the shader colored_quad.
  const Mesh& Fill();

 private:
  std::vector<Corner> m_corners;
  std::shared_ptr<Mesh> m_mesh;
};

/// A picture that stands in the world and keeps its own direction, or faces each camera.
class SpriteRenderer final : public Renderer {
 public:
  std::shared_ptr<Picture> picture;
  Color color;
  glm::vec2 size{1, 1};  // metres
  bool facesCamera = false;

  Bounds WorldBounds() const override;
  void Collect(const Camera& camera, DrawList& list) override;
  void Describe(Members& m) override;

 private:
  QuadList m_quads;
  ShaderValues m_values;
};

/// A line through points of the world (or of its object's space).
class LineRenderer final : public Renderer {
 public:
  std::vector<glm::vec3> points;
  bool isInWorld = true;
  float startWidth = 0.05f;
  float endWidth = 0.05f;
  Color startColor;
  Color endColor;

  void Collect(const Camera& camera, DrawList& list) override;
  void Describe(Members& m) override;

 private:
  QuadList m_quads;
};

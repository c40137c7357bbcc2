#pragma once
#include <glm/mat4x4.hpp>
#include <vector>

class Material;
class Mesh;
class ShaderValues;

/// What one camera draws in one picture, in the order that suits the device. Renderers fill it, see renderer.h.
class DrawList {
 public:
  struct Item {
    const Mesh* mesh;
    int part;
    const Material* material;
    const ShaderValues* values;
    glm::mat4 world;
    float distance;  // of its middle from the camera
    float radius;
    int order;
  };

  explicit DrawList(const glm::vec3& eye) : m_eye(eye) {}
  /// One part of a mesh. `values`, of this renderer alone, win over the material's. All of them must live until the
  /// camera is done.
  void Add(const Mesh& mesh, int part, const Material& material, const glm::mat4& world,
           const ShaderValues* values = nullptr);
  /// Near before far, and small before large: floors and halls come last, so that what they would only draw behind
  /// robots costs nothing. From order 2500 on far before near.
  void Sort();
  const std::vector<Item>& Items() const { return m_items; }

 private:
  glm::vec3 m_eye;
  std::vector<Item> m_items;
};

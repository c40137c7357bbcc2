#pragma once
#include <glm/vec2.hpp>

#include "engine/render/shader.h"
#include "engine/render/shader_values.h"

/// How a surface looks: a shader with its values, textures and keywords. Renderers share materials; see renderer.h for
/// copies of their own. Materials are written as text, one value a line:
///
///     shader robot_surface
///     _Color #b3261e
///     _Shininess 0.6
///     _MainTex pictures/worn.png scale 2 2 offset 0 0.5
///     keywords METALLIC
class Material final : public Asset, public ShaderValues {
 public:
  explicit Material(std::shared_ptr<Shader> shader, std::string name = {});
  /// The shader of that name; the plain one if it is missing.
  static std::shared_ptr<Material> Make(std::string_view shaderName);
  std::shared_ptr<Material> Copy() const { return std::make_shared<Material>(*this); }

  const std::shared_ptr<Shader>& GetShader() const { return m_shader; }

  /// Moves and repeats a texture over the surface.
  void SetTextureOffset(std::string_view texture, const glm::vec2& offset);
  glm::vec2 TextureOffset(std::string_view texture) const;
  void SetTextureScale(std::string_view texture, const glm::vec2& scale);

  /// Lower ones are drawn first; from 2500 on (glass, glows) from back to front.
  int Order() const { return m_order ? m_order : m_shader->Text().order; }
  void SetOrder(int order) { m_order = order; }

 private:
  std::shared_ptr<Shader> m_shader;
  int m_order = 0;
};

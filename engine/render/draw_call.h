#pragma once
#include <glm/mat4x4.hpp>
#include <glm/vec4.hpp>

class Material;
class Mesh;
class RenderTexture;
class Shader;
class ShaderValues;
struct ShaderPass;

/// The one way to the device: everything that is drawn goes through here. See drawing.h for the calls that effects and
/// the interface use.
struct DrawCall {
  const Shader& shader;
  const ShaderPass& pass;
  const ShaderValues& material;
  const ShaderValues* own = nullptr;  // wins over the material
  glm::mat4 world{1};
  bool isMirrored = false;  // the camera looks into a mirror: front sides turn round

  void Draw(const Mesh& mesh, int part) const;
  /// One triangle over the whole viewport.
  void DrawFullScreen() const;

 private:
  void Prepare(bool isFlat) const;
};

/// Draws into this part of the texture (left, bottom, width, height in pixels) from now on.
void DrawInto(RenderTexture& target, const glm::ivec4& area);

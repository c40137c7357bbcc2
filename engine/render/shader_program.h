#pragma once
#include <memory>
#include <string>

#include "engine/render/shader_text.h"
#include "engine/render/shader_values.h"

/// One compiled variant of a shader's pass, and the uniforms that it wants. Only the renderer uses it.
class ShaderProgram {
 public:
  /// Faults are logged with the file's own names and lines; then the plain shader takes its place.
  ShaderProgram(const ShaderText& shader, const ShaderPass& pass, const std::string& defines);
  ~ShaderProgram();
  ShaderProgram(const ShaderProgram&) = delete;
  ShaderProgram& operator=(const ShaderProgram&) = delete;

  /// Makes it current with all values: those of `own`, if any, win over those of the material, these over the
  /// process-wide ones and these over the shader's own.
  void Use(const ShaderValues& material, const ShaderValues* own, const glm::mat4& worldFromObject);

 private:
  struct Uniform {
    int location;
    int name;
    unsigned type;
    int count;
    int unit;  // of a texture
    ShaderValues::Value otherwise;
  };
  bool Compile(const ShaderText& shader, const std::string& text, const std::string& defines);
  void FindUniforms(const ShaderText& shader);
  void Set(const Uniform& uniform, const ShaderValues::Value& value) const;

  unsigned m_program = 0;
  int m_worldFromObject = -1;
  std::vector<Uniform> m_uniforms;
  std::array<uint64_t, 3> m_versions{~0ull};  // of the values that it has; none at first
};

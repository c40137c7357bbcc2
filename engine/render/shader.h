#pragma once
#include <memory>

#include "engine/content/asset.h"
#include "engine/render/shader_text.h"

class ShaderProgram;
class ShaderValues;

/// A shader file of content/shaders: how a surface looks, or the numbered passes of an effect. See shader_text.h for
/// what stands in such a file. One that does not compile is logged with file and line, and a plain one takes its place.
class Shader final : public Asset {
 public:
  explicit Shader(ShaderText text);
  ~Shader() override;
  /// "robot_surface" is content/shaders/robot_surface.glsl. Nothing if it is missing.
  static std::shared_ptr<Shader> Find(std::string_view name);

  const ShaderText& Text() const { return m_text; }
  /// The passes are numbered by the file, not by their order in it.
  const ShaderPass* PassOfNumber(int number) const;
  const ShaderPass* PassOfRole(std::string_view role) const;

  /// The pass compiled for the keywords that are on in `values` or process-wide. Only with a graphics context.
  ShaderProgram& Program(const ShaderPass& pass, const ShaderValues& values) const;

 private:
  ShaderText m_text;
  // By pass number and the choice from each keyword group.
  mutable std::map<std::vector<int>, std::unique_ptr<ShaderProgram>> m_programs;
};

#pragma once
#include <memory>

#include "engine/content/asset.h"
#include "engine/render/shader_text.h"

class ShaderProgram;
struct KeywordSet;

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

  /// The compiled pass for these keywords. Only with a graphics context.
  ShaderProgram& Program(const ShaderPass& pass, const KeywordSet& keywords) const;

 private:
  struct Programs;
  ShaderText m_text;
  std::unique_ptr<Programs> m_programs;
};

/*
 * Compiles small shaders from text, draws them over a tiny target and reads back the light, to
 * show how keywords, values and passes choose the result. MakeShader parses the text and answers
 * its includes, and LightOf draws one pass and returns one pixel. The second test collects the log
 * to see how faults are reported.
 */
#include "engine/render/shader.h"

#include <gtest/gtest.h>

#include "engine/app/window.h"
#include "engine/core/log.h"
#include "engine/render/drawing.h"
#include "engine/render/material.h"
#include "engine/render/render_texture.h"

namespace {

constexpr std::string_view kEffect = R"(#include "corner.glsl"
#pragma keywords NO_DOF WITH_DOF
#pragma keywords WITH_BLOOM
#pragma value _Strength 0.25
#ifndef VERTEX_STAGE
out vec4 outColor;
uniform sampler2D _MainTex;
uniform sampler2D _Missing;
uniform float _Strength;
uniform vec4 _Parameter;
#endif
#pragma pass 0 composite
#ifndef VERTEX_STAGE
void main() {
  outColor = vec4(_Strength, 0.0, texture(_Missing, vec2(0.5)).r, 1.0);
#ifdef WITH_DOF
  outColor.g = 1.0;
#endif
#ifdef NO_DOF
  outColor.g = 0.5;
#endif
#ifdef WITH_BLOOM
  outColor.b = 2.0;
#endif
}
#endif
#pragma pass 14
#ifndef VERTEX_STAGE
void main() { outColor = texture(_MainTex, vec2(0.5)) * _Parameter; }
#endif
)";

// Only corner.glsl can be included. Its vertices 0, 1 and 2 land on (-1, -1), (3, -1) and (-1, 3),
// one triangle that covers the whole target without any vertex data.
std::shared_ptr<Shader> MakeShader(std::string_view text) {
  return std::make_shared<Shader>(ShaderText::Parse("effect.glsl", text, [](std::string_view name) {
    return name == "corner.glsl" ? std::optional<std::string>(
                                       "#ifdef VERTEX_STAGE\nvoid main() { vec2 p = vec2(gl_VertexID & 1, gl_VertexID "
                                       ">> 1); gl_Position = vec4(p * 4.0 - 1.0, 0.0, 1.0); }\n#endif\n")
                                 : std::nullopt;
  }));
}

glm::vec4 LightOf(const Material& material, int pass, const std::shared_ptr<Texture>& source = nullptr) {
  const auto target = RenderTexture::Temporary(4, 4);
  Drawing::FullScreen(source, target, material, pass);
  return target->ReadLight(1, 2);
}

TEST(Shader, KeywordsValuesAndPassesReachThePicture) {
  Window::Open(true);
  Material material(MakeShader(kEffect));
  EXPECT_EQ(LightOf(material, 0), glm::vec4(0.25f, 0.5f, 0, 1))
      << "own value, first keyword, a missing texture is black";
  material.EnableKeyword("WITH_DOF");
  material.EnableKeyword("NO_DOF");
  // With both keywords defined the NO_DOF block, which comes later in the shader, would leave 0.5.
  // Reading 1 means that just one keyword of a line is defined at a time.
  EXPECT_EQ(LightOf(material, 0).g, 1) << "WITH wins";
  ShaderValues::Global().EnableKeyword("WITH_BLOOM");
  EXPECT_EQ(LightOf(material, 0).b, 2);
  ShaderValues::Global().DisableKeyword("WITH_BLOOM");
  EXPECT_EQ(LightOf(material, 0).b, 0);
  // Three sources rank here: the material's value, then the global one, then the default in the
  // text. So red goes from 0.25 to 3 and then to 4.
  ShaderValues::Global().SetFloat("_Strength", 3);
  EXPECT_EQ(LightOf(material, 0).r, 3);
  material.SetFloat("_Strength", 4);
  material.SetFloat("_Unheard", 5);
  EXPECT_EQ(LightOf(material, 0).r, 4) << "the material's own value wins";

  auto grey = Picture::Make(1, 1);
  grey->Set(0, 0, {0.2f, 0.4f, 0.6f, 1});
  material.SetVector("_Parameter", {10, 1, 1, 1});
  const glm::vec4 light = LightOf(material, 14, grey);
  EXPECT_NEAR(light.r, 2, 0.01) << "brighter than white";
  EXPECT_NEAR(light.b, 0.6, 0.001);
}

TEST(Shader, AFaultIsNamedWithFileAndLineAndAPlainOneTakesItsPlace) {
  std::string log;
  AddLogReader([&log](LogLevel, std::string_view line) { log += std::string(line) + "\n"; });
  Window::Open(true);
  const Material material(
      MakeShader("#include \"corner.glsl\"\n#ifndef VERTEX_STAGE\nout vec4 outColor;\n"
                 "void main() { outColor = nonsense; }\n#endif\n#pragma draw blend=loud\n"));
  EXPECT_NE(log.find("effect.glsl:6: blend can't be \"loud\""), log.npos) << log;
  const auto target = RenderTexture::Temporary(4, 4);
  Drawing::FullScreen(nullptr, target, material);
  EXPECT_NE(log.find("effect.glsl:4"), log.npos) << log;
}

}  // namespace

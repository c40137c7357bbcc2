#pragma once
#include <functional>
#include <map>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

/// How one pass is drawn.
struct ShaderPass {
  enum class Blend { Off, Alpha, Add, Premultiplied, Multiply };
  enum class Cull { Back, Front, Off };

  int number = 0;
  std::string role = "main";  // main, outline, shadow: cameras pick the passes of a surface by these words
  Blend blend = Blend::Off;
  Cull cull = Cull::Back;
  bool testsDepth = true;
  bool writesDepth = true;
  float depthSlope = 0;  // polygon offset
  float depthShift = 0;
  std::vector<size_t> keywordGroups;  // those of ShaderText::keywords that its text knows
  std::string text;                   // without the lines that describe it, and with all parts included
};

/// A shader file, taken apart. Besides GLSL for OpenGL ES 3 it holds lines like these:
///
///     #include "lighting.glsl"           that file of the same folder stands here; "../" goes up
///     #pragma keywords NO_DOF WITH_DOF   one of these is defined: the last one that is switched on, else the first
///     #pragma keywords WITH_BLOOM        defined while it is switched on
///     #pragma value _Shininess 0.5       for materials that don't set it; textures: black, white, grey, flat
///     #pragma order 2000                 lower ones are drawn first; from 2500 on from back to front
///     #pragma pass 14 blur_across        all from here to the next pass belongs to pass 14 alone
///     #pragma draw blend=add cull=off depth=test offset=1.5,2 role=outline
///
/// What stands before the first pass belongs to all passes; a file without any has one, number 0. The text is compiled
/// twice, once with VERTEX_STAGE defined. `depth` is on, test (without writing), write (without testing) or off.
struct ShaderText {
  using Read = std::function<std::optional<std::string>(std::string_view name)>;
  /// Faults are logged with file and line; the rest of the file holds.
  static ShaderText Parse(std::string_view name, std::string_view text, const Read& read);

  std::string name;
  std::vector<ShaderPass> passes;
  std::vector<std::vector<std::string>> keywords;
  std::map<std::string, std::string, std::less<>> values;
  std::vector<std::string> files;  // by their number in #line
  int order = 2000;
};

/// Takes the place of a shader that is missing or does not compile: shapes stand, in a colour that nobody overlooks.
extern const std::string_view kPlainShader;

#include "engine/render/shader_program.h"

#include <GLES3/gl3.h>

#include <charconv>
#include <glm/gtc/type_ptr.hpp>

#include "engine/core/log.h"
#include "engine/render/cube_map.h"
#include "engine/render/gpu_garbage.h"
#include "engine/render/picture.h"
#include "engine/render/render_texture.h"

namespace {

constexpr std::string_view kHead =
    "#version 300 es\nprecision highp float;\nprecision highp int;\nprecision highp sampler2DShadow;\n";

/// "0:17(5): error: ..." names the file by its number in the shader's list.
std::string WithFileNames(const ShaderText& shader, std::string_view log) {
  std::string named;
  std::istringstream lines{std::string(log)};
  for (std::string line; std::getline(lines, line);) {
    size_t number = 0;
    const size_t start = std::min(line.find_first_of("0123456789"), line.size());
    const auto [end, fault] = std::from_chars(line.data() + start, line.data() + line.size(), number);
    if (fault == std::errc() && end != line.data() + line.size() && *end == ':' && number < shader.files.size()) {
      line = line.substr(0, start) + shader.files[number] + line.substr(static_cast<size_t>(end - line.data()));
    }
    if (line.find_first_not_of(" \t\0") != line.npos) named += "\n  " + line;
  }
  return named;
}

unsigned CompileStage(GLenum stage, const std::string& text, std::string& log) {
  const unsigned shader = glCreateShader(stage);
  const char* start = text.c_str();
  glShaderSource(shader, 1, &start, nullptr);
  glCompileShader(shader);
  int good = 0;
  glGetShaderiv(shader, GL_COMPILE_STATUS, &good);
  if (good) return shader;
  std::array<char, 4096> message{};
  glGetShaderInfoLog(shader, message.size(), nullptr, message.data());
  log += message.data();
  glDeleteShader(shader);
  return 0;
}

std::shared_ptr<Texture> MissingTexture(unsigned type, std::string_view color) {
  static const auto picture = [](const Color& color) {
    auto made = Picture::Make(1, 1);
    made->Set(0, 0, color);
    return made;
  };
  static const std::map<std::string_view, std::shared_ptr<Texture>> pictures{{"black", picture({0, 0, 0, 1})},
                                                                             {"white", picture({1, 1, 1, 1})},
                                                                             {"grey", picture({0.5f, 0.5f, 0.5f, 1})},
                                                                             {"flat", picture({0.5f, 0.5f, 1, 1})}};
  static const std::shared_ptr<Texture> cube =
      CubeMap::Make(1, 1, [](const glm::vec3&, int) { return glm::vec3(0.2f); });
  static const std::shared_ptr<Texture> lit = [] {
    auto shadow = RenderTexture::Make({1, 1, 24, RenderTexture::Format::Shadow});
    shadow->Clear({});  // to the farthest depth: nothing lies before it
    return shadow;
  }();
  if (type == GL_SAMPLER_CUBE) return cube;
  if (type == GL_SAMPLER_2D_SHADOW) return lit;
  const auto found = pictures.find(color);
  return found == pictures.end() ? pictures.at("black") : found->second;
}

bool IsSampler(unsigned type) {
  return type == GL_SAMPLER_2D || type == GL_SAMPLER_CUBE || type == GL_SAMPLER_2D_SHADOW;
}

/// What a material has that does not say: from the shader's "#pragma value", else 0.
ShaderValues::Value ValueOtherwise(const ShaderText& shader, const std::string& name, unsigned type) {
  const auto found = shader.values.find(name);
  const std::string text = found == shader.values.end() ? std::string() : found->second;
  if (IsSampler(type)) return MissingTexture(type, text);
  if (text.empty() && name.ends_with("Place")) return glm::vec4(1, 1, 0, 0);  // a texture's scale and offset
  if (text.starts_with('#')) {
    Color color;
    if (!Color::Parse(text, color)) LogError("{}: {} is no colour for {}", shader.name, text, name);
    return color;
  }
  glm::vec4 numbers(0);
  std::istringstream in(text);
  for (int i = 0; i < 4 && in >> numbers[i]; ++i) {
  }
  return numbers;
}

}  // namespace

ShaderProgram::ShaderProgram(const ShaderText& shader, const ShaderPass& pass, const std::string& defines) {
  if (!Compile(shader, pass.text, defines)) Compile(shader, std::string(kPlainShader), {});
  FindUniforms(shader);
}

ShaderProgram::~ShaderProgram() { GpuGarbage::Add(GpuGarbage::Kind::Program, m_program); }

bool ShaderProgram::Compile(const ShaderText& shader, const std::string& text, const std::string& defines) {
  std::string log;
  const std::string head = std::string(kHead) + defines;
  const unsigned vertex = CompileStage(GL_VERTEX_SHADER, head + "#define VERTEX_STAGE\n" + text, log);
  const unsigned fragment = CompileStage(GL_FRAGMENT_SHADER, head + text, log);
  int good = 0;
  if (vertex && fragment) {
    m_program = glCreateProgram();
    glAttachShader(m_program, vertex);
    glAttachShader(m_program, fragment);
    glLinkProgram(m_program);
    glGetProgramiv(m_program, GL_LINK_STATUS, &good);
    if (!good) {
      std::array<char, 4096> message{};
      glGetProgramInfoLog(m_program, message.size(), nullptr, message.data());
      log += message.data();
      glDeleteProgram(m_program);
      m_program = 0;
    }
  }
  glDeleteShader(vertex);
  glDeleteShader(fragment);
  if (!good)
    LogError("the shader {} does not compile, so a plain one is used:{}", shader.name, WithFileNames(shader, log));
  return good;
}

void ShaderProgram::FindUniforms(const ShaderText& shader) {
  int count = 0;
  glGetProgramiv(m_program, GL_ACTIVE_UNIFORMS, &count);
  int units = 0;
  glUseProgram(m_program);
  for (int i = 0; i < count; ++i) {
    std::array<char, 256> text{};
    int size = 0;
    GLenum type = 0;
    glGetActiveUniform(m_program, static_cast<GLuint>(i), text.size(), nullptr, &size, &type, text.data());
    std::string name = text.data();
    const int location = glGetUniformLocation(m_program, name.c_str());
    if (location < 0) continue;
    name = name.substr(0, name.find('['));
    if (name == "uWorldFromObject") {
      m_worldFromObject = location;
      continue;
    }
    const int unit = IsSampler(type) ? units++ : -1;
    if (unit >= 0) glUniform1i(location, unit);
    m_uniforms.push_back({location, ShaderName(name).Number(), type, size, unit, ValueOtherwise(shader, name, type)});
  }
}

void ShaderProgram::Use(const ShaderValues& material, const ShaderValues* own, const glm::mat4& worldFromObject) {
  glUseProgram(m_program);
  if (m_worldFromObject >= 0) glUniformMatrix4fv(m_worldFromObject, 1, GL_FALSE, glm::value_ptr(worldFromObject));
  const ShaderValues& global = ShaderValues::Global();
  const std::array<uint64_t, 3> versions{material.Version(), own ? own->Version() : 0, global.Version()};
  const bool isSame = versions == m_versions;
  m_versions = versions;
  for (const Uniform& uniform : m_uniforms) {
    if (isSame && uniform.unit < 0) continue;  // textures are bound for all programs together
    const ShaderValues::Value* value = own ? own->Find(uniform.name) : nullptr;
    if (!value) value = material.Find(uniform.name);
    if (!value) value = global.Find(uniform.name);
    Set(uniform, value ? *value : uniform.otherwise);
  }
}

void ShaderProgram::Set(const Uniform& uniform, const ShaderValues::Value& value) const {
  if (uniform.unit >= 0) {
    const auto* held = std::get_if<std::shared_ptr<Texture>>(&value);
    const bool fits = held && *held && (*held)->IsCube() == (uniform.type == GL_SAMPLER_CUBE);
    const auto& texture = fits ? *held : std::get<std::shared_ptr<Texture>>(uniform.otherwise);
    glActiveTexture(GL_TEXTURE0 + static_cast<GLenum>(uniform.unit));
    texture->Upload();
    return;
  }
  if (uniform.type == GL_FLOAT_MAT4) {
    const auto* matrix = std::get_if<glm::mat4>(&value);
    const glm::mat4 none(0);
    glUniformMatrix4fv(uniform.location, 1, GL_FALSE, glm::value_ptr(matrix ? *matrix : none));
    return;
  }
  std::vector<glm::vec4> several;
  glm::vec4 one(0);
  std::span<const glm::vec4> vectors(&one, 1);
  if (const auto* number = std::get_if<float>(&value)) {
    one = glm::vec4(*number);
  } else if (const auto* vector = std::get_if<glm::vec4>(&value)) {
    one = *vector;
  } else if (const auto* color = std::get_if<Color>(&value)) {
    one = color->Light();
  } else if (const auto* list = std::get_if<std::vector<glm::vec4>>(&value)) {
    vectors = *list;
  }
  const int count = std::min(uniform.count, static_cast<int>(vectors.size()));
  if (!count) return;
  // The parts that a smaller vector takes, one after the other.
  std::array<float, 256> parts;
  const auto pack = [&](int size) {
    int at = 0;
    for (int i = 0; i < count && at + size <= static_cast<int>(parts.size()); ++i) {
      for (int part = 0; part < size; ++part) parts[static_cast<size_t>(at++)] = vectors[static_cast<size_t>(i)][part];
    }
    return parts.data();
  };
  switch (uniform.type) {
    case GL_FLOAT:
      glUniform1fv(uniform.location, count, pack(1));
      break;
    case GL_FLOAT_VEC2:
      glUniform2fv(uniform.location, count, pack(2));
      break;
    case GL_FLOAT_VEC3:
      glUniform3fv(uniform.location, count, pack(3));
      break;
    case GL_FLOAT_VEC4:
      glUniform4fv(uniform.location, count, glm::value_ptr(vectors[0]));
      break;
    case GL_INT:
    case GL_BOOL:
      glUniform1i(uniform.location, static_cast<int>(std::lround(vectors[0].x)));
      break;
    default:
      break;
  }
}

#include "engine/render/shader.h"

#include "engine/content/content_files.h"
#include "engine/render/shader_program.h"

namespace {

const RegisterAsset<Shader> s_shaders({".glsl"}, [](const AssetFile& file) {
  const std::string folder = file.path.substr(0, file.path.find_last_of('/') + 1);
  const auto read = [&](std::string_view name) {
    return ContentFiles::Read(std::filesystem::path(folder + std::string(name)).lexically_normal().string());
  };
  return std::make_shared<Shader>(ShaderText::Parse(file.path.substr(folder.size()), file.Text(), read));
});

}  // namespace

Shader::Shader(ShaderText text) : m_text(std::move(text)) {}
Shader::~Shader() = default;

std::shared_ptr<Shader> Shader::Find(std::string_view name) {
  return LoadAsset<Shader>("shaders/" + std::string(name));
}

const ShaderPass* Shader::PassOfNumber(int number) const {
  for (const ShaderPass& pass : m_text.passes) {
    if (pass.number == number) return &pass;
  }
  return nullptr;
}

const ShaderPass* Shader::PassOfRole(std::string_view role) const {
  for (const ShaderPass& pass : m_text.passes) {
    if (pass.role == role) return &pass;
  }
  return nullptr;
}

ShaderProgram& Shader::Program(const ShaderPass& pass, const ShaderValues& values) const {
  std::vector<int> variant{pass.number};
  for (size_t index : pass.keywordGroups) {
    const auto& group = m_text.keywords[index];
    int choice = group.size() > 1 ? 0 : -1;
    for (size_t i = 0; i < group.size(); ++i) {
      if (values.IsKeywordOn(group[i]) || ShaderValues::Global().IsKeywordOn(group[i])) choice = static_cast<int>(i);
    }
    variant.push_back(choice);
  }
  auto& program = m_programs[variant];
  if (!program) {
    std::string defines;
    for (size_t i = 1; i < variant.size(); ++i) {
      const auto& group = m_text.keywords[pass.keywordGroups[i - 1]];
      if (variant[i] >= 0) defines += "#define " + group[static_cast<size_t>(variant[i])] + "\n";
    }
    program = std::make_unique<ShaderProgram>(m_text, pass, defines);
  }
  return *program;
}

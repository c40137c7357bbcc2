/*
 * Reads material files and keeps the scale and offset of a texture as one more vector among a
 * material's values. A parser makes the material at the shader line and then passes the following
 * lines to a setter that picks the kind of value by its form. A line that can't be used is logged
 * and the reading goes on; only a value before the shader line makes the file fail.
 */
#include "engine/render/material.h"

#include "engine/core/log.h"
#include "engine/render/cube_map.h"
#include "engine/render/picture.h"

namespace {

std::shared_ptr<Shader> ShaderOrPlain(std::string_view name) {
  if (auto shader = Shader::Find(name)) return shader;
  LogError("there is no shader {}, so a plain one is used", name);
  // Built at the first miss and shared by all later ones.
  static const auto plain = std::make_shared<Shader>(ShaderText::Parse("plain", kPlainShader, {}));
  return plain;
}

/// One line of a material's file: a name and what it is set to.
class MaterialFile {
 public:
  explicit MaterialFile(const AssetFile& file) {
    std::istringstream lines(file.Text());
    int number = 0;
    for (std::string line; std::getline(lines, line);) {
      ++number;
      std::istringstream words(line);
      std::string name;
      // Blank lines and comments are skipped after counting, so the numbers in messages fit the
      // file.
      if (!(words >> name) || name.starts_with("//")) continue;
      std::string rest;
      std::getline(words >> std::ws, rest);
      while (rest.ends_with(' ')) rest.pop_back();
      if (name == "shader") {
        // A further shader line starts a new material and drops the values set so far.
        m_material = std::make_shared<Material>(ShaderOrPlain(rest));
      } else if (!m_material) {
        throw std::runtime_error("must begin with a line like \"shader robot_surface\"");
      } else if (!Set(name, rest)) {
        LogError("{}:{}: {} can't be \"{}\"", file.path, number, name, rest);
      }
    }
  }
  // Null if the file had nothing but blank lines and comments.
  std::shared_ptr<Material> Take() { return std::move(m_material); }

 private:
  // The order of the tests matters: the two reserved names come first, then colours by their '#',
  // then numbers, and what is left is taken for the path of a texture.
  bool Set(const std::string& name, const std::string& value) {
    std::istringstream words(value);
    if (name == "keywords") {
      for (std::string keyword; words >> keyword;) m_material->EnableKeyword(keyword);
      return true;
    }
    if (name == "order") {
      int order = 0;
      words >> order;
      m_material->SetOrder(order);
      // 0 counts as a failure, because Material::Order takes it as "use the shader's order"; text
      // that is no number also gives 0.
      return order != 0;
    }
    if (value.starts_with('#')) {
      Color color;
      const bool good = Color::Parse(value, color);
      if (good) m_material->SetColor(name, color);
      return good;
    }
    glm::vec4 numbers(0);
    int count = 0;
    while (count < 4 && words >> numbers[count]) ++count;
    if (count == 0) return SetTexture(name, value);
    if (count == 1) {
      m_material->SetFloat(name, numbers.x);
    } else {
      m_material->SetVector(name, numbers);
    }
    // Fails if anything follows the numbers. "1 2" gives (1, 2, 0, 0) and reaches the end; "1 2 3
    // 4 5" stores the first four and is still reported.
    return words.eof();
  }

  bool SetTexture(const std::string& name, const std::string& value) {
    std::istringstream words(value);
    std::string path, setting;
    words >> path;
    std::shared_ptr<Texture> texture = LoadAsset<Picture>(path);
    if (!texture) texture = LoadAsset<CubeMap>(path);
    if (!texture) return false;
    m_material->SetTexture(name, texture);
    // Repeat and mipmaps are set on the texture itself and so hold for whoever else uses that
    // object; scale and offset belong to this material alone.
    while (words >> setting) {
      glm::vec2 pair(0);
      if (setting == "repeat") {
        texture->SetWrap(Texture::Wrap::Repeat);
      } else if (setting == "mipmaps") {
        texture->SetFilter(Texture::Filter::Mipmaps);
      } else if (setting == "scale" && words >> pair.x >> pair.y) {
        m_material->SetTextureScale(name, pair);
      } else if (setting == "offset" && words >> pair.x >> pair.y) {
        m_material->SetTextureOffset(name, pair);
      } else {
        return false;
      }
    }
    return true;
  }

  std::shared_ptr<Material> m_material;
};

const RegisterAsset<Material> s_materials({".material"},
                                          [](const AssetFile& file) { return MaterialFile(file).Take(); });

// Scale and offset of _MainTex reach its shader as _MainTexPlace.
ShaderName PlaceOf(std::string_view texture) { return std::string(texture) + "Place"; }

glm::vec4 PlaceIn(const Material& material, std::string_view texture) {
  const ShaderName name = PlaceOf(texture);
  // Scale 1 and offset 0 stand for a texture that was never moved.
  return material.Has(name) ? material.GetVector(name) : glm::vec4(1, 1, 0, 0);
}

}  // namespace

Material::Material(std::shared_ptr<Shader> shader, std::string materialName) : m_shader(std::move(shader)) {
  name = std::move(materialName);
  // Order() reads the shader without a test, so it may not stay null.
  if (!m_shader) m_shader = ShaderOrPlain("");
}

std::shared_ptr<Material> Material::Make(std::string_view shaderName) {
  // The material bears the name asked for even when the plain shader is used.
  return std::make_shared<Material>(ShaderOrPlain(shaderName), std::string(shaderName));
}

void Material::SetTextureOffset(std::string_view texture, const glm::vec2& offset) {
  const glm::vec4 place = PlaceIn(*this, texture);
  // Scale and offset share a vector, so the other half is read first and written back: after scale
  // 2 2, an offset of 0 0.5 gives (2, 2, 0, 0.5).
  SetVector(PlaceOf(texture), {place.x, place.y, offset.x, offset.y});
}
glm::vec2 Material::TextureOffset(std::string_view texture) const {
  const glm::vec4 place = PlaceIn(*this, texture);
  return {place.z, place.w};
}
void Material::SetTextureScale(std::string_view texture, const glm::vec2& scale) {
  const glm::vec4 place = PlaceIn(*this, texture);
  SetVector(PlaceOf(texture), {scale.x, scale.y, place.z, place.w});
}

#pragma once
#include <glm/mat4x4.hpp>
#include <glm/vec4.hpp>
#include <memory>
#include <set>
#include <span>
#include <string>
#include <string_view>
#include <unordered_map>
#include <variant>
#include <vector>

#include "engine/render/color.h"
#include "engine/render/texture.h"

/// The name of a value that shaders read ("_Color"), looked up once. Texts turn into it by themselves; code that runs
/// often keeps it: `static const ShaderName kShininess("_Shininess");`.
class ShaderName {
 public:
  ShaderName(std::string_view name);
  ShaderName(const char* name) : ShaderName(std::string_view(name)) {}
  ShaderName(const std::string& name) : ShaderName(std::string_view(name)) {}
  int Number() const { return m_number; }
  const std::string& Text() const;

 private:
  int m_number;
};

/// Named values and keywords for shaders. Every material has them; `ShaderValues::Global()` holds for all materials
/// that don't set the value themselves. A name that the shader lacks is ignored.
class ShaderValues {
 public:
  static ShaderValues& Global();

  void SetFloat(const ShaderName& name, float value);
  void SetVector(const ShaderName& name, const glm::vec4& value);
  /// Colours are given as on the screen and reach the shader as light.
  void SetColor(const ShaderName& name, const Color& color);
  void SetMatrix(const ShaderName& name, const glm::mat4& matrix);
  void SetVectors(const ShaderName& name, std::span<const glm::vec4> values);
  void SetTexture(const ShaderName& name, std::shared_ptr<Texture> texture);
  void Remove(const ShaderName& name);

  // 0, black or nothing if it is not set here.
  float GetFloat(const ShaderName& name) const;
  glm::vec4 GetVector(const ShaderName& name) const;
  Color GetColor(const ShaderName& name) const;
  std::shared_ptr<Texture> GetTexture(const ShaderName& name) const;
  bool Has(const ShaderName& name) const { return m_values.contains(name.Number()); }

  /// In a pair like "WITH_DOF" and "NO_DOF" the first wins when both are on.
  void EnableKeyword(std::string_view keyword) { SetKeyword(keyword, true); }
  void DisableKeyword(std::string_view keyword) { SetKeyword(keyword, false); }
  void SetKeyword(std::string_view keyword, bool on);
  /// One of such a pair, and not the other.
  void Choose(std::string_view keyword, std::string_view opposite, bool on) {
    SetKeyword(keyword, on);
    SetKeyword(opposite, !on);
  }
  bool IsKeywordOn(std::string_view keyword) const { return m_keywords.contains(keyword); }

  // ---- For the renderer ----
  using Value = std::variant<float, glm::vec4, Color, glm::mat4, std::vector<glm::vec4>, std::shared_ptr<Texture>>;
  const Value* Find(int name) const {
    const auto found = m_values.find(name);
    return found == m_values.end() ? nullptr : &found->second;
  }
  /// Another number after each change, and never the same for two sets of values.
  uint64_t Version() const { return m_version; }

 private:
  void Set(const ShaderName& name, Value value);
  void Changed();

  std::unordered_map<int, Value> m_values;
  std::set<std::string, std::less<>> m_keywords;
  uint64_t m_version = 0;
};

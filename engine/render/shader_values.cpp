/*
 * Keeps named shader values and keywords, and the numbers that stand for names. A ShaderName looks
 * up its text once in a process-wide table; from then on values are found by number. Each change
 * gives the set a new version, so a reader can compare one number to learn whether it has to fetch
 * the values again.
 */
#include "engine/render/shader_values.h"

namespace {

struct Names {
  std::mutex mutex;  // materials load on worker threads
  std::unordered_map<std::string, int> numbers;
  // A deque, since Text() hands out references that must hold while other names are added.
  std::deque<std::string> texts;
};
Names& AllNames() {
  // Never destroyed, so names can still be looked up while other statics are torn down.
  static auto* names = new Names;
  return *names;
}

}  // namespace

ShaderName::ShaderName(std::string_view name) {
  Names& names = AllNames();
  std::lock_guard lock(names.mutex);
  // The number is the name's place in `texts`: the third new name gets 2.
  const auto [known, isNew] = names.numbers.try_emplace(std::string(name), static_cast<int>(names.texts.size()));
  if (isNew) names.texts.push_back(known->first);
  m_number = known->second;
}

const std::string& ShaderName::Text() const {
  Names& names = AllNames();
  std::lock_guard lock(names.mutex);
  return names.texts[static_cast<size_t>(m_number)];
}

ShaderValues& ShaderValues::Global() {
  static auto* values = new ShaderValues;
  return *values;
}

// One counter serves all sets, so two of them never arrive at the same number by changes of their
// own. It hands out 1 first; 0 stays for sets that never changed.
void ShaderValues::Changed() {
  static std::atomic<uint64_t> last = 0;
  m_version = ++last;
}

// Counts as a change even if the value is equal.
void ShaderValues::Set(const ShaderName& name, Value value) {
  m_values.insert_or_assign(name.Number(), std::move(value));
  Changed();
}

void ShaderValues::SetFloat(const ShaderName& name, float value) { Set(name, value); }
void ShaderValues::SetVector(const ShaderName& name, const glm::vec4& value) { Set(name, value); }
void ShaderValues::SetColor(const ShaderName& name, const Color& color) { Set(name, color); }
void ShaderValues::SetMatrix(const ShaderName& name, const glm::mat4& matrix) { Set(name, matrix); }
void ShaderValues::SetVectors(const ShaderName& name, std::span<const glm::vec4> values) {
  Set(name, std::vector<glm::vec4>(values.begin(), values.end()));
}
void ShaderValues::SetTexture(const ShaderName& name, std::shared_ptr<Texture> texture) {
  Set(name, std::move(texture));
}

void ShaderValues::Remove(const ShaderName& name) {
  if (m_values.erase(name.Number())) Changed();
}

float ShaderValues::GetFloat(const ShaderName& name) const {
  const Value* value = Find(name.Number());
  const float* number = value ? std::get_if<float>(value) : nullptr;
  return number ? *number : 0;
}

// A colour comes back as its numbers; a value of another type, even a float, gives 0.
glm::vec4 ShaderValues::GetVector(const ShaderName& name) const {
  const Value* value = Find(name.Number());
  if (!value) return glm::vec4(0);
  if (const auto* color = std::get_if<Color>(value)) return color->Numbers();
  const auto* vector = std::get_if<glm::vec4>(value);
  return vector ? *vector : glm::vec4(0);
}

Color ShaderValues::GetColor(const ShaderName& name) const {
  const glm::vec4 parts = GetVector(name);
  return {parts.r, parts.g, parts.b, parts.a};
}

std::shared_ptr<Texture> ShaderValues::GetTexture(const ShaderName& name) const {
  const Value* value = Find(name.Number());
  const auto* texture = value ? std::get_if<std::shared_ptr<Texture>>(value) : nullptr;
  return texture ? *texture : nullptr;
}

void ShaderValues::SetKeyword(std::string_view keyword, bool on) {
  if (IsKeywordOn(keyword) == on) return;
  if (on) {
    m_keywords.emplace(keyword);
  } else {
    m_keywords.erase(m_keywords.find(keyword));
  }
  Changed();
}

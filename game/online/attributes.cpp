#include "game/online/attributes.h"

#include <strings.h>

#include <cmath>

namespace QV_Async {

bool Attributes::Parse(const MemberType& type, void* value, const std::string& text) {
  if (type.kind == MemberType::Kind::Bool) {
    const bool isTrue = strcasecmp(text.c_str(), "true") == 0;
    type.SetInt(value, isTrue);
    return isTrue || strcasecmp(text.c_str(), "false") == 0;
  }
  if (!SetFromText(type, value, text)) return false;
  if (type.kind == MemberType::Kind::Enum) return !type.Names()->Name(static_cast<int>(type.Int(value))).empty();
  return type.kind != MemberType::Kind::Float || std::isfinite(type.Float(value));
}

void Attributes::TakeDegrees(std::string_view name, double& member) const {
  float read = 0;
  if (const std::string* text = m_all.Find(name); text && (text->empty() || Parse(TypeOf<float>(), &read, *text))) {
    member = read;
  }
}

std::string Attributes::DisplayName(const std::string& userName, QV_AsyncMultiplayer::QV_Username_Type uType,
                                    const std::string& firstName, const std::string& lastName,
                                    const std::string& email) const {
  using Setting = QV_ServerLayer::DisplayName;
  Setting setting = firstName.empty() ? Setting::Default : Setting::FirstName;
  if (const std::string* chosen = m_all.Find("display_name"); chosen && !chosen->empty()) Take("display_name", setting);
  return QV_AsyncMultiplayer::GetName(setting, userName, uType, firstName, lastName, email);
}

OrderedMap<std::string> TextsIn(const JsonValue::Map& values) {
  OrderedMap<std::string> texts;
  for (const auto& [key, value] : values) {
    if (!value.IsNull()) texts[key] = value.AsText() ? *value.AsText() : value.ToJson(false);
  }
  return texts;
}

}  // namespace QV_Async

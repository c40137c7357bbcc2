#include "game/backend/framework/reply.h"

#include <fmt/core.h>

namespace Fenwright {

template <class T>
const T& Reply::Expect(const T* value, const char* kind) const {
  if (!value) throw BadReply(fmt::format("\"{}\" is not {}", m_name, kind));
  return *value;
}

Reply Reply::operator[](std::string_view key) const {
  const JsonValue* member = Map().Find(key);
  if (!member) throw BadReply(fmt::format("\"{}\" has no \"{}\"", m_name, key));
  return {*member, key};
}

std::optional<Reply> Reply::Find(std::string_view key) const {
  const JsonValue* member = Map().Find(key);
  return member && !member->IsNull() ? std::optional(Reply(*member, key)) : std::nullopt;
}

const std::string& Reply::Text() const { return Expect(m_value->AsText(), "a text"); }
int64_t Reply::Int() const { return Expect(m_value->AsInt(), "a whole number"); }
bool Reply::Bool() const { return Expect(m_value->AsBool(), "true or false"); }
const JsonValue::Map& Reply::Map() const { return Expect(m_value->AsMap(), "an object"); }

double Reply::Number() const {
  if (const int64_t* whole = m_value->AsInt()) return static_cast<double>(*whole);
  return Expect(m_value->AsDouble(), "a number");
}

DateTime Reply::UtcTime() const {
  // Read in one go it would become local time, in which an hour of each autumn comes twice.
  const std::string_view text = Text();
  const size_t zoneAt = std::min(text.rfind(' '), text.size());
  const auto time = DateTime::Parse(text.substr(0, zoneAt), "yyyy-MM-dd HH:mm:ss");
  const std::string_view zone = text.substr(std::min(zoneAt + 1, text.size()));
  const bool isEast = zone.starts_with('+'), hasSign = isEast || zone.starts_with('-');
  const auto offset = hasSign ? DateTime::Parse(zone.substr(1), "HH:mm") : std::nullopt;
  if (!time || !offset) throw BadReply(fmt::format("\"{}\" is no date and time: {}", m_name, text));
  return isEast ? *time - offset->TimeOfDay() : *time + offset->TimeOfDay();
}

std::vector<Reply> Reply::List() const {
  std::vector<Reply> elements;
  for (const JsonValue& element : Expect(m_value->AsList(), "a list")) elements.emplace_back(element, m_name);
  return elements;
}

std::string Reply::AnyText() const {
  if (m_value->IsNull()) return {};
  if (const std::string* text = m_value->AsText()) return *text;
  if (const bool* truth = m_value->AsBool()) return *truth ? "True" : "False";
  constexpr bool kMarkWhole = false;
  return m_value->ToJson(kMarkWhole);
}

}  // namespace Fenwright

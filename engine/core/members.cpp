/*
 * Turns described members into text and back, and copies them between records. SetFromText and
 * ToText first try the type's own text form and then go by its kind, calling themselves for the
 * items of lists and optionals. CopyMembers collects the member addresses of both records and
 * pairs them; CopyValue copies one pair and comes back to CopyMembers for a record within a
 * record. Values are passed as plain addresses, so a MemberType must belong to the value it is
 * used with.
 */
#include "engine/core/members.h"

#include <fmt/core.h>

#include <charconv>
#include <cstring>
#include <functional>

#include "engine/core/angles.h"

namespace {

// Cuts the next word off the front of `text`; an empty word means the end. From "1, 2" it returns
// "1" and leaves ", 2". Separators in a row count as one, so "1,,2" has two words.
std::string_view NextWord(std::string_view& text) {
  const char* separators = " ,\t\r\n";
  // The search gives npos when only separators are left, and remove_prefix must not go past the
  // end.
  text.remove_prefix(std::min(text.find_first_not_of(separators), text.size()));
  std::string_view word = text.substr(0, text.find_first_of(separators));
  text.remove_prefix(word.size());
  return word;
}

template <class Number>
bool Parse(std::string_view word, Number& number) {
  auto result = std::from_chars(word.data(), word.data() + word.size(), number);
  // The whole word has to be a number: in "12px" reading stops at the p, so it fails. An empty
  // word fails too, as does a number too large for the type.
  return result.ec == std::errc() && result.ptr == word.data() + word.size();
}

bool ParseNumbers(std::string_view text, std::span<float> numbers) {
  // Numbers land here first, so text that fails leaves the caller's values as they were.
  float read[8] = {};
  if (numbers.size() > std::size(read)) return false;
  size_t count = 0;
  for (std::string_view word = NextWord(text); !word.empty(); word = NextWord(text)) {
    if (count == numbers.size() || !Parse(word, read[count])) return false;
    ++count;
  }
  if (count != numbers.size() && count != 1) return false;
  for (size_t i = 0; i < numbers.size(); ++i) numbers[i] = read[count == 1 ? 0 : i];  // "2" means "2 2 2"
  return true;
}

}  // namespace

std::string MemberTypeOf<glm::quat>::Text(const void* value) const {
  const glm::vec3 angles = ToAngles(*static_cast<const glm::quat*>(value));
  return fmt::format("{} {} {}", angles.x, angles.y, angles.z);
}

// Takes three angles, or one for all three. Four numbers fail here, and SetFromText then reads
// them as the quaternion's own four floats.
bool MemberTypeOf<glm::quat>::SetText(void* value, std::string_view text) const {
  glm::vec3 angles(0);
  if (!ParseNumbers(text, {&angles[0], 3})) return false;
  *static_cast<glm::quat*>(value) = FromAngles(angles);
  return true;
}

bool SetFromText(const MemberType& type, void* value, std::string_view text) {
  if (type.SetText(value, text)) return true;
  std::string_view rest = text;
  switch (type.kind) {
    case MemberType::Kind::Bool: {
      const std::string_view word = NextWord(rest);
      const bool isTrue = word == "true" || word == "1";
      if (!isTrue && word != "false" && word != "0") return false;
      type.SetInt(value, isTrue);
      return true;
    }
    case MemberType::Kind::Int: {
      int64_t number = 0;
      if (!Parse(NextWord(rest), number)) return false;
      type.SetInt(value, number);
      return true;
    }
    case MemberType::Kind::Enum: {
      const std::string_view word = NextWord(rest);
      int number = 0;
      // A number is taken as well, since ToText writes one for a value without a name.
      if (auto known = type.Names()->ValueIgnoringCase(word)) {
        number = *known;
      } else if (!Parse(word, number)) {
        return false;
      }
      type.SetInt(value, number);
      return true;
    }
    case MemberType::Kind::Float: {
      double number = 0;
      if (!Parse(NextWord(rest), number)) return false;
      type.SetFloat(value, number);
      return true;
    }
    case MemberType::Kind::Numbers:
      return ParseNumbers(text, type.Numbers(value));
    case MemberType::Kind::List: {
      type.Clear(value);
      // Each word becomes an item. A bad word ends the reading with the items before it already in
      // the list.
      for (std::string_view word = NextWord(rest); !word.empty(); word = NextWord(rest)) {
        if (!SetFromText(*type.Item(), type.Append(value, {}), word)) return false;
      }
      return true;
    }
    case MemberType::Kind::Optional:
      type.Clear(value);
      return SetFromText(*type.Item(), type.Append(value, {}), text);
    default:
      return false;
  }
}

std::string ToText(const MemberType& type, const void* value) {
  if (std::string text = type.Text(value); !text.empty()) return text;
  void* changeable = const_cast<void*>(value);  // the item functions serve reading and writing
  switch (type.kind) {
    case MemberType::Kind::Bool:
      return type.Int(value) ? "true" : "false";
    case MemberType::Kind::Int:
      return std::to_string(type.Int(value));
    case MemberType::Kind::Enum: {
      std::string_view name = type.Names()->Name(static_cast<int>(type.Int(value)));
      return name.empty() ? std::to_string(type.Int(value)) : std::string(name);
    }
    case MemberType::Kind::Float:
      // Printed as a double, 0.1f would come out as 0.10000000149011612.
      return type.IsSingle() ? fmt::format("{}", static_cast<float>(type.Float(value)))
                             : fmt::format("{}", type.Float(value));
    case MemberType::Kind::Numbers: {
      std::string text;
      for (float number : type.Numbers(changeable)) text += fmt::format("{}{}", text.empty() ? "" : " ", number);
      return text;
    }
    case MemberType::Kind::List:
    case MemberType::Kind::Optional: {
      std::string text;
      type.VisitItems(changeable, [&](const std::string&, void* item) {
        text += (text.empty() ? "" : " ") + ToText(*type.Item(), item);
      });
      return text;
    }
    default:
      return {};
  }
}

namespace {

void CopyValue(const MemberType& type, void* source, void* copy, const ReferenceMap& mapped) {
  if (type.CopyWhole(source, copy)) return;
  switch (type.kind) {
    case MemberType::Kind::Bool:
    case MemberType::Kind::Int:
    case MemberType::Kind::Enum:
      type.SetInt(copy, type.Int(source));
      break;
    case MemberType::Kind::Float:
      type.SetFloat(copy, type.Float(source));
      break;
    case MemberType::Kind::Text:
      type.SetText(copy, type.Text(source));
      break;
    case MemberType::Kind::Numbers: {
      auto from = type.Numbers(source);
      // Rotations come this way too, so their four floats are copied exactly and not by way of
      // angles.
      std::memcpy(type.Numbers(copy).data(), from.data(), from.size_bytes());
      break;
    }
    case MemberType::Kind::Reference: {
      Target* target = type.Reference(source);
      auto known = mapped.find(target);
      // A target that is not in the map is kept, so a copied template still refers to the same
      // outside objects.
      type.SetReference(copy, known == mapped.end() ? target : known->second);
      break;
    }
    case MemberType::Kind::List:
    case MemberType::Kind::Map:
    case MemberType::Kind::Optional:
      type.Clear(copy);
      type.VisitItems(source, [&](const std::string& key, void* item) {
        // Each item is filled before the next Append, which may move a list's storage and make
        // older item addresses invalid.
        CopyValue(*type.Item(), item, type.Append(copy, key), mapped);
      });
      break;
    case MemberType::Kind::Record:
      CopyMembers([&](Members& m) { type.Describe(source, m); }, [&](Members& m) { type.Describe(copy, m); }, mapped);
      break;
  }
}

/// Notes the addresses of all members, in their order.
class Collector : public Members {
 public:
  struct Item {
    const MemberType* type;
    void* value;
  };
  std::vector<Item> items;

  // ReadOnly passes the address of a local value, which would be gone by the time CopyMembers uses
  // it.
  bool IsWriting() const override { return true; }  // leaves out values that are worked out
  void Member(std::string_view, const MemberType& type, void* value) override { items.push_back({&type, value}); }
};

}  // namespace

void CopyMembers(const std::function<void(Members&)>& describeSource, const std::function<void(Members&)>& describeCopy,
                 const ReferenceMap& mapped) {
  Collector source, copy;
  describeSource(source);
  describeCopy(copy);
  // Pairs go by position, not by name, so both descriptions must list the same members in the same
  // order.
  for (size_t i = 0; i < source.items.size() && i < copy.items.size(); ++i) {
    CopyValue(*source.items[i].type, source.items[i].value, copy.items[i].value, mapped);
  }
}

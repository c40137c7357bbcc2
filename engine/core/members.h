#pragma once
#include <cstdint>
#include <functional>
#include <glm/gtc/quaternion.hpp>
#include <map>
#include <memory>
#include <optional>
#include <span>
#include <string>
#include <string_view>
#include <vector>

#include "engine/core/enum_names.h"
#include "engine/core/ref.h"

class Members;

/// What the readers of a description need to know of one member's type: its kind, and how to read and write a value
/// of it behind a plain address. There is one instance for each type, see `MemberTypeOf`.
class MemberType {
 public:
  enum class Kind { Bool, Int, Float, Text, Enum, Numbers, Reference, List, Map, Optional, Record };

  explicit MemberType(Kind kind) : kind(kind) {}
  virtual ~MemberType() = default;
  const Kind kind;

  /// Copies a value whose text form does not say everything, like an asset made at run time. False: copy it by its kind.
  virtual bool CopyWhole(const void* /*source*/, void* /*copy*/) const { return false; }

  // Bool, Int and Enum.
  virtual int64_t Int(const void*) const { return 0; }
  virtual void SetInt(void*, int64_t) const {}
  virtual const EnumNames* Names() const { return nullptr; }
  /// Whether SetInt would keep the number whole.
  virtual bool IsInRange(int64_t) const { return true; }
  // Float. Single ones are written with fewer digits.
  virtual double Float(const void*) const { return 0; }
  virtual void SetFloat(void*, double) const {}
  virtual bool IsSingle() const { return false; }
  // Text, and whatever else has a text form of its own (paths of content, "#ff8800"). False: it does not parse.
  virtual std::string Text(const void*) const { return {}; }
  virtual bool SetText(void*, std::string_view) const { return false; }
  // Numbers: vectors, rotations, colours.
  virtual std::span<float> Numbers(void*) const { return {}; }
  // Reference to an object or component. False: the target is of another class.
  virtual Target* Reference(const void*) const { return nullptr; }
  virtual bool SetReference(void*, Target*) const { return false; }
  // List, Map (keys are handled as texts) and Optional (0 or 1 items).
  virtual const MemberType* Item() const { return nullptr; }
  virtual size_t Count(const void*) const { return 0; }
  using ItemVisitor = std::function<void(const std::string& key, void* item)>;
  virtual void VisitItems(void*, const ItemVisitor&) const {}
  /// The new item; nothing for a key that the map can't have.
  virtual void* Append(void*, const std::string& /*key*/) const { return nullptr; }
  virtual void Clear(void*) const {}
  // Record.
  virtual void Describe(void*, Members&) const {}
};

/// The type of T's members; specialise it for a new kind of value.
template <class T>
struct MemberTypeOf;

template <class T>
const MemberType& TypeOf() {
  static const MemberTypeOf<T> type;
  return type;
}

/// Visits the members of a record or component. One description, written once in `Describe(Members&)`, serves scene
/// and layout files, JSON records, copies of templates and debug views:
///
///     void Describe(Members& m) { m("title", m_title)("delay", m_delay); }
class Members {
 public:
  virtual ~Members() = default;
  /// True when values are being put into the members, false when they are only read.
  virtual bool IsWriting() const = 0;
  virtual void Member(std::string_view name, const MemberType& type, void* value) = 0;

  template <class T>
  Members& operator()(std::string_view name, T& value) {
    Member(name, TypeOf<T>(), &value);
    return *this;
  }
  /// A value that is worked out: it can be read, never set.
  template <class Read>
  Members& ReadOnly(std::string_view name, Read read) {
    if (!IsWriting()) {
      auto value = read();
      Member(name, TypeOf<decltype(value)>(), &value);
    }
    return *this;
  }
};

/// A type that describes its members.
template <class T>
concept Described = requires(T& value, Members& members) { value.Describe(members); };

// Text forms of all simple kinds, as scene files and debug views use them. Numbers are separated by blanks or commas.
bool SetFromText(const MemberType& type, void* value, std::string_view text);
std::string ToText(const MemberType& type, const void* value);

/// Copies the described members of one record into another of the same type. References that `mapped` knows are
/// exchanged (a copied template's references point into the copy).
using ReferenceMap = std::map<const Target*, Target*>;
void CopyMembers(const std::function<void(Members&)>& describeSource, const std::function<void(Members&)>& describeCopy,
                 const ReferenceMap& mapped);

// ---- The known types ----

template <>
struct MemberTypeOf<bool> : MemberType {
  MemberTypeOf() : MemberType(Kind::Bool) {}
  int64_t Int(const void* value) const override { return *static_cast<const bool*>(value); }
  void SetInt(void* value, int64_t number) const override { *static_cast<bool*>(value) = number != 0; }
};

template <std::integral T>
struct MemberTypeOf<T> : MemberType {
  MemberTypeOf() : MemberType(Kind::Int) {}
  int64_t Int(const void* value) const override { return static_cast<int64_t>(*static_cast<const T*>(value)); }
  void SetInt(void* value, int64_t number) const override { *static_cast<T*>(value) = static_cast<T>(number); }
  bool IsInRange(int64_t number) const override {
    return static_cast<int64_t>(static_cast<T>(number)) == number && (std::is_signed_v<T> || number >= 0);
  }
};

template <std::floating_point T>
struct MemberTypeOf<T> : MemberType {
  MemberTypeOf() : MemberType(Kind::Float) {}
  double Float(const void* value) const override { return *static_cast<const T*>(value); }
  void SetFloat(void* value, double number) const override { *static_cast<T*>(value) = static_cast<T>(number); }
  bool IsSingle() const override { return sizeof(T) == sizeof(float); }
};

template <>
struct MemberTypeOf<std::string> : MemberType {
  MemberTypeOf() : MemberType(Kind::Text) {}
  std::string Text(const void* value) const override { return *static_cast<const std::string*>(value); }
  bool SetText(void* value, std::string_view text) const override {
    *static_cast<std::string*>(value) = text;
    return true;
  }
};

template <NamedEnum E>
struct MemberTypeOf<E> : MemberType {
  MemberTypeOf() : MemberType(Kind::Enum) {}
  int64_t Int(const void* value) const override { return static_cast<int64_t>(*static_cast<const E*>(value)); }
  void SetInt(void* value, int64_t number) const override { *static_cast<E*>(value) = static_cast<E>(number); }
  const EnumNames* Names() const override { return &NamesOf(E{}); }
};

template <class T, int N>
struct NumbersMemberType : MemberType {
  NumbersMemberType() : MemberType(Kind::Numbers) {}
  std::span<float> Numbers(void* value) const override { return {&(*static_cast<T*>(value))[0], N}; }
};
template <>
struct MemberTypeOf<glm::vec2> : NumbersMemberType<glm::vec2, 2> {};
template <>
struct MemberTypeOf<glm::vec3> : NumbersMemberType<glm::vec3, 3> {};
template <>
struct MemberTypeOf<glm::vec4> : NumbersMemberType<glm::vec4, 4> {};
/// Rotations are written as three angles in degrees, see engine/core/angles.h.
template <>
struct MemberTypeOf<glm::quat> : NumbersMemberType<glm::quat, 4> {
  std::string Text(const void* value) const override;
  bool SetText(void* value, std::string_view text) const override;
};

template <class T>
struct MemberTypeOf<Ref<T>> : MemberType {
  MemberTypeOf() : MemberType(Kind::Reference) {}
  Target* Reference(const void* value) const override {
    return dynamic_cast<Target*>(static_cast<const Ref<T>*>(value)->Get());
  }
  bool SetReference(void* value, Target* target) const override {
    T* wanted = dynamic_cast<T*>(target);
    *static_cast<Ref<T>*>(value) = wanted;
    return wanted || !target;
  }
};

template <class T>
struct MemberTypeOf<std::vector<T>> : MemberType {
  MemberTypeOf() : MemberType(Kind::List) {}
  using List = std::vector<T>;
  const MemberType* Item() const override { return &TypeOf<T>(); }
  size_t Count(const void* value) const override { return static_cast<const List*>(value)->size(); }
  void VisitItems(void* value, const ItemVisitor& visit) const override {
    for (T& item : *static_cast<List*>(value)) visit({}, &item);
  }
  void* Append(void* value, const std::string&) const override { return &static_cast<List*>(value)->emplace_back(); }
  void Clear(void* value) const override { static_cast<List*>(value)->clear(); }
};
template <>
struct MemberTypeOf<std::vector<bool>>;  // has no addresses of its items: use std::vector<char>

/// Keys of maps are texts, whole numbers or enumerators.
template <class Key>
std::string KeyToText(const Key& key) {
  if constexpr (std::is_convertible_v<Key, std::string>) {
    return key;
  } else {
    return ToText(TypeOf<Key>(), &key);
  }
}

template <class Key, class T>
struct MemberTypeOf<std::map<Key, T>> : MemberType {
  MemberTypeOf() : MemberType(Kind::Map) {}
  using Map = std::map<Key, T>;
  const MemberType* Item() const override { return &TypeOf<T>(); }
  size_t Count(const void* value) const override { return static_cast<const Map*>(value)->size(); }
  void VisitItems(void* value, const ItemVisitor& visit) const override {
    for (auto& [key, item] : *static_cast<Map*>(value)) visit(KeyToText(key), &item);
  }
  void* Append(void* value, const std::string& text) const override {
    Key key{};
    return SetFromText(TypeOf<Key>(), &key, text) ? &(*static_cast<Map*>(value))[key] : nullptr;
  }
  void Clear(void* value) const override { static_cast<Map*>(value)->clear(); }
};

/// `std::optional` and owned or shared records: nothing or one value.
template <class Holder, class T>
struct OptionalMemberType : MemberType {
  OptionalMemberType() : MemberType(Kind::Optional) {}
  const MemberType* Item() const override { return &TypeOf<T>(); }
  size_t Count(const void* value) const override { return *static_cast<const Holder*>(value) ? 1 : 0; }
  void VisitItems(void* value, const ItemVisitor& visit) const override {
    if (auto& holder = *static_cast<Holder*>(value)) visit({}, &*holder);
  }
  void* Append(void* value, const std::string&) const override {
    auto& holder = *static_cast<Holder*>(value);
    if constexpr (std::is_same_v<Holder, std::optional<T>>) {
      holder.emplace();
    } else {
      holder = Holder(new T());
    }
    return &*holder;
  }
  void Clear(void* value) const override { static_cast<Holder*>(value)->reset(); }
};
template <class T>
struct MemberTypeOf<std::optional<T>> : OptionalMemberType<std::optional<T>, T> {};
template <Described T>
struct MemberTypeOf<std::unique_ptr<T>> : OptionalMemberType<std::unique_ptr<T>, T> {};
template <Described T>
struct MemberTypeOf<std::shared_ptr<T>> : OptionalMemberType<std::shared_ptr<T>, T> {};

template <Described T>
struct MemberTypeOf<T> : MemberType {
  MemberTypeOf() : MemberType(Kind::Record) {}
  void Describe(void* value, Members& members) const override { static_cast<T*>(value)->Describe(members); }
};

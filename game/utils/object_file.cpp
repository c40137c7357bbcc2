#include "game/utils/object_file.h"

#include <fmt/format.h>

#include <cstring>
#include <map>
#include <memory>
#include <stdexcept>
#include <vector>

namespace {

enum Record : uint8_t {
  kHeader = 0,
  kKnownClass = 1,  // one more object of a class that was described before
  kSystemClass = 2,
  kClass = 3,
  kTypedSystemClass = 4,
  kTypedClass = 5,
  kText = 6,
  kArray = 7,
  kPrimitive = 8,
  kReference = 9,
  kNull = 10,
  kEnd = 11,
  kLibrary = 12,
  kFewNulls = 13,
  kManyNulls = 14,
};

/// How a member or item is stored: primitives as they are, all others as records.
enum Storage : uint8_t {
  kStoredPrimitive = 0,
  kStoredText = 1,
  kStoredObject = 2,
  kStoredSystemClass = 3,
  kStoredClass = 4,
  kStoredPrimitives = 7,
};

enum Primitive : uint8_t { kBool = 1, kDouble = 6, kInt = 8, kLong = 9, kFloat = 11 };

#define CORE ", mscorlib, Version=4.0.0.0, Culture=neutral, PublicKeyToken=b77a5c561934e089"
#define KEY_AND_VALUE "[[System.String" CORE "],[System.Object" CORE "]]"
constexpr std::string_view kDictionary = "System.Collections.Generic.Dictionary`2" KEY_AND_VALUE;
constexpr std::string_view kPair = "System.Collections.Generic.KeyValuePair`2" KEY_AND_VALUE;
constexpr std::string_view kComparer = "System.Collections.Generic.GenericEqualityComparer`1[[System.String" CORE "]]";

class Writer {
 public:
  std::string bytes;

  void Write(const ObjectTable& table) {
    const int count = static_cast<int>(table.Size());
    Put<uint8_t>(kHeader);
    for (int number : {kRootId, -1, 1, 0}) Put(number);
    BeginClass(kRootId, kDictionary, {"Version", "Comparer", "HashSize", "KeyValuePairs"}, count ? 4 : 3);
    for (uint8_t storage : {kStoredPrimitive, kStoredSystemClass, kStoredPrimitive}) Put(storage);
    if (count) Put<uint8_t>(kStoredSystemClass);
    Put<uint8_t>(kInt);
    PutText(kComparer);
    Put<uint8_t>(kInt);
    if (count) PutText(std::string(kPair) + "[]");
    Put(count);  // the dictionary's count of changes
    PutReference(kComparerId);
    Put(count);
    if (count) PutReference(kPairsId);

    BeginClass(kComparerId, kComparer, {}, 0);
    if (count) PutPairs(table);
    Put<uint8_t>(kEnd);
  }

 private:
  static constexpr int kRootId = 1, kComparerId = 2, kPairsId = 3, kFirstPairId = -4;

  void PutPairs(const ObjectTable& table) {
    Put<uint8_t>(kArray);
    Put(kPairsId);
    Put<uint8_t>(0);  // one row
    Put(1);
    Put(static_cast<int>(table.Size()));
    Put<uint8_t>(kStoredSystemClass);
    PutText(kPair);
    int pairId = kFirstPairId;
    for (const auto& [key, value] : table) {
      if (pairId == kFirstPairId) {
        BeginClass(pairId, kPair, {"key", "value"}, 2);
        Put<uint8_t>(kStoredText);
        Put<uint8_t>(kStoredObject);
      } else {
        Put<uint8_t>(kKnownClass);
        Put(pairId);
        Put(kFirstPairId);
      }
      --pairId;
      PutTextObject(key);
      PutValue(value);
    }
  }

  void PutValue(const LooseValue& value) {
    std::visit(
        [&](const auto& known) {
          using Known = std::decay_t<decltype(known)>;
          if constexpr (std::is_same_v<Known, std::monostate>) {
            Put<uint8_t>(kNull);
          } else if constexpr (std::is_same_v<Known, std::string>) {
            PutTextObject(known);
          } else {
            Put<uint8_t>(kPrimitive);
            Put<uint8_t>(std::is_same_v<Known, bool>      ? kBool
                         : std::is_same_v<Known, int32_t> ? kInt
                         : std::is_same_v<Known, int64_t> ? kLong
                         : std::is_same_v<Known, float>   ? kFloat
                                                          : kDouble);
            Put(known);
          }
        },
        value);
  }

  void BeginClass(int id, std::string_view name, std::initializer_list<std::string_view> members, int count) {
    Put<uint8_t>(kTypedSystemClass);
    Put(id);
    PutText(name);
    Put(count);
    for (int i = 0; i < count; ++i) PutText(members.begin()[i]);
  }
  void PutReference(int id) {
    Put<uint8_t>(kReference);
    Put(id);
  }
  void PutTextObject(std::string_view text) {
    Put<uint8_t>(kText);
    Put(m_nextId++);
    PutText(text);
  }
  void PutText(std::string_view text) {
    size_t length = text.size();
    for (; length >= 0x80; length >>= 7) Put(static_cast<uint8_t>(length | 0x80));
    Put(static_cast<uint8_t>(length));
    bytes += text;
  }
  template <class T>
  void Put(T value) {
    bytes.append(reinterpret_cast<const char*>(&value), sizeof(value));
  }

  int m_nextId = kPairsId + 1;
};

/// Reads all objects first, and only then follows the references between them: many point to later objects. Nothing is
/// made as large as the data say before they have shown it.
class Reader {
 public:
  explicit Reader(std::string_view bytes) : m_rest(bytes) {}

  ObjectTable Read() {
    if (Take<uint8_t>() != kHeader) Fail("it is no object file");
    const int root = Take<int>();
    Take<int>();
    if (Take<int>() != 1) Fail("its version is unknown");
    Take<int>();
    while (!m_isOver) ReadRecord(0);
    return TableOf(ObjectAt(root));
  }

 private:
  struct Id {
    int id;
  };
  using Slot = std::variant<LooseValue, Id>;
  struct Class {
    std::string name;
    std::vector<std::string> members;
    std::vector<std::pair<uint8_t, uint8_t>> types;  // storage and, for primitives, their kind
  };
  struct Object {
    std::shared_ptr<const Class> type;  // none for a text or array
    std::vector<Slot> slots;
    std::string text;
    bool isText = false;
  };

  [[noreturn]] static void Fail(const std::string& reason) { throw std::runtime_error(reason); }

  Slot ReadRecord(int depth) {
    if (depth > 50) Fail("its objects are nested too deeply");
    const uint8_t record = Take<uint8_t>();
    switch (record) {
      case kKnownClass: {
        const int id = Take<int>();
        const auto known = m_classes.find(Take<int>());
        if (known == m_classes.end()) Fail("a class is missing");
        return ReadMembers(id, known->second, depth);
      }
      case kSystemClass:
      case kClass:
      case kTypedSystemClass:
      case kTypedClass:
        return ReadClass(record, depth);
      case kText: {
        const int id = Take<int>();
        m_objects[id] = {.text = TakeText(), .isText = true};
        return Id{id};
      }
      case kArray:
        return ReadArray(depth);
      case kPrimitive:
        return TakePrimitive(Take<uint8_t>());
      case kReference:
        return Id{Take<int>()};
      case kNull:
        return LooseValue();
      case kLibrary:
        Take<int>();
        TakeText();
        return ReadRecord(depth + 1);
      case kEnd:
        if (depth > 0) break;
        m_isOver = true;
        return LooseValue();
      default:
        break;
    }
    Fail(fmt::format("it has an unexpected record {}", record));
  }

  Slot ReadClass(uint8_t record, int depth) {
    auto type = std::make_shared<Class>();
    const int id = Take<int>();
    type->name = TakeText();
    for (int left = Take<int>(); left > 0; --left) type->members.push_back(TakeText());
    type->types.resize(type->members.size(), {kStoredObject, 0});
    if (record == kTypedSystemClass || record == kTypedClass) {
      for (auto& [storage, primitive] : type->types) storage = Take<uint8_t>();
      for (auto& [storage, primitive] : type->types) primitive = TakeTypeDetail(storage);
    }
    if (record == kClass || record == kTypedClass) Take<int>();  // its library
    m_classes[id] = type;
    return ReadMembers(id, type, depth);
  }

  Slot ReadMembers(int id, const std::shared_ptr<const Class>& type, int depth) {
    Object object{.type = type};
    for (const auto& [storage, primitive] : type->types) {
      object.slots.push_back(storage == kStoredPrimitive ? TakePrimitive(primitive) : ReadRecord(depth + 1));
    }
    m_objects[id] = std::move(object);
    return Id{id};
  }

  Slot ReadArray(int depth) {
    const int id = Take<int>();
    if (Take<uint8_t>() != 0 || Take<int>() != 1) Fail("it has an array of an unexpected form");
    int left = Take<int>();
    const uint8_t storage = Take<uint8_t>();
    if (storage == kStoredPrimitive) Fail("it has an array of numbers");
    TakeTypeDetail(storage);
    Object array;
    while (left > 0) {
      const uint8_t next = m_rest.empty() ? 0 : static_cast<uint8_t>(m_rest.front());
      if (next == kFewNulls || next == kManyNulls) {
        Take<uint8_t>();
        const int nulls = next == kFewNulls ? Take<uint8_t>() : Take<int>();
        if (nulls < 1 || nulls > left) Fail("it has an array with too many nulls");
        left -= nulls;
      } else {
        array.slots.push_back(ReadRecord(depth + 1));
        --left;
      }
    }
    m_objects[id] = std::move(array);
    return Id{id};
  }

  ObjectTable TableOf(const Object& root) const {
    if (!root.type || !root.type->name.starts_with("System.Collections.Generic.Dictionary`2[[System.String")) {
      Fail("it holds something else than a dictionary of texts");
    }
    ObjectTable table;
    const Slot* pairs = Member(root, "KeyValuePairs");
    if (!pairs) return table;  // it never held a key
    for (const Slot& slot : ObjectAt(*pairs).slots) {
      const Object& pair = ObjectAt(slot);
      const Slot* key = Member(pair, "key");
      const Slot* value = Member(pair, "value");
      if (!key || !value) Fail("a pair has no key or no value");
      auto* simple = std::get_if<LooseValue>(value);
      table[TextAt(*key)] = simple ? *simple : LooseValue(TextAt(*value));
    }
    return table;
  }

  static const Slot* Member(const Object& object, std::string_view name) {
    if (!object.type) return nullptr;
    for (size_t i = 0; i < object.slots.size(); ++i) {
      if (object.type->members[i] == name) return &object.slots[i];
    }
    return nullptr;
  }
  const Object& ObjectAt(int id) const {
    const auto object = m_objects.find(id);
    if (object == m_objects.end()) Fail(fmt::format("object {} is missing", id));
    return object->second;
  }
  const Object& ObjectAt(const Slot& slot) const {
    auto* id = std::get_if<Id>(&slot);
    if (!id) Fail("a value stands in the place of an object");
    return ObjectAt(id->id);
  }
  const std::string& TextAt(const Slot& slot) const {
    const Object& object = ObjectAt(slot);
    if (!object.isText) Fail("it holds objects of other kinds");
    return object.text;
  }

  uint8_t TakeTypeDetail(uint8_t storage) {
    if (storage == kStoredPrimitive || storage == kStoredPrimitives) return Take<uint8_t>();
    if (storage == kStoredSystemClass || storage == kStoredClass) TakeText();
    if (storage == kStoredClass) Take<int>();
    return 0;
  }
  LooseValue TakePrimitive(uint8_t kind) {
    switch (kind) {
      case kBool:
        return Take<uint8_t>() != 0;
      case kInt:
        return Take<int32_t>();
      case kLong:
        return Take<int64_t>();
      case kFloat:
        return Take<float>();
      case kDouble:
        return Take<double>();
      default:
        Fail(fmt::format("it has a value of the unexpected kind {}", kind));
    }
  }
  std::string TakeText() {
    size_t length = 0;
    for (int shift = 0;; shift += 7) {
      const uint8_t part = Take<uint8_t>();
      length |= static_cast<size_t>(part & 0x7F) << shift;
      if (!(part & 0x80)) break;
      if (shift == 28) Fail("a text is too long");
    }
    return std::string(TakeBytes(length));
  }
  template <class T>
  T Take() {
    T value;
    std::memcpy(&value, TakeBytes(sizeof(T)).data(), sizeof(T));
    return value;
  }
  std::string_view TakeBytes(size_t count) {
    if (count > m_rest.size()) Fail("it ends too early");
    const std::string_view bytes = m_rest.substr(0, count);
    m_rest.remove_prefix(count);
    return bytes;
  }

  std::string_view m_rest;
  std::map<int, std::shared_ptr<const Class>> m_classes;
  std::map<int, Object> m_objects;
  bool m_isOver = false;
};

}  // namespace

std::string EncodeObjectTable(const ObjectTable& table) {
  Writer writer;
  writer.Write(table);
  return std::move(writer.bytes);
}

ObjectTable DecodeObjectTable(std::string_view bytes) { return Reader(bytes).Read(); }

#pragma once
#include <string>
#include <string_view>
#include <unordered_map>
#include <utility>
#include <vector>

#include "engine/core/members.h"

/// A map with texts as keys that keeps the order in which they came: JSON objects and what is written as such.
template <class T>
class OrderedMap {
 public:
  using Item = std::pair<std::string, T>;

  const T* Find(std::string_view key) const {
    const size_t at = Place(key);
    return at < m_items.size() ? &m_items[at].second : nullptr;
  }
  T* Find(std::string_view key) { return const_cast<T*>(std::as_const(*this).Find(key)); }
  bool Has(std::string_view key) const { return Find(key) != nullptr; }
  /// The item of that key, which is made if need be.
  T& operator[](std::string_view key) {
    if (T* known = Find(key)) return *known;
    m_items.emplace_back(key, T());
    if (!m_places.empty()) {
      m_places.emplace(key, m_items.size() - 1);
    } else if (m_items.size() > kFewItems) {
      NotePlaces();
    }
    return m_items.back().second;
  }
  bool Erase(std::string_view key) {
    return EraseIf([&](const Item& item) { return item.first == key; }) > 0;
  }
  template <class Test>
  size_t EraseIf(Test test) {
    const size_t count = std::erase_if(m_items, test);
    if (count) NotePlaces();
    return count;
  }
  void Clear() { *this = {}; }
  size_t Size() const { return m_items.size(); }
  bool IsEmpty() const { return m_items.empty(); }

  // Loops may change the values, not the keys.
  auto begin() { return m_items.begin(); }
  auto end() { return m_items.end(); }
  auto begin() const { return m_items.begin(); }
  auto end() const { return m_items.end(); }

 private:
  static constexpr size_t kFewItems = 16;  // a look at each is faster than an index

  size_t Place(std::string_view key) const {
    if (!m_places.empty()) {
      auto place = m_places.find(std::string(key));
      return place == m_places.end() ? m_items.size() : place->second;
    }
    size_t at = 0;
    while (at < m_items.size() && m_items[at].first != key) ++at;
    return at;
  }
  void NotePlaces() {
    m_places.clear();
    if (m_items.size() <= kFewItems) return;
    for (size_t i = 0; i < m_items.size(); ++i) m_places.emplace(m_items[i].first, i);
  }

  std::vector<Item> m_items;
  std::unordered_map<std::string, size_t> m_places;  // empty while there are few items
};

template <class T>
struct MemberTypeOf<OrderedMap<T>> : MemberType {
  MemberTypeOf() : MemberType(Kind::Map) {}
  using Map = OrderedMap<T>;
  const MemberType* Item() const override { return &TypeOf<T>(); }
  size_t Count(const void* value) const override { return static_cast<const Map*>(value)->Size(); }
  void VisitItems(void* value, const ItemVisitor& visit) const override {
    for (auto& [key, item] : *static_cast<Map*>(value)) visit(key, &item);
  }
  void* Append(void* value, const std::string& key) const override { return &(*static_cast<Map*>(value))[key]; }
  void Clear(void* value) const override { static_cast<Map*>(value)->Clear(); }
};

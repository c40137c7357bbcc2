#pragma once
#include <algorithm>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "game/utils/json_value.h"
#include "game/utils/qv_json_helper.h"

/// The game's own view of players, fights, leagues, friends and gifts. A record describes its members in the order in
/// which they are written, and offers beside the operations below, where a reply of the backend knows it,
///
///     static std::shared_ptr<QV_User> Create(const SharedUser& user);  // null for one that isn't there
///     void CopyFrom(const SharedUser& user);                           // what he doesn't tell stays
///
/// Records are held by shared pointers. `type` is the record's name in texts that players exchange.
namespace QV_Async {

template <class T>
class Record {
 public:
  /// Null for a text that doesn't fit: other players write them.
  static std::shared_ptr<T> Create(const std::string& json) {
    return QVJsonHelper::Deserialize<std::shared_ptr<T>>(json).value_or(nullptr);
  }
  /// Empty when it can't be written.
  std::string ToJson() const { return QVJsonHelper::Serialize(static_cast<const T&>(*this)); }
  /// The same, read back: an object, or null.
  JsonValue ToDictionary() { return Json::Deserialize(static_cast<T&>(*this).ToJson()); }
};

/// A record that is only read from texts which name its type.
template <class T>
class TaggedRecord : public Record<T> {
 public:
  static std::shared_ptr<T> Create(const std::string& json) {
    return json.find(T::kType) == json.npos ? nullptr : Record<T>::Create(json);
  }
};

/// The ids of all items that a collection was ever given, in their order, until it is cleared.
using Ids = std::vector<std::string>;

/// For collections that refuse nothing.
inline constexpr auto kAllAreWelcome = [](const auto&) { return true; };

/// Null when none of the items has it.
template <class Item>
std::shared_ptr<Item> FindById(const std::vector<std::shared_ptr<Item>>& items, const std::string& id) {
  const auto found = std::ranges::find(items, id, [](const auto& item) { return item->id; });
  return found == items.end() ? nullptr : *found;
}

/// A new record of what the backend tells.
template <class T, class Source>
std::shared_ptr<T> MakeFrom(const Source& source) {
  auto record = std::make_shared<T>();
  record->CopyFrom(source);
  return record;
}

/// Where `AddOrRefresh` has put an item.
struct Place {
  int index = -1;  ///< -1: nothing has changed
  bool isNew = false;
};

/// Brings what the backend tells into a collection: into the item that has its `id`, or else a new one, which
/// `isWelcome` may refuse. What was there and was taken out stays out.
template <class Item, class Source, class IsWelcome>
Place AddOrRefresh(std::vector<std::shared_ptr<Item>>& items, Ids& ids, const std::string& id, const Source& source,
                   IsWelcome isWelcome, size_t at = std::string::npos) {
  if (std::ranges::find(ids, id) != ids.end()) {
    const auto known = std::ranges::find(items, id, [](const auto& item) { return item->id; });
    if (known == items.end()) return {};
    (*known)->CopyFrom(source);
    return {.index = static_cast<int>(known - items.begin())};
  }
  const std::shared_ptr<Item> item = Item::Create(source);
  if (!item || !isWelcome(*item)) return {};
  at = std::min(at, items.size());
  items.insert(items.begin() + static_cast<std::ptrdiff_t>(at), item);
  ids.push_back(id);
  return {.index = static_cast<int>(at), .isNew = true};
}

}  // namespace QV_Async

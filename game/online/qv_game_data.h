#pragma once
#include <optional>

#include "engine/core/ordered_map.h"
#include "game/backend/player/fn_user.h"
#include "game/online/record.h"

namespace QV_Async {

/// What the game itself notes of a player at the backend, like his win streak. There these are attributes whose names
/// begin with "gameData_".
class QV_GameData : public TaggedRecord<QV_GameData> {
 public:
  static constexpr const char* kType = "QV_Async.QV_GameData";
  std::string type = kType;
  std::string userName;
  OrderedMap<std::string> attribs;

  /// An empty value takes the attribute off.
  void SetAttribute(const std::string& key, const std::string& value);
  std::optional<std::string> GetAttribute(std::string_view key) const;
  void DeleteAttribute(std::string_view key) { attribs.Erase(key); }
  /// Sends the player's game data to the backend. What was taken off here stays there.
  void UpdateAttributes() const;

  /// Takes over what a player's attributes say; there may be no record yet.
  static void Read(const Fenwright::FNUser::Attributes& attributes, std::shared_ptr<QV_GameData>& gameData);

  void Describe(Members& m) { m("type", type)("userName", userName)("attribs", attribs); }
};

}  // namespace QV_Async

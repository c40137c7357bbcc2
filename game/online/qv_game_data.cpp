/*
 * Keeps the game's own notes on a player as key and value pairs, filled from those of his
 * attributes that carry a prefix. Reading goes through SetAttribute, so its rules for empty keys
 * and values hold there too.
 */
#include "game/online/qv_game_data.h"

#include "game/online/upper_online.h"

namespace QV_Async {

void QV_GameData::SetAttribute(const std::string& key, const std::string& value) {
  if (key.empty()) return;
  if (value.empty()) {
    attribs.Erase(key);
  } else {
    attribs[key] = value;
  }
}

std::optional<std::string> QV_GameData::GetAttribute(std::string_view key) const {
  const std::string* value = attribs.Find(key);
  return value ? std::optional(*value) : std::nullopt;
}

void QV_GameData::UpdateAttributes() const {
  // Without any attributes no request goes out.
  if (!attribs.IsEmpty()) UpperOnline::UpdateGameData(userName);
}

void QV_GameData::Read(const Fenwright::FNUser::Attributes& attributes, std::shared_ptr<QV_GameData>& gameData) {
  constexpr std::string_view kPrefix = "gameData_";
  for (const auto& [name, value] : attributes) {
    if (!name.starts_with(kPrefix)) continue;
    std::string key = name;
    // Removes the prefix wherever it occurs, not only in front: "gameData_gameData_wins" becomes
    // "wins". A name that is nothing but the prefix gives an empty key, which SetAttribute
    // ignores.
    for (size_t at; (at = key.find(kPrefix)) != key.npos;) key.erase(at, kPrefix.size());
    // The record is made only once a matching attribute turns up; otherwise the caller's pointer
    // stays as it is.
    if (!gameData) gameData = std::make_shared<QV_GameData>();
    gameData->SetAttribute(key, value);
  }
}

}  // namespace QV_Async

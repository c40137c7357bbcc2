#pragma once
#include "game/online/qv_game_scores.h"

namespace QV_Async {

/// One object of a league's rules, kept as the league came with it: the game mode that reads it knows its keys.
/// `Create` answers null for what is no object, or an empty one.
template <class T>
class LeagueConfig {
 public:
  JsonValue::Map data;

  static std::shared_ptr<T> Create(const JsonValue& json) {
    const JsonValue::Map* map = json.AsMap();
    return !map || map->IsEmpty() ? nullptr : MakeFrom<T>(*map);
  }
  void CopyFrom(const JsonValue::Map& map) {
    for (const auto& [key, value] : map) data[key] = value;
  }
  /// What is no text comes as its JSON; nothing for a key that isn't there.
  std::optional<std::string> Text(std::string_view key) const {
    const JsonValue* value = data.Find(key);
    if (!value) return {};
    const std::string* text = value->AsText();
    return text ? *text : value->ToJson(false);
  }
  /// The object alone.
  std::string ToJson() const { return QVJsonHelper::Serialize(data); }
  void Describe(Members& m) { m("data", data); }
};

/// What the league pays for a place.
class QV_RewardConfig : public LeagueConfig<QV_RewardConfig> {};
/// Who may enter.
class QV_EligiblityConfig : public LeagueConfig<QV_EligiblityConfig> {};
/// What the fights of the league are like.
class QV_CustomConfig : public LeagueConfig<QV_CustomConfig> {};

/// Steps that the game leaves out for a league, which the backend sees to itself.
class QV_SkipProcessingConfig : public LeagueConfig<QV_SkipProcessingConfig> {
 public:
  NAMED_ENUM_IN_CLASS(eProcessing, none, upcoming, started, ending, completed, max)

  /// Takes blanks off the keys.
  void CopyFrom(const JsonValue::Map& map);
  bool IsSkipped(eProcessing process) const;
  void Clear() { data.Clear(); }
};

/// On which devices a league can be played.
class QV_PlatformConfig : public LeagueConfig<QV_PlatformConfig> {
 public:
  std::string game_id, device;

  void CopyFrom(const JsonValue::Map& map);
  /// For all devices, and even other editions of the game.
  bool IsCrossPlatform() const;
  void Describe(Members& m);
};

/// A leaderboard of a league, with the player's own row.
class QV_LeaderboardConfig {
 public:
  std::string id, name, description, field;
  std::shared_ptr<QV_GameScore> you;
  int64_t totalEntries = -1;  ///< -1 while not known
  QV_AsyncMultiplayer::QV_Score_Save_Type scoreSaveType{};
  QV_AsyncMultiplayer::QV_Score_Order_Type scoreOredring{};

  static std::shared_ptr<QV_LeaderboardConfig> Create(const JsonValue& json);
  void CopyFrom(const JsonValue::Map& map);
  void Describe(Members& m);

 private:
  void ReadOwnRow(const JsonValue& row);
};

}  // namespace QV_Async

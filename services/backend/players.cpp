#include "services/backend/players.h"

#include <fmt/chrono.h>

std::string Players::IdentityName(std::string_view mode) {
  static constexpr std::pair<std::string_view, const char*> kNames[] = {
      {"username", "username"},   {"fb", "fbid"},     {"facebook", "fbid"},    {"google", "googleid"},
      {"googleplus", "googleid"}, {"g+", "googleid"}, {"google+", "googleid"}, {"twitter", "twitterid"},
      {"tw", "twitterid"},        {"email", "email"}, {"emailid", "email"},
  };
  for (const auto& [name, attribute] : kNames) {
    if (name == mode) return attribute;
  }
  return "deviceid";
}

int64_t Players::Find(Database& database, std::string_view attribute, std::string_view value) {
  if (value.empty()) return 0;  // who leaves a social network keeps an empty id of it
  Rows found =
      database.Query("SELECT min(player) FROM player_attributes WHERE name = ? AND value = ?", attribute, value);
  return found.Next() ? found.Int(0) : 0;
}

int64_t Players::Of(const BackendCall& call) {
  const int64_t player = Find(call.database, IdentityName(call.places[0]), call.places[1]);
  if (!player) throw BackendError(-10003, "E_NO_PROFILE", "There is no such player");
  return player;
}

int64_t Players::Add(Database& database, int64_t joined) {
  Rows added = database.Query("INSERT INTO players (joined) VALUES (?) RETURNING id", joined);
  added.Next();
  return added.Int(0);
}

void Players::Remove(Database& database, int64_t player) {
  for (const char* statement :
       {"DELETE FROM players WHERE id = ?", "DELETE FROM player_attributes WHERE player = ?",
        "DELETE FROM player_devices WHERE player = ?", "DELETE FROM player_scores WHERE player = ?",
        "DELETE FROM player_states WHERE player = ?", "DELETE FROM board_scores WHERE player = ?",
        "DELETE FROM player_messages WHERE receiver = ?", "DELETE FROM reported_fights WHERE player = ?",
        "DELETE FROM friendships WHERE ? IN (player, friend)",
        "DELETE FROM friend_requests WHERE ? IN (sender, receiver)",
        // Somebody else may get his number.
        "UPDATE finished_sessions SET creator = nullif(creator, ?1), opponent = nullif(opponent, ?1) "
        "WHERE ?1 IN (creator, opponent)"}) {
    database.Run(statement, player);
  }
}

void Players::SetAttribute(Database& database, int64_t player, std::string_view name, std::string_view value) {
  database.Run(
      "INSERT INTO player_attributes VALUES (?, ?, ?) ON CONFLICT (player, name) DO UPDATE SET value = excluded.value",
      player, name, value);
}

void Players::SetScore(Database& database, int64_t player, std::string_view name, double score) {
  database.Run(
      "INSERT INTO player_scores VALUES (?, ?, ?) ON CONFLICT (player, name) DO UPDATE SET score = excluded.score",
      player, name, score);
}

void Players::ChangeScore(Database& database, int64_t player, std::string_view name, double change) {
  database.Run(
      "INSERT INTO player_scores VALUES (?, ?, ?) ON CONFLICT (player, name) DO UPDATE SET score = score + "
      "excluded.score",
      player, name, change);
}

BackendJson Players::OwnAttributes(Database& database, int64_t player) {
  BackendJson attributes = BackendJson::object();
  Rows rows = database.Query("SELECT name, value FROM player_attributes WHERE player = ? ORDER BY rowid", player);
  while (rows.Next()) attributes[rows.Text(0)] = rows.Text(1);
  return attributes;
}

BackendJson Players::Attributes(Database& database, int64_t player) {
  BackendJson attributes = OwnAttributes(database, player);
  for (const char* device : {"device_id", "deviceid", "qv_device_id"}) attributes.erase(device);
  for (const char* address : {"email", "Email", "FB_Email", "GP_Email", "APPLE_Email"}) {
    if (!attributes.contains(address)) continue;
    const std::string text = attributes[address];
    attributes[address] = text.substr(0, text.find('@'));
  }
  return attributes;
}

BackendJson Players::Scores(Database& database, int64_t player) {
  BackendJson scores = BackendJson::object();
  Rows rows = database.Query("SELECT name, score FROM player_scores WHERE player = ? ORDER BY rowid", player);
  while (rows.Next()) scores[rows.Text(0)] = rows.Real(1);
  return scores;
}

std::string BackendTime(int64_t unixSeconds) {
  return fmt::format("{:%Y-%m-%d %H:%M:%S} +00:00", fmt::gmtime(unixSeconds));
}

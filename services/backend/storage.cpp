// The players' cloud saves: texts under a key, in versions.
#include "engine/storage/sha1.h"
#include "services/backend/owners.h"
#include "services/backend/players.h"
#include "services/request_json.h"

namespace {

BackendJson Entry(const Rows& row) {
  return {{"key", row.Text(0)}, {"value", BackendJson::parse(row.Text(1))}, {"last_modified", BackendTime(row.Int(2))}};
}

BackendJson Fetch(const BackendCall& call) {
  BackendJson states = BackendJson::array();
  const std::string_view asked = call.Field("keys");
  const BackendJson keys = asked.empty() ? BackendJson() : ReadRequest<BackendJson>(asked);
  Rows rows = call.database.Query(
      "SELECT key, value, modified FROM player_states WHERE player = ? AND version = ? ORDER BY rowid",
      Owners::Caller(call), call.places[2]);
  bool hasStates = false;
  while (rows.Next()) {
    hasStates = true;
    const bool isWanted = keys.is_null() || std::find(keys.begin(), keys.end(), rows.Text(0)) != keys.end();
    if (isWanted) states.push_back(Entry(rows));
  }
  if (!hasStates) throw BackendError(-130001, "E_STORAGE_NO_STATE", "This player has stored nothing");
  return {{"version", call.places[2]}, {"states", std::move(states)}};
}

/// A save can be long on its way, and another device saves meanwhile. The game stamps each one later than what it has
/// seen here, so one with an earlier stamp comes too late.
void RefuseOvertaken(const BackendCall& call, int64_t player, const BackendJson& state) {
  constexpr const char* kStamp = "~S_Key_LAST_SAVED_TIME";
  if (state.at("key") != kStamp) return;
  Rows later = call.database.Query(
      "SELECT 1 FROM player_states WHERE player = ? AND version = ? AND key = ? AND "
      "CAST(trim(value, '\"') AS INTEGER) >= CAST(trim(?, '\"') AS INTEGER)",
      player, call.places[2], kStamp, state.at("value").dump());
  if (later.Next()) throw BackendError(-130003, "E_STORAGE_OVERTAKEN", "Another device has saved in the meantime");
}

BackendJson Store(const BackendCall& call) {
  const int64_t player = Owners::Caller(call);
  const std::string_view text = call.Field("states");
  if (call.Field("checksum_method") != "sha1" || call.Field("checksum") != Sha1Of(text)) {
    throw BackendError(-130002, "E_STORAGE_CHECKSUM", "The states don't fit their checksum");
  }
  BackendJson stored = BackendJson::array();
  for (const BackendJson& state : ReadRequest<BackendJson>(text)) {
    RefuseOvertaken(call, player, state);
    Rows row = call.database.Query(
        "INSERT INTO player_states VALUES (?, ?, ?, ?, ?) ON CONFLICT (player, version, key) DO UPDATE SET value = "
        "excluded.value, modified = excluded.modified RETURNING key, value, modified",
        player, call.places[2], state.at("key").get<std::string>(), state.at("value").dump(), call.now);
    row.Next();
    stored.push_back(Entry(row));
  }
  return {{"version", call.places[2]}, {"updated_states", std::move(stored)}};
}

BackendJson Keys(const BackendCall& call) {
  BackendJson keys = BackendJson::array();
  Rows rows = call.database.Query("SELECT key FROM player_states WHERE player = ? AND version = ? ORDER BY rowid",
                                  Owners::Caller(call), call.places[2]);
  while (rows.Next()) keys.push_back(rows.Text(0));
  return {{"version", call.places[2]}, {"keys", std::move(keys)}};
}

const BackendService s_storage(
    [](Database& database) {
      // The value is JSON.
      database.Run(
          "CREATE TABLE IF NOT EXISTS player_states (player INTEGER, version TEXT, key TEXT, value TEXT, "
          "modified INTEGER, PRIMARY KEY (player, version, key))");
    },
    {{"GET storage/{mode}/{id}/{version}", &Fetch},
     {"POST storage/{mode}/{id}/{version}", &Store},
     {"GET storage/{mode}/{id}/{version}/keys", &Keys}});

}  // namespace

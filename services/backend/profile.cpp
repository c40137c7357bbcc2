// Players: their accounts, and what is known of them.
#include <algorithm>

#include "services/backend/owners.h"
#include "services/backend/players.h"
#include "services/request_json.h"

namespace {

/// Who takes the id of somebody else would be found in his place when he logs in with the network.
void CheckLink(const BackendCall& call, std::string_view attribute, std::string_view value) {
  if (attribute != "fbid" || value.empty() || value == Owners::PersonOf(call.socialKey)) return;
  throw BackendError(-10007, "E_NOT_YOUR_ACCOUNT", "Only who is logged in to the network can link his account there");
}

/// The attributes come as fields "attrib:NAME". Without the name by which the game calls him a player would be lost
/// with his save, so an empty one changes nothing: the game keeps the old one too.
void TakeAttributes(const BackendCall& call, int64_t player) {
  constexpr std::string_view kPrefix = "attrib:";
  const std::string identity = Players::IdentityName(call.places[0]);
  for (const auto& [field, value] : call.fields) {
    if (!field.starts_with(kPrefix)) continue;
    const std::string name = field.substr(kPrefix.size());
    if (value.empty() && (name == identity || name == "username")) continue;
    CheckLink(call, name, value);
    const int64_t owner = name == "username" ? Players::Find(call.database, name, value) : 0;
    if (owner && owner != player) throw BackendError(-10004, "E_PROFILE_EXISTS", "Another player has this name");
    Players::SetAttribute(call.database, player, name, value);
  }
  constexpr int64_t kMost = 100'000;  // bytes; a hundred times what the game sends. Rankings show 100 players with it
  Rows all = call.database.Query(
      "SELECT sum(length(CAST(name AS BLOB)) + length(CAST(value AS BLOB))) FROM player_attributes WHERE player = ?",
      player);
  if (all.Next() && all.Int(0) > kMost) throw BadRequest("nobody needs so many attributes");
}

/// He was made by this call before, and only the answer was lost: his name is taken by himself.
bool IsMadeAgain(const BackendCall& call, int64_t player) {
  if (!Owners::HasDevice(call, player)) return false;
  Rows unused = call.database.Query(
      "SELECT 1 FROM players WHERE id = ?1 AND online = 0 AND NOT EXISTS (SELECT 1 FROM player_states WHERE player = "
      "?1)",
      player);
  return unused.Next();
}

BackendJson Create(const BackendCall& call) {
  const std::string identity = Players::IdentityName(call.places[0]);
  if (call.places[1].empty()) throw BackendError(-10005, "E_NO_NAME", "A player needs a name");
  const int64_t known = Players::Find(call.database, identity, call.places[1]);
  if (known && !IsMadeAgain(call, known)) {
    throw BackendError(-10004, "E_PROFILE_EXISTS", "This player exists already");
  }
  CheckLink(call, identity, call.places[1]);
  const int64_t player = known ? known : Players::Add(call.database, call.now);
  TakeAttributes(call, player);
  Players::SetAttribute(call.database, player, identity, call.places[1]);
  Owners::AddDevice(call, player);
  return {};
}

BackendJson SetOnline(const BackendCall& call, bool isOnline) {
  const int64_t player = Owners::Caller(call);
  call.database.Run("UPDATE players SET online = ? WHERE id = ?", isOnline ? 1 : 0, player);
  if (isOnline) Owners::AddDevice(call, player);
  return {};
}

BackendJson AttributesFor(const BackendCall& call, int64_t player) {
  return (Owners::Owns(call, player) ? Players::OwnAttributes : Players::Attributes)(call.database, player);
}

BackendJson Profile(const BackendCall& call) {
  const int64_t player = Players::Of(call);
  Rows row = call.database.Query("SELECT joined, online FROM players WHERE id = ?", player);
  row.Next();
  return {{"joined", BackendTime(row.Int(0))},
          {"login_status", row.Int(1) ? "online" : "offline"},
          {"attribs", AttributesFor(call, player)},
          {"profile_scores", Players::Scores(call.database, player)},
          {"active_sessions", BackendJson::array()}};
}

BackendJson Update(const BackendCall& call) {
  TakeAttributes(call, Owners::Caller(call));
  return {};
}

/// The query is "NAME=VALUE". The game's tools call a device by another name than the game itself. By a device they
/// look for the players who are at home there: others can say so of themselves, and would come in their place.
BackendJson Search(const BackendCall& call) {
  constexpr size_t kMost = 100;
  const std::string_view query = call.Field("query");
  const size_t equals = std::min(query.find('='), query.size());
  const std::string_view name = query.substr(0, equals), value = query.substr(std::min(equals + 1, query.size()));
  const bool isDevice = name == "device_id" || name == "deviceid";
  BackendJson profiles = BackendJson::array();
  Rows found = call.database.Query(
      "SELECT DISTINCT player FROM player_attributes WHERE name IN (?, ?) AND value = ? AND value != ''",
      isDevice ? "device_id" : name, isDevice ? "deviceid" : name, value);
  while (profiles.size() < kMost && found.Next()) {
    if (isDevice && !Owners::Owns(call, found.Int(0))) continue;
    profiles.push_back({{"attribs", AttributesFor(call, found.Int(0))}});
  }
  return {{"count", profiles.size()}, {"profiles", profiles}};
}

const BackendService s_profile(
    [](Database& database) {
      database.Run(
          "CREATE TABLE IF NOT EXISTS players (id INTEGER PRIMARY KEY, joined INTEGER, online INTEGER DEFAULT 0)");
      database.Run(
          "CREATE TABLE IF NOT EXISTS player_attributes (player INTEGER, name TEXT, value TEXT, "
          "PRIMARY KEY (player, name))");
      database.Run("CREATE INDEX IF NOT EXISTS players_by_attribute ON player_attributes (name, value)");
    },
    {{"POST profile/{mode}/{id}/new", &Create},
     {"GET profile/{mode}/{id}/login", [](const BackendCall& call) { return SetOnline(call, true); }},
     {"GET profile/{mode}/{id}/logout", [](const BackendCall& call) { return SetOnline(call, false); }},
     {"GET profile/{mode}/{id}", &Profile},
     {"POST profile/{mode}/{id}", &Update},
     {"POST profile/search", &Search}});

}  // namespace

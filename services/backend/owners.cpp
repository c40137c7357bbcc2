#include "services/backend/owners.h"

#include "engine/storage/sha256.h"
#include "generated/shared_key.h"
#include "services/backend/players.h"

namespace {

/// Only this is kept, so that a stolen database opens no account. The keys are long and made by chance: they need no
/// salt.
std::string DeviceDigest(const BackendCall& call) { return Sha256Of(call.deviceKey); }

const BackendService s_owners(
    [](Database& database) {
      database.Run("CREATE TABLE IF NOT EXISTS player_devices (player INTEGER, key TEXT, PRIMARY KEY (player, key))");
    },
    {});

}  // namespace

bool Owners::Owns(const BackendCall& call, int64_t player) {
  Rows owned = call.database.Query(
      "SELECT EXISTS (SELECT 1 FROM player_devices WHERE player = ?1 AND key = ?2) OR "
      "EXISTS (SELECT 1 FROM player_attributes WHERE player = ?1 AND name = 'fbid' AND value = ?3 AND value != '') OR "
      "NOT EXISTS (SELECT 1 FROM player_devices WHERE player = ?1 UNION SELECT 1 FROM rivals WHERE player = ?1)",
      player, DeviceDigest(call), PersonOf(call.socialKey));
  return owned.Next() && owned.Int(0);
}

bool Owners::HasDevice(const BackendCall& call, int64_t player) {
  return HasDevice(call.database, player, DeviceDigest(call));
}
bool Owners::HasDevice(Database& database, int64_t player, std::string_view digest) {
  return database.Query("SELECT 1 FROM player_devices WHERE player = ? AND key = ?", player, digest).Next();
}

int64_t Owners::Caller(const BackendCall& call) {
  const int64_t player = Players::Of(call);
  // By this error the game forgets the login, and leads to another one.
  if (!Owns(call, player)) throw BackendError(-10003, "E_NO_PROFILE", "This player isn't at home on this device");
  return player;
}

void Owners::AddDevice(const BackendCall& call, int64_t player) {
  if (call.deviceKey.empty()) return;
  call.database.Run("INSERT OR IGNORE INTO player_devices VALUES (?, ?)", player, DeviceDigest(call));
}

/// The network seals its keys, see device/social_network.cpp. It is played in each copy of the game, and everybody logs
/// in there as the same person without a password: only a real network can keep others out of his account.
std::string Owners::PersonOf(std::string_view socialKey) {
  const std::string_view person = socialKey.substr(0, socialKey.find('.'));
  const std::string seal = Sha256Of(fmt::format("{}{}", person, SharedKey));
  const bool isTrue = !person.empty() && socialKey == fmt::format("{}.{}", person, seal);
  return isTrue ? std::string(person) : "";
}

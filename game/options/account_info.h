#pragma once
#include <optional>
#include <string>

#include "game/utils/json_value.h"

/// The player's wish to have his account deleted. The game only tells the maker's web page who he is, encrypted; the
/// page does the rest.
namespace QV::DeleteAccount {

/// The accounts of the player, as that page knows them.
struct DevData {
  NAMED_ENUM_IN_CLASS(UserManagement, None, Fenwright, GameSpark, Beamable, Playfab, Fathom, Inhouse, Custom)

  /// An empty id, and None, add nothing.
  void AddUserManagementData(UserManagement kind, const std::string& uniqueId);

  JsonValue::Map UserManagementData;
  std::string Facebook, FacebookToken;
};

/// All that the page gets.
struct DataToSend {
  NAMED_ENUM_IN_CLASS(Environment, Dev, Staging, Prod)

  /// With the game, the build and this device.
  explicit DataToSend(Environment environment);

  bool IsValid() const { return !gameId.empty() && !deviceId.empty(); }
  /// Encrypted. Nothing when that fails.
  std::optional<std::string> ToJson() const;

  DevData devData;
  std::string gameName, buildVersion, gameId, deviceId, env;
};

/// With the account with which the player is logged in, or was the last time.
DataToSend PrepareDataForDeleteAccount();

namespace AccountInfo {

/// A game variable switches it on.
bool IsEnabled();
/// Opens the page in the browser, unless something is missing. What it sends never gets into a log.
void SendData(const DataToSend& data);

}  // namespace AccountInfo

}  // namespace QV::DeleteAccount

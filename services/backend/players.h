#pragma once
#include <cstdint>

#include "services/backend/backend.h"

/// The players of the backend, for all services that know them. Each has a number; names, devices and accounts are
/// attributes, so he stays the same one under a new name. Only a user name belongs to one player alone.
namespace Players {

/// The attribute by which a mode of login finds its players: "username", "fbid", "deviceid", ...
std::string IdentityName(std::string_view mode);
/// 0 when there is none.
int64_t Find(Database& database, std::string_view attribute, std::string_view value);
/// The player of a path "{mode}/{id}/...". Throws E_NO_PROFILE when there is none.
int64_t Of(const BackendCall& call);

BackendJson Attributes(Database& database, int64_t player);
/// With a decimal point, as the game wants them.
BackendJson Scores(Database& database, int64_t player);

}  // namespace Players

/// A date and time as the game reads it: "2026-12-23 14:30:00 +00:00".
std::string BackendTime(int64_t unixSeconds);

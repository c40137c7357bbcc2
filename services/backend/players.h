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

/// A new one without a name.
int64_t Add(Database& database, int64_t joined);
/// With all that the backend knows of him but the fights in other players' histories.
void Remove(Database& database, int64_t player);
void SetAttribute(Database& database, int64_t player, std::string_view name, std::string_view value);
void SetScore(Database& database, int64_t player, std::string_view name, double score);
/// Who has no such score has 0.
void ChangeScore(Database& database, int64_t player, std::string_view name, double change);

/// What he and nobody else may know of him.
BackendJson OwnAttributes(Database& database, int64_t player);
/// What everybody may: not his device, and of an e-mail address only the name, by which the game calls some players.
BackendJson Attributes(Database& database, int64_t player);
/// With a decimal point, as the game wants them.
BackendJson Scores(Database& database, int64_t player);

}  // namespace Players

/// A date and time as the game reads it: "2026-12-23 14:30:00 +00:00".
std::string BackendTime(int64_t unixSeconds);

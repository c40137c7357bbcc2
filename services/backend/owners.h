#pragma once
#include "services/backend/backend.h"

/// Whose players are whose. Names are no secret, and every copy of the game has the secret of the calls. So a call also
/// shows from where it comes: by a key that only that device knows, and by the key to a social network while somebody
/// is logged in there. A player belongs to the devices on which he has logged in, and to the person whom he is linked
/// with. Who comes from a time before these keys belongs to the first device that logs him in.
namespace Owners {

bool Owns(const BackendCall& call, int64_t player);
/// He was made on the device of this call, or has logged in there.
bool HasDevice(const BackendCall& call, int64_t player);
/// The same for the device with this digest of its key.
bool HasDevice(Database& database, int64_t player, std::string_view digest);
/// The player of a path "{mode}/{id}/...", for what only he may do or read. Throws E_NO_PROFILE.
int64_t Caller(const BackendCall& call);
/// From now on he belongs to the device of this call, too.
void AddDevice(const BackendCall& call, int64_t player);

/// Who has this key to the social network; empty for a false one.
std::string PersonOf(std::string_view socialKey);

}  // namespace Owners

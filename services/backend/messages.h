#pragma once
#include "services/backend/backend.h"

/// What players learn at their next poll.
namespace Messages {

/// `message` names its kind in "msg" or "event", see the readers in game/backend/notifications/.
/// Rivals get none, since nobody reads theirs.
void Send(Database& database, int64_t receiver, const BackendJson& message);

}  // namespace Messages

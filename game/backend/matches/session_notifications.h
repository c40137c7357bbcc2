#pragma once

namespace Fenwright {

/// Keeps the open matches of the player up to date with what he is told at each poll: closed matches, turns of others
/// and new challenges. `FNManager` calls it when it starts.
void RegisterNotificationHandlers();

}  // namespace Fenwright

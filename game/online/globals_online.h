#pragma once

namespace Globals {

/// Sets up how the game uses its online services, see `QV_ServerLayer`: before each `QV_AsyncMultiplayer::Init`, as the
/// addresses are game variables.
void QV_AsyncConfigureSettings();

}  // namespace Globals

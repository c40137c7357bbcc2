#pragma once
#include <functional>

/// What the player is asked for once the services have started: whether the game may notify him, and whether
/// advertisements may know him, which begin after that. A new player fights first: the home screen asks him.
namespace Permissions {

/// Calls back when he has answered, or at once if it isn't time or he was asked in this run.
void Ask(std::function<void()> goOn);

}  // namespace Permissions

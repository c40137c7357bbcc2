#pragma once
#include <functional>

/// What the player is asked for once the services have started: whether the game may notify him, and whether
/// advertisements may know him, which begin after that. A new player fights first: he is asked at the home screen, before
/// his name.
namespace PlayerConsent {

/// Calls back when he has answered. False: at once, since it isn't time or he was asked in this run.
bool Ask(std::function<void()> goOn);

}  // namespace PlayerConsent

#pragma once
#include <functional>

/// What the player is asked for: whether the game may notify him, and whether advertisements may know him, which begin
/// after that.
namespace PlayerConsent {

/// At the start, once the services run. Calls back when he has answered. A new player fights first: at once.
void Ask(std::function<void()> goOn);
/// At the home screen: asks who was spared at the start.
void AskIfPutOff(std::function<void()> goOn);

}  // namespace PlayerConsent

#pragma once

/// The Java class that runs the game's activity.
namespace PlayerClass {

constexpr const char* kName = "com.halvanegames.player.GamePlayer";
constexpr const char* kCurrentActivity = "currentActivity";

}  // namespace PlayerClass

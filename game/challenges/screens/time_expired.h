#pragma once
#include <string>

/// Before the player goes on in the chosen zone: when its time is over, he is told so and led to the other zones, and
/// the answer is true.
bool CheckTimeExpiredOnClickEvent();
/// The same for a chosen challenge that could be played for a time only. `wayOn` is the screen to which he is led, or
/// empty where he can stay.
bool CheckChallengeExpired(const std::string& wayOn = {});

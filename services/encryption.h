#pragma once
#include <string>
#include <string_view>

/// AES with the key that game and services are built with. What is also compressed is packed first.
std::string EncryptForGame(std::string_view plain);
/// Throws when it isn't the game's.
std::string DecryptFromGame(std::string_view encrypted);

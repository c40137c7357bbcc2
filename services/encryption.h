#pragma once
#include <string>
#include <string_view>

/// What the game expects from some services: AES in CBC mode with the key that game and services are built with.
std::string EncryptForGame(std::string_view plain);

#pragma once
#include <string>
#include <string_view>

/// AES with the key that game and services are built with. What is also compressed is packed first.
std::string EncryptForGame(std::string_view plain);

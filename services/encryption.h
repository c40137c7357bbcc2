#pragma once
#include <string>
#include <string_view>

// The forms in which the game expects what services, and the build, hand to it.

/// AES in CBC mode with the key that game and services are built with.
std::string EncryptForGame(std::string_view plain);
/// A zlib stream. What is also encrypted is compressed first.
std::string CompressForGame(std::string_view plain);
/// Base64, where the game expects a text.
std::string AsText(std::string_view bytes);

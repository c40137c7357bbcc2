#pragma once
#include <string>
#include <string_view>

// The forms in which bytes are stored and sent. All of them throw std::runtime_error for what they can't convert, and
// any thread may call them.

/// Standard Base64 with "=" at the end and no line breaks.
std::string ToBase64(std::string_view bytes);
/// Blanks and line breaks in the text don't matter.
std::string FromBase64(std::string_view text);

/// Compresses into a zlib stream.
std::string Pack(std::string_view bytes);
/// A few packed bytes can claim to be many gigabytes, so there is a limit.
std::string Unpack(std::string_view packed, size_t mostBytes = 256 << 20);

/// How the last block of 16 bytes is filled up.
enum class PaddingMode { None = 1, PKCS7, Zeros, ANSIX923, ISO10126 };

/// AES in CBC mode. Keys have 16, 24 or 32 bytes, vectors 16.
std::string EncryptAes(std::string_view bytes, std::string_view key, std::string_view vector,
                       PaddingMode padding = PaddingMode::PKCS7);
/// Zeros at the end may belong to the bytes, so they stay.
std::string DecryptAes(std::string_view bytes, std::string_view key, std::string_view vector,
                       PaddingMode padding = PaddingMode::PKCS7);

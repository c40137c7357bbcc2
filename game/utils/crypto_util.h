#pragma once
#include <filesystem>
#include <optional>
#include <string>
#include <string_view>

#include "engine/storage/encoding.h"

/// Encrypts what plugins store and send, with AES in CBC mode. Texts travel as Base64. Without a key of their own they
/// use the pair that the build supplies, as do the saves and the encrypted tables. A failure is one log line and
/// answers nothing. Any thread may call.
namespace CryptoUtil {

/// Blanks around the text are left out. An empty one stays empty.
std::optional<std::string> EncryptData(std::string_view data);
/// Nothing for an empty text.
std::optional<std::string> DecryptData(std::string_view encryptedData);
std::optional<std::string> EncryptBytes(std::string_view plainData);
std::optional<std::string> DecryptBytes(std::string_view encryptedBytes);

// Keys have 16, 24 or 32 bytes, vectors 16. The text goes as it is, with its blanks.
std::optional<std::string> EncryptData(std::string_view normalText, std::string_view key, std::string_view iv,
                                       PaddingMode paddingMode);
std::optional<std::string> DecryptData(std::string_view encryptedData, std::string_view key, std::string_view iv,
                                       PaddingMode paddingMode);
std::optional<std::string> EncryptBytes(std::string_view plainText, std::string_view key, std::string_view iv,
                                        PaddingMode paddingMode);
std::optional<std::string> DecryptBytes(std::string_view encryptedBytes, std::string_view key, std::string_view iv,
                                        PaddingMode paddingMode);

/// Put the result in the place of the file's text. False, with the file as it was, when it can't be read or converted.
bool EncryptFile(const std::filesystem::path& filePath);
bool DecryptFile(const std::filesystem::path& filePath);
std::optional<std::string> DecryptDataFromFile(const std::filesystem::path& filePath, std::string_view logPrefix);

}  // namespace CryptoUtil

#include "game/utils/crypto_util.h"

#include <fmt/format.h>

#include "engine/core/text.h"
#include "game/utils/debug.h"
#include "game/utils/util.h"
#include "generated/shared_key.h"

namespace {

template <class Work>
std::optional<std::string> Logged(std::string_view failure, Work work) {
  try {
    return work();
  } catch (const std::exception& error) {
    QVPluginsLogs::Log(fmt::format("{}{}", failure, error.what()));
    return std::nullopt;
  }
}

using Conversion = std::optional<std::string> (*)(std::string_view);

bool ConvertFile(const std::filesystem::path& file, Conversion convert) {
  const std::optional<std::string> text = Util::ReadFile(file);
  const std::optional<std::string> converted = text ? convert(*text) : std::nullopt;
  return converted && Util::WriteFile(file, *converted, false);
}

}  // namespace

std::optional<std::string> CryptoUtil::EncryptData(std::string_view data) {
  if (data.empty()) return "";
  return EncryptData(Trimmed(data), SharedKey, SharedVector, PaddingMode::PKCS7);
}
std::optional<std::string> CryptoUtil::DecryptData(std::string_view encryptedData) {
  if (encryptedData.empty()) return std::nullopt;
  return DecryptData(Trimmed(encryptedData), SharedKey, SharedVector, PaddingMode::PKCS7);
}
std::optional<std::string> CryptoUtil::EncryptBytes(std::string_view plainData) {
  return EncryptBytes(plainData, SharedKey, SharedVector, PaddingMode::PKCS7);
}
std::optional<std::string> CryptoUtil::DecryptBytes(std::string_view encryptedBytes) {
  return DecryptBytes(encryptedBytes, SharedKey, SharedVector, PaddingMode::PKCS7);
}

std::optional<std::string> CryptoUtil::EncryptData(std::string_view normalText, std::string_view key,
                                                   std::string_view iv, PaddingMode paddingMode) {
  return Logged("Error in Encryption ", [&] { return ToBase64(EncryptAes(normalText, key, iv, paddingMode)); });
}

std::optional<std::string> CryptoUtil::DecryptData(std::string_view encryptedData, std::string_view key,
                                                   std::string_view iv, PaddingMode paddingMode) {
  return Logged("Error in Decryption ", [&] {
    std::string text = DecryptAes(FromBase64(encryptedData), key, iv, paddingMode);
    if (paddingMode == PaddingMode::Zeros) std::erase(text, '\0');
    if (text.starts_with("\xEF\xBB\xBF")) text.erase(0, 3);
    return text;
  });
}

std::optional<std::string> CryptoUtil::EncryptBytes(std::string_view plainText, std::string_view key,
                                                    std::string_view iv, PaddingMode paddingMode) {
  return Logged("Error in Encryption ", [&] { return EncryptAes(plainText, key, iv, paddingMode); });
}
std::optional<std::string> CryptoUtil::DecryptBytes(std::string_view encryptedBytes, std::string_view key,
                                                    std::string_view iv, PaddingMode paddingMode) {
  return Logged("Error in Decryption ", [&] { return DecryptAes(encryptedBytes, key, iv, paddingMode); });
}

bool CryptoUtil::EncryptFile(const std::filesystem::path& filePath) { return ConvertFile(filePath, &EncryptData); }
bool CryptoUtil::DecryptFile(const std::filesystem::path& filePath) { return ConvertFile(filePath, &DecryptData); }

std::optional<std::string> CryptoUtil::DecryptDataFromFile(const std::filesystem::path& filePath,
                                                           std::string_view logPrefix) {
  if (filePath.empty()) {
    QVPluginsLogs::Log(fmt::format("{}filePath is empty", logPrefix));
    return std::nullopt;
  }
  const std::optional<std::string> text = Util::ReadFile(filePath);
  if (!text) {
    QVPluginsLogs::Log(fmt::format("{}unable to read file from path: {}", logPrefix, filePath.native()));
    return std::nullopt;
  }
  std::optional<std::string> plain = DecryptData(*text);
  if (!plain || plain->empty()) {
    QVPluginsLogs::Log(fmt::format("{}unable to decrypt data from filePath: {}, data={}", logPrefix, filePath.native(),
                                   text->substr(0, 200)));
  }
  return plain;
}

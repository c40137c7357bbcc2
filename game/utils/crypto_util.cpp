#include "game/utils/crypto_util.h"

#include <fmt/format.h>
#include <openssl/err.h>
#include <openssl/evp.h>
#include <openssl/rand.h>

#include <memory>
#include <stdexcept>

#include "engine/core/text.h"
#include "game/utils/base64.h"
#include "game/utils/debug.h"
#include "game/utils/util.h"
#include "generated/shared_key.h"

namespace {

constexpr size_t kBlock = 16;

std::string Padded(std::string_view data, PaddingMode mode) {
  std::string padded(data);
  const size_t missing = kBlock - data.size() % kBlock;
  if (mode == PaddingMode::None || (mode == PaddingMode::Zeros && missing == kBlock)) return padded;
  padded.resize(data.size() + missing, mode == PaddingMode::PKCS7 ? static_cast<char>(missing) : '\0');
  if (mode == PaddingMode::ISO10126) {
    RAND_bytes(reinterpret_cast<unsigned char*>(&padded[data.size()]), static_cast<int>(missing));
  }
  if (mode != PaddingMode::Zeros) padded.back() = static_cast<char>(missing);
  return padded;
}

void RemovePadding(std::string& data, PaddingMode mode) {
  if (data.empty() || mode == PaddingMode::None || mode == PaddingMode::Zeros) return;
  const auto count = static_cast<unsigned char>(data.back());
  bool isRight = count >= 1 && count <= kBlock;
  for (size_t i = 1; isRight && i < count && mode != PaddingMode::ISO10126; ++i) {
    isRight = data[data.size() - 1 - i] == (mode == PaddingMode::PKCS7 ? data.back() : '\0');
  }
  if (!isRight) throw std::runtime_error("the padding is invalid");
  data.resize(data.size() - count);
}

/// Whole blocks through the cipher, one way or the other.
std::string Cipher(std::string_view data, std::string_view key, std::string_view iv, bool encrypts) {
  const EVP_CIPHER* cipher = key.size() == 16   ? EVP_aes_128_cbc()
                             : key.size() == 24 ? EVP_aes_192_cbc()
                             : key.size() == 32 ? EVP_aes_256_cbc()
                                                : nullptr;
  if (!cipher || iv.size() != kBlock) throw std::runtime_error("the key or vector has a wrong length");
  if (data.size() % kBlock) throw std::runtime_error("the data are no whole blocks");
  const std::unique_ptr<EVP_CIPHER_CTX, void (*)(EVP_CIPHER_CTX*)> context(EVP_CIPHER_CTX_new(), &EVP_CIPHER_CTX_free);
  std::string result(data.size(), '\0');
  int size = 0;
  const auto bytes = [](std::string_view text) { return reinterpret_cast<const unsigned char*>(text.data()); };
  if (!EVP_CipherInit_ex(context.get(), cipher, nullptr, bytes(key), bytes(iv), encrypts) ||
      !EVP_CIPHER_CTX_set_padding(context.get(), 0) ||
      !EVP_CipherUpdate(context.get(), reinterpret_cast<unsigned char*>(result.data()), &size, bytes(data),
                        static_cast<int>(data.size()))) {
    throw std::runtime_error(ERR_reason_error_string(ERR_get_error()));
  }
  return result;
}

std::string Encrypt(std::string_view data, std::string_view key, std::string_view iv, PaddingMode mode) {
  return Cipher(Padded(data, mode), key, iv, true);
}

std::string Decrypt(std::string_view data, std::string_view key, std::string_view iv, PaddingMode mode) {
  std::string plain = Cipher(data, key, iv, false);
  RemovePadding(plain, mode);
  return plain;
}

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
  return Logged("Error in Encryption ", [&] { return ToBase64(Encrypt(normalText, key, iv, paddingMode)); });
}

std::optional<std::string> CryptoUtil::DecryptData(std::string_view encryptedData, std::string_view key,
                                                   std::string_view iv, PaddingMode paddingMode) {
  return Logged("Error in Decryption ", [&] {
    std::string text = Decrypt(FromBase64(encryptedData), key, iv, paddingMode);
    if (paddingMode == PaddingMode::Zeros) std::erase(text, '\0');
    if (text.starts_with("\xEF\xBB\xBF")) text.erase(0, 3);
    return text;
  });
}

std::optional<std::string> CryptoUtil::EncryptBytes(std::string_view plainText, std::string_view key,
                                                    std::string_view iv, PaddingMode paddingMode) {
  return Logged("Error in Encryption ", [&] { return Encrypt(plainText, key, iv, paddingMode); });
}
std::optional<std::string> CryptoUtil::DecryptBytes(std::string_view encryptedBytes, std::string_view key,
                                                    std::string_view iv, PaddingMode paddingMode) {
  return Logged("Error in Decryption ", [&] { return Decrypt(encryptedBytes, key, iv, paddingMode); });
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

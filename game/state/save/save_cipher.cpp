/*
 * Wraps the cipher with one fixed key and vector for both directions, and turns what can't be
 * deciphered into an empty text.
 */
#include "game/state/save/save_cipher.h"

#include "engine/ui/utf8.h"
#include "game/utils/crypto_util.h"
#include "generated/shared_key.h"

std::string Utility::Encrypt_Aes(std::string_view plainText) {
  // Nothing of this can fail but memory.
  return CryptoUtil::EncryptData(plainText, SharedKey, SharedVector, PaddingMode::Zeros).value();
}

std::string Utility::Decrypt_Aes(std::string_view base64EncodedCipherText) {
  const std::string text =
      CryptoUtil::DecryptData(base64EncodedCipherText, SharedKey, SharedVector, PaddingMode::Zeros).value_or("");
  // Zero padding can't reveal a wrong key, so a result that doesn't survive the way through
  // `FromUtf8` and back is dropped.
  const bool isUtf8 = ToUtf8(FromUtf8(text)) == text;
  return isUtf8 ? text : "";
}

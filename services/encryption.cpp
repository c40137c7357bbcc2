#include "services/encryption.h"

#include <openssl/evp.h>

#include <memory>
#include <stdexcept>

#include "generated/shared_key.h"

std::string EncryptForGame(std::string_view plain) {
  const auto bytes = [](std::string_view text) { return reinterpret_cast<const unsigned char*>(text.data()); };
  const std::unique_ptr<EVP_CIPHER_CTX, void (*)(EVP_CIPHER_CTX*)> context(EVP_CIPHER_CTX_new(), &EVP_CIPHER_CTX_free);
  std::string encrypted(plain.size() + EVP_MAX_BLOCK_LENGTH, '\0');
  auto* out = reinterpret_cast<unsigned char*>(encrypted.data());
  int size = 0, last = 0;
  if (!EVP_EncryptInit_ex(context.get(), EVP_aes_256_cbc(), nullptr, bytes(SharedKey), bytes(SharedVector)) ||
      !EVP_EncryptUpdate(context.get(), out, &size, bytes(plain), static_cast<int>(plain.size())) ||
      !EVP_EncryptFinal_ex(context.get(), out + size, &last)) {
    throw std::runtime_error("the answer can't be encrypted");
  }
  encrypted.resize(static_cast<size_t>(size + last));
  return encrypted;
}

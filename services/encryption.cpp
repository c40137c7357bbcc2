#include "services/encryption.h"

#include <openssl/evp.h>
#include <zlib.h>

#include <memory>
#include <stdexcept>

#include "generated/shared_key.h"

static const unsigned char* BytesOf(std::string_view text) {
  return reinterpret_cast<const unsigned char*>(text.data());
}

std::string EncryptForGame(std::string_view plain) {
  const std::unique_ptr<EVP_CIPHER_CTX, void (*)(EVP_CIPHER_CTX*)> context(EVP_CIPHER_CTX_new(), &EVP_CIPHER_CTX_free);
  std::string encrypted(plain.size() + EVP_MAX_BLOCK_LENGTH, '\0');
  auto* out = reinterpret_cast<unsigned char*>(encrypted.data());
  int size = 0, last = 0;
  if (!EVP_EncryptInit_ex(context.get(), EVP_aes_256_cbc(), nullptr, BytesOf(SharedKey), BytesOf(SharedVector)) ||
      !EVP_EncryptUpdate(context.get(), out, &size, BytesOf(plain), static_cast<int>(plain.size())) ||
      !EVP_EncryptFinal_ex(context.get(), out + size, &last)) {
    throw std::runtime_error("the answer can't be encrypted");
  }
  encrypted.resize(static_cast<size_t>(size + last));
  return encrypted;
}

std::string CompressForGame(std::string_view plain) {
  uLongf size = compressBound(plain.size());
  std::string compressed(size, '\0');
  if (compress(reinterpret_cast<Bytef*>(compressed.data()), &size, BytesOf(plain), plain.size()) != Z_OK) {
    throw std::runtime_error("the answer can't be compressed");
  }
  compressed.resize(size);
  return compressed;
}

std::string AsText(std::string_view bytes) {
  std::string text((bytes.size() + 2) / 3 * 4 + 1, '\0');  // with the end that the library writes
  text.resize(static_cast<size_t>(
      EVP_EncodeBlock(reinterpret_cast<unsigned char*>(text.data()), BytesOf(bytes), static_cast<int>(bytes.size()))));
  return text;
}

#include "engine/storage/encoding.h"

#include <openssl/err.h>
#include <openssl/evp.h>
#include <openssl/rand.h>
#include <zlib.h>

#include <algorithm>
#include <array>
#include <cctype>
#include <iterator>
#include <memory>
#include <stdexcept>

namespace {

constexpr size_t kBlock = 16;

const unsigned char* BytesOf(std::string_view text) { return reinterpret_cast<const unsigned char*>(text.data()); }
unsigned char* BytesOf(std::string& text) { return reinterpret_cast<unsigned char*>(text.data()); }

std::string Padded(std::string_view data, PaddingMode mode) {
  std::string padded(data);
  const size_t missing = kBlock - data.size() % kBlock;
  if (mode == PaddingMode::None || (mode == PaddingMode::Zeros && missing == kBlock)) return padded;
  padded.resize(data.size() + missing, mode == PaddingMode::PKCS7 ? static_cast<char>(missing) : '\0');
  if (mode == PaddingMode::ISO10126) RAND_bytes(BytesOf(padded) + data.size(), static_cast<int>(missing));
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
std::string Cipher(std::string_view data, std::string_view key, std::string_view vector, bool encrypts) {
  const EVP_CIPHER* cipher = key.size() == 16   ? EVP_aes_128_cbc()
                             : key.size() == 24 ? EVP_aes_192_cbc()
                             : key.size() == 32 ? EVP_aes_256_cbc()
                                                : nullptr;
  if (!cipher || vector.size() != kBlock) throw std::runtime_error("the key or vector has a wrong length");
  if (data.size() % kBlock) throw std::runtime_error("the data are no whole blocks");
  const std::unique_ptr<EVP_CIPHER_CTX, void (*)(EVP_CIPHER_CTX*)> context(EVP_CIPHER_CTX_new(), &EVP_CIPHER_CTX_free);
  std::string result(data.size(), '\0');
  int size = 0;
  if (!EVP_CipherInit_ex(context.get(), cipher, nullptr, BytesOf(key), BytesOf(vector), encrypts) ||
      !EVP_CIPHER_CTX_set_padding(context.get(), 0) ||
      !EVP_CipherUpdate(context.get(), BytesOf(result), &size, BytesOf(data), static_cast<int>(data.size()))) {
    throw std::runtime_error(ERR_reason_error_string(ERR_get_error()));
  }
  return result;
}

}  // namespace

std::string ToBase64(std::string_view bytes) {
  std::string text((bytes.size() + 2) / 3 * 4, '\0');
  EVP_EncodeBlock(BytesOf(text), BytesOf(bytes), static_cast<int>(bytes.size()));
  return text;
}

std::string FromBase64(std::string_view text) {
  std::string digits;
  std::copy_if(text.begin(), text.end(), std::back_inserter(digits),
               [](unsigned char sign) { return !std::isspace(sign); });
  const size_t padding = digits.size() - std::min(digits.find('='), digits.size());
  std::string bytes(digits.size() / 4 * 3, '\0');
  const int size = digits.size() % 4 || padding > 2
                       ? -1
                       : EVP_DecodeBlock(BytesOf(bytes), BytesOf(digits), static_cast<int>(digits.size()));
  if (size < 0) throw std::runtime_error("the text is no Base64");
  bytes.resize(bytes.size() - padding);
  return bytes;
}

std::string Pack(std::string_view bytes) {
  uLongf size = compressBound(bytes.size());
  std::string packed(size, '\0');
  const int result = compress2(BytesOf(packed), &size, BytesOf(bytes), bytes.size(), Z_BEST_COMPRESSION);
  if (result != Z_OK) throw std::runtime_error(zError(result));
  packed.resize(size);
  return packed;
}

std::string Unpack(std::string_view packed, size_t mostBytes) {
  z_stream stream{};
  if (inflateInit(&stream) != Z_OK) throw std::runtime_error("zlib does not start");
  const std::unique_ptr<z_stream, int (*)(z_stream*)> end(&stream, &inflateEnd);
  stream.next_in = const_cast<Bytef*>(BytesOf(packed));
  stream.avail_in = static_cast<uInt>(packed.size());
  std::string bytes;
  std::array<char, 16384> piece;
  for (int result = Z_OK; result != Z_STREAM_END;) {
    stream.next_out = reinterpret_cast<Bytef*>(piece.data());
    stream.avail_out = piece.size();
    result = inflate(&stream, Z_NO_FLUSH);
    if (result != Z_OK && result != Z_STREAM_END) {
      throw std::runtime_error(stream.msg ? stream.msg : zError(result));
    }
    bytes.append(piece.data(), piece.size() - stream.avail_out);
    if (bytes.size() > mostBytes) throw std::runtime_error("the data are too large");
  }
  return bytes;
}

std::string EncryptAes(std::string_view bytes, std::string_view key, std::string_view vector, PaddingMode padding) {
  return Cipher(Padded(bytes, padding), key, vector, true);
}

std::string DecryptAes(std::string_view bytes, std::string_view key, std::string_view vector, PaddingMode padding) {
  std::string plain = Cipher(bytes, key, vector, false);
  RemovePadding(plain, padding);
  return plain;
}

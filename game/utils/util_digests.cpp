#include <fmt/format.h>
#include <openssl/evp.h>

#include "engine/storage/encoding.h"
#include "game/utils/debug.h"
#include "game/utils/util.h"

namespace {

std::string Md5(std::string_view bytes) {
  unsigned char digest[EVP_MAX_MD_SIZE];
  unsigned size = 0;
  EVP_Digest(bytes.data(), bytes.size(), digest, &size, EVP_md5(), nullptr);
  std::string text;
  for (unsigned i = 0; i < size; ++i) text += fmt::format("{:02x}", digest[i]);
  return text;
}

template <class Work>
std::optional<std::string> Logged(std::string_view input, Work work) {
  if (input.empty()) return std::nullopt;
  try {
    return work(input);
  } catch (const std::exception& error) {
    QVPluginsLogs::LogException(error);
    return std::nullopt;
  }
}

}  // namespace

std::string Util::GenerateMD5FromString(std::string_view input) {
  std::string ascii;
  for (const char sign : input) {
    const auto byte = static_cast<unsigned char>(sign);
    if (byte < 0x80) ascii += sign;
    if (byte >= 0xC0) ascii += '?';  // the first byte of a character
  }
  return Md5(ascii);
}

std::string Util::GenerateMD5(const Path& filePath) {
  const std::optional<std::string> bytes = ReadFile_Bytes(filePath);
  if (!bytes) return {};
  const std::string digest = Md5(*bytes);
  QVPluginsLogs::Log("Generated MD5: " + digest);
  return digest;
}

std::string Util::ReadAllBytesFromStream(std::istream& inputStream) {
  std::string bytes(std::istreambuf_iterator<char>(inputStream), {});
  if (inputStream.bad()) throw std::runtime_error("the stream can't be read to its end");
  return bytes;
}

std::optional<std::string> Util::CompressToBytes(std::string_view data) { return Logged(data, &Pack); }
std::optional<std::string> Util::DecompressBytes(std::string_view compressedBytes) {
  return Logged(compressedBytes, [](std::string_view packed) { return Unpack(packed); });
}
std::optional<std::string> Util::CompressToString(std::string_view data) {
  return Logged(data, [](std::string_view text) { return ToBase64(Pack(text)); });
}
std::optional<std::string> Util::DecompressToString(std::string_view compressedBase64String) {
  return Logged(compressedBase64String, [](std::string_view text) { return Unpack(FromBase64(text)); });
}

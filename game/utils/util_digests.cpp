#include <fmt/format.h>
#include <openssl/evp.h>
#include <zlib.h>

#include "game/utils/base64.h"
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

std::string Compress(std::string_view data) {
  uLongf size = compressBound(data.size());
  std::string bytes(size, '\0');
  const int result = compress2(reinterpret_cast<Bytef*>(bytes.data()), &size,
                               reinterpret_cast<const Bytef*>(data.data()), data.size(), Z_BEST_COMPRESSION);
  if (result != Z_OK) throw std::runtime_error(zError(result));
  bytes.resize(size);
  return bytes;
}

std::string Inflate(std::string_view compressed) {
  constexpr size_t kLargest = 256 << 20;  // a few bytes can claim to be many gigabytes
  z_stream stream{};
  if (inflateInit(&stream) != Z_OK) throw std::runtime_error("zlib does not start");
  const std::unique_ptr<z_stream, int (*)(z_stream*)> end(&stream, &inflateEnd);
  stream.next_in = reinterpret_cast<Bytef*>(const_cast<char*>(compressed.data()));
  stream.avail_in = static_cast<uInt>(compressed.size());
  std::string data;
  std::array<char, 16384> piece;
  for (int result = Z_OK; result != Z_STREAM_END;) {
    stream.next_out = reinterpret_cast<Bytef*>(piece.data());
    stream.avail_out = piece.size();
    result = inflate(&stream, Z_NO_FLUSH);
    if (result != Z_OK && result != Z_STREAM_END) {
      throw std::runtime_error(stream.msg ? stream.msg : zError(result));
    }
    data.append(piece.data(), piece.size() - stream.avail_out);
    if (data.size() > kLargest) throw std::runtime_error("the data are too large");
  }
  return data;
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

std::optional<std::string> Util::CompressToBytes(std::string_view data) { return Logged(data, &Compress); }
std::optional<std::string> Util::DecompressBytes(std::string_view compressedBytes) {
  return Logged(compressedBytes, &Inflate);
}
std::optional<std::string> Util::CompressToString(std::string_view data) {
  return Logged(data, [](std::string_view text) { return ToBase64(Compress(text)); });
}
std::optional<std::string> Util::DecompressToString(std::string_view compressedBase64String) {
  return Logged(compressedBase64String, [](std::string_view text) { return Inflate(FromBase64(text)); });
}

#include "game/utils/base64.h"

#include <openssl/evp.h>

#include <algorithm>
#include <stdexcept>

std::string ToBase64(std::string_view bytes) {
  std::string text((bytes.size() + 2) / 3 * 4, '\0');
  EVP_EncodeBlock(reinterpret_cast<unsigned char*>(text.data()), reinterpret_cast<const unsigned char*>(bytes.data()),
                  static_cast<int>(bytes.size()));
  return text;
}

std::string FromBase64(std::string_view text) {
  std::string digits(text);
  std::erase_if(digits, [](unsigned char sign) { return std::isspace(sign); });
  const size_t padding = digits.size() - std::min(digits.find('='), digits.size());
  std::string bytes(digits.size() / 4 * 3, '\0');
  const int size =
      digits.size() % 4 || padding > 2
          ? -1
          : EVP_DecodeBlock(reinterpret_cast<unsigned char*>(bytes.data()),
                            reinterpret_cast<const unsigned char*>(digits.data()), static_cast<int>(digits.size()));
  if (size < 0) throw std::runtime_error("the text is no Base64");
  bytes.resize(bytes.size() - padding);
  return bytes;
}

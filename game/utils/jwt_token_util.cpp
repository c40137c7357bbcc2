#include "game/utils/jwt_token_util.h"

#include <fmt/format.h>
#include <openssl/ec.h>
#include <openssl/err.h>
#include <openssl/pem.h>

#include <array>
#include <ctime>
#include <stdexcept>

#include "engine/storage/encoding.h"
#include "game/utils/logger.h"

namespace {

struct JwtHeader {
  std::string Algorithm, Type;
  void Describe(Members& m) { m("alg", Algorithm)("typ", Type); }
};
struct JWTPayload {
  int64_t Expiration = 0;  // seconds since 1970, universal time
  void Describe(Members& m) { m("exp", Expiration); }
};

template <class T>
using Owned = std::unique_ptr<T, void (*)(T*)>;

std::string Base64UrlDecode(std::string_view text) {
  std::string standard(text);
  for (char& sign : standard) sign = sign == '-' ? '+' : sign == '_' ? '/' : sign;
  standard.resize((standard.size() + 3) / 4 * 4, '=');
  return FromBase64(standard);
}

/// Header, payload and signature.
std::optional<std::array<std::string_view, 3>> Split(std::string_view token) {
  const size_t first = token.find('.'), last = token.rfind('.');
  if (first == last || token.find('.', first + 1) != last) {
    Logger::LogEssential("Invalid JWT format");
    return std::nullopt;
  }
  return std::array{token.substr(0, first), token.substr(first + 1, last - first - 1), token.substr(last + 1)};
}

/// Nothing for anything but a public key on the curve that ES256 uses.
Owned<EVP_PKEY> LoadPublicKeyFromPem(const std::string& pem) {
  const Owned<BIO> text(BIO_new_mem_buf(pem.data(), static_cast<int>(pem.size())), &BIO_free_all);
  Owned<EVP_PKEY> key(PEM_read_bio_PUBKEY(text.get(), nullptr, nullptr, nullptr), &EVP_PKEY_free);
  if (!key) {
    const char* reason = ERR_reason_error_string(ERR_get_error());
    Logger::LogEssential(fmt::format("Error loading public key from PEM: {}", reason ? reason : "unknown"));
    return key;
  }
  char curve[64] = {};
  if (!EVP_PKEY_get_group_name(key.get(), curve, sizeof(curve), nullptr) || std::string_view(curve) != "prime256v1") {
    key.reset();
  }
  return key;
}

/// The two numbers of the signature in the form that the library reads.
std::string LibrarySignature(const std::string& signature) {
  const int half = static_cast<int>(signature.size() / 2);
  const auto* bytes = reinterpret_cast<const unsigned char*>(signature.data());
  const Owned<ECDSA_SIG> numbers(ECDSA_SIG_new(), &ECDSA_SIG_free);
  ECDSA_SIG_set0(numbers.get(), BN_bin2bn(bytes, half, nullptr), BN_bin2bn(bytes + half, half, nullptr));
  std::string encoded(static_cast<size_t>(i2d_ECDSA_SIG(numbers.get(), nullptr)), '\0');
  auto* out = reinterpret_cast<unsigned char*>(encoded.data());
  i2d_ECDSA_SIG(numbers.get(), &out);
  return encoded;
}

bool IsSignedBy(EVP_PKEY* key, std::string_view text, const std::string& signature) {
  const std::string encoded = LibrarySignature(signature);
  const Owned<EVP_MD_CTX> context(EVP_MD_CTX_new(), &EVP_MD_CTX_free);
  return EVP_DigestVerifyInit(context.get(), nullptr, EVP_sha256(), nullptr, key) == 1 &&
         EVP_DigestVerify(context.get(), reinterpret_cast<const unsigned char*>(encoded.data()), encoded.size(),
                          reinterpret_cast<const unsigned char*>(text.data()), text.size()) == 1;
}

}  // namespace

bool JWTTokenUtil::VerifySignature(std::string_view token, const std::string& publicKeyPem) {
  const auto parts = Split(token);
  if (!parts) return false;
  const auto& [header, payload, signature] = *parts;
  try {
    const auto known = QVJsonHelper::Deserialize<JwtHeader>(Base64UrlDecode(header));
    if (!known || known->Algorithm != "ES256") {
      Logger::LogError("JWT algorithm is not ES256 or header parsing failed.");
      return false;
    }
    const Owned<EVP_PKEY> key = LoadPublicKeyFromPem(publicKeyPem);
    if (!key) {
      Logger::LogError("Failed to load public key.");
      return false;
    }
    return IsSignedBy(key.get(), token.substr(0, header.size() + 1 + payload.size()), Base64UrlDecode(signature));
  } catch (const std::exception& error) {
    Logger::LogEssential(fmt::format("Error verifying JWT signature: {}", error.what()));
    return false;
  }
}

bool JWTTokenUtil::IsTokenExpired(std::string_view token) {
  const auto parts = Split(token);
  if (!parts) return true;
  try {
    const auto payload = QVJsonHelper::Deserialize<JWTPayload>(Base64UrlDecode((*parts)[1]));
    if (payload && payload->Expiration > 0) return std::time(nullptr) >= payload->Expiration;
    Logger::LogEssential("Invalid JWT payload");
  } catch (const std::exception& error) {
    Logger::LogEssential(fmt::format("Error checking token expiration: {}", error.what()));
  }
  return true;
}

std::optional<std::string> JWTTokenUtil::detail::TrustedPayload(std::string_view token,
                                                                const std::string& publicKeyPem) {
  const auto parts = Split(token);
  if (!parts) return std::nullopt;
  if (!VerifySignature(token, publicKeyPem)) {
    Logger::LogEssential("JWT signature verification failed");
    return std::nullopt;
  }
  if (IsTokenExpired(token)) {
    Logger::LogEssential("JWT token is expired");
    return std::nullopt;
  }
  return Base64UrlDecode((*parts)[1]);
}

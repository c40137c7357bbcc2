#pragma once
#include <optional>
#include <string>
#include <string_view>

#include "game/utils/qv_json_helper.h"

/// Checks and opens JSON Web Tokens that are signed with ES256, against a public key in PEM form. The token itself
/// never reaches the log.
namespace JWTTokenUtil {

bool VerifySignature(std::string_view token, const std::string& publicKeyPem);
/// True also for a token that can't be read, or names no time.
bool IsTokenExpired(std::string_view token);

namespace detail {
/// The JSON of a payload that may be trusted, or nothing.
std::optional<std::string> TrustedPayload(std::string_view token, const std::string& publicKeyPem);
}  // namespace detail

/// The payload as a record; nothing unless signature and time are right.
template <class T>
std::optional<T> DecodePayload(std::string_view token, const std::string& publicKeyPem) {
  const std::optional<std::string> json = detail::TrustedPayload(token, publicKeyPem);
  return json ? QVJsonHelper::Deserialize<T>(*json) : std::nullopt;
}

}  // namespace JWTTokenUtil

#pragma once
#include <cstdint>
#include <nlohmann/json.hpp>
#include <stdexcept>
#include <string_view>

/// Thrown for a request that makes no sense. Its sender gets the text, with status 400 if the service answers nothing
/// itself.
struct BadRequest : std::runtime_error {
  using runtime_error::runtime_error;
};

/// Reads the JSON that a client has sent. All services read it here, since it may come from anybody: the library
/// handles lists within lists by calls within calls, and 300,000 of them would end the server.
template <class Json = nlohmann::json>
Json ReadRequest(std::string_view text);

/// The number nearest to what the client has sent that lies within these bounds. They are at most 2^53, up to which
/// JSON knows each whole number.
template <class Json>
int64_t WholeNumber(const Json& sent, int64_t lowest, int64_t highest) {
  if (!sent.is_number()) throw BadRequest("a number is missing");
  const double number = sent.template get<double>();
  if (number <= static_cast<double>(lowest)) return lowest;
  return number >= static_cast<double>(highest) ? highest : static_cast<int64_t>(number);
}

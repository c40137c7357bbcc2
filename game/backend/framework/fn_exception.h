#pragma once
#include <fmt/core.h>

#include <stdexcept>
#include <string>

namespace Fenwright {

template <class... Payload>
class HubEvent;

/// Why a call to the backend failed. It is never thrown: it comes with the failure events. Errors of the backend itself
/// have their code, like "E_NO_PROFILE", in `err_str` and the message in `err_msg`. In those of the connection, on the
/// hub `Events::FNManager`, the two stand the other way round.
struct FNException : std::runtime_error {
  /// In `err_str` on that hub: a reply came, but nobody can read it.
  static constexpr const char* kUnreadableReply = "Invalid JSON in output";

  FNException(int code, const std::string& str, const std::string& msg)
      : std::runtime_error(fmt::format("FNException(code: {}, err_str: {}, err_msg: {})", code, str, msg)),
        err_code(code),
        err_str(str),
        err_msg(msg) {}

  int err_code;
  std::string err_str;
  std::string err_msg;
  /// On that hub: the event with which the call fails by itself. It follows only when a reply came.
  const HubEvent<FNException>* failureOfCall = nullptr;
};

}  // namespace Fenwright

#include "game/utils/caller.h"

#include <filesystem>

namespace {

/// The function's name with its scopes, without result, arguments and template arguments: "ns::Inbox::Refresh".
std::string ScopedName(std::string_view function) {
  std::string name;
  int depth = 0;  // within <> or the brackets of an unnamed scope
  for (size_t i = 0; i < function.size(); ++i) {
    const char sign = function[i];
    if (function.substr(i).starts_with("(anonymous")) {
      i = function.find(')', i);
      if (i == function.npos) break;
      continue;
    }
    if (sign == '(' && depth == 0) break;
    if (sign == '<') {
      ++depth;
    } else if (sign == '>') {
      --depth;
    } else if (depth == 0) {
      if (sign == ' ' || sign == '*' || sign == '&') {
        name.clear();  // that was the result's type
      } else {
        name += sign;
      }
    }
  }
  return name;
}

}  // namespace

Caller Caller::Of(const std::source_location& where) {
  Caller caller = Parse(where.function_name());
  if (caller.className.empty()) caller.className = std::filesystem::path(where.file_name()).stem();
  return caller;
}

Caller Caller::Parse(std::string_view function) {
  const std::string name = ScopedName(function);
  const size_t methodAt = name.rfind("::");
  if (methodAt == name.npos) return {{}, name};
  const std::string scopes = name.substr(0, methodAt);
  const size_t classAt = scopes.rfind("::");
  return {classAt == scopes.npos ? scopes : scopes.substr(classAt + 2), name.substr(methodAt + 2)};
}

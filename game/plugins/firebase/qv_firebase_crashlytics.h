#pragma once
#include <exception>
#include <string>

namespace QVPlugins {

/// Where the game would report crashes and what went before them. There is no such service: callers need not ask.
class QVFirebaseCrashlytics {
 public:
  static void SetCustomKey(const std::string& /*key*/, const std::string& /*value*/) {}
  static void Log(const std::string& /*message*/) {}
  static void SetUserId(const std::string& /*identifier*/) {}
  static void LogException(const std::exception& /*error*/) {}
};

}  // namespace QVPlugins

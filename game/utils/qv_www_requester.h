#pragma once
#include <functional>
#include <optional>
#include <string>

#include "engine/net/http.h"

/// Waits for a download, but not longer than the caller wants to.
class QVWWWRequester {
 public:
  /// The text of the answer, or nothing after an error or the time-out.
  using OnWWWRequestComplete = std::function<void(std::optional<std::string> response)>;
  static Routine wwwRequestWithTimeout(HttpCall www, int timeout, OnWWWRequestComplete callback);
};

/// A download that is ended when the plugin manager gets to it.
struct WWWInfo {
  HttpCall www;
  bool isDisposed = false;

  void Dispose() {
    www.Abort();
    isDisposed = true;
  }
};

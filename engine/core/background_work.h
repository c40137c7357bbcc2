#pragma once
#include <memory>

/// A copy of this lives as long as a request or load is under way. Meanwhile fast-forwarded frames (`--speed`) take as
/// long as on the clock, so that time-outs and waits keep their meaning.
class BackgroundWork {
 public:
  BackgroundWork();
  static bool IsUnderWay();

 private:
  std::shared_ptr<void> m_token;
};

#pragma once
#include <string>

/// The road of the game's analytics events, which a switch closes for all of them: `Globals::gQVAEnable`. Short ways to
/// it are `Globals::SendQVA` and `QVAEvent`.
class TolmarMobileAnalyticsManager {
 public:
  static TolmarMobileAnalyticsManager& getInstance();

  void SendEvent(const std::string& eventName, const std::string& subEventName, const std::string& currencyName = {},
                 const std::string& currencyValue = {}, const std::string& accountBalance = {});
};

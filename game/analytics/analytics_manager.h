#pragma once
#include <string>
#include <string_view>

#include "engine/core/component.h"

/// Hands the game's events to the maker's analytics. Its object comes with the first scene and stays: it reports
/// starts, pauses and returns of the game, whatever `Globals::gQVAEnable` says.
class AnalyticsManager : public Component {
 public:
  static constexpr const char* LARKSPAN_ANALYTICS_WATERFALL = "analytics_waterfall";
  static constexpr std::string_view SERVER_HALVANE = "halvane";
  static constexpr std::string_view SERVER_LARKSPAN = "larkspan";
  /// The maker's own server gets events.
  static inline bool isHalvaneEnable = true;
  /// The second server counts starts and pauses.
  static inline bool isLarkspanEnable = true;

  static void SendEvent(const std::string& eventName, const std::string& subEventName, const std::string& currencyName,
                        const std::string& currencyValue, const std::string& accountBalance);
  /// For logs.
  static std::string PrintEvent(const std::string& eventName, const std::string& subEventName,
                                const std::string& currencyName, const std::string& currencyValue,
                                const std::string& accountBalance);

  /// Reads from the prices which servers are in use: "halvane,larkspan".
  static void InitilizeAnalyticsServer();
  /// The same as soon as there are prices.
  static Routine Initilize_Late();

  void Created() override;
  void Enabled() override;
  void Start() override;
  void Paused(bool paused) override;
};

#pragma once
#include <string>

#include "device/attribution.h"
#include "engine/core/component.h"
#include "game/plugins/attribution/ads_impression_data.h"
#include "game/plugins/attribution/apps_flyer_config_data.h"
#include "game/plugins/attribution/apps_flyer_purchase_details.h"

namespace QVPlugins {

/// Tells the attribution service what the player does and pays, so that the maker knows which advertisement was worth
/// its money. A game variable switches all of it off: callers ask `Globals::IsDisableAppsFlyer` before they come here.
/// It outlives all scenes.
class QVAppsFlyer final : public Component {
 public:
  static QVAppsFlyer& Instance();

  /// Once in each run of the game: a second time would count what ads earn twice.
  void Initialize(const AppsFlyerConfigData& config);
  bool IsInitialized() const { return m_isInitialized; }
  static void SetGDPRConsent(const AppsFlyerConfigData& config);
  /// The service notices when the game is removed, as soon as the phone has its token for messages.
  void RegisterForUninstall();

  // ---- Money. Development builds report purchases as tests ----
  static void LogPurchaseEvent(const std::string& productId, const std::string& currencyCode, double price,
                               const std::string& orderId, bool isSandbox);
  static void LogPurchaseEvent(const AppsFlyerPurchaseDetails& purchase, bool isSandbox);
  static void LogIronsourceAdRevenue(const AdsImpressionData& impression);
  static Attribution::MediationNetwork ParseMediationNetwork(const std::string& adNetwork);

  // ---- The player. What is empty isn't sent ----
  static void LevelAchievedEvent(const std::string& level, const std::string& score);
  static void TutorialCompleteEvent(const std::string& tutorialId, const std::string& tutorialName);
  void SendLoginEvent(const std::string& userId, const std::string& deviceId, const std::string& userName,
                      const std::string& userLevel, const std::string& userScore, bool isOnlyOnceInSession);
  bool IsLoginEventSentOnceInSession() const { return m_isLoginEventSent; }
  static void SendCompleteRegistrationEvent(const std::string& loginType, const std::string& userId);

  // ---- The service's answers, by name ----
  void onConversionDataSuccess(const std::string& conversionData);
  void onConversionDataFail(const std::string& error);
  void onAppOpenAttribution(const std::string& attributionData);
  void onAppOpenAttributionFailure(const std::string& error);

  void Created() override;

 private:
  void SetupCallbacks();
  void OnRequestResponse(int statusCode, const std::string& error);
  void OnImpressionData(const std::string& json);
  void OnMessagingToken(const std::string& token);

  bool m_isInitialized = false, m_isLoginEventSent = false;
};

}  // namespace QVPlugins

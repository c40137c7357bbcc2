#pragma once
#include <functional>
#include <string>
#include <vector>

#include "device/ad_consent.h"

struct GoogleConsentParams {
  int PlayerAge = 0;
  int MinimumAgeForConsent = 0;
  /// The answer where the law neither lets everybody do without consent nor has the player given his for good.
  bool IsConsentRequiredForNonGDPRCountries = false;
  std::vector<std::string> TestDeviceIds = {};
  AdConsent::DebugGeography DebugGeography = AdConsent::DebugGeography::DISABLED;

  bool IsMinor() const { return PlayerAge < MinimumAgeForConsent; }
};

/// Asks for the player's consent before ads start, where the law wants it. Main thread only.
class QVGoogleMobileAds {
 public:
  static QVGoogleMobileAds& Instance();

  /// The callback always comes, once, in a later frame: the start of the game waits for it.
  void AskConsentForIronsource(const GoogleConsentParams& params, std::function<void(bool)> callback);

  /// The last answer.
  bool IsConsentObtained = false;

 private:
  void Decide(bool isProviderAccepted, const std::function<void(bool)>& callback);

  GoogleConsentParams m_params;
};

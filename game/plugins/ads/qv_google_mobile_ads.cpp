/*
 * Finds out whether ironSource may use the player's data, through Google's consent service. First
 * the consent information is updated, then the form is shown if one is required, and Decide turns
 * the result into a yes or no. A failed step goes straight to Decide, so the waiting caller still
 * gets an answer.
 */
#include "game/plugins/ads/qv_google_mobile_ads.h"

#include "game/utils/debug.h"

namespace {

using AdConsent::Outcome;

constexpr const char* kIronsource = "2878";  // by the consent service's list of providers

/// "2~2878.70~dv.89": a version, those who have consent, those who don't.
bool HasConsent(const std::string& providers, const std::string& id) {
  // In the example the part between the two marks is "2878.70". Without a second mark the rest of
  // the text is taken, and without a first one nobody has consent.
  const size_t start = providers.find('~');
  if (start == providers.npos) return false;
  const std::string accepted = providers.substr(start + 1, providers.find('~', start + 1) - start - 1);
  // The dots on both sides make it match whole ids only: "287" isn't found in "2878.70".
  return ("." + accepted + ".").find("." + id + ".") != std::string::npos;
}

bool IsFailed(const char* step, const Outcome& outcome) {
  if (outcome.errorCode == 0) return false;
  QVPluginsLogs::LogFormat("QVGoogleMobileAds->{0}->Error:{1}, ErrorCode:{2}", step, outcome.error, outcome.errorCode);
  return true;
}

}  // namespace

QVGoogleMobileAds& QVGoogleMobileAds::Instance() {
  static QVGoogleMobileAds instance;
  return instance;
}

void QVGoogleMobileAds::AskConsentForIronsource(const GoogleConsentParams& params, std::function<void(bool)> callback) {
  // Kept because Decide needs them after this method has returned. Another question before the
  // answer would replace them for both, so ask one at a time.
  m_params = params;
  AdConsent::Player player{.isUnderAgeOfConsent = params.IsMinor()};
  // The debug geography is passed on only together with test devices; without them the setting has
  // no effect.
  if (!params.TestDeviceIds.empty()) {
    player.debugGeography = params.DebugGeography;
    player.testDeviceIds = params.TestDeviceIds;
  }
  AdConsent::Updates().Ask(player, [this, callback](const Outcome& update) {
    if (IsFailed("OnConsentInfoUpdated", update)) return Decide(false, callback);
    AdConsent::Forms().Ask({}, [this, callback](const Outcome& form) {
      if (IsFailed("LoadAndShowConsentFormIfRequired", form)) return Decide(false, callback);
      // The providers are read only now, since the player may have changed them in the form.
      Decide(HasConsent(AdConsent::answers.providers, kIronsource), callback);
    });
  });
}

// The result is stored before the callback runs, so the callback can also read it from the
// instance.
void QVGoogleMobileAds::Decide(bool isProviderAccepted, const std::function<void(bool)>& callback) {
  using enum AdConsent::Status;
  const AdConsent::Answers& law = AdConsent::answers;
  if (law.status == NOT_REQUIRED) {
    QVPluginsLogs::Log("QVGoogleMobileAds->Returning for ConsentStatus.NotRequired");
    // Holds even after a failed step: where no consent is required, the provider's answer isn't
    // looked at.
    IsConsentObtained = true;
  } else if (law.status == OBTAINED && law.privacyOptions == AdConsent::PrivacyOptions::NOT_REQUIRED) {
    QVPluginsLogs::Log(
        "QVGoogleMobileAds->Returning for ConsentStatus.Obtained && PrivacyOptionsRequirementStatus.NotRequired");
    IsConsentObtained = isProviderAccepted;
  } else {
    // Reached while consent is still open, or when it was obtained but privacy options must stay
    // on offer. The configured value decides here, and isProviderAccepted has no influence.
    IsConsentObtained = m_params.IsConsentRequiredForNonGDPRCountries;
    QVPluginsLogs::LogFormat("QVGoogleMobileAds->Returning for IsConsentRequiredForNonGDPRCountries:{0}",
                             IsConsentObtained);
  }
  if (callback) callback(IsConsentObtained);
}

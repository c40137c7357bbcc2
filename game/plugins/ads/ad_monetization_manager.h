#pragma once
#include "engine/core/members.h"

/// How much time lies between interstitials, as the configuration has it. All limits are exclusive.
struct AdMonetizationKeys {
  int interstitialDelayOnConsecutiveLaunch = 0;  ///< sessions without any, counted from the installation
  // Seconds since the last interstitial, the last rewarded video, and the start of the session.
  int interstitialDelayInSec = 0;
  int interstitialDelayOnRewardedAdsInSec = 0;
  int interstitialDelayAfterLaunchInSec = 0;

  void Describe(Members& m);
};

/// Remembers over restarts what that pacing goes by.
namespace AdMonetizationManager {

constexpr const char* kSessionStart = "qv_ad_monetization_session_start_time";
constexpr const char* kSessionCount = "qv_ad_monetization_user_session_count";
constexpr const char* kLastRewarded = "qv_ad_monetization_last_rewarded_shown_time";
constexpr const char* kLastInterstitial = "qv_ad_monetization_last_interstitial_shown_time";

// Once in each session.
void SetSessionStartTime();
void SaveUserSessionCount();
// When an ad is handed to a network, even if that then can't show it.
void SetLastRewardedAdShownTime();
void SetLastInterstitialAdShownTime();

/// With the running one.
int GetUserSessionCount();
bool IsInterstitialDue(const AdMonetizationKeys& keys);

}  // namespace AdMonetizationManager

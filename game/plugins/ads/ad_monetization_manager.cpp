/*
 * Paces interstitials by times and a session count that are kept in the player's preferences, so
 * the pacing survives a restart. The setters write these values as sessions start and ads are
 * shown, and IsInterstitialDue compares them with the limits of the configuration. Session start
 * and count have to be saved before the first question of a session, or it is answered with those
 * of the session before.
 */
#include "game/plugins/ads/ad_monetization_manager.h"

#include "game/plugins/ads/ad_clock.h"
#include "game/utils/debug.h"
#include "game/utils/qv_player_pref.h"

void AdMonetizationKeys::Describe(Members& m) {
  m("interstitialDelayOnConsecutiveLaunch", interstitialDelayOnConsecutiveLaunch);
  m("interstitialDelayInSec", interstitialDelayInSec);
  m("interstitialDelayOnRewardedAdsInSec", interstitialDelayOnRewardedAdsInSec);
  m("interstitialDelayAfterLaunchInSec", interstitialDelayAfterLaunchInSec);
}

// Each of the three overwrites its stored moment with the present one, so its waiting time starts
// again from zero.
void AdMonetizationManager::SetSessionStartTime() { AdClock::StoreNow(kSessionStart); }
void AdMonetizationManager::SetLastRewardedAdShownTime() { AdClock::StoreNow(kLastRewarded); }
void AdMonetizationManager::SetLastInterstitialAdShownTime() { AdClock::StoreNow(kLastInterstitial); }

// Adds to the stored count, so a second call in one session would count as another session and let
// interstitials start too early.
void AdMonetizationManager::SaveUserSessionCount() {
  QVPlayerPref::SetInt(kSessionCount, GetUserSessionCount() + 1);
  QVPluginsLogs::LogFormat("AdMonetizationManager.SaveUserSessionCount()->>Count: {0}", GetUserSessionCount());
}
int AdMonetizationManager::GetUserSessionCount() { return QVPlayerPref::GetInt(kSessionCount); }

// True when all four values are above their limits. The table is filled before the loop starts, so
// every value is read even if the first one already refuses. The order of the rows decides which
// refusal is logged.
bool AdMonetizationManager::IsInterstitialDue(const AdMonetizationKeys& keys) {
  const struct {
    const char* name;
    // Holds seconds as well as the session count. The count needs its cast because braces don't
    // accept an int variable for a double.
    double value;
    int limit;
    const char* refusal;
  } limits[] = {
      {"SessionCountSaved", static_cast<double>(GetUserSessionCount()), keys.interstitialDelayOnConsecutiveLaunch,
       "SessionCount are Less"},
      {"isLaunchDelayExpired, TimeDiff", AdClock::SecondsSince(kSessionStart), keys.interstitialDelayAfterLaunchInSec,
       "Launch Delay Not Expired"},
      {"isInterstitialDelayAfteRewardAdExpired, TimeDiff", AdClock::SecondsSince(kLastRewarded),
       keys.interstitialDelayOnRewardedAdsInSec, "Interstitial Delay After Reward Ad Not Expired"},
      {"isInterstitialDelayAfteInterstitialExpired, TimeDiff", AdClock::SecondsSince(kLastInterstitial),
       keys.interstitialDelayInSec, "Interstitial Delay After Interstitial Ad Not Expired"},
  };
  for (const auto& [name, value, limit, refusal] : limits) {
    QVPluginsLogs::LogFormat("AdMediationManager.CheckMonetization()->>{0}: {1}, ConfigValue: {2}", name, value, limit);
    // A value equal to its limit still refuses: with a limit of 2 sessions the counts 1 and 2 are
    // turned down and 3 passes.
    if (value > limit) continue;
    QVPluginsLogs::LogFormat("AdMediationManager.CheckMonetization()->>{0}", refusal);
    return false;
  }
  return true;
}

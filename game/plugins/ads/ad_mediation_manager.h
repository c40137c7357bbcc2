#pragma once
#include <functional>
#include <string>
#include <vector>

#include "engine/core/event.h"
#include "game/plugins/ads/ad_request_info.h"

class JsonValue;
class QVAdRequest;
class QVAdSDK;

/// Stands between the game and the networks of advertisers: says whether a placement has an ad for this player now, and
/// asks one network after the other to show it. The game comes through `QVAdSupportManager`. Main thread only.
///
/// At most one ad is shown at a time. A new request to show one takes the place of the one before, whose callback then
/// never runs.
class AdMediationManager {
 public:
  static constexpr const char* FILE_NAME_AD_MEDIATION_CONFIG = "qv_ad_mediation_config.txt";
  static constexpr const char* FILE_NAME_AD_CONFIG_KEYS = "qv_ad_config_keys.txt";
  /// Runs once, maybe inside the call that asks. A video that the player closes early brings no answer.
  using OnAdRequestResult = std::function<void(const AdRequestInfo&)>;

  virtual ~AdMediationManager() = default;
  /// Reads the configuration, now and whenever a newer one was downloaded.
  void InitializeAdMediation(float age);

  // ---- For the game. Money spent and experience count where the configuration has rules for them ----
  static bool IsVideoAdAvailable(const std::string& placement, int spendAmount = 0, int userXP = 0);
  static bool IsInterstitialAdAvailable(const std::string& placement, int spendAmount = 0, int userXP = 0);
  static void PreloadVideoAd(const std::string& placement, OnAdRequestResult callback, int spendAmount = 0,
                             int userXP = 0);
  static void PreloadInterstitialAd(const std::string& placement, OnAdRequestResult callback, int spendAmount = 0,
                                    int userXP = 0);
  static void ShowVideoAd(const std::string& placement, OnAdRequestResult callback, int spendAmount = 0,
                          int userXP = 0);
  static void ShowInterstitialAd(const std::string& placement, OnAdRequestResult callback, int spendAmount = 0,
                                 int userXP = 0);
  /// The player is back in the game, with a reward or without.
  constinit static inline Event<AdType> OnAdClosed;
  constinit static inline Event<AdType, bool> OnAdAvailabilityChange;

  // ---- For the networks' adapters ----
  /// Does nothing when the configuration has switched that network off.
  static void RegisterAdSDK(AdSdk sdk, QVAdSDK* adapter);
  static void OnAdOpened();
  /// A video was watched, or an interstitial closed.
  static void OnAdRequestSuccess(const std::string& currency, int quantity, bool isVGP);
  /// The ad can't be shown: the next network is asked.
  static void OnAdRequestFailed();
  /// Networks load the next ad while one is being watched: that counts only for a player who still waits.
  static void OnAdLoadFailed(AdType adType);

  // ---- For requests ----
  static void OnAdRequestFailedFinal(QVAdRequest& request);
  /// NONE for a name that is none.
  static AdSdk ParseSdk(const std::string& name);
  /// Null when there is no adapter.
  static QVAdSDK* GetSdkInstance(AdSdk sdk);
  static float GetCurrentAgeFromPref();

  // ---- The configuration's rules, see ad_gates.cpp ----
  static bool IsSDkEnabled(AdSdk sdk, float age);
  static bool CheckTierWiseAdMonetization(AdType adType, int spendAmount, int userXP);
  static bool CheckAdMonetizationConditions(AdType adType);
  static bool CheckAllMonetizationCondition(const QVAdRequest& request, int spendAmount, int userXP);

  /// "QVAdMediation->" and the message.
  static void Log(const std::string& message);

 protected:
  /// Makes the adapters of the networks that are on.
  virtual void InitializeAdSdks() = 0;

 private:
  static void InitializeQVAdMediationPlugin();
  static bool IsAdAvailable(const std::string& placement, AdType adType, int spendAmount, int userXP);
  static void ProcessAdRequest(const AdRequestInfo& info, OnAdRequestResult callback, int spendAmount, int userXP);
};

/*
 * Keeps the game's one ad manager and starts the ironSource adapter if that network is enabled for
 * the stored age.
 */
#include "game/plugins/ads/qv_ad_mediation_manager.h"

#include "game/plugins/ads/qv_iron_source_manager.h"

void QVAdMediationManager::Initialize(float currentAge) {
  static QVAdMediationManager manager;
  manager.InitializeAdMediation(currentAge);
}

void QVAdMediationManager::InitializeAdSdks() {
  if (IsSDkEnabled(AdSdk::IRONSOURCE, GetCurrentAgeFromPref())) QVIronSourceManager::Initialize();
}

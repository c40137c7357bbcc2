#pragma once
#include "game/plugins/ads/ad_mediation_manager.h"

/// The manager with the networks of this game: there is one.
class QVAdMediationManager final : public AdMediationManager {
 public:
  /// Ads are there from now on. Once, at the start of the game, when the player was asked for his consent.
  static void Initialize(float currentAge);

 protected:
  void InitializeAdSdks() override;
};

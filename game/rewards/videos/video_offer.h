#pragma once
#include <string>

#include "game/career/ad_monetization_info.h"

/// How the popups around a video show what it brings.
struct VideoOffer {
  std::string picture;  ///< for `AssetBundles::LoadResource`
  std::string nameKey;  ///< the key of its name
  std::string amount;   ///< "X 2", "+ 10%"

  static VideoOffer Of(const AdMonetizationInfo& rule);
};

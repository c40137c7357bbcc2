#pragma once
#include <string>

#include "engine/core/enum_names.h"

/// The networks that can deliver advertisements. The configuration names them like this.
NAMED_ENUM(AdSdk, NONE, FYBER, IRONSOURCE, UPSIGHT, GREEDYGAME, ZAPR, POKKT)
NAMED_ENUM(AdType, NONE, AD_REWARD_VIDEO, AD_INTERSTITIAL, AD_OFFERWALL)
NAMED_ENUM(RequestType, NONE, AD_PRELOAD, AD_SHOW)

/// What was asked for one placement, and what came of it.
struct AdRequestInfo {
  std::string placementKey;  ///< exactly as the caller wrote it
  AdType adTypeEnum = AdType::NONE;
  RequestType adRequestType = RequestType::NONE;
  AdSdk requestedSdk = AdSdk::NONE;  ///< the network that was asked last

  // One of them is true at the end.
  bool isRequestSuccessfull = false;
  bool isRequestFailed = false;
  /// A rewarded video was watched: the player gets this much.
  bool shouldReleaseReward = false;
  std::string currency;
  int quantity = 0;
  bool isVGPRequested = false;  ///< the network itself gives the reward

  std::string ToString() const;
};

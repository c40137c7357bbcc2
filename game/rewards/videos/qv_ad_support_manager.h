#pragma once
#include <functional>
#include <string>

#include "game/plugins/ads/ad_request_info.h"

/// The one place through which screens show videos that pay and pages between two screens. An ad is known by its
/// placement:
///
///     if (!IsVideoAvailable(PLACEMENT_FREE_GOLD_VIDEO)) return ScreenCalls::Tell("", "adcolony_no_video");
///     ShowVideoRewardAd(PLACEMENT_FREE_GOLD_VIDEO);
///
/// Money and energy are credited here. Every other reward goes to the screen that owns the placement, by the name of
/// one of its operations: see the table in qv_ad_support_manager.cpp. The music pauses while an ad is shown. Main
/// thread only.
namespace QVAdSupportManager {

// ---- Videos that pay ----
inline constexpr char PLACEMENT_FREE_GOLD_VIDEO[] = "FREE_GOLD_VIDEO";  ///< cash
inline constexpr char PLACEMENT_FREE_ENERGY_CORE_VIDEO[] = "FREE_ENERGY_CORE_VIDEO";
inline constexpr char PLACEMENT_FREE_PVP_ENERGY_CORE_VIDEO[] = "FREE_PVP_ENERGY_CORE_VIDEO";
inline constexpr char PLACEMENT_FREE_UPGRADE[] = "FREE_UPGRADE";
inline constexpr char PLACEMENT_FREE_PAINT[] = "FREE_PAINT";
inline constexpr char PLACEMENT_FREE_MOVES[] = "FREE_MOVES";
inline constexpr char PLACEMENT_POSTFIGHT_REWARD[] = "POSTFIGHT_REWARD";
inline constexpr char PLACEMENT_FREE_BOOST[] = "FREE_BOOST";  ///< before a fight of the career
inline constexpr char PLACEMENT_CHALLENGE_AD_PREFIGHT[] = "CHALLENGE_AD_PREFIGHT";
inline constexpr char PLACEMENT_TAG_AD_PREFIGHT[] = "TAG_AD_PREFIGHT";
inline constexpr char PLACEMENT_TAG_PREFIGHT[] = "TAG_PREFIGHT";  ///< heals a robot of the team
inline constexpr char PLACEMENT_PVP_PREFIGHT[] = "PVP_PREFIGHT";  ///< new opponents
inline constexpr char PLACEMENT_PVP_POSTFIGHT[] = "PVP_POSTFIGHT";
inline constexpr char PLACEMENT_EVENT_PREFIGHT[] = "EVENT_PREFIGHT";  ///< heals a robot in a live event
inline constexpr char PLACEMENT_UNLOCK_CALENDAR_OBJECTIVE[] = "UNLOCK_CALENDAR_OBJECTIVE";
inline constexpr char PLACEMENT_UNLOCK_ZOZA_NODE[] = "UNLOCK_ZOZA_NODE";

// ---- Pages between two screens ----
// Who shows one asks first whether the player has paid and the last one is long ago.
inline constexpr char PLACEMENT_FIGHT_END_NEXT[] = "FIGHT_END_NEXT";
inline constexpr char PLACEMENT_PVP_FIGHT_END[] = "PVP_FIGHT_END";
inline constexpr char PLACEMENT_LE_FIGHT_END[] = "LE_FIGHT_END";
inline constexpr char PLACEMENT_CHALLENGES_FIGHT_END[] = "CHALLENGES_FIGHT_END";

bool IsVideoAvailable(const std::string& placement);
bool IsInterstitialAvailable(const std::string& placement);

/// Without a callback the reward goes its usual way; no screen passes one.
using Callback = std::function<void(const AdRequestInfo&)>;
// Nothing happens when there is no ad.
void ShowVideoRewardAd(const std::string& placement, Callback callback = nullptr);
void ShowInterstitialAd(const std::string& placement, Callback callback = nullptr);
/// After so many seconds of game time, if there is one then.
void ShowInterstitialAd_Delay(const std::string& placement, double delay, Callback callback = nullptr);
void PreloadVideoRewardAd(const std::string& placement, Callback callback);
void PreloadInterstitialAd(const std::string& placement, Callback callback);

/// From where the player watches the video for cash, as analytics hear it.
void SetScreenName(const std::string& name);

/// The usual callback: gives what a watched video brings, and goes on with music and top bar in any case.
void OnAdResult(const AdRequestInfo& result);

}  // namespace QVAdSupportManager

#pragma once
#include <optional>
#include <string>

#include "game/career/ad_monetization_info.h"

/// Where in the game offers of the store come up.
NAMED_ENUM(ePlacement, CHALLENGE_SELECTION, CHALLENGE_PREFIGHT, CHALLENGE_RESULT, CHAMPIONSHIP_PREFIGHT,
           CHAMPIONSHIP_RESULT, TIMEATTACK_PREFIGHT, TIMEATTACK_RESULT, UPGRADE_LEGEND, UPGRADE_BYOR, MAIN_MENU, LEGEND,
           MAP, IAP_SECTION)

/// On what an offer depends, beside the kind of player and the moment.
NAMED_ENUM(eConditionType, NONE, LEGENDS_OWNED, NO_LEGENDS_OWNED, BOUGHT_LEGEND, EXPLORE_LEGEND, EXPLORE_CHALLENGE,
           USER_SESSION, FIGHT_NO, WALLET_BALANCE)

/// What the screens before and after a fight ask of the advertisements, offers and warnings that stand above them.
/// Those put their own answers in place before `main`, as game/state/upper_game.h tells; without them there are none.
/// Main thread only.
namespace UpperOffers {

// ---- Advertisements, by the names of their places in the game ----

/// A video with a reward. When the player has seen it to its end, the screen's "AddFreeBuffReward" or "AddFreeReward"
/// is called.
inline bool (*IsVideoAvailable)(const std::string& placement) = [](const std::string&) { return false; };
inline void (*ShowVideoRewardAd)(const std::string& placement) = [](const std::string&) {};
/// A page between two screens.
inline bool (*IsInterstitialAvailable)(const std::string& placement) = [](const std::string&) { return false; };
inline void (*ShowInterstitialAd)(const std::string& placement) = [](const std::string&) {};

/// For which fight a reward is wanted. Tiers count from 0.
struct AdQuestion {
  eGameModes mode = eGameModes::NONE;
  int region = 0;
  int fightNo = 0;
  eZoneId zone = eZoneId::NONE;
  std::optional<int> attempts;  ///< lost tries at this fight; nothing: they and the button don't count
  eButtonMode button = eButtonMode::NA;
};
/// The rule of the tables that fits; it may be switched off.
inline std::optional<AdMonetizationInfo> (*IsAdAvailable)(const AdQuestion& question) =
    [](const AdQuestion&) -> std::optional<AdMonetizationInfo> { return {}; };
/// What the open screen offers for a video, for the popups that show it. Cleared when it was given.
inline std::optional<AdMonetizationInfo> m_currAdmoneInfo;

// ---- Offers ----

/// There is one to show now; its popup is CONTEXTUAL_OFFER_POPUP. With `primary` only one whose first condition that
/// is.
inline bool (*IsOfferAvailable)(ePlacement placement, std::optional<eConditionType> primary) =
    [](ePlacement, std::optional<eConditionType>) { return false; };

// ---- Warnings ----

/// The opponent of the current fight is stronger: the popup for it says so, and what helps.
inline bool (*IsFightWarningDue)(eGameModes mode, int tier) = [](eGameModes, int) { return false; };

}  // namespace UpperOffers

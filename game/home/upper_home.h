#pragma once
#include <array>
#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "engine/core/date_time.h"
#include "engine/core/event.h"
#include "game/menu/popup_manager.h"

class Object;
class Texture;

/// What the home screen asks of the modes, events and offers that it leads to. They put their own answers in place
/// before `main`, as game/state/upper_game.h tells; without them nothing runs and nothing is on offer. Main thread
/// only.
namespace UpperHome {

/// The home screen opens for a player who has fought: the moment for what the game wants to know from him. Calls back
/// when he has answered, or at once if there is nothing to ask.
inline void (*AskPlayer)(std::function<void()> goOn) = [](std::function<void()> goOn) { goOn(); };

// ---- Events ----

/// An event that the player can take part in now. Times are texts as he reads them.
struct RunningEvent {
  bool isSpecial = false;     ///< it has a button of its own
  bool isAllClaimed = false;  ///< nothing is left for him
  std::string timeLeft;
};
inline std::optional<RunningEvent> (*GetCalendarEvent)() = []() -> std::optional<RunningEvent> { return {}; };
/// The player has not seen yet what it is about, or has rewards to collect.
inline bool (*HasCalendarNews)() = [] { return false; };
inline std::optional<RunningEvent> (*GetZozaEvent)() = []() -> std::optional<RunningEvent> { return {}; };
/// The calendar of daily rewards has something for today.
inline bool (*IsCalendarDataAvailable)() = [] { return false; };
/// The player opened that calendar by its button; else it opens by itself.
inline bool m_bIsCalendarBtnClicked = false;

// ---- Challenges and teams ----

/// How much of all challenges the player has done, from 0 to 1.
inline float (*GetShareOfChallenges)() = [] { return 0.0f; };
struct LadderProgress {
  int won = 0;
  int fights = 0;  ///< of the whole ladder
};
/// Of the teams' ladders.
inline std::array<LadderProgress, 4> (*GetTeamLadders)() = [] { return std::array<LadderProgress, 4>(); };

/// When the daily challenge ends, and the next one begins. Nothing before the first one.
inline std::optional<DateTime> (*GetEndOfDailyChallenge)() = []() -> std::optional<DateTime> { return {}; };
/// Begins the next one if it is time.
inline void (*CheckAndUpdateDailyChallenge)() = [] {};
/// The challenge that can be played only now; empty when there is none.
inline std::string (*ProcessTimeBasedChallenges)() = [] { return std::string(); };
inline bool (*IsChallengeToBeAnnounced)(const std::string& id) = [](const std::string&) { return false; };
/// Shows its popup. With `isOkOnly` the player has no robot to go there with.
inline void (*AnnounceChallenge)(const std::string& id, bool isOkOnly) = [](const std::string&, bool) {};

// ---- Offers ----

inline void (*UpdateUserTypeAndMarketTier)() = [] {};
/// Those that are on now.
inline std::vector<ePromotionPopup> (*GetPromotions)() = [] { return std::vector<ePromotionPopup>(); };
/// An offer that fits the player's purse or time of play; it begins with this question.
inline bool (*IsContextualOfferAvailable)() = [] { return false; };
/// Chooses a pack to feature: the id of its product, or nothing.
inline std::optional<std::string> (*GetFeaturedPack)() = []() -> std::optional<std::string> { return {}; };
inline bool (*CheckForFeaturedStarterPackPopup)() = [] { return false; };
/// The offers of this week, each as a tile made from the template.
inline int (*CountTitleOffers)() = [] { return 0; };
inline void (*FillTitleOffer)(Object& tile, int offer) = [](Object&, int) {};
/// Those that may open by themselves; none until it is time for that again.
inline std::vector<int> (*GetTitleOffersToAutoShow)() = [] { return std::vector<int>(); };
/// This one opens by itself now.
inline void (*AutoShowTitleOffer)(int offer) = [](int) {};
/// One of them was bought, or is no longer on offer.
constinit inline Event<> OnTitleOfferBought;

// ---- Other games of the maker ----

/// The list of them and their pictures are there.
inline bool (*IsMoreGamesReady)() = [] { return false; };
inline void (*ShowMoreGames)() = [] {};
inline std::shared_ptr<Texture> (*GetMoreGamesPicture)() = []() -> std::shared_ptr<Texture> { return nullptr; };
constinit inline Event<> OnMoreGamesClosed;

}  // namespace UpperHome

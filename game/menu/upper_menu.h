#pragma once
#include <optional>
#include <string>
#include <vector>

#include "engine/core/date_time.h"
#include "engine/core/event.h"
#include "game/state/game_enums.h"
#include "game/state/purse/reward_box.h"

class MainController;

/// What the player may have earned an achievement by.
NAMED_ENUM(eAchievementCause, LEVEL, COINS, CASH, FULLY_UPGRADED_ROBOT, PLAY_TIME, TEN_MINUTES, RATED, CAREER_FIGHT,
           CAREER_RESULT, TOURNAMENT, CHALLENGE_FIGHT, LITTLE_LEAGUE, EVENT_FIGHT, RESULT_SHARED, PART_STAGE_1,
           BRONZE_PART_STAGE_3, BRONZE_PART_STAGE_7, PART_DELIVERED, ELEMENTAL_PART, UPGRADE_INFO, WELL_BUILT,
           FREE_ENERGY, INBOX_GIFT, TEAM_ROSTER, TEAM_VICTORY, TEAM_FIGHT, TEAM_FIRST_STEP, MOVES_READ, ENERGY_ASKED)

/// What the menu asks of parts of the game that stand above it. They put their own answers in place before `main`, as
/// game/state/upper_game.h tells; without them the answers are those that stand here. Main thread only.
///
/// Screens and popups need none of this: the menu finds them by their layouts, see menu_layouts.h.
namespace UpperMenu {

// ---- Moments; add a handler to have something done at them ----
/// All screens stand, and the first one is about to open.
constinit inline Event<> OnStarted;
/// The first screen was opened, or another controller took over.
constinit inline Event<> OnMenuOpened;

// ---- Loading ----
/// The picture that covers the screen while scenes load and the menu starts.
inline void (*ShowLoadingScreen)(bool isShown) = [](bool) {};
/// Whether all that the game downloads later is there. Else `DownloadAssets` sees to it and calls
/// `MainController::InitScreen` when the menu can go on.
inline bool (*IsDownloadComplete)() = [] { return true; };
inline void (*DownloadAssets)(bool isShownAgain) = [](bool) {};

// ---- The online account ----
inline bool (*IsAccountReady)() = [] { return true; };
/// Once for each start of the game, when it is online: logs in, and then opens the first screen. False: there is
/// nothing to log in to.
inline bool (*LogIn)(MainController& menu) = [](MainController&) { return false; };
/// For a button: the player wants to log in with the social network, or to link his account with it. The options screen
/// hears of the end by its operation "UpdatefacebookScreen".
inline void (*OnFBLogin)() = [] {};
/// Whether a popup asks the player to wait for the services.
inline bool (*IsPleaseWaitOn)() = [] { return false; };
/// Ends old tutorials for those who played before these existed.
inline void (*CheckExistingUsers)() = [] {};

// ---- Other screens ----
/// The reward of a career fight is on the screen, so it need not be shown again.
inline void (*EndCareerReward)() = [] {};
inline bool (*IsDailyRewardAvailable)() = [] { return false; };
inline bool (*IsMoreGamesPopupOn)() = [] { return false; };
inline bool (*IsElementConversionPopupActive)() = [] { return false; };

// ---- Achievements and leaderboards ----
/// Reports all that are due, and answers those that are new. `ShowNewAchievements` also shows these.
inline std::vector<eAchievement> (*SubmitAchievements)(eAchievementCause cause) = [](eAchievementCause) {
  return std::vector<eAchievement>();
};
/// Achieved, with the reward still to be collected.
inline int (*NoOfUncollectedReward)() = [] { return 0; };
inline void (*UpdateLeaderboard_PlayerLevel)(int level) = [](int) {};

// ---- Inbox and gifts ----
/// Rewards in the inbox that the player has not looked at, as the badges show them.
inline int inboxCount = 0;
/// News that he has not seen.
inline int NewNFCount = 0;
// Give what came with a notification, as `Globals::rewardDataPayload` and `localPushPayload` have it. False: nothing.
inline bool (*ProcessRewardData)() = [] { return false; };
inline bool (*ProcessLocalPushRewardData)() = [] { return false; };

/// The popup that shows what was in a box, which the player has got already. The keys of the texts around it begin with
/// `texts`: "reward_box".
inline void (*ShowRewardBox)(const RewardBox& box, const std::string& texts) = [](const RewardBox&,
                                                                                  const std::string&) {};

// ---- Offers ----
/// When the offer ends that was made to this player for a limited time. Nothing: there is none.
inline std::optional<DateTime> (*GetEndOfOffer)() = []() -> std::optional<DateTime> { return {}; };
inline void (*EndOffer)() = [] {};
/// The player has closed a featured offer: whether another one is to follow at once.
inline bool (*HasNextFeaturedOffer)() = [] { return false; };
/// The popup that tells about a pack was opened from the popup of the starter packs.
inline bool OriginatedFromStarterPack = false;

}  // namespace UpperMenu

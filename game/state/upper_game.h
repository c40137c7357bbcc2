#pragma once
#include <cstdint>
#include <memory>
#include <string>
#include <vector>

#include "game/state/purse/reward_box.h"

class PlayerRobotInfo;
struct CustomPack;
struct StarterPack;

/// What the shared state asks of parts of the game that stand above it, so that it can't include them. Each of them
/// puts its own answers in their place before `main`, in one of its source files:
///
///     static const bool s_answers = (UpperGame::GetValueText = &BaseScreen::GetValueText, true);
///
/// Without them the answers are those that stand here. Main thread only.
namespace UpperGame {

// ---- A/B tests ----
inline bool (*IsABTestingInitialized)() = [] { return false; };
/// The table that an experiment reads in place of this one, or an empty text.
inline std::string (*GetExperimentPath)(const std::string& path) = [](const std::string&) { return std::string(); };
inline std::string (*GetExperimentVariable)(const std::string& key) = [](const std::string&) { return std::string(); };

// ---- Analytics ----
/// Sends an event, unless analytics are off.
inline void (*SendEvent)(const std::string& eventName, const std::string& subEventName, const std::string& currencyName,
                         const std::string& currencyValue, const std::string& accountBalance) =
    [](const std::string&, const std::string&, const std::string&, const std::string&, const std::string&) {};

// ---- Screens ----
/// The text of a key in the player's language.
inline std::string (*GetValueText)(const std::string& key) = [](const std::string&) { return std::string("NULL"); };

// ---- Robots ----
/// A stock robot of the player's.
inline bool (*IsRobotOwned)(const std::string& robotName) = [](const std::string&) { return false; };
/// The player's robot with its upgrades. Null for a built one that isn't there.
inline std::shared_ptr<PlayerRobotInfo> (*MakePlayerRobot)(const std::string& robotName) = [](const std::string&) {
  return std::shared_ptr<PlayerRobotInfo>();
};
inline bool (*HasSacredRage)(const std::string& robotName) = [](const std::string&) { return false; };

// ---- Fights ----
/// The numbers of a mod, with "|" between them.
inline std::string (*GetModValues)(eMods mod, ePotency potency) = [](eMods, ePotency) { return std::string(); };
/// What the player's potion adds in fights against other players: percent, if it is this one or the one that does all.
inline float (*PotionPercent)(ePotion potion) = [](ePotion) { return 0.0f; };
/// Seconds for which a tapped boost works.
inline float (*GetBuffDuration)(eTappableBuff buff) = [](eTappableBuff) { return 0.0f; };

// ---- Career ----
/// How far the player has come.
struct Progress {
  int tier = 0;
  int fightIndex = 0;
};
inline Progress (*GetProgress)() = [] { return Progress(); };
/// The robot that waits in a fight of a tier's tournament, which counts from 0; empty when there is none.
inline std::string (*GetOpponentRobot)(int tier, int fight) = [](int, int) { return std::string(); };
/// The current fight, or the last one. Fight numbers count from 1.
struct Fight {
  eGameModes mode = eGameModes::NONE;
  int tier = 0;
  int tournamentFightNo = 0;
  int ladderFightNo = 0;
  eFreeSparringDifficulty sparringDifficulty = eFreeSparringDifficulty::EASY;
  bool isWon = false;  ///< as its reward says
};
inline Fight (*GetFight)() = [] { return Fight(); };
/// The fight that the player has chosen is the last one of a tier whose boss wears the player's own shape.
inline bool (*IsItVorivFight)() = [] { return false; };
/// It is the last one of the career.
inline bool (*IsItLastBossFight)() = [] { return false; };
/// The teams fight in the ladder in which robots have elements.
inline bool (*IsTagLadderOfElements)() = [] { return false; };
/// The player has no robots left who could fight in the place of a beaten team.
inline bool (*IsTagRosterUsedUp)() = [] { return true; };

// ---- Rewards ----
/// Gives the player all that is in a box of the table, for a fight as analytics name it. Answers what was in it;
/// without an id when there is no such box.
inline RewardBox (*ClaimRewardBox)(const std::string& boxId, const std::string& modeName,
                                   const std::string& fightName) = [](const std::string&, const std::string&,
                                                                      const std::string&) { return RewardBox(); };
/// Gives the player all that is in the box of a level that he has just reached.
inline void (*GiveLevelRewards)(int level, const RewardBox& box) = [](int, const RewardBox&) {};

// ---- Offers ----
/// The starter packs that the store sells now to a player of this tier.
inline std::vector<std::shared_ptr<StarterPack>> (*GetStarterPacksForStore)(int tier) = [](int) {
  return std::vector<std::shared_ptr<StarterPack>>();
};
/// Ends the offers of a tier that the player has left.
inline void (*ExpireStarterPacks)(int tier) = [](int) {};
/// The custom packs that the store sells now.
inline std::vector<std::shared_ptr<CustomPack>> (*GetCustomPacks)() = [] {
  return std::vector<std::shared_ptr<CustomPack>>();
};
/// The store's catalogue stands, from which the featured offers choose.
inline void (*InitialiseFeaturedOffers)() = [] {};

// ---- Statistics, leaderboards and the social network ----
inline void (*SetGrindCurrencyEarnedCoin)(int coins) = [](int) {};
inline void (*SetGrindCurrencyEarnedCash)(int cash) = [](int) {};
/// All upgrades that the player ever installed.
inline void (*UpdateLeaderboard_UpgradesInstalled)(int count) = [](int) {};
/// One fight more.
inline void (*UpdateLeaderboard_OverAllFight)() = [] {};
/// Coins won in a fight.
inline void (*UpdateLeaderboard_PrizeMoneyEarned)(int coins) = [](int) {};
/// Seconds in all sessions.
inline void (*UpdateLeaderboard_TimePlayed)(int seconds) = [](int) {};
/// Tells the social network of a new level.
inline void (*LogAchievedLevelEvent)(int level) = [](int) {};

// ---- Online services ----
/// Another save may soon take the place of this one: the player's own, lost on this device, or a newer one of another
/// device. What is given now would go with this one.
inline bool (*IsSaveToComeBack)() = [] { return false; };
/// Sends the save to the server, when the player has an account there.
inline void (*UploadProgressionData)() = [] {};
/// Seconds since 1970 by their clock; 0 until it is set.
inline int64_t (*GetServerTimeInSeconds)() = [] { return int64_t{0}; };

}  // namespace UpperGame

#pragma once
#include <string>
#include <string_view>

/// What analytics hear of the challenges. Screens name the event and what the player did; all else comes from the
/// selection of `ChStaticData`, the records of the fight and the purse. Main thread only.
namespace ChallengesQVA {

// Of zones and challenges.
inline constexpr std::string_view CH_ZONE_SELECTION = "Challenges";
inline constexpr std::string_view CH_EXLPORE = "Challenges_Explore";
inline constexpr std::string_view CH_SCREEN_ACTION = "Challenges_Action";  ///< "Go", "Equip"
/// A part or robot was bought to get in: "3-300-0-0", the currency (3 cash, 1 coins), cash price, coin price, and 0.
inline constexpr std::string_view CH_SCREEN_ACTION_INSTANT = "Challenges_Action_Instant";
// Of fights.
inline constexpr std::string_view CH_FIGHT_START = "Challenges_Fight_Start";
inline constexpr std::string_view CH_FIGHT_START2 = "Challenges_Fight_Start2";
inline constexpr std::string_view CH_FIGHT_PAUSE = "Challenges_Fight_Pause";  ///< "Quit", "Resume", ...
/// He tries a lost fight again before its result, or not: "Rematch:2", "No_Thanks:1".
inline constexpr std::string_view CH_FIGHT_RETRY = "CHALLENGES_Fight_Rematch_Popup";
// Of results.
inline constexpr std::string_view CH_FIGHT_RESULT = "Challenges_Fight_Result";
inline constexpr std::string_view CH_FIGHT_RESULT2 = "Challenges_Fight_Result2";  ///< it brought points for the day
inline constexpr std::string_view CH_FIGHT_RESULT_PL_ROBOT_CUSTOM = "Challenges_Fight_Result_Custom";
inline constexpr std::string_view CH_FIGHT_RESULT_PL_ROBOT_OWNED = "Challenges_Fight_Robots_Owned";
inline constexpr std::string_view CH_FIGHT_RESULT_REWARD = "Challenges_Fight_Result_Reward";  ///< "0": which objective
inline constexpr std::string_view CH_FIGHT_WON = "Challenges_Fight_Won";                      ///< "Next", "Rematch"
inline constexpr std::string_view CH_FIGHT_LOST = "Challenges_Fight_Lost";                    ///< the same
inline constexpr std::string_view CH_CHALLENGE_STATUS = "Challenges_Fight_Result_C_NC";
inline constexpr std::string_view CH_FIGHT_RESULT_GAMESTAT = "Challenges_Fight_Result_GameStat";
inline constexpr std::string_view CH_GRAND_REWARD = "Grand_Reward";

/// Nothing is sent when the event is about a challenge or fight, and none is selected.
void SendQVA(std::string_view eventName, const std::string& action = {});
/// What is told of a result when its screen opens for the first time: the fight, and the robots in it.
void SendResult();
/// For the report on the player's money, when the coins are in his purse.
void SendChallengeModeFightEndQVA(int coins, bool isFightEnd);
/// How the player leaves it: "Next", "Rematch".
void SendWayOn(const std::string& action);

}  // namespace ChallengesQVA

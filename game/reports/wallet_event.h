#pragma once
#include <string>

#include "game/analytics/qva_event.h"
#include "game/state/purse/reward_box.h"

class RobotInfo;

/// What an event "Wallet" tells of.
NAMED_ENUM(PlayerWalletEvents, FIGHT_END = 1000, UPGRADE, EDIT, STORE, REWARDBOX, MILESTONE_REWRADS, RANK_REWARD,
           ACHIEVEMENTS, LEVEL_UP_REWARDS, DAILY_REWARDS, FIND_MATCH, FIND_NEW, BOOST_EQUIP, INBOX_REWARDS, EQUALIZE,
           HEALTH_KIT, CHALLENGE_REWARDS, CHALLENGE_GRAND_REWARDS, AD_WATCH, MATERIAL_BUY, PLAYER_SUMMARY, ROBOT_ADDED,
           OFFER_UPGRADE, ENERGY_CORE, CRAFT, TRANSFORM, DAILY_CALENDAR_REWARDS, ZOZA)

/// How a robot or part became stronger: by a stage of its league, into the next league as a robot or as a part, or by
/// all stages at once.
NAMED_ENUM(PlayerWalletUpgradeType, Upgrade, Stage, Grade, Full)

/// Each gain, each payment and each end of a fight leaves one event "Wallet" of 26 slots, whose places mean the same in
/// all kinds; a slot that a kind doesn't name stays empty. This makes what they have in common. The kinds stand in
/// fight_reports.h, reward_reports.h and spending_reports.h; what only one room of the game knows, that room reports,
/// purchases with `Payment`.
///
///     0    kind                15     Source or Sink              22, 23  days since installation, kind of player
///     1-3  where               16-18  currency, amount, balance   24, 25  opponent and his rating
///     4-6  item                19-20  progress
///     14   player's level      21     the career's region         others  up to the kind
///
/// What can't be told leaves its slot empty: no report ever stops the screen that gives or sells something. Main thread
/// only.
namespace PlayerWalletQVA {

inline constexpr const char* Source = "Source";
inline constexpr const char* Sink = "Sink";

/// With the slots that are the same in all kinds: 0, 14 and 21 to 23.
QVAEvent WalletEvent(PlayerWalletEvents kind);
/// "Region3" in the third tier.
std::string GetTournamentProgression();
/// The player has got it, and his purse has it already.
QVAEvent& SetGain(QVAEvent& event, const RewardItem& item);
/// Its type, name and rating: slots 4 to 6.
QVAEvent& SetItem(QVAEvent& event, const RewardItem& item);
/// A robot of the player's, or null, and its rating: this slot and the next.
QVAEvent& SetRobot(QVAEvent& event, int slot, const RobotInfo* robot);
/// Nothing has changed hands.
QVAEvent& SetNoExchange(QVAEvent& event);

/// A robot has come to the player's, by an event of that kind.
void SendRobotAdditionQVA(PlayerWalletEvents origin, const RewardItem& item);
/// The same if the item is a robot.
void SendIfRobot(PlayerWalletEvents origin, const RewardItem& item);

}  // namespace PlayerWalletQVA

#pragma once
#include <array>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "game/robots/robot_enums.h"
#include "game/state/game_enums.h"
#include "game/state/purse/game_currency.h"
#include "game/state/save/saved_value.h"

class CustomRobotData;
class RobotInfo;

/// Which element an opponent's parts take, seen from the player's robot: one that beats it, one that it beats, ...
NAMED_ENUM(eRpsElementCond, NONE = -1, ADV, DISADV, N_SAME, N_OPP, FIRE, DARKMATTER, ELECTRIC, ICE, MAX)

/// Robots that are built from parts: the player's slots for them, and those that the game makes up for his opponents.
namespace Globals {

// ---- The player's slots ----

/// The most that a player can have.
int MAX_BYOR_SLOTS();
int TOTAL_BYOR_SLOTS();
/// Never more than the most there are.
void SetTOTAL_BYOR_SLOTS(int slots);
/// Of the next slot.
GameCurrency BYORSlotPrice();
/// Built robots go to the social network.
extern SavedValue<bool> IsFBSyncBYOR;
/// Every slot that a player can have holds a robot.
bool AllBYORSlotsUsed();
int NoOfCustomRobotsOwned(eTier tier);
int GetNoOfCustomRobotsOwnedCountForStats();

// ---- Robots that the game makes up, from game_modes/customrobot.txt ----

/// A robot of the kind whose code begins with `CR_type`, or else any one. `league` is for parts whose league is up to
/// chance. Null when the table has no robot that can be read.
std::shared_ptr<RobotInfo> GenerateCustomRobot(eTier tier, std::string CR_type, eLeague league = eLeague::NONE);
/// The same without the first tutorial's rule, which knows only one robot. Null when there is none of that kind.
std::shared_ptr<RobotInfo> BuildCustomRobot(const std::string& type, eLeague league = eLeague::NONE);
/// One of no table, from its own words for parts and moves. Throws for words that name nothing.
std::shared_ptr<RobotInfo> BuildCustomRobot(eTier tier, const std::string& displayName,
                                            const std::array<std::string, 6>& parts,
                                            const std::array<std::string, 11>& moves, eLeague league = eLeague::NONE);
/// The finish and three colours, each "random" or by name: "GLOSSY", "COMMON_COLOR_PACK_11-2". Throws for others. The
/// player's own robot of that name keeps its paint.
void PaintOpponent(RobotInfo& robot, const std::string& finish, const std::array<std::string, 3>& colors);
/// Turns the words of the table, "random-copy" and the like, into real parts and moves. "copy" means: as the player's
/// selected robot.
void ImplementPartsRandomRule(eTier aT, CustomRobotData& objCRData, eLeague league);
void ImplementAnimsRandomRule(std::array<std::string, 11>& objAnimInfo);
COLOR_PACK_ID GenerateColorPackID();
/// All robots whose parts can be had.
std::vector<std::string> FilterRobotNames(eTier aT);
/// The robot whose heavy moves this one uses; "common" for most.
std::string HeavyMovesAreOf(std::string_view robot);
/// Puts so many elemental parts of other robots in random places.
void GenerateElementalParts(CustomRobotData& objCRData, eElement elementType, int noOfParts, eRobotCategory cat);
/// NONE unless the player's robot was built from parts with an element.
eElement GetConditionalElement(const RobotInfo& roboInfo, eRpsElementCond cond);

/// Builds a robot in the player's slot from six copies of parts that he owns, and gives him the moves it needs.
void CreateNewByorRobot(int slotID, const std::array<std::string, 6>& custom_robot_part_info,
                        const std::array<eLeague, 6>& custom_robot_part_league,
                        const std::array<eElement, 6>& custom_robot_part_element,
                        const std::array<int, 6>& custom_robot_part_index, const std::string& displayName);

// ---- Moves and names ----

/// The last bosses come as a copy of the player's robot, made of an element, when nothing can be built from that one.
bool IsCopyOfPlayerRobot(const RobotInfo& robot);
/// The robot whose move this one makes: itself, or for a built one the robot from which it has the move.
const std::string& OwnerOfMove(const RobotInfo& robot, eCustomRobotAnimTypes move);
/// The robot whose face this one has: itself, or for a built one the robot from which it has the head.
const std::string& OwnerOfHead(const RobotInfo& robot);
/// What its player calls a built robot; for others the name of their model.
const std::string& GivenNameOf(const RobotInfo& robot);
bool IsPromoRobot(std::string_view name);
/// Nothing can be built from it.
bool isNotHaveByorParts(std::string_view robotName);

}  // namespace Globals

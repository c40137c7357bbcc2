#pragma once
#include <memory>
#include <optional>
#include <vector>

#include "game/garage/parts/part_key.h"
#include "game/robots/aps.h"
#include "game/state/purse/game_currency.h"

/// What the player does with parts: he tries them on the robot that he builds, buys them, and puts on what he has. The
/// robot and the parts on trial are those of `MainController`; the screens of the garage show them. Without a robot
/// nothing happens, and there is nothing to tell. Main thread only.
namespace Workbench {

// ---- The robot and what is tried on it ----

/// For each place of the robot; its `robot` is empty where there is no part.
PartKey Worn(eBodyPartType part);
PartKey OnTrial(eBodyPartType part);
/// A copy that the robot wears already is no trial, but ends the one for this place.
void TryOn(const PartKey& part);
void EndTrial(eBodyPartType part);
bool IsAnyOnTrial();
/// With all that is on trial, to be shown. It has the robot's own slot, and so its paint.
std::shared_ptr<CustomRobotData> RobotOnTrial();
/// The strength that it would have.
APS ProjectedStrength();
/// The robot is made of another element than this one. Elements don't mix.
bool IsOfOtherElement(eElement element);

// ---- Lists, in the order of the tiles ----

/// From the catalogue. The element only counts for the elemental league.
std::vector<PartKey> PartsForSale(eBodyPartType part, eLeague league, eElement element);
/// The player's own copies, worn or not.
std::vector<PartKey> OwnedParts(eBodyPartType part, eLeague league, eElement element);
/// The career opens the elemental league.
bool IsElementalLeagueOpen();

// ---- Buying and putting on. All that belongs together is saved together ----

/// Takes the price in coins or cash, and puts the part on the robot. Nothing: it isn't for sale in that currency, or
/// the player hasn't enough.
std::optional<PartKey> Buy(const PartKey& part, bool withCash);
/// For a copy of the player's that no robot wears.
bool PutOn(const PartKey& copy);
/// Saves the robot and the player's parts and moves.
void Save();

}  // namespace Workbench

#pragma once
#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "engine/core/event.h"
#include "game/state/game_enums.h"

class PlayerRobotInfo;

/// What offers ask of parts of the game that stand above them or are built later. They put their own answers in place
/// before `main`, as game/state/upper_game.h tells; without them there are no such offers. Main thread only.
namespace UpperStore {

/// The player's robots that may go into fights of a mode.
inline std::vector<std::shared_ptr<PlayerRobotInfo>> (*GetRobots)(eGameModes mode) = [](eGameModes) {
  return std::vector<std::shared_ptr<PlayerRobotInfo>>();
};

/// How far the player has come in the team ladder that he has chosen.
struct LadderPosition {
  int ladder = 0;   ///< 0 to 3
  int fightNo = 0;  ///< of the next fight
};
inline std::optional<LadderPosition> (*GetLadderPosition)() = []() -> std::optional<LadderPosition> { return {}; };

/// The live event or league before whose fights a robot is on offer, for analytics.
inline std::string (*GetPlaceOfRobotOffer)() = [] { return std::string(); };
/// The player has bought that robot: the screen shows it among his own, and finds the next offers.
constinit inline Event<> OnRobotOfferBought;

/// Whether a product can be bought only once, as the billing service says. Nothing while that doesn't know it.
inline std::optional<bool> (*IsNonConsumable)(const std::string& productId) =
    [](const std::string&) -> std::optional<bool> { return {}; };

}  // namespace UpperStore

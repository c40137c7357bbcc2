#pragma once
#include <optional>

#include "game/state/catalogue/in_app_data.h"

/// Packs of robots for the game's own cash.
namespace RobotPackSale {

/// Also when there is nothing in it.
bool IsAllRobotOwned(const std::vector<std::string>& robots);
/// What the player lacks to buy it.
int Missing(const InAppData::RobotPackData& pack);
/// Takes the price and gives the robots, all together, and answers how many of them the player had already. Nothing: he
/// lacks the money or owns them all, and nothing has happened.
std::optional<int> Buy(const InAppData::RobotPackData& pack);

}  // namespace RobotPackSale

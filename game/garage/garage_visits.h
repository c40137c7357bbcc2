#pragma once
#include <functional>
#include <string>

class ModeController;

/// Ways from the screens of teams, live events and leagues into the garage. The player comes back to the same screen.
namespace GarageVisits {

// ---- With one of his robots ----
void Upgrade(ModeController& from, const std::string& robotName);
/// The parts of a built one, the paint of any other.
void Edit(ModeController& from, const std::string& robotName);

// ---- For another robot ----
void Buy(ModeController& from);
/// Not when all his places for built ones are taken: he is told so.
void Build(ModeController& from);
/// He says which of the two, or neither.
enum class NewRobot { None, Stock, Built };
void BuyOrBuild(ModeController& from, std::function<void(NewRobot)> onAnswer = nullptr);

}  // namespace GarageVisits

#pragma once
#include <array>
#include <string>

/// Players of old versions had no way to earn modules. Once, they get as many as their progress would have brought.
namespace OldUserModules {

/// How much of everything the player has done, each from 0 to 1.
struct Progress {
  std::array<float, 5> tournament = {}, ladder = {};  ///< by tier
  std::array<float, 2> tag = {};                      ///< by ladder of the teams
  float challenges = 0;
};
Progress OfPlayer();

/// Modules of each element for that, by the table reward_data/mod_rewards.txt.
int CountFor(const Progress& progress, const std::string& table);
/// Gives and shows them; for the garage to call while `Globals::RewardOldUserModules` is 1.
void OldUserModuleReward();

}  // namespace OldUserModules

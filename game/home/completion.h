#pragma once

/// How far the player has come in the modes, in percent, for offers and reports. Main thread only.
namespace Completion {

/// Tournament and ladders of all tiers. A new player has done one of the fights already.
float GetCareerCompletionPercentage();
float GetChCompletionPercentage();
/// The ladders of the teams.
float GetTagCompletionPercentage();

}  // namespace Completion

#pragma once
#include <optional>

#include "engine/core/enum_names.h"

/// What a heal can be had for, as analytics name it: cash, points of the event, a video.
NAMED_ENUM(eHealMeans, Gold, Score, Ad)

/// Heals the robot that the player has selected for live events, by what the tables of the selected event give and want
/// for it. Main thread only.
namespace EventHealing {

/// How much of its full health a heal brings.
int PercentOf(eHealMeans means);
/// 0 for a video. Nothing: this event doesn't sell it.
std::optional<int> PriceOf(eHealMeans means);
/// Takes the price and heals, together. False: the player can't pay, and nothing has happened.
bool Heal(eHealMeans means);

}  // namespace EventHealing

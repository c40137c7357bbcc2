#pragma once

/// The phone tells the player when he can fight again, and when his energy is full.
namespace EnergyReminders {

/// Anew, after energy was spent.
void Schedule();

}  // namespace EnergyReminders

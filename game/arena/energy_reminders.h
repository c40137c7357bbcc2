#pragma once

/// The phone tells the player when he can fight again, and when his energy is full.
namespace EnergyReminders {

/// Anew, whenever energy was spent: what was planned before would come too early.
void Schedule();

}  // namespace EnergyReminders

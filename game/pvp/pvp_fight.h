#pragma once

/// The way from the screens of the leagues into the arena.
namespace PvPFight {

/// Begins the series that `PvPController` has prepared: its robots against those of the chosen opponents, in an arena
/// drawn by lot.
void Begin();

}  // namespace PvPFight

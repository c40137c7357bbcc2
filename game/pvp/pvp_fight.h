#pragma once

/// The way from the screens of the leagues into the arena.
namespace PvPFight {

/// Enters into the series' record who meets whom, and what each fight would bring: the line-up against the chosen
/// opponent's robots.
void Pair();
/// Begins the series that `PvPController` has prepared: its robots against those of the chosen opponents, in an arena
/// drawn by lot.
void Begin();

}  // namespace PvPFight

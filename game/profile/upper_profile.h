#pragma once

/// What achievements ask of parts of the game that stand above them. They put their own answers in place before `main`,
/// as game/state/upper_game.h tells. Main thread only.
namespace UpperProfile {

/// Robots in the roster of the teams.
inline int (*GetRosterSize)() = [] { return 0; };

}  // namespace UpperProfile

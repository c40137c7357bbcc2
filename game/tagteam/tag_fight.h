#pragma once

struct TagFightInfo;

/// The way of the teams into the arena, for the screens before it. Main thread only.
namespace TagFight {

/// The current fight of the ladder with both sides ready to be shown: the other team is made to measure and has its
/// boosts.
TagFightInfo& Prepare();
/// Off to the arena, with the first team of the roster. It must be prepared.
void Begin();
/// The same for the next team, against the opponents who have just beaten the one before.
void BeginNextTeam();

}  // namespace TagFight

#pragma once

/// Fights of the daily challenge once had other objectives, so saves of old versions know only some of them as won.
namespace OldProgress {

/// Once for each save: such fights become won as a whole. Answers whether that completed a challenge, so that the
/// player has got a grand reward and is to be told.
bool Settle();

}  // namespace OldProgress

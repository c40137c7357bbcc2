#pragma once

/// What it costs to fight once more: a save has a few free retries after lost fights, then each one takes the fight's
/// energy, like every restart. Main thread only.
namespace Retries {

/// Free ones in the whole life of a save.
int Most();
/// Of these.
int Used();
inline int Left() { return Most() - Used(); }

/// For another round. What time gives back comes during a fight too.
bool HasEnergy();
/// Pays for another round of the current fight. After a lost one it counts the retry, and takes energy only when no
/// free one is left.
void Pay(bool isAfterLoss);

}  // namespace Retries

#pragma once

/// Brings the save of an older version up to date and writes the running version into it; nothing happens for a new
/// one. The start-up calls it before anything makes `UserData` or `OwnedParts`, which would write back what they have
/// read. Everything reaches the disk together, so a game that is killed meanwhile does it all again at the next start.
void UpdateSaveToThisVersion();

/// Gives the parts of vantorprime their robot back: some versions saved them without its name. The start-up has no use
/// for it.
void CheckAndUpdateVantorprimeKeys();

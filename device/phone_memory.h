#pragma once
#include "engine/storage/preferences.h"

/// What the phone itself remembers of this app: ids, permissions, shortcuts. It lies beside the game's data, and stays
/// when the game deletes those.
Preferences& PhoneMemory();

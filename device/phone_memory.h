#pragma once
#include <initializer_list>
#include <string>

#include "engine/storage/preferences.h"

/// What the phone itself remembers of this app: ids, permissions, shortcuts. It lies beside the game's data, and stays
/// when the game deletes those.
Preferences& PhoneMemory();

/// Made by chance when it is first asked for. Hexadecimal digits in groups: {8, 4} is "0f3a9b21-77c0".
std::string RememberedId(const char* name, std::initializer_list<int> groups);

#pragma once
#include <string>
#include <string_view>

#include "engine/core/ordered_map.h"
#include "game/utils/loose_value.h"

/// What an object file holds: settings by name, each with its kind.
using ObjectTable = OrderedMap<LooseValue>;

// The bytes of the plugins' object files: one dictionary of texts to objects in the published format [MS-NRBF].

std::string EncodeObjectTable(const ObjectTable& table);
/// Throws std::runtime_error for anything but a whole dictionary. Bytes behind its end are ignored: older versions
/// wrote over longer files without cutting them.
ObjectTable DecodeObjectTable(std::string_view bytes);

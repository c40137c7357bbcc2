#pragma once
#include <string>

#include "tools/make_sounds/wave.h"

/// A text spoken by flite and given to a machine's throat: 0 leaves the voice as it is, 1 leaves only the machine,
/// which hums at that pitch.
Wave Say(const std::string& text, const Curve& pitch, float robot);

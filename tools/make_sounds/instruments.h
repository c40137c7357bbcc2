#pragma once
#include "tools/make_sounds/recipe.h"

/// What a layer of a sound can be made of. All but "say" take: pitch, length, attack, release, low and high (only
/// frequencies between them stay), drive, tremble=RATE and depth.
///
///   tone    wave=sine|triangle|saw|square, wobble=DEPTH at 6 a second, voices=N slightly out of tune
///   noise   no pitch; low and high give it its colour
///   metal   a struck plate; pitch is its lowest tone, bright from 0 to 1, length how long it rings
///   voice   somebody shouts; vowel=a|e|i|o|u
///   say     text="...", spoken by the Debian package flite and sung by a machine at that pitch; robot from 0 to 1
///
/// Throws when there is no such instrument. `transpose` shifts everything that is a pitch.
Wave PlayInstrument(const RecipeLine& layer, float transpose, Chance& chance);

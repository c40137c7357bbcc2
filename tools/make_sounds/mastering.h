#pragma once
#include "tools/make_sounds/recipe.h"

/// The last steps of a sound, for all of them alike, from the settings of its first line:
///
///   room=SECONDS wet=LEVEL   the echo of a room that takes so long to fall silent
///   loud=DECIBELS            how loud its loudest moment is heard; so sounds of one kind match
///   moment=SECONDS           how long that moment is: 0.08 for what strikes, 0.4 for words, so that none stands out
///   air=LEVEL                how much more of the highs, from 2500 up
///   loop=SECONDS             exactly so long, and what sounds on at its end is heard at its beginning
///
/// No sample lies above 0.9, and silence at the end goes.
void Master(Stereo& sound, const RecipeLine& settings);

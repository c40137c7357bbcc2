#pragma once
#include "game/state/game_enums.h"

class Object;

/// Puts the picture of a boost into its place on a screen before a fight; an empty place has a picture of its own.
void ShowBoost(Object& place, eTappableBuff boost);

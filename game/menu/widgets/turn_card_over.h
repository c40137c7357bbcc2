#pragma once
#include "engine/core/object.h"
#include "engine/core/routine.h"

/// A card with two sides turns over: the one that is seen narrows, then the other widens. Nothing can be tapped
/// meanwhile. For the card or its screen to start.
Routine TurnCardOver(Ref<Component> owner, Ref<Object> seen, Ref<Object> hidden);

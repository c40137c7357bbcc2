#pragma once
#include "engine/render/color.h"

class Object;

// One colour for whatever an object shows, for code that fades and blinks widgets of any kind: its panel and picture
// are multiplied with it; a text without those takes it.

/// White when the object shows nothing.
Color TintOf(const Object& object);
void SetTint(Object& object, const Color& tint);

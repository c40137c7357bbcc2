#pragma once
#include <string>

class Object;

/// Moments and seasons that several screens share.
namespace Globals {

/// Names a moment at which an advertisement might come. "match_end" becomes what the fight's end was like:
/// "consecutive_3_fight_lost" also starts the count of lost fights anew.
std::string CallPlacement(const std::string& aType);

/// Shows the snow below this object while it is the season, and hides it at all other times.
void EnableDisable2DChristmaxDecoration(Object* parent);

}  // namespace Globals

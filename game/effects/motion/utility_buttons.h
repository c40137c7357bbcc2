#pragma once

class Object;

/// Lets buttons of the menus slide into their place. Taps wait until the shorter of slide and fade is over.
namespace Utility {

/// From `moveX` away along x within `tm` seconds, while it appears within `tt`.
void AnimateButtonX(Object* trans, float moveX, float tm, float tt);
void AnimateButtonXWithoutOpacity(Object* trans, float moveX, float tm);
/// Along y; the slide begins after `td` seconds.
void AnimateButtonY(Object* trans, float moveY, float tm, float tt, float td);

}  // namespace Utility

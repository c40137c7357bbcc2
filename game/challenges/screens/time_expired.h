#pragma once

/// Before the player goes on in the chosen zone: when its time is over, he is told so and led to the other zones, and
/// the answer is true.
bool CheckTimeExpiredOnClickEvent();

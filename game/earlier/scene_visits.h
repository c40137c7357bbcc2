#pragma once
#include "game/state/game_enums.h"

/// The ways of the store and the profile that have scenes of their own, "InappScene" and "ProfileScene". Whoever sends
/// the player there leaves `LastScreenInfo` as it stands: it is his way back.
namespace SceneVisits {

/// From one of the two into the other one, which then leads back here.
void GoOn(eController from, eController to);
/// To where he came from, with his progress uploaded. From a scene that is gone already he comes to the menu.
void GoBack(eController from, eLoadingType loadingType);

}  // namespace SceneVisits

#pragma once
#include "game/menu/popup_type.h"

/// Some popups tell of something that has just happened. For `--screen`, which opens them alone, it happens here, with
/// the first event, robot or reward that there is.
namespace PopupSubjects {

/// To be asked again in the next frame until it is true: live events come with the time of the local services.
bool Prepare(ePopupType popup);

}  // namespace PopupSubjects

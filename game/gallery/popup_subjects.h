#pragma once
#include "game/menu/popup_type.h"

/// Some popups tell of something that has just happened. For `--screen`, which opens them alone, it happens here, with
/// the first event, robot or reward that there is.
namespace PopupSubjects {

/// False while there is none; to be asked again, since live events come with the time of the local services.
bool Prepare(ePopupType popup);

}  // namespace PopupSubjects

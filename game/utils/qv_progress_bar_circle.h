#pragma once
#include <vector>

#include "game/utils/native_progress_bar.h"

NAMED_ENUM(RotationDirection, Forward, Reverse)

/// The phone's busy spinner, which the game shows while it starts, loads scenes and comes back from the background.
namespace QVProgressBar_Circle {

bool IsProgressBarActive();

/// The usual pictures, or with a count "loading_rotate_0.png" and so on. They turn by `rotateDegreeConstant` degrees at
/// a time.
void ShowProgressBar(ProgressBarPosition layoutPosition, int imageToRotateCount = 0,
                     const std::vector<RotationDirection>& rotationDirection = {}, int rotateDegreeConstant = 2,
                     int padding = 10);
/// Again, where it was last.
void ShowProgressBar();
void HideProgressBar();
bool IsImagesAlredyInitialized();

}  // namespace QVProgressBar_Circle

#pragma once
#include "game/utils/native_progress_bar.h"

/// A busy indicator of the phone that plays numbered pictures, "0.png" and so on, like a film.
namespace QVProgressBar {

void ShowFrameProgressBar(ProgressBarPosition layoutPosition, int totalImagesNumber,
                          int timeInSecToCompleteAnimation = 3, int padding = 10);
/// Again, where it was last.
void ShowProgressBar();
void HideProgressBar();
bool IsImagesAlredyInitialized();

}  // namespace QVProgressBar

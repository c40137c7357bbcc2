/*
 * Hands a set of numbered pictures to a Java class once and then places, shows and hides the bar
 * through one shared NativeProgressBar. While the pictures are there, a further
 * ShowFrameProgressBar changes the place only; its picture count and duration have no effect.
 */
#include "game/utils/qv_progress_bar.h"

#include "game/utils/android_native_manager.h"
#include "game/utils/debug.h"

namespace {

constexpr const char* kClass = "com.halvanegames.plugins.progressbar.ProgressBarManager";

NativeProgressBar s_bar(kClass);

}  // namespace

void QVProgressBar::ShowFrameProgressBar(ProgressBarPosition layoutPosition, int totalImagesNumber,
                                         int timeInSecToCompleteAnimation, int padding) {
  s_bar.SetPlace(layoutPosition, padding);
  if (!IsImagesAlredyInitialized()) {
    std::string images;
    for (int i = 0; i < totalImagesNumber; ++i) {
      // The paths travel as one text with commas between them: a count of 3 gives those of 0.png,
      // 1.png and 2.png, with no comma in front of the first.
      images += (i ? "," : "") + NativeProgressBar::GetImagePath(fmt::format("{}.png", i));
    }
    // A count of 0 or less skips the loop and leaves the text empty. Nothing is handed over then,
    // but the bar is still asked to show below.
    if (images.empty()) {
      QVPluginsLogs::LogFormat(
          "QVprogressBar.ShowFrameProgressBar()->>totalImagesNumber should be greater than 0, current: {0}",
          totalImagesNumber);
    } else {
      AndroidNativeManager::CallStatic(
          kClass, "setImageAndLayoutForFrameProgressBar",
          {AndroidNativeManager::GetContextForAndroid(), timeInSecToCompleteAnimation, images});
    }
  }
  ShowProgressBar();
}

void QVProgressBar::ShowProgressBar() { s_bar.Show(); }
void QVProgressBar::HideProgressBar() { s_bar.Hide(); }
bool QVProgressBar::IsImagesAlredyInitialized() { return s_bar.HasImages(); }

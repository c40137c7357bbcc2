// The plugins' own dialogs. The pressed button comes back as a message to the plugin manager.
#include "device/dialogs.h"
#include "device/java_class.h"

namespace {

void ShowDialog(JavaObject, std::string message, std::string positive, std::string negative, std::string neutral) {
  Dialogs().Ask(
      {.message = message, .positive = positive, .negative = negative, .neutral = neutral}, [](DialogButton button) {
        static constexpr const char* kAnswers[] = {"", "positive", "negative", "neutral"};
        SendEngineMessage("QVPluginManager", "OnAndroidNativeDialogClicked", kAnswers[static_cast<int>(button)]);
      });
}

const JavaClass s_dialogs =
    JavaClass("com.halvanegames.plugins.utilities.AndroidDialogUtil").Method("showDialog", &ShowDialog);

}  // namespace

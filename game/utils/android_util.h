#pragma once
#include <cstdint>
#include <functional>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "device/dialogs.h"
#include "device/java_value.h"
#include "engine/core/enum_names.h"

NAMED_ENUM(ToastDuration, LENGTH_SHORT, LENGTH_LONG)

/// The small services of the phone: dialogs, toasts, restart, files packed into the app, version numbers. Main thread
/// only.
namespace AndroidUtil {

using onClicked = std::function<void(DialogButton)>;

// ---- Dialogs: an empty text leaves a button out ----
/// The plugins' dialog. The phone sends the pressed button to the plugin manager, which hands it to
/// `InvokeNativeDialogCallback`.
void ShowNativeDialog(const std::string& msg, const std::string& txtPositiveBtn, const std::string& txtNegativeBtn,
                      const std::string& txtNeutralBtn, onClicked callbackFunction);
/// "positive", "negative", "neutral"; anything else is NONE.
DialogButton ParseStringToDialogButton(std::string_view buttonName);
/// Dialogs lie on top of each other, so this tells the one who showed the newest.
void InvokeNativeDialogCallback(DialogButton clickedButton);
/// A dialog with a title, which answers directly. One that is cancelled does not answer.
void ShowSystemDialog(const std::string& title, const std::string& message, const std::string& positiveButton,
                      const std::string& negativeButton, const std::string& neutralButton, onClicked callback,
                      bool isCancellable = false);

void ShowToast(const std::string& msg, ToastDuration duration = ToastDuration::LENGTH_SHORT);
void RestartGame();

// ---- Files of the app package, by their path in the streaming folder ----
std::optional<std::string> ReadFileDataFromAndroidAssetFolder(const std::string& filePath);
/// Nothing for a missing or empty file.
std::optional<std::string> ReadFileBytesFromAndroidAssetFolder(const std::string& filePath);
bool IsFileExistInAssetFolder(const std::string& filePath);

// ---- Phone and app ----
std::string GetAndoridOSVersion();
int GetAPILevel();
std::string GetBrandName();
std::string GetDeviceManufacturer();
int64_t GetApplicationVersionCode();
/// What the app's package says under that name.
std::optional<std::string> GetMetaDataValue(const std::string& key);
JavaObject GetActivity();

}  // namespace AndroidUtil

#pragma once
#include <optional>
#include <string>
#include <string_view>

#include "device/java_value.h"

/// The bridge to the phone's Java side. All plugins call its static methods by class and method name; a missing or
/// failing method is one log line and answers null, which reads as false, 0 or an empty text. Main thread only.
class AndroidNativeManager {
 public:
  static constexpr const char* CLASS_UTIL = "com.halvanegames.plugins.utilities.Util";
  static constexpr const char* CLASS_HALVANE_GAMES_UTIL = CLASS_UTIL;
  static constexpr const char* CLASS_DEVICE_UTILITIES = "com.halvanegames.plugins.utilities.DeviceUtility";
  static constexpr const char* CLASS_NETWORK_UTIL = "com.halvanegames.plugins.utilities.NetworkUtil";
  static constexpr const char* CLASS_ANDROID_DIALOG_UTIL = "com.halvanegames.plugins.utilities.AndroidDialogUtil";
  static constexpr const char* METHOD_ANDROID_LOG = "printLog";

  virtual ~AndroidNativeManager() = default;
  static void SetInstance(AndroidNativeManager* instance);

  /// False when the method is missing or failed.
  static bool CallStatic(std::string_view className, std::string_view method, const JavaArguments& arguments = {});
  /// `CallStatic<bool>(CLASS_UTIL, "isAppInPinnedMode", {GetContextForAndroid()})`. Texts that may be null are asked
  /// for as `std::optional<std::string>`.
  template <class Result>
  static Result CallStatic(std::string_view className, std::string_view method, const JavaArguments& arguments = {}) {
    return FromJava<Result>(CallForValue(className, method, arguments).value_or(JavaValue()));
  }
  static JavaObject GetAndroidJavaObject_Static(std::string_view className, const std::string& field);
  static void SetAndroidVariable_Static(std::string_view className, const std::string& field, const JavaValue& value);

  /// The app's activity, the first argument of most methods.
  static JavaObject GetContextForAndroid();
  static void NativeLog(const std::string& message);
  static void SetNativeLogs(bool isOn);
  /// Empty when the phone does not tell, like the next one.
  static std::string GetAppDataDir();
  static std::string GetExternalStoragePath();
  static bool IsAppInPinnedMode();

 protected:
  virtual JavaValue CallStaticMethod(std::string_view className, std::string_view method,
                                     const JavaArguments& arguments) = 0;
  virtual JavaObject GetAndroidJavaObjectStatic(std::string_view className, const std::string& field) = 0;
  virtual void SetAndroidVariableStatic(std::string_view className, const std::string& field,
                                        const JavaValue& value) = 0;

 private:
  static AndroidNativeManager& Instance();
  static std::optional<JavaValue> CallForValue(std::string_view className, std::string_view method,
                                               const JavaArguments& arguments);
};

#include "game/utils/android_native_manager.h"

#include "device/java/player_class.h"
#include "engine/core/log.h"
#include "game/utils/debug.h"

namespace {

AndroidNativeManager* s_instance = nullptr;

}  // namespace

void AndroidNativeManager::SetInstance(AndroidNativeManager* instance) { s_instance = instance; }

AndroidNativeManager& AndroidNativeManager::Instance() {
  if (!s_instance) throw std::runtime_error("the Java bridge is not initialized yet");
  return *s_instance;
}

bool AndroidNativeManager::CallStatic(std::string_view className, std::string_view method,
                                      const JavaArguments& arguments) {
  return !QVUtils::Diagnostics::Debug::IsEditor() && CallForValue(className, method, arguments);
}

std::optional<JavaValue> AndroidNativeManager::CallForValue(std::string_view className, std::string_view method,
                                                            const JavaArguments& arguments) {
  std::optional<JavaValue> result;
  Guarded(method, [&] { result = Instance().CallStaticMethod(className, method, arguments); });
  return result;
}

JavaObject AndroidNativeManager::GetAndroidJavaObject_Static(std::string_view className, const std::string& field) {
  JavaObject result;
  Guarded(field, [&] { result = Instance().GetAndroidJavaObjectStatic(className, field); });
  return result;
}

void AndroidNativeManager::SetAndroidVariable_Static(std::string_view className, const std::string& field,
                                                     const JavaValue& value) {
  Guarded(field, [&] { Instance().SetAndroidVariableStatic(className, field, value); });
}

JavaObject AndroidNativeManager::GetContextForAndroid() {
  return GetAndroidJavaObject_Static(PlayerClass::kName, PlayerClass::kCurrentActivity);
}

void AndroidNativeManager::NativeLog(const std::string& message) {
  CallForValue(CLASS_UTIL, METHOD_ANDROID_LOG, {"QVPlugins_Native->>", message});
}
void AndroidNativeManager::SetNativeLogs(bool isOn) { CallForValue(CLASS_UTIL, "setDebugFlag", {isOn}); }

std::string AndroidNativeManager::GetAppDataDir() {
  return CallStatic<std::string>(CLASS_UTIL, "getAppDataDir", {GetContextForAndroid()});
}
std::string AndroidNativeManager::GetExternalStoragePath() {
  return CallStatic<std::string>(CLASS_UTIL, "getExternalStoragePath", {GetContextForAndroid()});
}
bool AndroidNativeManager::IsAppInPinnedMode() {
  return CallStatic<bool>(CLASS_UTIL, "isAppInPinnedMode", {GetContextForAndroid()});
}

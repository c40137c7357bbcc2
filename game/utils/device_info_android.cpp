#include "game/utils/device_info_android.h"

#include "device/native_library.h"
#include "game/utils/android_native_manager.h"
#include "game/utils/debug.h"
#include "game/utils/device_info_manager.h"

namespace Debug = QVUtils::Diagnostics::Debug;

namespace {

constexpr const char* kDeviceUtility = AndroidNativeManager::CLASS_DEVICE_UTILITIES;

}  // namespace

/// A text that is asked for until the phone knows it.
struct DeviceInfoAndroid::Question {
  const char* method;
  const char* logHead;
  bool takesActivity = false;
  bool ignoresCase = false;  // "NULL" is unknown too
};

DeviceInfoAndroid* DeviceInfoAndroid::Initialize() {
  static DeviceInfoAndroid* instance = nullptr;
  if (!instance) DeviceInfoManager::Initialize(instance = new DeviceInfoAndroid);
  return instance;
}

std::string DeviceInfoAndroid::Ask(const Question& question) {
  std::string& answer = m_answers.try_emplace(question.method, kUnknown).first->second;
  const bool isUnknown =
      answer.empty() || answer == kUnknown || (question.ignoresCase && strcasecmp(answer.c_str(), kUnknown) == 0);
  if (isUnknown) {
    JavaArguments arguments;
    if (question.takesActivity) arguments.push_back(AndroidNativeManager::GetContextForAndroid());
    answer = AndroidNativeManager::CallStatic<std::string>(kDeviceUtility, question.method, arguments);
    Debug::Log(question.logHead + answer);
  }
  return answer;
}

std::string DeviceInfoAndroid::GetDeviceUniqueIdentifier() { return Ask({"getAndroidId", "Device Unique Id: ", true}); }
std::string DeviceInfoAndroid::GetVendorId() { return Ask({"getVendorId", "Device Vendor Id: ", true}); }
std::string DeviceInfoAndroid::GetDeviceModel() { return Ask({"getDeviceModel", "Device Model: ", false, true}); }
std::string DeviceInfoAndroid::GetDeviceLanguage() {
  return Ask({"getDeviceLanguage", "Device language: ", false, true});
}
std::string DeviceInfoAndroid::GetDeviceMACId() { return Ask({"getMACId", "Mac ID: "}); }
std::string DeviceInfoAndroid::GetDeviceMACIdSHA1() { return Ask({"getMACIdSHA1", "MacSHA1: "}); }
std::string DeviceInfoAndroid::GetDeviceODIN1() { return Ask({"getODIN1", "DeviceODIN1: "}); }
std::string DeviceInfoAndroid::GetDeviceManufacturer() {
  return Ask({"getDeviceManufacturer", "Device Manufacturer: "});
}
std::string DeviceInfoAndroid::GetBuildVersion() { return Ask({"getBuildVersion", "Build Version: ", true}); }
std::string DeviceInfoAndroid::GetApplicationName() { return Ask({"getApplicationName", "Application Name: ", true}); }
std::string DeviceInfoAndroid::GetBundleIdentifier() {
  return Ask({"getBundleIdentifier", "Bundle Identifier: ", true});
}
std::string DeviceInfoAndroid::GetAdvertiserId() { return Ask({"getAdvertiserId", "Advertiser ID: ", true}); }

int DeviceInfoAndroid::GetDeviceAPILevel() {
  if (m_apiLevel < 0) {
    m_apiLevel = AndroidNativeManager::CallStatic<int>(kDeviceUtility, "getDeviceAPILevel");
    Debug::LogFormat("Device API Level: {0}", m_apiLevel);
  }
  return m_apiLevel;
}

bool DeviceInfoAndroid::IsIDFATrackingAllowed() {
  const bool isAllowed = AndroidNativeManager::CallStatic<bool>(kDeviceUtility, "isIDFATrackingAllowed");
  Debug::LogFormat("IsIDFATrackingAllowed: {0}", isAllowed);
  return isAllowed;
}
std::string DeviceInfoAndroid::GetCPU_ABI1() {
  return AndroidNativeManager::CallStatic<std::string>(kDeviceUtility, "getCPU_ABI1");
}
std::string DeviceInfoAndroid::GetCPU_ABI2() {
  return AndroidNativeManager::CallStatic<std::string>(kDeviceUtility, "getCPU_ABI2");
}
int64_t DeviceInfoAndroid::GetMillsecondsSinceBoot() { return NativeLibrary::_GetMillisecondsSinceBoot(); }

std::string DeviceInfoAndroid::GetLanguageCode(const std::string& language) {
  return AndroidNativeManager::CallStatic<std::string>(AndroidNativeManager::CLASS_UTIL, "getLanguageCode", {language});
}

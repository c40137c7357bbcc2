#include "game/utils/device_info_manager.h"

#include "engine/app/platform.h"
#include "game/utils/debug.h"
#include "game/utils/util.h"

std::string DeviceInfoManager::language;
bool DeviceInfoManager::isEditor = false;

namespace {

DeviceInformation* s_provider = nullptr;

/// The provider's answer, or the type's zero after a failure, which is logged.
template <class Result>
Result Ask(Result (DeviceInformation::*operation)()) {
  try {
    if (!s_provider) throw std::runtime_error("device information is not initialized yet");
    return (s_provider->*operation)();
  } catch (const std::exception& error) {
    QVPluginsLogs::LogException(error);
    return Result();
  }
}

std::string AskText(std::string (DeviceInformation::*operation)(), const char* withoutProvider = "null") {
  return s_provider ? Ask(operation) : withoutProvider;
}

}  // namespace

Plateform DeviceInformation::GetPlatform() { return Util::GetRuntimePlatform(); }

void DeviceInfoManager::Initialize(DeviceInformation* provider) {
  s_provider = provider;
  isEditor = Platform::kIsEditor;
  GetAdvertiserId();  // found out and logged now
  GetVendorId();
}
DeviceInformation* DeviceInfoManager::GetInstance() { return s_provider; }

std::string DeviceInfoManager::GetDeviceUniqueIdentifier() {
  constexpr size_t kLongest = 60, kCutTo = 59;  // the services know long ids by this odd cut
  const std::string id = Ask(&DeviceInformation::GetDeviceUniqueIdentifier);
  return id.size() > kLongest ? id.substr(0, kCutTo) : id;
}
std::string DeviceInfoManager::GetVendorId() { return AskText(&DeviceInformation::GetVendorId, kVendorIdOfNone); }
std::string DeviceInfoManager::GetDeviceOSVersion() { return AskText(&DeviceInformation::GetDeviceOSVersion, "1.0.0"); }
std::string DeviceInfoManager::GetDeviceModel() { return AskText(&DeviceInformation::GetDeviceModel); }
std::string DeviceInfoManager::GetDeviceMACId() { return AskText(&DeviceInformation::GetDeviceMACId); }
std::string DeviceInfoManager::GetDeviceMACIdSHA1() { return AskText(&DeviceInformation::GetDeviceMACIdSHA1); }
std::string DeviceInfoManager::GetDeviceODIN1() { return AskText(&DeviceInformation::GetDeviceODIN1); }
std::string DeviceInfoManager::GetDeviceManufacturer() { return AskText(&DeviceInformation::GetDeviceManufacturer); }
std::string DeviceInfoManager::GetBuildVersion() { return AskText(&DeviceInformation::GetBuildVersion); }
std::string DeviceInfoManager::GetAdvertiserId() { return AskText(&DeviceInformation::GetAdvertiserId); }
std::string DeviceInfoManager::GetBundleIdentifier() { return AskText(&DeviceInformation::GetBundleIdentifier); }
std::string DeviceInfoManager::GetApplicationName() { return AskText(&DeviceInformation::GetApplicationName); }
std::string DeviceInfoManager::GetDeviceCurrentCountry() {
  return AskText(&DeviceInformation::GetDeviceCurrentCountry);
}

std::string DeviceInfoManager::getCPU_ABI1() { return AskText(&DeviceInformation::GetCPU_ABI1, ""); }
std::string DeviceInfoManager::getCPU_ABI2() { return AskText(&DeviceInformation::GetCPU_ABI2, ""); }
int DeviceInfoManager::GetDeviceAPILevel() { return Ask(&DeviceInformation::GetDeviceAPILevel); }
int64_t DeviceInfoManager::GetMillsecondsSinceBoot() { return Ask(&DeviceInformation::GetMillsecondsSinceBoot); }
bool DeviceInfoManager::IsIDFATrackingAllowed() { return Ask(&DeviceInformation::IsIDFATrackingAllowed); }

Plateform DeviceInfoManager::GetPlatform() {
  return s_provider ? Ask(&DeviceInformation::GetPlatform) : Plateform::None;
}
bool DeviceInfoManager::IsAndroidFamily() {
  const Plateform platform = GetPlatform();
  return platform == Plateform::Android || platform == Plateform::Amazon || platform == Plateform::TIZEN;
}
bool DeviceInfoManager::IsAppleFamily() {
  return GetPlatform() == Plateform::IOS || GetPlatform() == Plateform::TVOS_IOS;
}

std::string DeviceInfoManager::GetLanguage() { return language.empty() ? "English" : language; }

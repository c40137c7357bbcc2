#pragma once
#include "device/native_library.h"
#include "game/utils/device_info_manager.h"

/// Fixed answers for runs in an editor, where there is no phone to ask.
class DeviceInfoUnityEditor final : public DeviceInformation {
 public:
  /// Makes this provider the one of `DeviceInfoManager`; later calls change nothing.
  static DeviceInfoUnityEditor* Initialize() {
    static DeviceInfoUnityEditor* instance = nullptr;
    if (!instance) DeviceInfoManager::Initialize(instance = new DeviceInfoUnityEditor);
    return instance;
  }

  std::string GetDeviceUniqueIdentifier() override { return DeviceInfoManager::kVendorIdOfNone; }
  std::string GetVendorId() override { return kUnknown; }
  std::string GetDeviceOSVersion() override { return kUnknown; }
  std::string GetDeviceModel() override { return kUnknown; }
  std::string GetDeviceMACId() override { return kUnknown; }
  std::string GetDeviceMACIdSHA1() override { return kUnknown; }
  std::string GetDeviceODIN1() override { return kUnknown; }
  std::string GetDeviceManufacturer() override { return "Editor"; }
  std::string GetBuildVersion() override { return kUnknown; }
  std::string GetAdvertiserId() override { return kUnknown; }
  std::string GetBundleIdentifier() override { return kUnknown; }
  std::string GetApplicationName() override { return kUnknown; }
  std::string GetDeviceCurrentCountry() override { return kUnknown; }
  int GetDeviceAPILevel() override { return 8; }
  std::string GetCPU_ABI1() override { return {}; }
  std::string GetCPU_ABI2() override { return {}; }
  int64_t GetMillsecondsSinceBoot() override { return NativeLibrary::_GetMillisecondsSinceBoot(); }
  bool IsIDFATrackingAllowed() override { return false; }
  Plateform GetPlatform() override { return Plateform::Android; }
};

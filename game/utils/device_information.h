#pragma once
#include <cstdint>
#include <string>

#include "engine/core/enum_names.h"

NAMED_ENUM(Plateform, None, Android, IOS, Amazon, TVOS_IOS, TIZEN)

/// Where `DeviceInfoManager` gets its answers from. What a provider has found out is kept for the rest of the run.
class DeviceInformation {
 public:
  virtual ~DeviceInformation() = default;
  virtual std::string GetDeviceUniqueIdentifier() = 0;
  virtual std::string GetVendorId() = 0;
  virtual std::string GetDeviceOSVersion() = 0;
  virtual std::string GetDeviceModel() = 0;
  virtual std::string GetDeviceMACId() = 0;
  virtual std::string GetDeviceMACIdSHA1() = 0;
  virtual std::string GetDeviceODIN1() = 0;
  virtual std::string GetDeviceManufacturer() = 0;
  virtual std::string GetBuildVersion() = 0;
  virtual std::string GetAdvertiserId() = 0;
  virtual std::string GetBundleIdentifier() = 0;
  virtual std::string GetApplicationName() = 0;
  virtual std::string GetDeviceCurrentCountry() = 0;
  virtual int GetDeviceAPILevel() = 0;
  virtual std::string GetCPU_ABI1() = 0;
  virtual std::string GetCPU_ABI2() = 0;
  virtual int64_t GetMillsecondsSinceBoot() = 0;
  virtual bool IsIDFATrackingAllowed() = 0;
  virtual Plateform GetPlatform();

 protected:
  /// Stands for a text that is not known yet.
  static constexpr const char* kUnknown = "null";
};

#pragma once
#include <map>
#include <string>

#include "game/utils/device_information.h"

/// Asks the phone's Java side, once for each value that it gets.
class DeviceInfoAndroid : public DeviceInformation {
 public:
  /// Makes this provider the one of `DeviceInfoManager`; later calls change nothing.
  static DeviceInfoAndroid* Initialize();

  std::string GetDeviceUniqueIdentifier() override;
  std::string GetVendorId() override;
  std::string GetDeviceOSVersion() override { return kUnknown; }
  std::string GetDeviceModel() override;
  std::string GetDeviceMACId() override;
  std::string GetDeviceMACIdSHA1() override;
  std::string GetDeviceODIN1() override;
  std::string GetDeviceManufacturer() override;
  std::string GetBuildVersion() override;
  std::string GetAdvertiserId() override;
  std::string GetBundleIdentifier() override;
  std::string GetApplicationName() override;
  std::string GetDeviceCurrentCountry() override { return kUnknown; }
  int GetDeviceAPILevel() override;
  std::string GetCPU_ABI1() override;
  std::string GetCPU_ABI2() override;
  int64_t GetMillsecondsSinceBoot() override;
  bool IsIDFATrackingAllowed() override;

  std::string GetDeviceLanguage();
  /// "German" is "de".
  static std::string GetLanguageCode(const std::string& language);

 private:
  struct Question;
  std::string Ask(const Question& question);

  std::map<std::string, std::string> m_answers;
  int m_apiLevel = -1;
};

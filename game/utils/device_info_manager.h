#pragma once
#include "game/utils/device_information.h"

/// What device and what build of the app this is, for plugins and game. The start of the plugin layer registers the
/// provider; before that the answers are the fixed ones beside each operation. Main thread only.
namespace DeviceInfoManager {

/// The game's language as it was last handed to the plugins.
extern std::string language;
extern bool isEditor;

void Initialize(DeviceInformation* provider);
DeviceInformation* GetInstance();

/// The device id of every request to an online service, at most 60 characters. Empty without a provider.
std::string GetDeviceUniqueIdentifier();
/// Without a provider `kVendorIdOfNone`.
std::string GetVendorId();
constexpr const char* kVendorIdOfNone = "7E9F7EEE-EB62-4A17-A2C1-6BE104D2D591";
/// "1.0.0"
std::string GetDeviceOSVersion();

// "null"
std::string GetDeviceModel();
std::string GetDeviceMACId();
std::string GetDeviceMACIdSHA1();
std::string GetDeviceODIN1();
std::string GetDeviceManufacturer();
std::string GetBuildVersion();
std::string GetAdvertiserId();
std::string GetBundleIdentifier();
std::string GetApplicationName();
std::string GetDeviceCurrentCountry();

// Empty, 0 or false
std::string getCPU_ABI1();
std::string getCPU_ABI2();
int GetDeviceAPILevel();
int64_t GetMillsecondsSinceBoot();
bool IsIDFATrackingAllowed();

/// None without a provider, so whatever depends on it must not be asked for earlier.
Plateform GetPlatform();
/// Android, Amazon and TIZEN, and IOS and TVOS_IOS.
bool IsAndroidFamily();
bool IsAppleFamily();

/// `language`, or "English" while it is empty.
std::string GetLanguage();

}  // namespace DeviceInfoManager

// What device and app call themselves, as the plugins ask for it.
#include "device/java_class.h"
#include "device/phone.h"
#include "engine/app/platform.h"

namespace {

// New phones tell no app their network address, nor an id made of it.
std::string Nothing() { return {}; }

const JavaClass s_deviceUtility =
    JavaClass("com.halvanegames.plugins.utilities.DeviceUtility")
        .Method("getAndroidId", [](JavaObject) { return Phone::AndroidId(); })
        .Method("getVendorId", [](JavaObject) { return Phone::AndroidId(); })
        .Method("getAdvertiserId", [](JavaObject) { return Phone::AdvertisingId(); })
        .Method("isIDFATrackingAllowed", [] { return true; })
        .Method("getMACId", &Nothing)
        .Method("getMACIdSHA1", &Nothing)
        .Method("getODIN1", &Nothing)
        .Method("getBuildVersion", [](JavaObject) { return std::string(Platform::kBuildVersion); })
        .Method("getApplicationName", [](JavaObject) { return std::string(Phone::kAppName); })
        .Method("getBundleIdentifier", [](JavaObject) { return std::string(Phone::kPackageName); })
        .Method("getDeviceModel", [] { return std::string(Phone::kModel); })
        .Method("getDeviceManufacturer", [] { return std::string(Phone::kManufacturer); })
        .Method("getDeviceLanguage", [] { return Platform::Language(); })
        .Method("getDeviceAPILevel", [] { return Phone::kApiLevel; })
        .Method("getCPU_ABI1", [] { return std::string("arm64-v8a"); })
        .Method("getCPU_ABI2", [] { return std::string("armeabi-v7a"); });

}  // namespace

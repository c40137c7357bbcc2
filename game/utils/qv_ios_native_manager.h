#pragma once
#include <string>

#include "engine/storage/data_folder.h"

/// What the Apple build asks its own natives for. This is the Android build: nothing happens here, and the answers are
/// fixed. Callers need no test of the platform.
namespace QVIOSNativeManager {

inline std::string GetPersistentDataPath() { return DataFolder(); }
inline void PrintNativeLog(const std::string& /*text*/) {}
inline void SetQVPluginsLoggerState(bool /*isOn*/) {}
inline void RegisterForAdNetworkAttribution() {}
inline void InitializeAttributionPlugin() {}
inline bool CanAskIDFATrackingPermission() { return false; }
inline void ShowIDFAPermissionPopup(const std::string& /*object*/, const std::string& /*method*/) {}
inline bool IsReplayKitAvailable() { return false; }
inline bool IsPermissionRestricted(const std::string& /*permission*/) { return true; }
inline bool CanMakePayment() { return true; }
inline bool IsAppleSignInAvailable() { return false; }
inline void SaveStringInKeychain(const std::string& /*key*/, const std::string& /*value*/) {}
inline std::string LoadStringFromKeychain(const std::string& /*key*/, const std::string& otherwise) {
  return otherwise;
}

}  // namespace QVIOSNativeManager

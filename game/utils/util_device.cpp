#include <fmt/format.h>

#include "engine/app/device_clock.h"
#include "engine/app/platform.h"
#include "engine/net/network.h"
#include "game/utils/android_util.h"
#include "game/utils/debug.h"
#include "game/utils/device_info_manager.h"
#include "game/utils/json_value.h"
#include "game/utils/qv_player_pref.h"
#include "game/utils/util.h"

namespace {

std::optional<Stopwatch> s_watch;

/// Whether a part of this Apple device's model stands in a list of the content.
bool IsModelInList(const char* list) {
  if (DeviceInfoManager::GetPlatform() != Plateform::IOS) return false;
  const std::optional<std::string> text =
      Util::ReadFileFromResourceFolder(std::string("HalvaneGamesData/qv_plugins_config_info/") + list);
  const JsonValue models = Json::Deserialize(text.value_or(""));
  if (!models.AsList()) return false;
  const std::string model = DeviceInfoManager::GetDeviceModel();
  for (const JsonValue& entry : *models.AsList()) {
    if (entry.AsText() && model.find(*entry.AsText()) != model.npos) return true;
  }
  return false;
}

}  // namespace

void Util::StartProcessWatchTimer() { s_watch.emplace(); }

void Util::StopProcessWatchTimer(std::string_view logMsg) {
  if (!s_watch) return;
  QVPluginsLogs::Log(fmt::format("{}, TimeTake (Milis): {:.0f}", logMsg, 1000 * s_watch->Seconds()));
}

Plateform Util::GetRuntimePlatform() { return static_cast<Plateform>(Platform::kKind); }
bool Util::IsEditor() { return DeviceInfoManager::isEditor; }
std::string Util::SetPlatform() {
  return fmt::format("Android OS {} / API-{}", AndroidUtil::GetAndoridOSVersion(), AndroidUtil::GetAPILevel());
}
std::string Util::GetUnityDeviceID() { return DeviceInfoManager::kVendorIdOfNone; }
bool Util::IsNetworkAvailable() { return NetworkReachability() != Reachability::None; }
bool Util::isDeviceUnsupported() { return IsModelInList("blocked_ios_devices.json"); }
bool Util::isLowEndDevice() { return IsModelInList("low_end_ios_devices.json"); }

std::optional<std::string> Util::CallFunction(std::string_view classType, std::string_view functionName) {
  static const std::map<std::pair<std::string_view, std::string_view>, std::string (*)()> kFunctions = {
      {{"Util", "GetTimestamp"}, &GetTimestamp},
      {{"Util", "GetTimeStampWithDate"}, &GetTimeStampWithDate},
      {{"Util", "GetUnityDeviceID"}, &GetUnityDeviceID},
      {{"Util", "SetPlatform"}, &SetPlatform},
      {{"DeviceInfoManager", "GetBuildVersion"}, &DeviceInfoManager::GetBuildVersion},
      {{"DeviceInfoManager", "GetDeviceModel"}, &DeviceInfoManager::GetDeviceModel},
      {{"DeviceInfoManager", "GetDeviceUniqueIdentifier"}, &DeviceInfoManager::GetDeviceUniqueIdentifier},
      {{"DeviceInfoManager", "GetLanguage"}, &DeviceInfoManager::GetLanguage},
  };
  QVPluginsLogs::Log(fmt::format("Class: {}, FunctionName: {}", classType, functionName));
  try {
    const auto known = kFunctions.find({classType, functionName});
    if (known == kFunctions.end()) throw std::runtime_error("there is no such function");
    return known->second();
  } catch (const std::exception& error) {
    QVPluginsLogs::LogException(error);
    return std::nullopt;
  }
}

void Util::putFloatInPref(const std::string& key, float value) { QVPlayerPref::SetFloat(key, value); }
void Util::putIntInPref(const std::string& key, int value) { QVPlayerPref::SetInt(key, value); }
void Util::putStringInPref(const std::string& key, std::optional<std::string> value) {
  QVPlayerPref::SetString(key, std::move(value));
}
void Util::DeleteAllPrefebData() { QVPlayerPref::DeleteAll(); }

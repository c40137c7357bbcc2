#include "game/utils/qv_unity_manager.h"

#include "engine/storage/data_folder.h"
#include "game/utils/android_native_manager.h"
#include "game/utils/debug.h"
#include "game/utils/device_info_manager.h"
#include "game/utils/qv_ios_native_manager.h"

Ref<Component> QVUnityManager::unityManager;

void QVUnityManager::Initialize(Component* pluginManager) { unityManager = pluginManager; }

std::string QVUnityManager::GetQVPluginsDataFolderPath() {
  // The preferences ask before the platform is known. The phone's folder is the engine's, so both ways lead here.
  // It stays for the threads that still save something when the program ends.
  static const auto* folder = new std::string(GetStoragePathForPluginData() + "/" + FOLDER_DATA);
  return *folder;
}

std::string QVUnityManager::GetStoragePathForPluginData() {
  std::string folder;
  if (DeviceInfoManager::IsAndroidFamily()) folder = AndroidNativeManager::GetAppDataDir();
  if (DeviceInfoManager::IsAppleFamily()) folder = QVIOSNativeManager::GetPersistentDataPath();
  return folder.empty() ? DataFolder().string() : folder;
}

std::string QVUnityManager::GetExternalQVPluginsDataFolder() {
  std::string folder;
  if (DeviceInfoManager::IsAndroidFamily()) folder = AndroidNativeManager::GetExternalStoragePath();
  QVPluginsLogs::LogImportant("Native QVPluginsBaseFolder: {0}", folder.empty() ? "Null" : folder);
  return (folder.empty() ? DataFolder().string() : folder) + "/HalvaneGames";
}

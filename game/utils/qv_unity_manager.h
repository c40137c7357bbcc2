#pragma once
#include <string>

#include "engine/core/component.h"

/// The folder in which all plugins keep their files, and the component on which they start their routines. Main thread
/// only, but for the folder once it was found.
namespace QVUnityManager {

constexpr const char* FOLDER_DATA = "marlogames";

/// Hosts the plugins' routines: the plugin manager. Tests and tools may set any component.
extern Ref<Component> unityManager;
void Initialize(Component* pluginManager);

/// Below the app's private storage; found once.
std::string GetQVPluginsDataFolderPath();
std::string GetStoragePathForPluginData();
/// On the storage that all apps share.
std::string GetExternalQVPluginsDataFolder();

}  // namespace QVUnityManager

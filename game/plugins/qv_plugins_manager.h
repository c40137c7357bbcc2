#pragma once
#include "game/plugins/plugins_manager.h"
#include "game/utils/device_information.h"

/// The plugin layer as the game starts it, once and before anything else of the plugins:
///
///     QVPluginsManager::Initialize();
///     GameBalancingPlugin::Initialize(Platform::Language(), true, [] { ... }, true);
class QVPluginsManager : public PluginsManager {
 public:
  /// Makes the manager; later calls answer the same one.
  static QVPluginsManager* Initialize();
  /// Null before `Initialize`.
  static QVPluginsManager* Instance();
  /// Makes the manager if there is none.
  static QVPluginsManager* GetQVPluginManager();
  static QVPluginsManager* GetManagerScript() { return GetQVPluginManager(); }

  static Plateform GetPlateform() { return Plateform::Android; }
  /// A text of the storage that all apps share, or else of the plugins' own folder.
  static std::optional<std::string> ReadFromExternalStorage(const std::string& fileName);

  void Created() override;

 private:
  static void InitializeUtilClasses();
};

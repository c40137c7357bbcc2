#pragma once
#include "engine/content/asset.h"
#include "game/plugins/plugins_manager.h"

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

  /// A text of the storage that all apps share, or else of the plugins' own folder.
  static std::optional<std::string> ReadFromExternalStorage(const std::string& fileName);

  /// Asks the player for notifications, see QVPushNotification. The game does it at each start.
  static void RegisterQVPushNotification();

  /// What a bundle (game/assets/asset_bundle.h) has at that path, or null. It must stand in the game's list of packs.
  template <class T, class Bundle>
  static std::shared_ptr<T> LoadAssetBundle(const Bundle& bundle, const std::string& name) {
    return bundle.Has(name) ? LoadAsset<T>(name) : nullptr;
  }

  // ---- The maker's analytics, see QVPluginsCPPManager ----

  /// The game asks for it once the player has agreed.
  static void InitializeQVAnalytics();
  static void SendAnalyticsEvent(const std::string& eventName, const std::string& subEventName,
                                 const std::string& currencyName = {}, const std::string& currencyValue = {},
                                 const std::string& accountBalance = {});
  /// The player's id at the backend.
  static void SetFNUserId(const std::string& fnUserId);

  void Created() override;

 private:
  static void InitializeUtilClasses();
  Routine SendQVAEventForCountry();
};

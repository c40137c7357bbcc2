#pragma once
#include <optional>
#include <string>
#include <vector>

#include "engine/core/component.h"
#include "engine/core/event.h"
#include "game/plugins/game_balancing/game_balancing_plugin.h"

struct WWWInfo;
namespace QVPlugins {
class NewsFeed;
}

/// The one object of the plugin layer that lives through all scenes: it hosts the plugins' routines and tells them when
/// the game goes to the background and when it ends. Most of the game knows it as the place where tables and game
/// variables are read. `QVPluginsManager::Initialize` makes it.
class PluginsManager : public Component {
 public:
  static constexpr const char* NAME_QV_PLUGINS_MANAGER = "QVPluginManager";  // the phone's messages go to this object
  static constexpr const char* FILE_NAME_QV_PLUGINS_CONFIG = "QVPluginsConfig.txt";

  /// True: the game goes to the background, or ends. False: it is back.
  static inline Event<bool> OnApplicationPaused;
  /// Before the plugins' data of the old build are cleared.
  static inline Event<> onBuildVersionChanged;
  /// The answer of the phone's games service about its user.
  static inline Event<std::string> onGPGSUserInfoFetched;
  /// The address with which a link of another app has opened the game. Who wants the one that started it listens before
  /// the manager is made.
  static inline Event<std::string> onDeepLinkActivated;

  static inline Ref<PluginsManager> _instance;
  /// The layer stands: from here on tables and variables can be read.
  static inline bool hasInitilized = false;
  static inline bool isBuildVersionChanged = false;
  static inline bool IsApplicationQuit = false;
  static inline std::string gameId;
  /// Downloads that `DestroyWWWObjects` ends.
  static std::vector<WWWInfo> wwwToDestroyList;

  // ---- Tables and variables, see GameBalancingPlugin ----

  static std::optional<std::string> GetVariableValue(const std::string& name) {
    return GameBalancingPlugin::GetVariableValue(name);
  }
  /// 0, false or an empty text without such a variable.
  template <class T>
  static T GetVariableValue(const std::string& name) {
    return GameBalancingPlugin::GetVariableValue<T>(name, T());
  }
  static std::optional<std::string> GetFileData(const std::string& fileName, bool isLocalFileEncrypted = false) {
    return GameBalancingPlugin::GetFileData(fileName, isLocalFileEncrypted);
  }
  static std::optional<std::string> GetFileData_Bytes(const std::string& fileName) {
    return GameBalancingPlugin::GetFileData_Bytes(fileName);
  }

  // ---- News that come with the variables, see GameVariableNews ----

  using NewsFeeds = std::vector<std::shared_ptr<QVPlugins::NewsFeed>>;
  static void GetNewsFeedList(std::function<void(const std::optional<NewsFeeds>& news, bool hasNews)> callback,
                              bool shouldLoadImagesInMemory);
  static void DestroyNewsFeedListImages();

  // ---- The manager ----

  /// Both throw without a manager. `QVPluginsManager` has two of the same names, which answer its component instead.
  static Object* GetQVPluginManager();
  static PluginsManager* GetManagerScript();
  /// The game's id on this platform. Throws std::runtime_error when that is not known.
  static std::string GetGameId();
  bool IsBuildVersionChanged() const { return isBuildVersionChanged; }

  // ---- The plugins' data ----

  static std::string GetQVPluginsDataFolderPath();
  static std::string GetFolderPathForDatabase();
  /// Removes what belongs to one build: downloaded tables and pictures, and the versions of what was stored.
  static void DeleteQVPluginsData();
  /// Copies all data to the storage that all apps share, where a tester has asked for it in the configuration file
  /// there. Answers the folder, or an empty text.
  static std::string BackupQVPluginsData();
  static void DestroyWWWObjects();
  /// Frees the pictures of the inbox that are held at hand.
  static void DestroyRewardListImages();

  // ---- Messages of the phone ----

  void OnAndroidNativeDialogClicked(const std::string& data);
  void OnGPGSUserInfoFetched(const std::string& data);
  void onDeepLinkActivated_Internal(const std::string& url);

  void Created() override;
  void Destroyed() override;
  void Paused(bool paused) override;
  void Quitting() override;

 protected:
  /// The logger is on in development builds alone.
  static void ManageQVPluginsDebugger();

 private:
  static bool CheckIfBuildVersionChanged();
};

#include "game/experiments/firebase_remote_config_manager.h"

#include <filesystem>

#include "game/experiments/ab_testing_manager.h"
#include "game/loading/upper_start.h"
#include "game/plugins/firebase/qv_firebase.h"
#include "game/plugins/plugins_manager.h"
#include "game/state/game_debug.h"
#include "game/state/globals_analytics.h"
#include "game/state/labels/globals_text.h"
#include "game/state/utility_tables.h"
#include "game/utils/json_value.h"

using RemoteConfiguration::Outcome;
namespace Log = QV::Debug::Debug;

namespace {

constexpr int kLooks = 10;
constexpr double kLookAgain = 0.5;

FirebaseRemoteConfigManager& Manager() { return FirebaseRemoteConfigManager::Instance(); }
bool IsPlatformReady() { return QVPlugins::QVFirebase::Instance().IsReadyToUse(); }

const bool s_answers = (
    UpperStart::StartRemoteConfiguration = [] { Manager().Init(); },
    UpperStart::IsRemoteConfigurationReady = [] { return Manager().isFRCInitialized(); },
    ABTestingManager::GetFilePathForExperiment =
        [](const std::string& experiment) { return Manager().GetFilePathForExperiment(experiment); },
    true);

/// The text comes from outside of the game, which opens the file.
bool StaysBelowTheTables(const std::filesystem::path& path) {
  return !path.empty() && path.is_relative() && std::ranges::find(path, "..") == path.end();
}

/// Nothing for what is no JSON object of texts.
std::optional<std::map<std::string, std::string>> ReadPaths(const std::string& json) {
  const JsonValue read = Json::Deserialize(json);
  if (!read.AsMap()) return {};
  std::map<std::string, std::string> paths;
  for (const auto& [experiment, value] : *read.AsMap()) {
    const std::string* path = value.AsText();
    if (!path) return {};
    if (StaysBelowTheTables(*path)) {
      paths[experiment] = *path;
    } else {
      LogWarning("The remote configuration names \"{}\" for {}, which is no table", *path, experiment);
    }
  }
  return paths;
}

}  // namespace

FirebaseRemoteConfigManager& FirebaseRemoteConfigManager::Instance() {
  static FirebaseRemoteConfigManager instance;
  return instance;
}

bool FirebaseRemoteConfigManager::IsBackendEnabled() {
  return PluginsManager::hasInitilized && Utility::IsVariableOn("ENABLE_FIREBASE_ABTESTING");
}

std::string FirebaseRemoteConfigManager::GetFilePathForExperiment(const std::string& key) const {
  const auto path = FilesConfigData.find(key);
  return path == FilesConfigData.end() ? "" : path->second;
}

// ---- The first values ----

void FirebaseRemoteConfigManager::Init() { WaitForService(); }

Task FirebaseRemoteConfigManager::WaitForService() {
  for (int i = 0; i < kLooks && IsBackendEnabled() && !IsPlatformReady(); ++i) {
    co_await RealSeconds(kLookAgain);
  }
  if (IsPlatformReady() && IsBackendEnabled()) {
    Manager().Initialize();
  } else {
    Log::Log("IsBackendEnabled = false");
    Manager().m_isFRCInitialized = true;
  }
}

void FirebaseRemoteConfigManager::Initialize() {
  EnableAutoFetch();
  Log::Log("FirebaseRemoteConfigManager:: Fetching data...");
  RemoteConfiguration::Fetches().Ask({}, [](Outcome outcome) { Manager().OnFetched(outcome); });
}

void FirebaseRemoteConfigManager::OnFetched(Outcome outcome) {
  Log::Log("FirebaseRemoteConfigManager:: the fetch ended: {0}", NameOf(outcome));
  if (outcome == Outcome::SUCCESS) {
    RemoteConfiguration::Activate();
    UpdateFileConfigData();
    SendQVA();
  }
  m_isFRCInitialized = true;
}

void FirebaseRemoteConfigManager::SendQVA() {
  if (!Globals::gQVAEnable) return;
  const std::vector<std::string> fields = Globals::Split(RemoteConfiguration::Text(key_Experiement), '|');
  if (fields.size() >= 2) Globals::SendQVA("AB_Testing", fields[0], {fields[1]});
}

// ---- Later ones ----

void FirebaseRemoteConfigManager::EnableAutoFetch() {
  DisableAutoFetch();
  m_listening = RemoteConfiguration::OnUpdate.Add([](const auto& update) { Manager().OnUpdate(update); });
}

void FirebaseRemoteConfigManager::DisableAutoFetch() {
  if (m_listening) RemoteConfiguration::OnUpdate.Remove(*m_listening);
  m_listening.reset();
}

void FirebaseRemoteConfigManager::OnUpdate(const RemoteConfiguration::Update& update) {
  if (!update.error.empty()) {
    return Log::Log("FirebaseRemoteConfigManager:: Error occurred while listening: {0}", update.error);
  }
  Log::Log("FirebaseRemoteConfigManager:: new values: {0}", fmt::format("{}", fmt::join(update.names, ", ")));
  RemoteConfiguration::Activate();
  UpdateFileConfigData();
}

void FirebaseRemoteConfigManager::UpdateFileConfigData() {
  const std::string json = RemoteConfiguration::Text(key_FileConfig);
  if (json.empty()) return;
  auto paths = ReadPaths(json);
  if (!paths) return LogWarning("{} of the remote configuration is no JSON object of texts: {}", key_FileConfig, json);
  FilesConfigData = std::move(*paths);
  DisplayAllKeysAndData();
}

void FirebaseRemoteConfigManager::DisplayAllKeysAndData() const {
  if (!Log::isDebugBuild()) return;
  Log::Log("Current Keys:");
  for (const auto& [name, text] : RemoteConfiguration::All()) Log::Log("{0} = {1}", name, text);
  for (const auto& [experiment, path] : FilesConfigData) Log::Log("{0} reads {1}", experiment, path);
}

/*
 * Fetches the remote values, activates them, and reads them by key with a default from the caller.
 * Initialize starts the platform and then fetches, while InitializeRemoteConfig only fetches.
 * After the first success a handler activates later updates as they come. The getters depend on
 * the running platform and not on a finished fetch, so they can be called earlier.
 */
#include "game/plugins/firebase/qv_firebase_remote_config.h"

#include "device/app_platform.h"
#include "game/plugins/firebase/qv_firebase.h"
#include "game/utils/logger.h"

namespace QVPlugins {

namespace {

const std::string kPrefix = "[QVFirebaseRemoteConfig.InitializeRemoteConfig] ";

template <class T>
T Read(std::optional<T> (*read)(const std::string&), const std::string& key, T defaultValue) {
  // Asks for the platform before calling the reader, so the reader runs only while the platform
  // does.
  if (!QVFirebaseRemoteConfig::IsReadyToUse()) return defaultValue;
  const std::optional<T> value = read(key);
  if (!value) Logger::Log("[QVFirebaseRemoteConfig] Error: " + key + " is of another kind");
  return value.value_or(defaultValue);
}

}  // namespace

QVFirebaseRemoteConfig& QVFirebaseRemoteConfig::Instance() {
  static QVFirebaseRemoteConfig instance;
  return instance;
}

bool QVFirebaseRemoteConfig::IsReadyToUse() { return AppPlatform::isRunning; }

// ---- Start ----

Task QVFirebaseRemoteConfig::Initialize() { return StartAll(); }
Task QVFirebaseRemoteConfig::InitializeRemoteConfig() { return Fetch(); }

Task QVFirebaseRemoteConfig::StartAll() {
  // Ends without an exception when the platform's check fails. Fetch then finds the platform not
  // running, logs it and leaves m_isInitialized false, so a later call can still fetch.
  co_await QVFirebase::Instance().Initialize(true);
  co_await Fetch();
}

Task QVFirebaseRemoteConfig::Fetch() {
  QVFirebaseRemoteConfig& self = Instance();
  Logger::LogEssential(kPrefix + "Initializing Remote Config");
  if (self.m_isInitialized) {
    Logger::Log(kPrefix + "Remote Config already initialized");
    co_return;
  }
  if (!IsReadyToUse()) {
    Logger::Log(kPrefix + "Firebase is not ready to use");
  } else {
    Logger::Log(kPrefix + "Fetching Remote Config Data");
    const auto outcome = co_await AnswerOf(RemoteConfiguration::Fetches(), {});
    if (outcome != RemoteConfiguration::Outcome::SUCCESS) {
      // Leaves before m_isInitialized is set, which is what lets the next call try again. The
      // exception reaches whoever awaits the task.
      throw std::runtime_error("the remote configuration can't be fetched: " + NameOf(outcome));
    }
    // Comes before the flag is set, so whoever sees IsRemoteConfigInitialized true finds the
    // fetched values already activated.
    RemoteConfiguration::Activate();
    // Two calls can both pass the check at the top while the first still waits for its fetch. Only
    // the one that turns the flag from false to true adds the handler, so an update isn't handled
    // twice.
    if (!std::exchange(self.m_isInitialized, true)) RemoteConfiguration::OnUpdate.Add(&OnUpdate);
    Logger::Log(kPrefix + "Remote Config Data Fetched");
  }
  Logger::LogEssential(kPrefix + "End Initialize Remote Config");
}

void QVFirebaseRemoteConfig::OnUpdate(const RemoteConfiguration::Update& update) {
  Logger::Log(kPrefix + "Remote Config Data Updated, Error:" + (update.error.empty() ? "Null" : update.error));
  RemoteConfiguration::Activate();
  Logger::Log("Remote config activated after update.");
}

// ---- Values ----

std::string QVFirebaseRemoteConfig::GetString(const std::string& key, const std::string& defaultValue) {
  // A platform that isn't running and an empty text meet here in one empty string, so the next
  // line covers both with the default.
  const std::string text = IsReadyToUse() ? RemoteConfiguration::Text(key) : "";
  return text.empty() ? defaultValue : text;
}
bool QVFirebaseRemoteConfig::GetBoolean(const std::string& key, bool defaultValue) {
  return Read(&RemoteConfiguration::Boolean, key, defaultValue);
}
double QVFirebaseRemoteConfig::GetDouble(const std::string& key, double defaultValue) {
  return Read(&RemoteConfiguration::Number, key, defaultValue);
}
int64_t QVFirebaseRemoteConfig::GetLong(const std::string& key, int64_t defaultValue) {
  return Read(&RemoteConfiguration::WholeNumber, key, defaultValue);
}

}  // namespace QVPlugins

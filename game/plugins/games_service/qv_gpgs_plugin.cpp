/*
 * Signs the player in once and hands his id and profile to callbacks. Login starts the sign-in if
 * need be and queues its callback until ProcessAuthentication has a final status; the two
 * questions go through Login when he isn't signed in yet. The id is read directly, while the
 * profile arrives as JSON in OnGPGSUserInfoFetched, which remembers the last usable one.
 */
#include "game/plugins/games_service/qv_gpgs_plugin.h"

#include "game/utils/debug.h"
#include "game/utils/qv_json_helper.h"

namespace QVPlugins {

QV_GPGSPlugin& QV_GPGSPlugin::Instance() {
  static QV_GPGSPlugin instance;
  return instance;
}

// ---- Signing in ----

void QV_GPGSPlugin::Initialize() {
  if (std::exchange(m_isActive, true)) return;
  // Set before Ask, so that an answer that comes within the call can still clear it.
  m_isSigningIn = true;
  GamesAccount::SignIns().Ask({}, [this](GamesAccount::SignIn status) { ProcessAuthentication(status); });
}

void QV_GPGSPlugin::ProcessAuthentication(GamesAccount::SignIn status) {
  if (status == GamesAccount::SignIn::INTERNAL_ERROR) {
    QVPluginsLogs::Log("GPGSManager >> ManuallyAuthenticate");
    // m_isSigningIn stays true here, so new logins go on waiting.
    return GamesAccount::SignIns().Ask({.isVisible = true},
                                       [this](GamesAccount::SignIn next) { ProcessAuthentication(next); });
  }
  // Cleared before the callbacks run: one that calls Login again is answered at once and does not
  // join a list that nobody calls any more.
  m_isSigningIn = false;
  for (const auto& completed : std::exchange(m_logins, {})) completed(GamesAccount::IsSignedIn());
}

void QV_GPGSPlugin::Login(std::function<void(bool)> completed) {
  Initialize();
  if (!m_isSigningIn) return completed(GamesAccount::IsSignedIn());
  m_logins.push_back(std::move(completed));
}

// ---- The player ----

void QV_GPGSPlugin::GetPlayerID(std::function<void(const std::optional<std::string>&)> callback) {
  if (!callback) return QVPluginsLogs::Log("callback is null, so returning null");
  if (GamesAccount::IsSignedIn()) return callback(GamesAccount::PlayerId());
  Login([callback](bool isSignedIn) { callback(isSignedIn ? std::optional(GamesAccount::PlayerId()) : std::nullopt); });
}

void QV_GPGSPlugin::GetUserInfo(std::function<void(const std::optional<GPGSUserInfo>&)> callback) {
  if (!callback) return QVPluginsLogs::Log("callback is null, so returning null");
  userInfoCallback = std::move(callback);
  const auto ask = [this](bool isSignedIn) {
    if (!isSignedIn) return OnGPGSUserInfoFetched("");
    GamesAccount::Profiles().Ask({}, [this](const std::string& data) { OnGPGSUserInfoFetched(data); });
  };
  GamesAccount::IsSignedIn() ? ask(true) : Login(ask);
}

void QV_GPGSPlugin::OnGPGSUserInfoFetched(const std::string& data) {
  if (!userInfoCallback) return;
  const auto read = QVJsonHelper::Deserialize<GPGSUserInfo>(data);
  QVPluginsLogs::LogFormat("Data: {0}", read ? read->ToString() : "");
  // A failed answer, or one without an id, leaves the older record, which the callback then gets.
  if (read && read->HasId()) cachedUserInfo = read;
  // Emptied before the call, so that the callback can ask anew.
  std::exchange(userInfoCallback, nullptr)(cachedUserInfo);
}

}  // namespace QVPlugins

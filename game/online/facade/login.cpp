// Accounts at the backend: making one, logging in, logging out.
#include "engine/core/text.h"
#include "game/online/attributes.h"
#include "game/online/qv_player.h"
#include "game/online/qv_www_request.h"
#include "game/plugins/qv_plugins_manager.h"
#include "game/state/globals.h"

using namespace QV_Async;
using Fenwright::FNException;
using Fenwright::FNUser;
using Fenwright::SharedUser;

namespace {

/// What of the profile data goes to the backend, and under which name. Ids and pictures of networks have two.
constexpr std::pair<const char*, const char*> kProfileAttributes[] = {{"firstName", "first_name"},
                                                                      {"lastName", "last_name"},
                                                                      {"email", "email"},
                                                                      {"QV_ID", "QV_ID"},
                                                                      {"GP_ID", "googleid"},
                                                                      {"GP_ID", "GP_ID"},
                                                                      {"GP_Email", "GP_Email"},
                                                                      {"GP_PicUrl", "GP_PicUrl"},
                                                                      {"GP_PicUrl", "picture_url"},
                                                                      {"APPLE_ID", "APPLE_ID"},
                                                                      {"FB_ID", "fbid"},
                                                                      {"FB_ID", "FB_ID"},
                                                                      {"APPLE_Email", "APPLE_Email"},
                                                                      {"FB_Email", "FB_Email"},
                                                                      {"FB_PicUrl", "FB_PicUrl"},
                                                                      {"FB_PicUrl", "picture_url"},
                                                                      {"Email", "Email"},
                                                                      {"latitude", "latitude"},
                                                                      {"longitude", "longitude"},
                                                                      {"language", "language"},
                                                                      {"country", "country"}};

void Report(const char* event, const QV_Player& player) {
  if (!Globals::gQVAEnable) return;
  // The last part is empty when the player has no login object, but both semicolons are there.
  const std::string network = player.login ? player.login->FB_ID : "";
  QVPluginsManager::SendAnalyticsEvent(event, player.userName + ";" + player.name + ";" + network);
}

}  // namespace

OrderedMap<std::string> QV_AsyncMultiplayer::Identity() {
  const QV_ServerLayer& settings = QV_ServerLayer::Instance();
  OrderedMap<std::string> attributes;
  attributes["device_id"] = DeviceID();
  attributes["device"] = Device();
  attributes["qv_game_id"] = settings.QV_GameID;
  attributes["qv_device_id"] = settings.QV_DeviceID;
  attributes["qv_version"] = settings.QV_Version;
  return attributes;
}

void QV_AsyncMultiplayer::CreateLogin(const Account& account, const std::string& tag) {
  if (account.loginType == QV_Login_Type::None || account.uType == QV_Username_Type::None) return;
  if (account.userName.empty()) return;
  // Stored even when InitialCheck then refuses the request.
  Stored().loginType = account.loginType;
  if (!InitialCheck(tag)) return;

  OrderedMap<std::string> attributes;
  if (!account.profileData.IsEmpty()) {
    // The device's identity goes along only when there is profile data.
    attributes = Identity();
    // The order decides where two keys share a name: picture_url takes GP_PicUrl first and then
    // FB_PicUrl, so of a player with both the FB picture is sent. A key that the profile lacks
    // leaves its attribute out.
    for (const auto& [key, attribute] : kProfileAttributes) {
      if (const std::string* value = account.profileData.Find(key)) attributes[attribute] = *value;
    }
  }
  if (account.gameData) {
    // The prefix keeps the game's keys apart from the profile's: "coins" goes out as
    // "gameData_coins".
    for (const auto& [key, value] : account.gameData->attribs) attributes["gameData_" + key] = value;
  }
  if (account.customData) attributes["customData"] = *account.customData;
  if (account.extras) attributes["extras"] = *account.extras;
  for (const QV_Role_Type role : account.roles) {
    // Makes the entry on the first role, so an account without roles has none. Two roles are
    // joined as "A,B".
    std::string& names = attributes["roles"];
    names += (names.empty() ? "" : ",") + NameOf(role);
  }
  attributes["uType"] = std::to_string(static_cast<int>(account.uType));
  for (const auto& [name, value] : attributes) Log(name + " " + value);

  // Must come before the request, as OnProfileCreatedEvent accepts only an answer whose pair is in
  // m_logins. It looks there for the new user's id, so that must equal the userName given here.
  m_logins.emplace(account.userName, tag);
  FNUser::Create(ToLower(NameOf(account.loginType)), account.userName, attributes, tag);
}

void QV_AsyncMultiplayer::OnProfileCreatedEvent(const SharedUser& user, const std::string& tag) {
  Log("OnProfileCreatedEvent  tag " + tag);
  if (!m_logins.erase({user->id, tag})) return OnSuccess(tag);  // the player has logged out since
  // Makes OnLoginSucceededEvent set up the player once more from the login's answer, although
  // CurrentPlayer exists by then.
  bIsNewUser = true;
  InitializePlayer(user);
  OnSuccess(tag);
  if (!isPlayerValid()) return OnCreateLoginFailureEvent(-20, "E_SERVER_ERROR", tag);
  Report("LOGIN_CREATED", *CurrentPlayer);
  // Copied, because a listener of the event below may log out, and then CurrentPlayer is null.
  const std::string userName = CurrentPlayer->userName;
  OnCreateLoginSuccessEvent(CurrentPlayer, tag);
  Login(userName, QV_Login_Type::UserName, tag);
}

void QV_AsyncMultiplayer::OnProfileCreationFailedEvent(const FNException& exception, const std::string& tag) {
  Log(fmt::format("OnProfileCreationFailedEvent {} tag {}", exception.what(), tag));
  EndLogin(tag);
  OnFaliure(exception, tag);
  OnCreateLoginFailureEvent(exception.err_code, exception.err_str, tag);
}

void QV_AsyncMultiplayer::Login(const std::string& userName, QV_Login_Type loginType, const std::string& tag) {
  // Both must be given. A name with the type None, or a type with no name, makes this a login with
  // what is stored.
  const bool isGiven = loginType != QV_Login_Type::None && !userName.empty();
  if (isGiven) Stored().loginType = loginType;
  const SharedUser user = GetUser(LoginType(), isGiven ? userName : UserName());
  if (!user || !InitialCheck(tag)) return;
  for (const auto& [name, value] : user->attribs()) Log(name + " " + value);
  // As in CreateLogin, the pair must be known before the answer can come. Logout empties m_logins,
  // and that is how a late answer is recognised.
  m_logins.emplace(user->id, tag);
  user->Login(tag);
}

void QV_AsyncMultiplayer::OnLoginSucceededEvent(const SharedUser& user, const std::string& tag) {
  Log("OnLoginSucceededEvent  tag " + tag);
  if (!m_logins.erase({user->id, tag})) return OnSuccess(tag);  // the player has logged out since
  const std::string* userName = user->attribs().Find("username");
  // The old player's data must be gone before the new one is set up: ForgetPlayer resets
  // CurrentPlayer, which makes the next condition true. When the same user logs in again his
  // objects stay, unless bIsNewUser is set.
  if (isPlayerValid() && userName && *userName != CurrentPlayer->userName) ForgetPlayer();
  if (!CurrentPlayer || !currentPlayerUser || bIsNewUser) {
    InitializePlayer(user);
    TakeAccountType(user);
    TakeLocation();
  }
  // Set before the events, so that listeners already see it.
  bIsLoggedIn = isPlayerValid();
  OnSuccess(tag);
  // Nobody would go on without an answer.
  if (!isPlayerValid()) return OnLoginFailureEvent(-20, "E_SERVER_ERROR", tag);
  Report("LOGIN_SUCCESSFULL", *CurrentPlayer);
  OnLoginSuccessEvent(CurrentPlayer, tag);
}

void QV_AsyncMultiplayer::TakeAccountType(const SharedUser& user) {
  // Needs the player that InitializePlayer has set up. The type is kept in three places, which
  // must agree.
  Attributes(*user).TakeOrClear("uType", CurrentPlayer->uType);
  CurrentPlayer->login->uType = CurrentPlayer->profileScores->uType = CurrentPlayer->uType;
}

void QV_AsyncMultiplayer::TakeLocation() {
  const QV_Player& player = *CurrentPlayer;
  // A zero in either coordinate counts as no location, and what was stored before stays: latitude
  // 51.5 with longitude 0 changes nothing.
  if (player.latitude == 0 || player.longitude == 0) return;
  Stored().latitude = player.latitude;
  Stored().longitude = player.longitude;
  Stored().SaveLocation();
  player.profileScores->latitude = player.latitude;
  player.profileScores->longitude = player.longitude;
}

bool QV_AsyncMultiplayer::EndLogin(const std::string& tag) {
  // Failures bring an exception and a tag but no user, so every login under that tag ends. The
  // answer tells whether one was waiting.
  return std::erase_if(m_logins, [&](const auto& login) { return login.second == tag; }) > 0;
}

void QV_AsyncMultiplayer::OnLoginFailedEvent(const FNException& exception, const std::string& tag) {
  Log(fmt::format("OnLoginFailedEvent {} tag {}", exception.what(), tag));
  EndLogin(tag);
  OnFaliure(exception, tag);
  OnLoginFailureEvent(exception.err_code, exception.err_str, tag);
}

void QV_AsyncMultiplayer::OnProfileRetrievalFailedEvent(const FNException& exception, const std::string& tag) {
  Log(fmt::format("OnProfileRetrievalFailedEvent {} tag {}", exception.what(), tag));
  // A login ends with the player's profile: without it he isn't logged in.
  const bool isLogin = EndLogin(tag);
  OnFaliure(exception, tag);
  OnGetProfileFailureEvent(exception.err_code, exception.err_str, tag);
  // A login that waits for its profile gets both failure events, a plain request for a profile
  // only the first.
  if (isLogin) OnLoginFailureEvent(exception.err_code, exception.err_str, tag);
}

// The pairs in m_logins and the stored login stay, as a login of another user goes through here
// too. Logout clears those itself.
void QV_AsyncMultiplayer::ForgetPlayer() {
  // Whoever still holds the player is left with a cleared one, since reset only lets go of this
  // pointer.
  if (CurrentPlayer) CurrentPlayer->Clear();
  CurrentPlayer.reset();
  currentPlayerUser.reset();
  currentOpponentUser.reset();
  KnownData() = {};
}

void QV_AsyncMultiplayer::Logout() {
  ForgetPlayer();
  StoredLogin::Clear();
  Stored().userName.clear();
  Stored().name.clear();
  Stored().loginType = QV_Login_Type::None;
  // From here on the answer to a login that was on its way finds no pair, and ends with OnSuccess
  // alone.
  m_logins.clear();
  testUserLogin.clear();
  bIsNewUser = bIsLoggedIn = false;
  DisableIndicatorEvent = false;
  ResetClock();
  QV_WWWRequest::Clear();
}

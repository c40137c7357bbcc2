/*
 * Ties the player's account to this device and to his person on the social network. The functions
 * get that person from Person(), which gives an empty FriendInfo without a valid session, so an
 * empty field means unknown and is skipped. TakeDevice needs a finished login, and
 * UpdatePlayerSocialData changes CurrentPlayer itself before it sends the profile.
 */
#include "game/online/own_account.h"

#include "game/online/my_face_book.h"
#include "game/online/qv_player.h"
#include "game/state/game_debug.h"
#include "game/state/globals.h"

using namespace QV_Async;
using AccountType = QV_AsyncMultiplayer::QV_Username_Type;
using LoginType = QV_AsyncMultiplayer::QV_Login_Type;

/// Nobody once his session there has ended: the backend wouldn't believe it.
static const FriendInfo& Person() {
  static const FriendInfo s_nobody;
  return MyFaceBook::IsSessionValid() ? MyFaceBook::Instance().MySelf() : s_nobody;
}

bool OwnAccount::IsOwn(const QV_Login& login, const std::string& userName, bool isSocial) {
  // Two empty strings don't count as equal: otherwise a player without a session would own every
  // login that has no FB_ID.
  const auto isSame = [](const std::string& mine, const std::string& his) { return !mine.empty() && mine == his; };
  if (isSame(Person().id, login.FB_ID)) return true;
  return !isSocial && (isSame(userName, login.userName) || isSame(Facade::DeviceID(), login.deviceID));
}

std::optional<QV_AsyncMultiplayer::Account> OwnAccount::New(const std::string& userName, AccountType type) {
  constexpr size_t kShortest = 3, kLongest = 20;
  const FriendInfo& person = Person();
  // A name of 21 letters passes only when it equals person.id. The minimum of 3 holds for both, so
  // an empty name is refused even when person.id is empty too.
  const bool isOfNetwork = userName == person.id;  // which gives longer ones
  if (userName.size() < kShortest || (!isOfNetwork && userName.size() > kLongest)) return {};
  // Without a person there is no id to back the Facebook type.
  if (type == AccountType::Facebook && person.id.empty()) type = AccountType::Custom;
  Facade::Account account{.userName = userName, .uType = type, .customData = "", .extras = ""};
  const std::pair<const char*, const std::string&> values[] = {
      {"userName", userName},      {"firstName", person.first_name}, {"lastName", person.last_name},
      {"FB_ID", person.id},        {"FB_Email", person.email},       {"email", person.email},
      {"FB_PicUrl", person.picURL}};
  for (const auto& [key, value] : values) {
    if (!value.empty()) account.profileData[key] = value;
  }
  account.profileData["language"] = "English";
  account.gameData = std::make_shared<QV_GameData>();
  account.gameData->userName = userName;
  using Role = Facade::QV_Role_Type;
  account.roles = {QV::Debug::Debug::isDebugBuild() ? Role::Test : Role::Normal};
  return account;
}

void OwnAccount::TakeDevice(Logins others) {
  Facade& facade = *Facade::Instance();
  if (!Globals::PNAccessToken.empty()) facade.RegisterDeviceToken(Globals::PNAccessToken, "");
  const std::string& id = Person().id;
  const auto player = Facade::CurrentPlayer;
  // The token is that of the current session, so it goes only to an account linked with the same
  // person.
  if (!id.empty() && player && player->IsFBLinkedWith(id)) {
    facade.SetAccessToken(LoginType::Facebook, id, MyFaceBook::accessToken(), DateTime(), "");
  }
  for (const auto& login : others) {
    // The current account is left out, since it has to stay findable by this device.
    if (login->userName != Facade::UserName()) facade.UpdateDeviceID("", login->userName, LoginType::UserName, "");
  }
}

void OwnAccount::LinkFBAccount() {
  const FriendInfo& person = Person();
  if (!person.id.empty()) Facade::Instance()->LinkFBAccount(person.id, person.email, person.picURL, "LINK_FB_ACCOUNT");
}

bool OwnAccount::UpdatePlayerSocialData() {
  const FriendInfo& person = Person();
  const auto player = Facade::CurrentPlayer;
  if (!player || !player->IsFBLinkedWith(person.id)) return false;
  OrderedMap<std::string> values;
  bool isNew = false;
  // Compares before it overwrites, since known refers to the player's own field. Unchanged values
  // are gathered too: a new picture takes the names along, but if nothing differs no request is
  // sent.
  const auto take = [&](const char* name, const std::string& value, std::string& known) {
    if (value.empty()) return;
    values[name] = value;
    isNew |= known != value;
    known = value;
  };
  take("firstName", person.first_name, player->firstName);
  take("lastName", person.last_name, player->lastName);
  take("FB_PicUrl", person.picURL, player->login->FB_PicUrl);
  take("FB_Email", person.email, player->login->FB_Email);
  if (!person.picURL.empty()) player->picUrl = person.picURL;
  if (!person.email.empty()) player->email = person.email;
  if (isNew) Facade::Instance()->UpdateProfile(values, "");
  return true;
}

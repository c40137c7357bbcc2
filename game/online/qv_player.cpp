/*
 * Makes, shares and drops the records that hang on the logged-in player. userName and uType must
 * be set before Initialize, since it copies them into the records. CreateUser writes his present
 * state into one shared QV_User, and the league methods report real changes of the map to
 * UpperOnline. After Clear those records are null, so Initialize has to run again before code
 * relies on them.
 */
#include "game/online/qv_player.h"

#include "game/online/qv_extern_declarations.h"
#include "game/online/qv_friend_requests.h"
#include "game/online/qv_friends.h"
#include "game/online/qv_gift_requests.h"
#include "game/online/qv_leagues.h"
#include "game/online/qv_sessions.h"
#include "game/online/upper_online.h"

namespace QV_Async {

void QV_Player::Initialize() {
  // Keeps a record that is already there and only makes a missing one. The name is written in both
  // cases, so a second call after a change of user name brings existing records up to date.
  const auto complete = [this](auto& record) {
    using T = std::decay_t<decltype(*record)>;
    if (!record) record = std::make_shared<T>();
    record->userName = userName;
  };
  // login comes first because the shown name below is built from login->Email, which is read
  // without a null check.
  complete(login);
  login->uType = uType;
  complete(profileScores);
  profileScores->uType = uType;
  profileScores->name = QV_AsyncMultiplayer::GetName(userName, uType, firstName, lastName, login->Email);
  complete(sessions);
  complete(wallet);
  complete(rewards);
  if (!rewards->rewardList) rewards->rewardList.emplace();
  complete(gifts);
  if (!gifts->giftList) gifts->giftList.emplace();
  complete(friends);
  complete(leagues);
  complete(friendRequests);
  complete(giftRequests);
  complete(gameData);
  if (!existingLeagues) existingLeagues.emplace();
}

std::shared_ptr<QV_User> QV_Player::CreateUser() {
  // The object is updated in place, so whoever holds it from an earlier call sees the new values
  // too.
  if (!m_user) m_user = std::make_shared<QV_User>();
  QV_User& user = *m_user;
  user.userName = userName;
  user.group = group;
  user.uType = uType;
  user.roles = roles;
  user.firstName = firstName;
  user.lastName = lastName;
  user.country = country;
  user.language = language;
  user.picUrl = picUrl;
  user.bLocked = bIsLocked;
  user.bIsGuest = bIsGuest;
  user.bIsBot = bIsBot;
  user.latitude = latitude;
  user.longitude = longitude;
  user.name = QV_AsyncMultiplayer::GetName(userName, uType, firstName, lastName, login ? login->Email : "");
  user.SetPic(GetPic());
  // Without game data or scores of his own, the user keeps those from an earlier call.
  if (gameData) user.gameData = gameData;
  if (profileScores) user.profileScores = profileScores;
  user.customData = customData;
  user.extras = extras;
  return m_user;
}

bool QV_Player::AddExistingLeagues(const std::vector<std::shared_ptr<QV_League>>& entered) {
  if (!existingLeagues) existingLeagues.emplace();
  std::string types;
  for (const std::shared_ptr<QV_League>& league : entered) {
    // A type that is in the map already keeps its league, so of two leagues of one type in a call
    // the first wins. A cross-platform league with id "7" is stored as "7|||".
    if (!league || league->type_id.empty() || league->id.empty() || existingLeagues->Has(league->type_id)) continue;
    (*existingLeagues)[league->type_id] = league->id + (league->bIsCrossPlatform ? CrossPlatformPostFix : "");
    types += league->type_id;
  }
  if (types.empty()) return false;
  UpperOnline::UpdateExistingLeagues(types);
  return true;
}

bool QV_Player::RemoveExistingLeagues(const std::vector<std::string>& leagueIds) {
  if (!existingLeagues) existingLeagues.emplace();
  std::string removed;
  for (const std::string& id : leagueIds) {
    if (id.empty()) continue;
    // Callers pass the bare id while the map may hold it with the postfix, so "7" erases both "7"
    // and "7|||", under whatever type.
    const size_t count = existingLeagues->EraseIf(
        [&](const auto& league) { return league.second == id || league.second == id + CrossPlatformPostFix; });
    for (size_t i = 0; i < count; ++i) removed += id + ";";
  }
  if (removed.empty()) return false;
  UpperOnline::UpdateExistingLeagues(removed);
  return true;
}

bool QV_Player::RemoveExistingLeagues(const std::vector<std::shared_ptr<QV_League>>& over) {
  std::vector<std::string> ids;
  for (const std::shared_ptr<QV_League>& league : over) {
    if (league) ids.push_back(league->id);
  }
  return RemoveExistingLeagues(ids);
}

void QV_Player::Update(double delta) {
  if (leagues) leagues->Update(delta);
  if (giftRequests) giftRequests->Update(delta);
  if (gifts) gifts->Update(delta);
}

void QV_Player::Clear() {
  gameData.reset();
  profileScores.reset();
  wallet.reset();
  login.reset();
  m_user.reset();
  const auto drop = [](auto& collection) {
    // Others may share the collection, and reset gives up only this hold on it; clearing first
    // empties it for them as well.
    if (collection) collection->Clear();
    collection.reset();
  };
  drop(sessions);
  drop(rewards);
  drop(gifts);
  drop(friends);
  drop(leagues);
  drop(friendRequests);
  drop(giftRequests);
  existingLeagues.reset();
  DropPic();
  bIsBot = bIsLocked = bIsGuest = false;
  uType = {};
}

// Without a login, or for a network other than these two, nothing happens.
void QV_Player::LoadPicture(QV_AsyncMultiplayer::QV_Login_Type network) {
  using Network = QV_AsyncMultiplayer::QV_Login_Type;
  if (login && network == Network::Google) LoadPicture(login->GP_PicUrl);
  if (login && network == Network::Facebook) LoadPicture(login->FB_PicUrl);
}

void QV_Player::LoadPicture(const std::string& address) {
  if (address.empty()) return;
  // PictureUrl() returns picUrl, so the address must be stored before the download is asked for.
  picUrl = address;
  constexpr bool bForced = true;
  LoadPicture(bForced);
}

void QV_Player::OnPicSuccess(const QV_WWWRequest::Loaded& loaded) {
  QV_ExternDeclarations::NativeLog(QV_AsyncMultiplayer::log_prefix + ("OnPicSuccess " + userName));
  PictureRecord::OnPicSuccess(loaded);
}

void QV_Player::Describe(Members& m) {
  m("userName", userName)("uType", uType)("prevUserName", prevUserName)("bIsLocked", bIsLocked)("bIsGuest", bIsGuest);
  m("bIsBot", bIsBot)("gameData", gameData)("profileScores", profileScores)("sessions", sessions)("wallet", wallet);
  m("login", login)("rewards", rewards)("gifts", gifts)("customData", customData)("extras", extras);
  m("existingLeagues", existingLeagues)("friends", friends)("leagues", leagues)("friendRequests", friendRequests);
  m("giftRequests", giftRequests)("type", type)("fn_id", fn_id)("group", group)("roles", roles);
  m("latitude", latitude)("longitude", longitude)("firstName", firstName)("lastName", lastName)("email", email);
  m("name", name)("display_name", display_name)("country", country)("language", language)("picUrl", picUrl);
  m.ReadOnly("IsAPPLELinked", [&] { return IsAPPLELinked(); }).ReadOnly("IsFBLinked", [&] { return IsFBLinked(); });
  m.ReadOnly("IsGPLinked", [&] { return IsGPLinked(); });
}

}  // namespace QV_Async

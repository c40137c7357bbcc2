// Who the player is: his profile as the backend tells it, and those of others.
#include "engine/core/text.h"
#include "engine/render/picture.h"
#include "game/online/attributes.h"
#include "game/online/qv_player.h"
#include "game/utils/qv_json_helper.h"

using namespace QV_Async;
using Fenwright::FNUser;
using Fenwright::SharedUser;

// Keeps CurrentPlayer and currentPlayerUser in line with what the backend tells, and fetches the
// profiles of others. GetUser gives the shared currentPlayerUser for the player's own name, so
// that a refresh works on the same object, and a new user for another name; without a type or a
// name it gives null. A profile that arrives is sorted by its name: the player's own goes through
// InitializePlayer, another becomes currentOpponentUser and may carry on a revenge.
// InitializePlayer creates the missing parts of the player, fills them and notes a changed name in
// the stored login.
SharedUser QV_AsyncMultiplayer::GetUser(QV_Login_Type loginType, const std::string& userName) const {
  if (loginType == QV_Login_Type::None || userName.empty()) return nullptr;
  const bool isPlayer = isPlayerValid() && CurrentPlayer->userName == userName;
  if (isPlayer && currentPlayerUser && IsNamed(*currentPlayerUser, userName)) return currentPlayerUser;
  return std::make_shared<FNUser>(ToLower(NameOf(loginType)), userName);
}

// A user with no name or an empty one matches nobody, not even an empty userName.
bool QV_AsyncMultiplayer::IsNamed(const FNUser& user, const std::string& userName) {
  const std::string* name = user.attribs().Find("username");
  return name && !name->empty() && *name == userName;
}

void QV_AsyncMultiplayer::InitializePlayer(const SharedUser& user) {
  // After somebody else nothing of his may get into this player's records and save.
  if (user != currentPlayerUser && isPlayerValid() && !IsNamed(*user, CurrentPlayer->userName)) ForgetPlayer();
  // This must be read before the next line sets the user. It decides below whether the type of
  // account is taken from the attributes.
  const bool isFirst = !currentPlayerUser;
  currentPlayerUser = user;
  playerLoggedInOn = std::to_string(TimeInSeconds());
  if (!CurrentPlayer) CurrentPlayer = std::make_shared<QV_Player>();
  QV_Player& player = *CurrentPlayer;

  // A user without attributes leaves the names, roles and game data as they are; scores, wallet
  // and picture are still taken below.
  if (!user->attribs().IsEmpty()) {
    const Attributes attributes(*user);
    attributes.Take("locked", player.bIsLocked);
    const std::pair<const char*, std::string*> texts[] = {
        {"first_name", &player.firstName}, {"last_name", &player.lastName},    {"email", &player.email},
        {"username", &player.userName},    {"customData", &player.customData}, {"extras", &player.extras},
        {"roles", &player.roles},          {"country", &player.country},       {"language", &player.language},
        {"picture_url", &player.picUrl}};
    for (const auto& [attribute, member] : texts) attributes.Take(attribute, *member);
    attributes.Take("latitude", player.latitude);
    attributes.Take("longitude", player.longitude);
    if (const std::string* leagues = user->attribs().Find("existingLeagues"); leagues && !leagues->empty()) {
      // Text that can't be read as a map leaves the leagues that the player has.
      if (auto map = QVJsonHelper::Deserialize<OrderedMap<std::string>>(*leagues)) player.existingLeagues = map;
    }
    QV_GameData::Read(user->attribs(), player.gameData);
    // Later users don't touch the type here. A change of the user name brings it through
    // TakeAccountType instead.
    if (isFirst) attributes.TakeOrClear("uType", player.uType);
    if (!player.login) player.login = std::make_shared<QV_Login>();
    player.login->CopyFrom(user);
    // The name is put together from the fields filled above, so this can't move up.
    player.name = NameOfPlayer();
  }

  if (!player.profileScores) player.profileScores = std::make_shared<QV_ProfileScores>();
  player.profileScores->CopyFrom(user);
  player.profileScores->loggedInOn = playerLoggedInOn;
  if (!player.wallet) player.wallet = std::make_shared<QV_Wallet>();
  player.wallet->CopyFrom(user->wallet);
  player.SetPic(user->picture);
  // Without roles the mark of a guest stays as it was.
  if (!player.roles.empty()) player.bIsGuest = player.roles.find(NameOf(QV_Role_Type::Guest)) != std::string::npos;
  // A missing answer keeps what was known before.
  player.bIsBot = user->is_bot.value_or(player.bIsBot);
  player.Initialize();  // brings his type into all records
  player.LoadPicture(false);

  // The login is saved only when the stored user name or display name differs, not with each
  // profile that comes in.
  const bool isNoted = IsLoginCreated() && UserName() == player.userName && DisplayName() == player.name;
  if (!isNoted && isPlayerValid()) NoteAsLogin(player);
}

void QV_AsyncMultiplayer::NoteAsLogin(const QV_Player& player) {
  StoredLogin& login = Stored();
  login.userName = player.userName;
  login.name = player.name;
  // Only a missing type is filled in, so a login by a network keeps its own.
  if (login.loginType == QV_Login_Type::None) login.loginType = QV_Login_Type::UserName;
  login.Save();
}

void QV_AsyncMultiplayer::GetProfile(const std::string& userName, const std::string& tag) {
  if (!isPlayerValid() || !InitialCheck(tag)) return;
  // An empty name asks for the player's own profile.
  GetUser(QV_Login_Type::UserName, userName.empty() ? CurrentPlayer->userName : userName)->RefreshProfile(tag);
}

void QV_AsyncMultiplayer::OnProfileRetrievedEvent(const SharedUser& user, const std::string& tag) {
  Log("OnProfileRetrievedEvent tag " + tag);
  // Who asked has logged out since: this is nobody to log in as.
  if (!isPlayerValid()) return OnSuccess(tag);

  std::shared_ptr<QV_User> result;
  if (IsNamed(*user, CurrentPlayer->userName)) {
    InitializePlayer(user);
    // Made after InitializePlayer, so that listeners get the fresh values.
    result = CurrentPlayer->CreateUser();
  } else {
    result = QV_User::Create(user);
    currentOpponentUser = user;
  }
  OnSuccess(tag);
  // The revenge goes first, so its selection is told before the profile. Its listeners may log the
  // player out, hence the second check on the next line.
  if (isPlayerValid()) GoOnWithRevenge(result, tag);
  if (isPlayerValid()) OnGetProfileSuccessEvent(result, tag);
}

void QV_AsyncMultiplayer::SeachProfiles(const OrderedMap<std::string>& details, const std::string& tag) {
  if (details.IsEmpty() || !InitialCheck(tag)) return;
  for (const auto& [name, value] : details) {
    QV_ExternDeclarations::NativeLog("QV_ASYNC :: " + name + " " + value, QV_ExternDeclarations::LogType::Error);
  }
  FNUser::Search(details, tag);
}

void QV_AsyncMultiplayer::OnProfileSearchCompletedEvent(const std::vector<SharedUser>& users, const std::string& tag) {
  Log("OnProfileSearchCompletedEvent tag " + tag);
  Many<QV_Login> found;
  for (const SharedUser& user : users) {
    const std::shared_ptr<QV_Login> login = QV_Login::Create(user);
    // Users who give no login are skipped, so fewer may be told than were found.
    if (!login) continue;
    login->LoadPicture(false);
    found.push_back(login);
  }
  testUserLogin = found;
  OnSuccess(tag);
  OnSearchProfilesSuccessEvent(found, tag);
}

/*
 * Creates test players one after the other, driven by the answers of the online services. The
 * button in DrawDebug starts the facade; its success event leads to CreateUser, then to a login, a
 * fight and OnSendSessionSuccessEvent, which moves on to the next bot. The first bot takes a
 * longer way: its login fetches the leagues, and the run waits until the developer picks one,
 * whose users then supply the opponent. currentUserNo, username and league carry the state from
 * one answer to the next, so one bot must be done before the next begins.
 */
#include "game/online/tools/create_pvp_test_user.h"

#include "engine/content/text_file.h"
#include "engine/core/component_class.h"
#include "engine/core/ref.h"
#include "game/online/globals_online.h"
#include "game/online/qv_leagues.h"
#include "game/online/qv_player.h"
#include "game/online/qv_session.h"
#include "game/online/tools/qv_async_controller.h"
#include "game/state/table_lines.h"

using namespace QV_Async;
using QV_ExternDeclarations::NativeLog;

static const RegisterComponent<CreatePVPTestUser> s_class;

namespace {

constexpr const char* kBots = "QV_AsyncRes/CreateBots/bots";
/// A rival whom all services know: every bot but the first fights him.
constexpr const char* kOpponent = "WadeBolt";

Ref<QV_AsyncMultiplayer> Online() { return QV_AsyncMultiplayer::Instance(); }

/// Null for what is no map of texts.
std::shared_ptr<QV_GameData> ReadGameData(const std::string& userName, const std::string& json) {
  LogError("json := {}", json);
  constexpr size_t kShortest = 4;
  // A shorter text counts as no game data, and so even "{}" gives null.
  if (json.size() < kShortest) return nullptr;
  const auto attributes = QVJsonHelper::Deserialize<OrderedMap<std::string>>(json);
  if (!attributes) return nullptr;
  auto gameData = std::make_shared<QV_GameData>();
  gameData->userName = userName;
  gameData->attribs = *attributes;
  return gameData;
}

std::shared_ptr<QV_ProfileScores> ReadScores(const TableLine& line) {
  auto scores = std::make_shared<QV_ProfileScores>();
  // Counted from 0, the nine whole numbers fill columns 7 to 15 and the eight fractions 16 to 23.
  // The order of the pointers in the two lists is the order of the columns, so a new field in
  // between shifts those behind it.
  size_t column = 7;
  for (int* number : {&scores->rank, &scores->level, &scores->wins, &scores->losses, &scores->played, &scores->aWins,
                      &scores->aLosses, &scores->pWins, &scores->pLosses}) {
    *number = line.Int(column++);
  }
  for (double* number :
       {&scores->xp, &scores->hp, &scores->rp, &scores->x1, &scores->x2, &scores->x3, &scores->x4, &scores->x5}) {
    *number = line.Float(column++);
  }
  return scores;
}

}  // namespace

std::vector<CreatePVPTestUser::userInfoWithScore> CreatePVPTestUser::ReadUserData(std::string_view text) {
  std::vector<userInfoWithScore> bots;
  const auto read = [&](const TableLine& line) {
    const size_t kScore = 29, kGameData = 30;
    // Column 29, the score, must be there, which takes at least 30 fields. The check stands before
    // the reads by column; the 31st field, the game data, may be missing.
    if (line.Count() <= kScore) throw std::runtime_error("a bot has 30 or 31 fields");
    auto user = std::make_shared<QV_User>();
    size_t column = 0;
    for (std::string* field :
         {&user->userName, &user->firstName, &user->lastName, &user->picUrl, &user->language, &user->country}) {
      *field = line.Text(column++);
    }
    user->profileScores = ReadScores(line);
    if (line.Has(kGameData)) user->gameData = ReadGameData(user->userName, line.Text(kGameData));
    bots.push_back({.userObj = user, .iScore = line.Int(kScore)});
  };
  ReadTable(kBots, text, read, ';');
  return bots;
}

void CreatePVPTestUser::Describe(Members& m) { m("bSandbox", bSandbox); }

void CreatePVPTestUser::Start() {
  QV_ServerLayer::Instance().IsSandbox = bSandbox;
  // Without the file an empty text is parsed.
  userInfo = ReadUserData(LoadText(kBots).value_or(""));
}

void CreatePVPTestUser::Enabled() {
  const auto note = [](const char* text) { return [text](auto&&...) { NativeLog(text); }; };
  // The returned listener keeps its own copy of the text, since it is called long after this
  // function has ended.
  const auto noteFailure = [](std::string text) {
    return [text](int, const std::string& message, auto&&) { NativeLog(text + message); };
  };
  m_listening.To(Facade::OnNetworkFailureEvent, note("OnNetworkFailureEvent"));
  m_listening.To(Facade::OnNetworkSuccessEvent, note("OnNetworkSuccessEvent"));
  m_listening.To(Facade::OnServerErrorEvent, note("OnServerErrorEvent"));
  m_listening.To(Facade::OnStartIndicatorEvent, note("OnStartIndicatorEvent"));
  m_listening.To(Facade::OnStopIndicatorEvent, note("OnStopIndicatorEvent"));
  m_listening.To(Facade::OnAsyncFailedEvent, noteFailure("OnAsyncFailedEvent...............! Error :"));
  m_listening.To(Facade::OnUpdateProfileScoresSuccessEvent, note("OnUpdateProfileScoresSuccessEvent().........!"));
  m_listening.To(Facade::OnUpdateProfileScoresFailureEvent,
                 noteFailure("OnUpdateProfileScoresFailureEvent()......... Error :"));
  m_listening.To(Facade::OnGetUsersFailureEvent, [](auto&&...) { LogInfo("Unable to Get Users.........!"); });
  m_listening.To(Facade::OnGetRunningLeaguesFailureEvent, [](int code, const std::string& message, auto&& tag) {
    LogInfo("OnGetRunningLeaguesFailureEvent().........!{} error : {} tag :{}", code, message, tag);
  });

  m_listening.To(Facade::OnAsyncSuccessEvent, [this](auto&&...) {
    NativeLog("OnAsyncSuccessEvent...............!");
    // Starts the chain for the current bot, unless a login exists and its user is logged in
    // already.
    if (!Facade::IsLoginCreated() || !Online()->IsUserLoggedIn()) CreateUser();
  });
  // A new account is logged in by the facade, and the login goes on.
  m_listening.To(Facade::OnCreateLoginSuccessEvent, note("OnCreateLoginSuccessEvent"));
  m_listening.To(Facade::OnCreateLoginFailureEvent,
                 [this](int code, const std::string& message, auto&&) { OnCreateLoginFailureEvent(code, message); });
  m_listening.To(Facade::OnLoginSuccessEvent, [this](auto&&...) { OnLoginSuccessEvent(); });
  m_listening.To(Facade::OnGetRunningLeaguesSuccessEvent,
                 [this](auto&&, const auto& leagues, auto&&) { OnGetRunningLeaguesSuccessEvent(leagues); });
  // Answers the request that PickLeague makes for the first bot. The first user of the list
  // becomes the opponent; an empty list starts no fight.
  m_listening.To(Facade::OnGetUsersSuccessEvent, [this](const auto& users, auto&&) {
    if (!users.empty()) Fight(users[0]);
  });
  m_listening.To(Facade::OnSendSessionSuccessEvent, [this](auto&&...) { OnSendSessionSuccessEvent(); });
}

void CreatePVPTestUser::DrawDebug() {
  const std::string text =
      fmt::format("Create:Create {} Bots\n\nOn\t{}", userInfo.size(), bSandbox ? "SANDBOX" : "PRODUCTION");
  if (DebugGui::Button({100, 100, 200, 200}, text)) {
    Globals::QV_AsyncConfigureSettings();
    QV_ServerLayer::Instance().IsSandbox = bSandbox;  // whatever the game itself uses
    Facade::Init();
  }
  float y = 35;
  // Walks over a copy, because PickLeague empties LeagueList while the loop is still running and
  // `offered` still refers to an element.
  for (const auto& offered : Facade::Many<QV_League>(LeagueList)) {
    if (DebugGui::Button({400, y, 100, 30}, offered->name)) PickLeague(offered);
    y += 35;
  }
}

void CreatePVPTestUser::PickLeague(const SharedLeague& picked) {
  // Kept for the whole run: the later bots select this league again after their login.
  league = picked;
  // Takes the buttons away, so that a league is picked once.
  LeagueList.clear();
  Online()->SelectLeague(league);
  Online()->GetUsers(1, {}, "GET_USERS");
}

// ---- One bot after the other ----

void CreatePVPTestUser::CreateUser() {
  // Also covers an empty list of bots. SendResult indexes userInfo without a check of its own and
  // relies on this one.
  if (currentUserNo >= userInfo.size()) return;
  username = userInfo[currentUserNo].userObj->userName;
  if (QV_AsyncController::IsUserNameInValid(username)) {
    return LogError("Error : User name is not valid! {}", username);
  }
  NativeLog("---------------> QV_ASYNC : LOGIN - USERNAME :" + username);
  Facade::Account account = QV_AsyncController::MakeAccount(username);
  // MakeAccount leaves the login type open, so each caller has to set it.
  account.loginType = Facade::QV_Login_Type::UserName;
  Online()->CreateLogin(account, "CREATE_LOGIN");
}

void CreatePVPTestUser::OnCreateLoginFailureEvent(int code, const std::string& message) {
  NativeLog("OnCreateLoginFailureEvent:" + message);
  constexpr int kIsThere = -10004;
  // The account exists already, for instance from an earlier run, so the bot logs in to it and
  // goes on as a new one would. Other codes are just logged.
  if (code == kIsThere) Online()->Login(username, Facade::QV_Login_Type::UserName, "LOGIN");
}

void CreatePVPTestUser::OnLoginSuccessEvent() {
  LogError("Here in Login Succes.....!");
  // The first bot has no league yet. It asks for the list and stops here; its fight is sent later,
  // by way of PickLeague and Fight.
  if (firstTimeCall) return Online()->GetRunningLeagues_QV("GET_LEAGUES");
  Online()->SelectLeague(league);
  Online()->SelectOpponent(kOpponent, Online()->CurrentLeague(), "");
  SendResult();
}

void CreatePVPTestUser::OnGetRunningLeaguesSuccessEvent(const Facade::Many<QV_League>& leagues) {
  // From now on OnLoginSuccessEvent takes the short way with the picked league.
  firstTimeCall = false;
  LogInfo("OnGetRunningLeaguesSuccessEvent() :: list count :{}", leagues.size());
  for (const SharedLeague& offered : leagues) LogInfo("League id :{} League Name :{}", offered->id, offered->name);
  // An answer that comes after the pick must not bring the buttons back.
  if (!league) LeagueList = leagues;
}

void CreatePVPTestUser::Fight(const std::shared_ptr<QV_User>& opponent) {
  Online()->SelectOpponent(opponent, nullptr, Online()->CurrentLeague(), "");
  SendResult();
}

void CreatePVPTestUser::SendResult() {
  // Both ways select an opponent before they come here, and the fight is filled in on the session
  // that is current then.
  const auto fight = Online()->CurrentSession();
  if (!fight) return LogError("QV ASYNC : Unable to send session - Current session is NULL..........!");
  fight->result = Facade::QV_Result_Type::Win;
  // The score belongs to the bot that is logged in, so currentUserNo may move on only after the
  // fight has been sent.
  fight->from->score = userInfo[currentUserNo].iScore;
  Online()->SendSession(fight, "RESULT_SESSION_DATA");
}

void CreatePVPTestUser::OnSendSessionSuccessEvent() {
  LogInfo("OnSendSessionSuccessEvent().........!");
  LogInfo("{} user created.............!", username);
  // With three bots the third success makes the number 3 and ends the run. The return comes before
  // Logout, so the last bot stays logged in.
  if (++currentUserNo >= userInfo.size()) {
    return LogWarning("############# User creation completed ####################");
  }
  // Has to stand before CreateUser, which overwrites username with the next bot's name.
  LogWarning("##### {} is Created........!", username);
  Online()->Logout();
  CreateUser();
}

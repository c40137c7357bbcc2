// Plays one player's way through the online services and prints each event. First through the game's facade: he makes
// an account, or logs in if he has one since the last start, and stores two values and reads them back. Then he finds
// opponents and wins two fights of a league against another player, who is told:
//
//     build/try_backend DATA [NAME]
//     build/try_backend --off DATA        the same while no server answers
//
// DATA is the folder in which the game keeps him, and a server of its own all players.
#include <fmt/format.h>

#include <thread>

#include "engine/core/world.h"
#include "engine/storage/data_folder.h"
#include "game/backend/fn_manager.h"
#include "game/backend/leagues/fn_league.h"
#include "game/backend/leagues/leaderboards.h"
#include "game/backend/matches/lobby.h"
#include "game/backend/matches/session_events.h"
#include "game/backend/notifications/notifications.h"
#include "game/backend/player/fn_user.h"
#include "game/backend/player/user_profile.h"
#include "game/online/globals_online.h"
#include "game/online/qv_player.h"
#include "services/server.h"

using namespace Fenwright;
using Facade = QV_AsyncMultiplayer;

namespace {

bool s_isAnswered = false;

std::string TextOf(const FNException& error) { return error.what(); }
std::string TextOf(const std::string& text) { return text.empty() ? "-" : text; }
std::string TextOf(int64_t number) { return std::to_string(number); }
std::string TextOf(int number) { return std::to_string(number); }
std::string TextOf(double number) { return fmt::format("{:.0f}", number); }
std::string TextOf(const SharedUser& user) { return user->mode + " " + user->id; }
std::string TextOf(const JsonValue& json) { return json.ToJson(); }
template <class Record>
requires requires(Record record) { record.userName; }
std::string TextOf(const std::shared_ptr<Record>& record) { return record->userName; }
std::string TextOf(const FNProfileScores& table) {
  std::string text;
  for (const auto& [name, score] : table.scores) text += fmt::format("{}={} ", name, score);
  return text;
}
std::string TextOf(bool truth) { return truth ? "yes" : "no"; }
std::string TextOf(SessionResult result) { return NameOf(result); }
std::string TextOf(const SharedSession& match) { return "match " + match->sess_id; }
std::string TextOf(const LBEntry& entry) { return fmt::format("rank {} with {} points", entry.rank, entry.score); }
std::string TextOf(const std::vector<SharedUser>& players) {
  std::string text;
  for (const SharedUser& player : players) {
    const double* level = player->profile_scores.scores.Find("level");
    text += fmt::format("{} (level {}) ", player->id, level ? *level : 0);
  }
  return text;
}
std::string TextOf(const std::vector<FNLeague>& leagues) {
  std::string text;
  for (const FNLeague& league : leagues) text += fmt::format("{} (league {}) ", league.name, league.league_id);
  return text;
}
std::string TextOf(const NotificationMessages& messages) {
  std::string text = fmt::format("{} messages", messages.size());
  for (const auto& message : messages) text += "\n    " + message->raw_msg.ToJson();
  return text;
}

template <class... Args>
void Print(const char* name, Event<Args...>& event) {
  event.Add([name](Args... args) {
    fmt::print("{}:", name);
    (fmt::print("  {}", TextOf(args)), ...);
    fmt::print("\n");
    s_isAnswered = true;
  });
}

/// Asks, and lets the time pass until all is answered.
void Ask(const std::function<void()>& call) {
  s_isAnswered = false;
  call();
  while (!s_isAnswered || Facade::IsBusy()) {
    World::Get().RunFrame(1.0 / 30);
    std::this_thread::sleep_for(std::chrono::milliseconds(5));
  }
}

void PrintAllEvents() {
  Print("OnAsyncSuccessEvent", Facade::OnAsyncSuccessEvent);
  Print("OnAsyncFailedEvent", Facade::OnAsyncFailedEvent);
  Print("OnNetworkFailureEvent", Facade::OnNetworkFailureEvent);
  Print("OnServerErrorEvent", Facade::OnServerErrorEvent);
  Print("OnCreateLoginSuccessEvent", Facade::OnCreateLoginSuccessEvent);
  Print("OnCreateLoginFailureEvent", Facade::OnCreateLoginFailureEvent);
  Print("OnLoginSuccessEvent", Facade::OnLoginSuccessEvent);
  Print("OnLoginFailureEvent", Facade::OnLoginFailureEvent);
  Print("OnGetUserSavedDataSuccessEvent", Facade::OnGetUserSavedDataSuccessEvent);
  Print("OnGetUserSavedDataFailureEvent", Facade::OnGetUserSavedDataFailureEvent);
  Print("OnUpdatePlayerSavedDataSuccessEvent", Facade::OnUpdatePlayerSavedDataSuccessEvent);
  Print("OnUpdatePlayerSavedDataFailureEvent", Facade::OnUpdatePlayerSavedDataFailureEvent);

  Print("OnProfileCreated", Events::UserProfile::OnProfileCreated);
  Print("OnProfileCreationFailed", Events::UserProfile::OnProfileCreationFailed);
  Print("OnLoginSucceeded", Events::UserProfile::OnLoginSucceeded);
  Print("OnProfileScoresUpdated", Events::Scores::OnProfileScoresUpdated);
  Print("OnProfileScoreUpdateFailed", Events::Scores::OnProfileScoreUpdateFailed);
  Print("OnRandomOppnsFound", Events::Lobby::OnRandomOppnsFound);
  Print("OnRandomOppnSearchFailed", Events::Lobby::OnRandomOppnSearchFailed);
  Print("OnNewCompletedSessionSent", Events::Sessions::OnNewCompletedSessionSent);
  Print("OnNewCompletedSessionFailed", Events::Sessions::OnNewCompletedSessionFailed);
  Print("OnRunningLeaguesRetrieved", Events::Leagues::OnRunningLeaguesRetrieved);
  Print("OnRunningLeaguesRequestFailed", Events::Leagues::OnRunningLeaguesRequestFailed);
  Print("OnUserLBEntryRetrieved", Events::Leaderboards::OnUserLBEntryRetrieved);
  Print("OnUserLBEntryFailed", Events::Leaderboards::OnUserLBEntryFailed);
  Print("OnNotificationMsgsReceived", Events::Notifications::OnNotificationMsgsReceived);
  Print("OnNotificationReqFailed", Events::Notifications::OnNotificationReqFailed);
}

void LogInAndSave(const std::string& name) {
  Ask([] { Facade::Init(); });
  Facade& facade = *Facade::Instance();
  if (Facade::IsLoginCreated()) {
    Ask([&] { facade.Login("", Facade::QV_Login_Type::None, "login"); });
  } else {
    Facade::Account account{.userName = name, .uType = Facade::QV_Username_Type::Custom};
    account.profileData["firstName"] = name;
    Ask([&] { facade.CreateLogin(account, "create"); });
  }
  Ask([&] { facade.GetUserSavedData({}, "fetch before"); });
  if (!Facade::IsInitialized()) return;
  Facade::SavedValues save = {{"coins", "48250"}, {"robot", "vantor \"the wall\""}};
  Ask([&] { facade.UpdatePlayerSavedData(save, "store"); });
  Ask([&] { facade.GetUserSavedData({{"robot"}}, "fetch one"); });
}

/// One that runs now.
std::string FindLeague(const SharedUser& player) {
  std::string id;
  const auto token =
      Events::Leagues::OnRunningLeaguesRetrieved.Add([&id](const std::vector<FNLeague>& leagues, const std::string&) {
        if (!leagues.empty()) id = leagues.front().league_id;
      });
  Ask([&] { FNManager::FetchRunningLeagues(player, "find leagues"); });
  Events::Leagues::OnRunningLeaguesRetrieved.Remove(token);
  return id;
}

void FightAnother(const SharedUser& player) {
  OrderedMap<std::string> scores;
  scores["wins"] = "+1";
  Ask([&] { player->profile_scores.UpdateScores(scores, "score"); });
  const auto other = std::make_shared<FNUser>("username", "Otto");
  Ask([] { FNUser::Create("username", "Otto", {}, "create another"); });
  Ask([&] { other->Login("login of the other"); });
  Ask([&] { player->FindRandomOpponents({.limit = 9}, "find opponents"); });
  const std::string league = FindLeague(player);
  for (const double points : {100, 150}) {
    const FNSession::Completed fight{.sender = player,
                                     .oppn = other,
                                     .my_score = points,
                                     .result = SessionResult::WIN,
                                     .league_id = league,
                                     .generate_notification = true};
    Ask([&] { FNSession::NewCompletedSession(fight, "report"); });
  }
  Ask([&] { player->FetchMyLBEntry(league, "rank"); });
  Ask([&] { FNManager::StartNotificationLoop(other, true, "messages of the other"); });
}

}  // namespace

int main(int argc, char** argv) {
  std::vector<std::string> arguments(argv + 1, argv + argc);
  const bool isOff = std::erase(arguments, "--off") > 0;
  if (arguments.empty() || arguments[0].starts_with('-')) {
    fmt::print(stderr,
               "Name a folder for the player and a server of its own: try_backend [--off] DATA [NAME]\n"
               "e.g. try_backend /tmp/backend; with --off no server answers\n");
    return 2;
  }
  SetDataFolder(arguments[0]);
  std::optional<Server> server(arguments[0]);
  setenv("ROBOT_BOXING_SERVICES", server->Address().c_str(), 1);
  if (isOff) server.reset();

  PrintAllEvents();
  Globals::QV_AsyncConfigureSettings();
  LogInAndSave(arguments.size() > 1 ? arguments[1] : "Rosa");
  if (Facade::IsInitialized()) FightAnother(Facade::Instance()->CurrentPlayerUser());
}

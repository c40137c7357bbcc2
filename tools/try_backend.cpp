// Plays one player's way through the backend and prints each event: he is created, logs in, scores, and stores a save
// and fetches it again. Then he finds opponents and wins two fights of a league against another player, who is told. A
// second start finds him, his save and his points there:
//
//     build/try_backend DATA [NAME]
//
// DATA is the folder in which a server of its own keeps its players.
#include <fmt/format.h>

#include <thread>

#include "engine/core/object.h"
#include "engine/core/world.h"
#include "game/backend/backend_settings.h"
#include "game/backend/fn_manager.h"
#include "game/backend/framework/fn_manager_events.h"
#include "game/backend/leagues/leaderboards.h"
#include "game/backend/matches/lobby.h"
#include "game/backend/matches/session_events.h"
#include "game/backend/notifications/notifications.h"
#include "game/backend/player/fn_user.h"
#include "game/backend/player/storage.h"
#include "game/backend/player/user_profile.h"
#include "game/backend/timer.h"
#include "services/server.h"

using namespace Fenwright;

namespace {

bool s_isAnswered = false;

std::string TextOf(const FNException& error) { return error.what(); }
std::string TextOf(const std::string& text) { return text; }
std::string TextOf(int64_t number) { return std::to_string(number); }
std::string TextOf(DateTime time) { return time.Text("yyyy-MM-dd HH:mm:ss"); }
std::string TextOf(const SharedUser& user) { return user->mode + " " + user->id; }
std::string TextOf(const FNProfileScores& table) {
  std::string text;
  for (const auto& [name, score] : table.scores) text += fmt::format("{}={} ", name, score);
  return text;
}
std::string TextOf(const FNAppState& state) {
  std::string text = state.version;
  for (const FNAppStateEntry& entry : state.entries) {
    text += fmt::format("\n    {} = {} ({})", entry.key, entry.value.ToJson(), entry.last_modified);
  }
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
std::string TextOf(const NotificationMessages& messages) {
  std::string text = fmt::format("{} messages", messages.size());
  for (const auto& message : messages) text += "\n    " + message->raw_msg.ToJson();
  return text;
}

template <class... Payload>
void Print(const char* name, HubEvent<Payload...>& event) {
  event.Add([name](const Payload&... payload, const std::string& tag) {
    fmt::print("{} [{}]\n", name, tag);
    (fmt::print("  {}\n", TextOf(payload)), ...);
    s_isAnswered = true;
  });
}

/// Asks, and lets the time pass until something has answered.
void Ask(const std::function<void()>& call) {
  s_isAnswered = false;
  call();
  while (!s_isAnswered) {
    World::Get().RunFrame(1.0 / 30);
    std::this_thread::sleep_for(std::chrono::milliseconds(5));
  }
}

void PrintAllEvents() {
  Print("OnNetworkError", Events::FNManager::OnNetworkError);
  Print("OnServerError", Events::FNManager::OnServerError);
  Print("OnCurrentTimeRequestSuccess", Events::Timer::OnCurrentTimeRequestSuccess);
  Print("OnProfileCreated", Events::UserProfile::OnProfileCreated);
  Print("OnProfileCreationFailed", Events::UserProfile::OnProfileCreationFailed);
  Print("OnLoginSucceeded", Events::UserProfile::OnLoginSucceeded);
  Print("OnLoginFailed", Events::UserProfile::OnLoginFailed);
  Print("OnProfileScoresUpdated", Events::Scores::OnProfileScoresUpdated);
  Print("OnProfileScoreUpdateFailed", Events::Scores::OnProfileScoreUpdateFailed);
  Print("OnStateRetrieved", Events::Storage::OnStateRetrieved);
  Print("OnStateRetrievalFailed", Events::Storage::OnStateRetrievalFailed);
  Print("OnStateUpdated", Events::Storage::OnStateUpdated);
  Print("OnStateUpdateFailed", Events::Storage::OnStateUpdateFailed);
  Print("OnRandomOppnsFound", Events::Lobby::OnRandomOppnsFound);
  Print("OnRandomOppnSearchFailed", Events::Lobby::OnRandomOppnSearchFailed);
  Print("OnNewCompletedSessionSent", Events::Sessions::OnNewCompletedSessionSent);
  Print("OnNewCompletedSessionFailed", Events::Sessions::OnNewCompletedSessionFailed);
  Print("OnUserLBEntryRetrieved", Events::Leaderboards::OnUserLBEntryRetrieved);
  Print("OnUserLBEntryFailed", Events::Leaderboards::OnUserLBEntryFailed);
  Print("OnNotificationMsgsReceived", Events::Notifications::OnNotificationMsgsReceived);
  Print("OnNotificationReqFailed", Events::Notifications::OnNotificationReqFailed);
}

}  // namespace

int main(int argc, char** argv) {
  if (argc < 2) {
    fmt::print(stderr, "Usage: try_backend DATA [NAME]\n");
    return 2;
  }
  const std::string name = argc > 2 ? argv[2] : "Rosa";
  const Server server(argv[1]);
  setenv("ROBOT_BOXING_SERVICES", server.Address().c_str(), 1);

  auto* manager = Object::Make("FNManager")->Add<FNManager>();
  manager->app_id = BackendSettings::Get().applicationId;
  manager->secret_key = BackendSettings::Get().secret;
  PrintAllEvents();

  const auto player = std::make_shared<FNUser>("username", name);
  OrderedMap<std::string> attributes, scores, save;
  attributes["first_name"] = "Rosa";
  scores["wins"] = "+1";
  save["coins"] = "48250";
  save["robot"] = "vantor \"the wall\"";

  Ask([] { Timer::GetCurrentTime("time"); });
  Ask([&] { FNUser::Create("username", name, attributes, "create"); });
  Ask([&] { player->Login("login"); });
  Ask([&] { player->profile_scores.UpdateScores(scores, "score"); });
  Ask([&] { player->FetchAppState("latest", {}, "fetch before"); });
  Ask([&] { player->UpdateAppState(save, "latest", "store"); });
  Ask([&] { player->FetchAppState("latest", {{"robot"}}, "fetch one"); });

  const auto other = std::make_shared<FNUser>("username", "Otto");
  Ask([] { FNUser::Create("username", "Otto", {}, "create another"); });
  Ask([&] { other->Login("login of the other"); });
  Ask([&] { player->FindRandomOpponents({.limit = 9}, "find opponents"); });
  for (const double points : {100, 150}) {
    const FNSession::Completed fight{.sender = player,
                                     .oppn = other,
                                     .my_score = points,
                                     .result = SessionResult::WIN,
                                     .league_id = "1",
                                     .generate_notification = true};
    Ask([&] { FNSession::NewCompletedSession(fight, "report"); });
  }
  Ask([&] { player->FetchMyLBEntry("1", "rank"); });
  Ask([&] { FNManager::StartNotificationLoop(other, true, "messages of the other"); });
}

// Prints the leagues of the local server with their countdowns once a second, and what happens to them:
//
//     build/watch_leagues DATA [SPEED]
//
// DATA is the folder in which a server of its own keeps its players. SPEED is how many seconds pass in each; with 21600
// a day takes four, and soon all leagues of the first start are over and others have begun.
#include <fmt/format.h>

#include <cstdlib>
#include <thread>

#include "engine/core/object.h"
#include "engine/core/world.h"
#include "engine/storage/database.h"
#include "game/backend/fn_manager.h"
#include "game/backend/player/fn_user.h"
#include "game/backend/player/user_profile.h"
#include "game/backend/timer.h"
#include "game/online/qv_leagues.h"
#include "game/online/qv_player.h"
#include "services/server.h"

using namespace QV_Async;
using Status = QV_AsyncMultiplayer::QV_LeagueStatus;

namespace {

// Takes the flag by reference, because handlers change the caller's variable while this loop runs.
// Returns at once if it is already set; after 30 seconds of real time it ends the program with
// status 1, so callers need no check of their own.
void WaitFor(const bool& isAnswered) {
  const auto end = std::chrono::steady_clock::now() + std::chrono::seconds(30);
  while (!isAnswered) {
    if (std::chrono::steady_clock::now() > end) {
      fmt::print(stderr, "The server gave no answer that can be read; its log above may tell why.\n");
      std::exit(1);
    }
    World::Get().RunFrame(1.0 / 30);
    // A short rest, so that waiting doesn't take up a whole processor core.
    std::this_thread::sleep_for(std::chrono::milliseconds(5));
  }
}

/// Brings what the server lists to the player.
void Fetch(QV_Player& player, const Fenwright::SharedUser& user) {
  using Hub = Fenwright::Events::Leagues;
  int answers = 0;
  bool isAnswered = false;
  // Makes one handler for each list. status is copied because it is gone once take returns, while
  // the counter and the flag belong to Fetch() and are shared by both handlers.
  const auto take = [&](Status status) {
    return [&, status](const std::vector<Fenwright::FNLeague>& leagues, const std::string&) {
      for (const Fenwright::FNLeague& league : leagues) player.leagues->AddLeague(league, status);
      // The first answer leaves the flag false and the second sets it, in whichever order the
      // lists arrive. An empty list counts as an answer too.
      isAnswered = ++answers == 2;
    };
  };
  // Both handlers are in place before the requests go out, so no answer can be missed.
  const auto running = Hub::OnRunningLeaguesRetrieved.Add(take(Status::Started));
  const auto future = Hub::OnFutureLeaguesRetrieved.Add(take(Status::UpComing));
  Fenwright::FNManager::FetchRunningLeagues(user, "");
  Fenwright::FNManager::FetchFutureLeagues(user, 0, 5, "");
  WaitFor(isAnswered);
  // The handlers refer to locals of this call, so they must go before it returns. Fetch() also
  // runs in each round, and they would pile up.
  Hub::OnRunningLeaguesRetrieved.Remove(running);
  Hub::OnFutureLeaguesRetrieved.Remove(future);
}

}  // namespace

int main(int argc, char** argv) {
  if (argc < 2 || argv[1][0] == '-') {
    fmt::print(stderr,
               "Name a folder for a server of its own: watch_leagues DATA [SPEED]\n"
               "e.g. watch_leagues /tmp/leagues 21600, where a day takes four seconds, until Ctrl+C\n");
    return 2;
  }
  const std::string data = argv[1];
  const double speed = argc > 2 ? std::atof(argv[2]) : 1;
  // Lives as long as main. Its address must be in the environment before Init(), and the 1 in
  // setenv replaces any value set by the shell.
  const Server server(data);
  setenv("ROBOT_BOXING_SERVICES", server.Address().c_str(), 1);
  QV_ServerLayer::Init();
  Fenwright::FNManager::instance->debug_output = false;
  QV_ServerLayer::Instance().QV_GameID = "kdmarena_android";

  bool isAnswered = false;
  const auto user = std::make_shared<Fenwright::FNUser>("username", "Rosa");
  // These handlers stay registered and write to isAnswered, which is why it belongs to main and
  // not to a smaller scope.
  Fenwright::Events::UserProfile::OnProfileCreated.Add([&](auto&&...) { isAnswered = true; });
  Fenwright::Events::UserProfile::OnProfileCreationFailed.Add([&](auto&&...) { isAnswered = true; });  // known already
  Fenwright::FNUser::Create("username", "Rosa", {}, "");
  WaitFor(isAnswered);

  // Without this the flag would still be true from the profile, and the next wait would end before
  // the time is known.
  isAnswered = false;
  Fenwright::Events::Timer::OnCurrentTimeRequestSuccess.Add([&](int64_t seconds, auto&&...) {
    QV_AsyncMultiplayer::currentTimeInSeconds = static_cast<double>(seconds);
    isAnswered = true;
  });
  Fenwright::Timer::GetCurrentTime("");
  WaitFor(isAnswered);

  const auto player = QV_AsyncMultiplayer::CurrentPlayer = std::make_shared<QV_Player>();
  player->userName = "Rosa";
  player->Initialize();
  player->login->device = "Android";
  // Added before the first Fetch(), so that changes in the first round are printed as well.
  QV_AsyncMultiplayer::OnLeagueStatusChangedEvent.Add(
      [](const SharedLeague& league, Status old, Status now, const std::string&) {
        fmt::print("  league {} was {} and is {}\n", league->id, NameOf(old), NameOf(now));
      });

  while (true) {
    Fetch(*player, user);
    fmt::print("{}\n", QV_AsyncMultiplayer::ConvertFromUnixTimestamp(QV_AsyncMultiplayer::currentTimeInSeconds).Text());
    for (const SharedLeague& league : player->leagues->leagueList) {
      fmt::print("  {:3} {:5} {:8} {:10} {}\n", league->id, league->description, league->name, NameOf(league->Status()),
                 league->TimeRemainingStr());
    }
    // Shows each round at once even when the output goes to a pipe or a file.
    std::fflush(stdout);
    std::this_thread::sleep_for(std::chrono::seconds(1));
    // One real second has just passed by itself, so only the rest is added: 21600 adds 21599, and
    // four rounds make 86400 seconds, a day. At speed 1 the offset stays as it is.
    Database(std::filesystem::path(data) / "services.db")
        .Run("UPDATE clock SET offset = offset + ?", static_cast<int64_t>(speed - 1));
    // The time was asked for only once, so the local clock is moved along with the server's here,
    // before Update() and the next list use it.
    QV_AsyncMultiplayer::currentTimeInSeconds += speed;
    player->Update(speed);
  }
}

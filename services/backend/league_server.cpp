// The league server, which the game asks for the leagues that a player may enter. Here all may enter all.
#include <httplib.h>

#include "services/backend/leagues.h"
#include "services/backend/players.h"
#include "services/date.h"
#include "services/queued_transaction.h"
#include "services/request_json.h"
#include "services/service.h"

namespace {

/// What the game knows nothing of from the backend. A player is in one league of each type: with a type of its own a
/// league doesn't keep him out of the next one while its reward waits.
void AddOwnMembers(BackendJson& league) {
  league["type_id"] = league["description"].get<std::string>() + "_" + league["league_id"].get<std::string>();
  league["category"] = "fn";
  league["leagueHashCode"] = fmt::format("{:x}", std::hash<std::string>()(league["config"].dump()));
}

BackendJson List(const std::filesystem::path& databaseFile, bool isRunning, const BackendJson& asked) {
  Database database(databaseFile);
  QueuedTransaction transaction(database);
  const int64_t now = SecondsNow(database);
  const int64_t player = Players::Find(database, "username", asked.at("criteria").value("userName", ""));
  BackendJson leagues = isRunning ? Leagues::Running(database, now, player) : Leagues::Future(database, now, player);
  const int64_t all = std::ssize(leagues), limit = WholeNumber(asked.value("count", BackendJson(all)), 0, all);
  leagues.erase(leagues.begin() + limit, leagues.end());
  for (BackendJson& league : leagues) AddOwnMembers(league);
  transaction.Commit();
  return {{"status", "ok"}, {"count", leagues.size()}, {"leagues", std::move(leagues)}};
}

const Service s_leagueServer([](const ServiceHost& host) {
  // Sandbox and production ask for different versions.
  host.http.Post("/qvgamesapi/fetch(Running|Upcoming)League[23]\\.0",
                 [file = host.databaseFile](const httplib::Request& request, httplib::Response& response) {
                   BackendJson reply;
                   try {
                     reply = List(file, request.matches[1] == "Running", ReadRequest<BackendJson>(request.body));
                   } catch (const DatabaseError&) {
                     throw;  // it's no fault of the request
                   } catch (const std::exception& error) {
                     reply = {{"status", "error"},
                              {"error", {{"code", -1}, {"code_str", "E_INVALID_REQUEST"}, {"message", error.what()}}}};
                   }
                   response.set_content(reply.dump(), "application/json");
                 });
});

}  // namespace

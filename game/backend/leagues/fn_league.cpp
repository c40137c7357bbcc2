/*
 * Asks the backend for leagues and turns its replies into FNLeague values. Each request names a
 * path, an event for success, one for failure, and a reader that makes the value for the first
 * event out of the reply. Lists and details both go through FNLeague::Update, so a change there
 * affects all three requests.
 */
#include "game/backend/leagues/fn_league.h"

#include "game/backend/fn_manager.h"
#include "game/backend/framework/base_request.h"
#include "game/backend/player/fn_user.h"

namespace Fenwright {

using Hub = Events::Leagues;

namespace {

FNLeagueConfig ReadConfig(const Reply& data) {
  const Reply list = data["config_data"];
  FNLeagueConfig config{.config_type = data["config_type"].TextOrNull(), .config_data = {}};
  // A rule without data is still a rule: it keeps its type and gets an empty list.
  if (!list.IsNull()) {
    for (const Reply& element : list.List()) config.config_data.push_back(element.Json());
  }
  return config;
}

std::vector<FNLeague> ReadList(const Reply& reply) {
  std::vector<FNLeague> leagues;
  // With a count of 0 the list isn't looked at, so such a reply may leave it out.
  if (reply["count"].Int() < 1) return leagues;
  for (const Reply& data : reply["leagues"].List()) leagues.emplace_back().Update(data);
  return leagues;
}

}  // namespace

void FNLeague::Update(const Reply& data) {
  // All is read into a copy that replaces the league in the last step, so a throw on the way
  // leaves the league as it was.
  FNLeague read = *this;
  // Without this reset, a second update would append the same rules again, and old remaining
  // seconds would pass for new ones.
  read.configs.clear();
  read.remaining_time = -1;
  read.league_id = data["league_id"].TextOrNull();
  read.name = data["name"].TextOrNull();
  read.description = data["description"].TextOrNull();
  read.start_time_timestamp = data["start_time_timestamp"].Int();
  if (const auto value = data.Find("end_time_timestamp")) read.end_time_timestamp = value->Int();
  // Phones of all languages must understand these times.
  if (const auto text = data.Find("start_time")) read.start_time = DateTime::Parse(text->Text()).value_or(DateTime());
  // A date that is given but can't be parsed becomes DateTime(); one that is missing keeps its
  // earlier value.
  if (const auto text = data.Find("end_time")) read.end_time = DateTime::Parse(text->Text()).value_or(DateTime());
  if (const auto left = data.Find("time_remaining")) read.remaining_time = (*left)["total_seconds"].Int();
  if (const auto list = data.Find("config")) {
    for (const Reply& config : list->List()) read.configs.push_back(ReadConfig(config));
  }
  *this = std::move(read);
}

void FNManager::FetchRunningLeagues(const SharedUser& user, const std::string& TAG) {
  BaseRequest("leagues/{0}/{1}/running", {user->mode, user->id}, TAG)
      .Execute(Hub::OnRunningLeaguesRetrieved, Hub::OnRunningLeaguesRequestFailed, ReadList);
}

void FNManager::FetchFutureLeagues(const SharedUser& user, unsigned start, unsigned limit, const std::string& TAG) {
  BaseRequest request("leagues/{0}/{1}/future", {user->mode, user->id}, TAG);
  request.AddField("start", std::to_string(start));
  request.AddField("limit", std::to_string(limit));
  request.Execute(Hub::OnFutureLeaguesRetrieved, Hub::OnFutureLeaguesRequestFailed, ReadList);
}

void FNManager::FetchLeagueDetails(const std::string& league_id, const std::string& TAG) {
  BaseRequest("leagues/{0}", {league_id}, TAG)
      .Execute(Hub::OnLeagueDetailsRetrieved, Hub::OnLeagueDetailsRetrievalFailed, [](const Reply& reply) {
        // The details stand one level down, under "league".
        FNLeague league;
        league.Update(reply["league"]);
        return league;
      });
}

}  // namespace Fenwright

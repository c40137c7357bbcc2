// The maker's leaderboards: the best scores of the day, of the week and ever. The game posts those of its player; the
// others are in content/services/leaderboard.json, where a change counts at once.
#include <fmt/format.h>
#include <httplib.h>

#include <algorithm>
#include <nlohmann/json.hpp>

#include "engine/storage/database.h"
#include "engine/storage/encoding.h"
#include "services/date.h"
#include "services/encryption.h"
#include "services/queued_transaction.h"
#include "services/request_json.h"
#include "services/service.h"
#include "services/service_content.h"

using nlohmann::json;

namespace {

struct Score {
  std::string player, socialId, name, country;
  int64_t points = 0;
};
struct Period {
  const char* name;
  int64_t days;
};
/// In the order of the numbers that the game sends.
constexpr Period kPeriods[] = {{"daily", 1}, {"weekly", 7}, {"lifetime", 100'000}};
constexpr const char* kCategories[] = {"global", "friends", "country"};
constexpr size_t kUsualCount = 10;
constexpr int64_t kHighestCount = 100;

/// Null and a missing text count as empty.
std::string Text(const json& record, const char* key) {
  const auto value = record.find(key);
  return value != record.end() && value->is_string() ? value->get<std::string>() : "";
}

// ---- Posting ----

void Enter(Database& database, const json& post) {
  const std::string player = Text(post, "id"), points = Text(post, "point");
  if (player.empty() || points.empty()) throw std::runtime_error("a score needs a player and points");
  database.Run("INSERT INTO leaderboard VALUES (?, ?, ?, ?, ?, ?)", player, Text(post, "facebookId"),
               Text(post.value("userDetail", json::object()), "name"), Text(post, "countryCode"),
               static_cast<int64_t>(std::stoll(points)), SecondsNow(database));
}

// ---- Reading ----

std::vector<Score> ScoresOf(Database& database, size_t period) {
  std::vector<Score> scores;
  for (const json& player : ReadServiceContent("leaderboard.json")) {
    const std::string id = player.at("id");
    scores.push_back({id, id, player.at("name"), player.at("country"), player.at("points").at(period)});
  }
  Rows posted = database.Query(
      "SELECT player, social_id, name, country, MAX(points) FROM leaderboard WHERE time > ? GROUP BY player",
      SecondsNow(database) - kPeriods[period].days * 86'400);
  while (posted.Next()) {
    scores.push_back({posted.Text(0), posted.Text(1), posted.Text(2), posted.Text(3), posted.Int(4)});
  }
  std::ranges::stable_sort(scores, std::greater(), &Score::points);
  return scores;
}

bool IsNamed(const std::string& list, const std::string& id) {
  return !id.empty() && fmt::format(",{},", list).find(fmt::format(",{},", id)) != std::string::npos;
}

bool IsWanted(const Score& score, const json& question, std::string_view category) {
  if (category == "country") return score.country == Text(question, "countryCode");
  if (category == "global") return true;
  const std::string friends = Text(question, "friendList");
  return score.player == Text(question, "id") || IsNamed(friends, score.player) || IsNamed(friends, score.socialId);
}

json Board(Database& database, const json& question, std::string_view category, size_t period) {
  const auto asked = static_cast<size_t>(WholeNumber(question.value("count", json(0)), 0, kHighestCount));
  const size_t count = asked ? asked : kUsualCount;
  json rows = json::array();
  for (const Score& score : ScoresOf(database, period)) {
    if (rows.size() == count) break;
    if (!IsWanted(score, question, category)) continue;
    rows.push_back({{"id", score.player},
                    {"gameid", Text(question, "gameId")},
                    {"countryCode", score.country},
                    {"rank", rows.size() + 1},
                    {"point", score.points},
                    {"userDetail",
                     {{"fbId", score.socialId}, {"name", score.name}, {"lan", "en"}, {"countryCode", score.country}}}});
  }
  return rows;
}

size_t IndexIn(const json& sent, size_t count, const char* what) {
  const int64_t number = WholeNumber(sent, -1, static_cast<int64_t>(count));
  if (number < 0 || number == static_cast<int64_t>(count)) throw BadRequest(fmt::format("there is no such {}", what));
  return static_cast<size_t>(number);
}

json Boards(Database& database, const json& question) {
  const size_t number = IndexIn(question.value("lbCategory", json(0)), std::size(kCategories), "category");
  json boards = json::object();
  for (const json& type : question.value("lbType", json::array())) {
    const size_t period = IndexIn(type, std::size(kPeriods), "board");
    boards[kPeriods[period].name] = Board(database, question, kCategories[number], period);
  }
  return {{"status", "ok"}, {kCategories[number], boards}};
}

// ---- Routes ----

/// What is wrong with a request is told, not counted as the server's fault.
template <class Work>
void Answer(httplib::Response& response, Work work) {
  json answer;
  try {
    answer = work();
  } catch (const std::exception& error) {
    answer = {{"status", "error"}, {"message", error.what()}};
  }
  response.set_content(answer.dump(-1, ' ', false, json::error_handler_t::replace), "application/json");
}

const Service s_leaderboard([](const ServiceHost& host) {
  Database(host.databaseFile)
      .Run(
          "CREATE TABLE IF NOT EXISTS leaderboard (player TEXT, social_id TEXT, name TEXT, country TEXT, "
          "points INTEGER, time INTEGER)");

  host.http.Post("/leaderboard/submitScoreQV",
                 [file = host.databaseFile](const httplib::Request& request, httplib::Response& response) {
                   Answer(response, [&]() -> json {
                     Database database(file);
                     QueuedTransaction transaction(database);
                     Enter(database, ReadRequest(DecryptFromGame(FromBase64(request.body))));
                     transaction.Commit();
                     return {{"status", "ok"}};
                   });
                 });
  host.http.Post("/leaderboard/getLeaderboard",
                 [file = host.databaseFile](const httplib::Request& request, httplib::Response& response) {
                   Answer(response, [&] {
                     Database database(file);
                     return Boards(database, ReadRequest(request.body));
                   });
                 });

  // The social network's pictures of these players.
  host.http.Get("/player-pictures/([^/]+)/picture", [](const httplib::Request& request, httplib::Response& response) {
    for (const json& player : ReadServiceContent("leaderboard.json")) {
      if (player.at("id") == request.matches[1].str()) return SendPicture(player.value("picture", ""), response);
    }
    response.status = 404;
  });
});

}  // namespace

// What anybody may send to the server, whose clients are no better than the people who have them.
#include <gtest/gtest.h>

#include <nlohmann/json.hpp>

#include "engine/net/http.h"
#include "engine/storage/data_folder.h"
#include "engine/storage/database.h"
#include "engine/storage/encoding.h"
#include "engine/storage/sha1.h"
#include "generated/shared_key.h"
#include "services/backend/leagues.h"
#include "services/backend/players.h"
#include "services/encryption.h"
#include "services/server.h"

namespace {

constexpr int64_t kDay = 86'400;

class HostileClients : public testing::Test {
 protected:
  HostileClients() {
    for (const char* name : {"ann", "ben", "eve"}) {
      Players::SetAttribute(database, Players::Add(database, 1), "username", name);
    }
    const BackendJson running = Leagues::Running(database, Now(), 0);  // makes them
    league = running[0]["league_id"];
    coming = Leagues::Future(database, Now(), 0)[0]["league_id"];
  }
  static int64_t Now() { return std::chrono::system_clock::to_time_t(std::chrono::system_clock::now()); }

  HttpResponse Post(const std::string& path, const std::string& body) {
    return SendAndWait({.url = server.Address() + path, .method = HttpMethod::Post, .body = body});
  }
  nlohmann::json Backend(const std::string& path, HttpFields fields, bool isPost = true) {
    fields.emplace_back("secret_key", BackendSecret);
    HttpRequest request = FormRequest(server.Address() + "/v1/app/1/" + path, fields);
    if (!isPost) {
      request.url += "?" + request.body;
      request.method = HttpMethod::Get;
    }
    return nlohmann::json::parse(SendAndWait(request).body, nullptr, false);
  }
  nlohmann::json Report(const std::string& player, const std::string& league, const std::string& points) {
    return Backend("session/username/" + player + "/new_completed", {{"oppn:mode", "username"},
                                                                     {"oppn:id", "eve"},
                                                                     {"result", "win"},
                                                                     {"league_id", league},
                                                                     {"my_score", points}});
  }

  Server server{DataFolder()};
  Database database{DataFolder() / "services.db"};
  std::string league, coming;
};

TEST_F(HostileClients, WinNoPointsThatNoFightBrings) {
  const struct {
    std::string in;
    const char* points;
    int64_t leagueEnds;  ///< from now on; 0: as the server made it
    int error;
  } cases[] = {{league, "100000", 0, 0},     {league, "100001", 0, -50003}, {league, "-1", 0, -50003},
               {league, "1e308", 0, -50003}, {league, "nan", 0, -50003},    {"", "1e308", 0, -50003},
               {"999", "10", 0, -60002},     {coming, "10", 0, -60002},     {league, "100", -5, -60002}};
  for (const auto& [in, points, end, error] : cases) {
    if (end) {
      database.Run("UPDATE leagues SET league = json_set(league, '$.end_time_timestamp', ?) WHERE id = ?", Now() + end,
                   in);
    }
    const nlohmann::json reply = Report("ann", in, points);
    EXPECT_EQ(reply.contains("error") ? reply["error"]["code"].get<int>() : 0, error) << in << " " << points;
  }
  Rows sum = database.Query("SELECT count(*), sum(score) FROM board_scores JOIN players ON id = player WHERE id <= 3");
  ASSERT_TRUE(sum.Next());
  EXPECT_EQ(sum.Int(0), 1);
  EXPECT_EQ(sum.Real(1), 100'000);
}

/// Others get it with each ranking, search and message.
TEST_F(HostileClients, LeaveOthersNoMegabytes) {
  const std::string much(60'000, 'x'), path = "profile/username/ann";
  EXPECT_EQ(Backend(path, {{"attrib:a", much}})["status"], "ok");
  EXPECT_EQ(Backend(path, {{"attrib:b", much}})["error"]["code"], -10006);
  EXPECT_EQ(Backend(path, {{"attrib:a", "less"}, {"attrib:b", much}})["status"], "ok");
  const HttpFields fight = {
      {"oppn:mode", "username"}, {"oppn:id", "eve"}, {"result", "win"}, {"custom:a", much}, {"custom:b", much}};
  EXPECT_EQ(Backend("session/username/ann/new_completed", fight)["error"]["code"], -50004);
}

TEST_F(HostileClients, EndNoServer) {
  const std::string nest(300'000, '['), levels = std::string(101, '[') + std::string(101, ']');
  const auto store = [this](const std::string& states) {
    return Backend("storage/username/ann/latest",
                   {{"states", states}, {"checksum", Sha1Of(states)}, {"checksum_method", "sha1"}});
  };
  const std::string question = R"({"criteria":{"userName":"ann"},"count":1e99})";
  for (const std::string& body : {nest, levels, "{\"a\":" + nest, std::string("nonsense"), std::string()}) {
    for (const char* path : {"/news", "/inbox", "/Facebook/getFriend.php"}) {
      EXPECT_EQ(Post(path, body).status, 400) << path << " " << body.substr(0, 20);
    }
    EXPECT_NE(Post("/qvgamesapi/fetchRunningLeague2.0", body).body.find("E_INVALID_REQUEST"), std::string::npos);
    EXPECT_NE(Post("/leaderboard/getLeaderboard", body).body.find("error"), std::string::npos);
    Post("/leaderboard/submitScoreQV", ToBase64(EncryptForGame(body)));
    EXPECT_EQ(store(body)["error"]["code"], -10006) << body.substr(0, 20);
  }
  const std::string text = R"([{"key":"a","value":"\")" + std::string(101, '[') + R"("}])";
  EXPECT_EQ(store(text)["status"], "ok") << "these are no levels";
  EXPECT_EQ(nlohmann::json::parse(Post("/qvgamesapi/fetchRunningLeague2.0", question).body)["count"], 3);
  for (const char* path : {"/news", "/inbox", "/Facebook/getFriend.php"}) {
    EXPECT_EQ(Post(path, R"([{"Ids":1}])").status, 400) << path;
  }
  Post("/leaderboard/getLeaderboard", R"({"count":1e99,"lbCategory":-1e99,"lbType":[1e99]})");
  Post("/Facebook/submitData.php", R"({"FacebookId":"1","ScoreType":"PlayerLevel","Score":1e99})");
  for (const char* number : {"1e99", "-9223372036854775808", "9223372036854775807"}) {
    Backend("leaderboards/user/username/ann/" + league + "/nearby",
            {{"top", number}, {"higher", number}, {"lower", number}, {"limit", number}}, false);
  }
  const HttpRequest endless = {.url = server.Address() + "/news",
                               .method = HttpMethod::Post,
                               .headers = {{"Transfer-Encoding", "chunked"}},
                               .body = "{}"};
  EXPECT_EQ(SendAndWait(endless).status, 411);
  const HttpFields manyHeaders(1000, {"X-A", std::string(1000, 'a')});
  EXPECT_FALSE(SendAndWait({.url = server.Address() + "/date.txt", .headers = manyHeaders}).IsSuccess());
  std::string ranges = "bytes=0-";
  for (int i = 0; i < 2000; ++i) ranges += ",0-";
  EXPECT_EQ(SendAndWait({.url = server.Address() + "/faults/etag/1", .headers = {{"Range", ranges}}}).body,
            "version 1");
  const std::string address = "/v1/app/1/" + std::string(8000, 'a');
  SendAndWait({.url = server.Address() + address});
  EXPECT_TRUE(SendAndWait({.url = server.Address() + "/date.txt"}).IsSuccess());
}

/// More come than the server has places.
TEST_F(HostileClients, HoldUpNobody) {
  const HttpRequest half = {
      .url = server.Address() + "/news", .method = HttpMethod::Post, .headers = {{"Content-Length", "2"}}, .body = "{"};
  const HttpRequest silence = {.url = server.Address() + "/faults/silence"};
  // Behind those who keep their places it would take ten seconds, and a minute.
  for (const auto& [request, timeout] : {std::pair(half, 8.0), {silence, 30.0}}) {
    std::vector<HttpCall> calls;
    for (int i = 0; i < 300; ++i) calls.push_back(Send(request));
    std::this_thread::sleep_for(std::chrono::milliseconds(500));
    const HttpRequest other = {.url = server.Address() + "/date.txt", .timeout = timeout};
    EXPECT_TRUE(SendAndWait(other).IsSuccess()) << request.url;
    for (HttpCall& call : calls) call.Abort();
  }
  std::string list = "[{}";
  for (int i = 0; i < 200'000; ++i) list += ",{}";
  // Reading it once took as many looks at each object, and minutes. Now it is a second, on a busy computer twenty.
  const HttpRequest longList = {
      .url = server.Address() + "/news", .method = HttpMethod::Post, .body = list + "]", .timeout = 60};
  EXPECT_EQ(SendAndWait(longList).status, 400);
}

TEST_F(HostileClients, HearOfTheEndOfALeagueOnceEachWithHisPlace) {
  Report("ann", league, "90000");
  Report("ben", league, "100000");
  database.Run("UPDATE clock SET offset = ?", 8 * kDay);
  for (const auto& [player, place] : {std::pair("ben", 1), {"ann", 2}}) {
    const std::string path = std::string("notifications/username/") + player;
    const nlohmann::json messages = Backend(path, {}, false)["notifications"]["msgs"];
    ASSERT_EQ(messages.size(), 1) << player;
    EXPECT_EQ(messages[0]["event"]["type"], "league_completed");
    const nlohmann::json ended = messages[0]["event"]["event"]["league"];
    EXPECT_EQ(ended["league_id"], league);
    EXPECT_EQ(ended["config"][3]["config_data"][0]["user_rank"]["rank_global"], place);
    EXPECT_EQ(Backend(path, {}, false)["notifications"]["count"], 0);
  }
}

/// It once took a look at the whole board for each of them, while all others waited.
TEST_F(HostileClients, WaitForNoLeagueOf100000PlayersToEnd) {
  database.Run(
      "WITH RECURSIVE numbers(n) AS (SELECT 1000 UNION ALL SELECT n + 1 FROM numbers WHERE n < 100999) "
      "INSERT INTO players (id, joined) SELECT n, 1 FROM numbers");
  database.Run("INSERT INTO player_attributes SELECT id, 'username', 'player' || id FROM players WHERE id >= 1000");
  database.Run("INSERT INTO board_scores SELECT ?, id, id FROM players WHERE id >= 1000", league);
  database.Run("UPDATE clock SET offset = ?", 8 * kDay);
  const auto start = std::chrono::steady_clock::now();
  const nlohmann::json messages = Backend("notifications/username/player100990", {}, false)["notifications"]["msgs"];
  const std::chrono::duration<double> end = std::chrono::steady_clock::now() - start;
  const nlohmann::json ended = messages.at(0)["event"]["event"]["league"];
  EXPECT_EQ(ended["config"][3]["config_data"][0]["user_rank"]["rank_global"], 10);
  Backend("lobby/username/ann/random", {{"compare", "level"}, {"limit", "10"}}, false);
  const std::chrono::duration<double> search = std::chrono::steady_clock::now() - start - end;
  fmt::print("The league ends in {:.2f} s, a search takes {:.2f} s\n", end.count(), search.count());
  EXPECT_LT(end.count() + search.count(), 5);
}

}  // namespace

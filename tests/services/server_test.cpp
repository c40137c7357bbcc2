#include "services/server.h"

#include <gtest/gtest.h>

#include "engine/net/http.h"
#include "engine/storage/data_folder.h"
#include "engine/storage/database.h"
#include "engine/storage/encoding.h"
#include "services/backend/leagues.h"
#include "services/backend/players.h"
#include "services/encryption.h"

namespace {

TEST(Services, TellTheDate) {
  Server server(DataFolder());
  Database(DataFolder() / "services.db").Run("UPDATE clock SET offset = 951782400 + 86399 - unixepoch()");
  for (HttpMethod method : {HttpMethod::Head, HttpMethod::Get}) {
    HttpResponse response = SendAndWait({.url = server.Address() + "/date.txt", .method = method});
    EXPECT_TRUE(response.IsSuccess());
    std::string date = response.Header("date").value_or("");
    EXPECT_TRUE(date == "Tue, 29 Feb 2000 23:59:59 GMT" || date == "Wed, 01 Mar 2000 00:00:00 GMT") << date;
  }
}

TEST(Services, DeleteAnAccountWhenItsPlayerSaysSo) {
  Server server(DataFolder());
  Database database(DataFolder() / "services.db");
  const int64_t player = Players::Add(database, 1), other = Players::Add(database, 1);
  Players::SetAttribute(database, player, "username", "<b>ann");
  Players::SetAttribute(database, other, "username", "ben");
  database.Run("INSERT INTO finished_sessions (creator, opponent) VALUES (?, ?)", player, other);
  Players::SetAttribute(database, player, "device_id", "d1");
  database.Run("INSERT INTO player_devices VALUES (?, 'digest')", player);
  const auto dataFrom = [](const std::string& device) {
    return ToBase64(EncryptForGame(R"({"devData":{"UserManagementData":{"Fenwright":"<b>ann","Custom":")" + device +
                                   R"("}},"deviceId":"d1"})"));
  };
  const std::string data = dataFrom("digest"), url = server.Address() + "/deactivateAccount/";

  for (const char* other : {"", "d1"}) SendAndWait(FormRequest(url, {{"data", dataFrom(other)}}));
  const HttpResponse question = SendAndWait({.url = url + "?data=" + EscapeForUrl(data)});
  EXPECT_NE(question.body.find("Player &lt;b>ann:"), std::string::npos) << question.body;
  EXPECT_EQ(Players::Find(database, "username", "<b>ann"), player) << "opening the page deletes nothing";
  SendAndWait(FormRequest(url, {{"data", data}}));
  EXPECT_EQ(Players::Find(database, "username", "<b>ann"), 0);
  EXPECT_EQ(Players::Find(database, "username", "ben"), other);
  EXPECT_FALSE(database.Query("SELECT 1 FROM finished_sessions WHERE creator = ?", player).Next())
      << "a new player may get his number, and would have fought there";
  EXPECT_NE(SendAndWait({.url = url + "?data=nonsense"}).body.find("No account"), std::string::npos);
}

TEST(Services, HaveLeaguesAgainAfterTheClockWasWrong) {
  Server server(DataFolder());
  Database database(DataFolder() / "services.db");
  constexpr int64_t kNow = 1'800'000'000, kYear = 365 * 86'400;
  const size_t count = Leagues::Running(database, kNow + 4 * kYear, 0).size();
  EXPECT_GT(count, 0U);
  EXPECT_GE(Leagues::Running(database, kNow, 0).size(), count);
  EXPECT_TRUE(Leagues::Future(database, kNow, 0).empty());
}

TEST(Services, BeginAnewWhenTheirDataAreMovedAway) {
  const std::filesystem::path data = DataFolder() / "services";
  Server server(data);
  std::filesystem::rename(data, DataFolder() / "old");
  for (int i = 0; i < 2; ++i) EXPECT_TRUE(SendAndWait({.url = server.Address() + "/date.txt"}).IsSuccess());
  EXPECT_TRUE(std::filesystem::exists(data / "services.db"));
}

/// The game never pays for the same league twice.
TEST(Services, GiveTheLeaguesOfABeginningNoIdsOfEarlierOnes) {
  constexpr int64_t kNow = 1'800'000'000, kWeek = 7 * 86'400;
  std::set<std::string> ids;
  for (const int beginning : {0, 1}) {
    Server server(DataFolder() / std::to_string(beginning));
    Database database(DataFolder() / std::to_string(beginning) / "services.db");
    for (const auto& league : Leagues::Running(database, kNow + beginning * kWeek, 0)) {
      EXPECT_TRUE(ids.insert(league["league_id"]).second) << league["league_id"];
    }
  }
}

TEST(Services, EndBeforeTheirClients) {
  auto server = std::make_unique<Server>(DataFolder());
  const std::string address = server->Address();
  HttpCall half =
      Send({.url = address + "/news", .method = HttpMethod::Post, .headers = {{"Content-Length", "2"}}, .body = "{"});
  HttpCall silence = Send({.url = address + "/faults/silence"});
  EXPECT_TRUE(SendAndWait({.url = address + "/date.txt"}).IsSuccess());
  const auto start = std::chrono::steady_clock::now();
  server.reset();
  EXPECT_LT(std::chrono::steady_clock::now() - start, std::chrono::seconds(3));
}

TEST(Services, APortHasOneServer) {
  Server server(DataFolder());
  int port = std::stoi(server.Address().substr(server.Address().rfind(':') + 1));
  EXPECT_THROW(Server(DataFolder(), port), Server::PortInUse);
}

}  // namespace

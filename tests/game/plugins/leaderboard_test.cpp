/*
 * Checks what the game makes of leaderboard answers, good and broken. The first fixture points the
 * leaderboard and picture addresses at routes of the test's own, which send back whatever a test
 * put into s_answer and keep the request in s_question. Its helpers turn the callbacks into plain
 * return values by running frames until the answer is there. The last test posts to the local
 * server's real leaderboard and reads the score back.
 */
#include <gtest/gtest.h>
#include <httplib.h>

#include "game/plugins/leaderboard/leaderboard_manager.h"
#include "game/utils/crypto_util.h"
#include "game/utils/project_manager.h"
#include "services/service.h"
#include "services/service_content.h"
#include "tests/game/plugins/plugin_test.h"

namespace {

using namespace QVPlugins::Leaderboard;
using Category = LeaderBoardCategory;
using Type = LeaderBoardType;

/// What the test's own server says, and what it was asked. Without words it fails.
std::string s_answer, s_question;
std::atomic<int> s_pictures = 0;

const Service s_service([](const ServiceHost& host) {
  host.http.Post("/test/(submitScoreQV|getLeaderboard)", [](const httplib::Request& request, auto& response) {
    s_question = request.body;
    response.set_content(s_answer, "text/plain");
    if (s_answer == "none") response.status = 500;
  });
  host.http.Get("/test/(.+)/picture", [](const httplib::Request& request, auto& response) {
    // The content type claims a picture, so only a look at the bytes can tell that it is none. The
    // early return keeps this request out of s_pictures.
    if (request.matches[1] == "ben") return response.set_content("<html>", "image/png");
    ++s_pictures;
    SendPicture("byor/legend_thumbnails/hexley", response);
  });
});

class LeaderboardAnswers : public PluginTest {
 protected:
  LeaderboardAnswers() {
    ProjectManager::Instance()->leaderboardUrl = site + "/test/";
    ProjectManager::Instance()->facebookPictureUrl = site + "/test";
  }

  bool Post() {
    std::optional<bool> accepted;
    LeaderboardManager::PostScore("7", 1200, "Ann", [&](bool isAccepted) { accepted = isAccepted; });
    RunFramesUntil([&] { return accepted.has_value(); });
    return accepted.value_or(false);
  }
  Boards Read(const LeaderboardRequestData& request) {
    std::optional<Boards> read;
    LeaderboardManager::GetLeaderboardFromServer("Ann", "50", request, [&](const Boards& boards) { read = boards; });
    RunFramesUntil([&] { return read.has_value(); });
    return read.value_or(Boards());
  }
  static std::string Show(const Boards& boards) {
    std::string text;
    for (const auto& [type, board] : boards) {
      text += NameOf(type);
      for (const auto& row : *board) text += fmt::format(" {}:{}:{}", row->id, row->rank, row->score);
      text += "\n";
    }
    return text;
  }
};

TEST_F(LeaderboardAnswers, SayWhetherAScoreWasAccepted) {
  // Searching the text for "ok" is not enough: "bad token" contains it too, and a "Failed" status
  // outweighs an "ok" in the message. Still, the answer need not be JSON, as "status: look"
  // passes.
  const std::pair<const char*, bool> cases[] = {{R"({"status":"ok"})", true},
                                                {"status: look", true},
                                                {"ok", false},
                                                {R"({"status":"error","message":"bad token"})", false},
                                                {R"({"status":"Failed","message":"ok"})", false},
                                                {"\n{\"status\":\"error\",\"message\":\"bad token\"}", false},
                                                {"", false},
                                                {"none", false}};
  for (const auto& [answer, isAccepted] : cases) {
    s_answer = answer;
    EXPECT_EQ(Post(), isAccepted) << answer;
  }
  // A posted score travels encrypted, whereas the request for a board in the next test is readable
  // as it is.
  EXPECT_EQ(CryptoUtil::DecryptData(s_question),
            R"({"id":"7","gameId":"kdmarena_android","point":"1200","facebookId":"","countryCode":"","count":0,)"
            R"("lbCategory":0,"userDetail":{"name":"Ann","pic":"","lan":"en"}})");
}

TEST_F(LeaderboardAnswers, AreSortedWithThePlayerInThem) {
  s_answer = R"({"global": {"weekly": [{"id": "a", "rank": 1, "point": 10}, {"id": "b", "rank": 2, "point": 5000000000},
                                   {"id": "c", "rank": 3, "point": 10, "countryCode": null, "userDetail": null}],
                        "lifetime": [{"id": "7", "rank": 9, "point": 50}], "daily": 5}})";
  // In WEEKLY, b comes first with the higher score although its rank is 2, and the score needs
  // more than 32 bits. Player 7 is not on that board, so a row with rank "-" and the 50 from Read
  // is put at the end, unsorted. LIFETIME has the player already and gets no second row. The
  // number in place of the daily list yields no board.
  const Boards boards = Read({.id = "7"});
  EXPECT_EQ(s_question, R"({"id":"7","gameId":"kdmarena_android","point":"50","count":0,"lbCategory":0,"lbType":[2]})");
  EXPECT_EQ(Show(boards), "WEEKLY b:2:5000000000 a:1:10 7:-:50\nLIFETIME 7:9:50\n");
  EXPECT_EQ(LeaderboardManager::GetLeaderboardFromCache(Category::GLOBAL, Type::WEEKLY), boards.at(Type::WEEKLY));

  // The callback has to come for each broken answer too, with no rows, not even the player's own.
  // What the cache held before must survive.
  for (const char* broken : {"none", "[]", "{}", R"({"global": null})", R"({"global": 5})",
                             R"({"global": {"weekly": {"id": 3}, "lifetime": [], "daily": null}})"}) {
    s_answer = broken;
    EXPECT_EQ(Show(Read({.id = "7", .lbType = {Type::WEEKLY}})), "") << broken;
  }
  EXPECT_EQ(LeaderboardManager::GetLeaderboardFromCache(Category::GLOBAL, Type::WEEKLY), boards.at(Type::WEEKLY));
  EXPECT_TRUE(LeaderboardManager::GetLeaderboardFromCache(Category::GLOBAL, Type::DAILY)->empty());

  const SharedBoard board = boards.at(Type::WEEKLY);
  // The board is changed in place: player 7 goes from 50 to 60 in the existing row, and player 8
  // is added as the fourth. Scores are strings, so "60" + "70" gives "6070".
  EXPECT_EQ(LeaderboardManager::AddCurrentPlayerDetails("7", "Ann", 60, "US", board), board);
  EXPECT_EQ(LeaderboardManager::AddCurrentPlayerDetails("8", "Zoe", 70, "US", board)->size(), 4u);
  EXPECT_EQ(board->at(2)->score + board->at(3)->score, "6070");
}

TEST_F(LeaderboardAnswers, OfFriendsComeWithTheirPictures) {
  s_answer = R"({"friends": {"daily": [{"id": "ann", "point": 3}, {"id": "ben", "point": 2}]}})";
  const LeaderboardRequestData request{.id = "ben", .lbCategory = Category::FRIENDS};
  const SharedBoard board = Read(request).at(Type::DAILY);
  EXPECT_TRUE(board->at(0)->GetProfileImage());
  EXPECT_FALSE(board->at(1)->GetProfileImage()) << "a web page is no picture";
  // The second read must reuse ann's picture. The requests for ben are not counted, so the 1 is
  // hers alone.
  Read(request);
  EXPECT_EQ(s_pictures, 1) << "it is there already";
}

// Leaves the addresses alone, unlike the fixture above, so its requests do not go to the canned
// answers.
class LeaderboardServer : public PluginTest {};

TEST_F(LeaderboardServer, KnowsTheScoresThatWerePosted) {
  bool isAccepted = false;
  LeaderboardManager::PostScore("7", 6000, "Ann", "", "US", [&](bool accepted) { isAccepted = accepted; });
  RunFramesUntil([&] { return isAccepted; });
  std::optional<Boards> read;
  LeaderboardManager::GetLeaderboardFromServer(
      "Ann", "6000",
      {.id = "7", .countryCode = "US", .lbCategory = Category::COUNTRY, .lbType = {Type::DAILY, Type::LIFETIME}},
      [&](const Boards& boards) { read = boards; });
  RunFramesUntil([&] { return read.has_value(); });
  ASSERT_EQ(read->size(), 2u);
  const Board& board = *read->at(Type::LIFETIME);
  ASSERT_EQ(board.size(), 2u);
  EXPECT_EQ(board[0]->name + board[0]->rank + board[1]->name, "Ann1Wade");
}

}  // namespace

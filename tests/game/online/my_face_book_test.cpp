#include "game/online/my_face_book.h"

#include <httplib.h>

#include <mutex>

#include "device/social_network.h"
#include "engine/storage/database.h"
#include "engine/storage/preferences.h"
#include "engine/ui/utf8.h"
#include "game/robots/robots_info.h"
#include "game/state/save/save_keys.h"
#include "game/state/upper_game.h"
#include "services/service.h"
#include "tests/game/utils/plugins_and_services.h"

namespace {

using enum SocialNetwork::LoginResult;

// ---- A social server that notes what it hears, and answers as a test wants ----

std::mutex s_mutex;
std::string s_heard;                           // "submitData {...}"
std::map<std::string, std::string> s_answers;  // by the same names

const Service s_service([](const ServiceHost& host) {
  host.http.Post("/test/Facebook/(.+)\\.php", [](const httplib::Request& request, httplib::Response& response) {
    const std::scoped_lock lock(s_mutex);
    s_heard += request.matches[1].str() + " " + request.body;
    response.set_content(s_answers[request.matches[1]], "application/json");
  });
});

const char* s_address = "http://services.localhost/test";

class MyFaceBookTest : public PluginsAndServices {
 protected:
  MyFaceBookTest() {
    UpperGame::GetExperimentVariable = [](const std::string& key) {
      return std::string(key == "SOCIAL_SERVER" ? s_address : "");
    };
    UpperGame::GetValueText = [](const std::string& key) { return key; };
    Preferences::Shared().SetString(PlayerPrefData::Key_FACEBOOK_ID, "7");  // the server has his scores
  }
  /// The next thing that the server hears.
  static std::string Heard(const std::function<void()>& call) {
    const auto heard = [] {
      const std::scoped_lock lock(s_mutex);
      return std::exchange(s_heard, {});
    };
    heard();
    call();
    std::string next;
    RunFramesUntil([&] {
      if (next.empty()) next = heard();
      return !next.empty();
    });
    return next;
  }
  void LogIn() {
    bool isOver = false;
    network.Login([&isOver](bool) { isOver = true; });
    RunFramesUntil([&isOver] { return isOver; });
  }
  /// Chooses the answer to a question, asks it, and waits until it was taken.
  void Take(const char* path, const char* answer, const std::function<void()>& ask) {
    s_answers[path] = answer;
    Heard(ask);
    RunFrames();
  }
  /// Enough for an exchange with the server.
  static void RunFrames() {
    for (int i = 0; i < 20; ++i) {
      World::Get().RunFrame(1.0 / 30);
      std::this_thread::sleep_for(std::chrono::milliseconds(2));
    }
  }

  MyFaceBook& network = MyFaceBook::Instance();
};

TEST_F(MyFaceBookTest, TellsTheServerWhatItReads) {
  SocialNetwork::Player() = {.id = " 7 ", .firstName = "Ro \"Bo\"", .lastName = "Vale"};
  SocialNetwork::FriendRequests().AnswerWith(std::vector<std::string>{"a", "b"});
  const std::string profile = Heard([this] { LogIn(); });
  EXPECT_TRUE(profile.starts_with(R"(submitUserInfoEx {"GameId":149,"FacebookId":"7","AccessToken":")" +
                                  SocialNetwork::AccessToken() +
                                  R"(","FirstName":"Ro \"Bo\"","LastName":"Vale","PicUrl":"","Email":"","UniqueId":)"))
      << profile;

  const struct {
    std::function<void()> call;
    const char* heard;
  } cases[] = {
      {[this] { network.SubmitScore(eTolmarLeaderboardItemType::PlayerLevel, 12); },
       R"(submitData {"GameId":149,"FacebookId":"7","ScoreType":"PlayerLevel","Score":12})"},
      {[this] { network.SendRequestToFriends(eTicketType::battery, {}, {}); },
       R"(sendTicketRequest {"GameId":"149","From":"7","Type":"battery","To":[{"FacebookId":"a"},{"FacebookId":"b"}]})"},
      {[this] {
         network.SendRequestToFriends(eTicketType::battery, {{{"b", eTicketType::uw2ticket}}}, {});
       },
       R"(sendTicketResponse {"GameId":"149","Data":[{"From":"b","To":"7","Type":"uw2ticket"}]})"},
      {[this] {
         network.AcknowledgeTicket({"a~battery", "broken"});
       },
       R"(sendTicketAck {"GameId":"149","Data":[{"From":"7","To":"a","Type":"battery"}]})"},
      {[this] { network.GetTolmarLeaderboard(eTolmarLeaderboardItemType::PlayerLevel); },
       R"(getData {"GameId":"149","ScoreType":"PlayerLevel","Ids":[{"FacebookId":"7"}]})"},
      {[this] { network.GetTicketsData(eTicketType::hlx1ticket); },
       R"(getTicketEx {"GameId":"149","FacebookId":"7","AcceptStatusType":[{"Type":"battery"},{"Type":"freerobot"},)"
       R"({"Type":"hlx1ticket"}]})"},
  };
  for (const auto& [call, heard] : cases) EXPECT_EQ(Heard(call), heard);
}

TEST_F(MyFaceBookTest, TellsNothingOfNobody) {
  SocialNetwork::Player() = {.firstName = "Robin"};
  LogIn();
  network.SubmitScore(eTolmarLeaderboardItemType::PlayerLevel, 12);
  RunFrames();
  const std::scoped_lock lock(s_mutex);
  EXPECT_EQ(s_heard, "");
}

TEST_F(MyFaceBookTest, ReadsWhatTheServerTells) {
  SocialNetwork::Player() = {.id = "7"};
  int count = 0;
  network.GetTicketCount(eTicketType::uw2ticket, [&count](int) { count = -100; });  // the next one takes its place
  network.GetTicketCount(eTicketType::undefined, [&count](int waiting) { count += waiting; });
  s_answers["getTicketCount"] = R"({"Status":3})";
  s_answers["submitUserInfoEx"] = R"({"Status":[{"FacebookId":"a","FirstName":"A","LastName":"B","PicUrl":""},null]})";
  LogIn();
  RunFramesUntil([&count] { return count == 3; });  // which needed the answer to the profile
  RunFrames();
  EXPECT_EQ(count, 3) << "it is answered once";
  const SocialCircle& circle = network.Circle();
  EXPECT_EQ(circle.lstFBPlayingFriendIds, std::vector<std::string>{"a"});

  const auto askForScores = [this] { network.GetTolmarLeaderboard(eTolmarLeaderboardItemType::PlayerLevel); };
  Take("getData", "no JSON", askForScores);
  EXPECT_FALSE(circle.isScoreFatched);
  Take("getData", R"({"Status":[{"FacebookId":"a","Score":40},null,{"FacebookId":"b","Score":"9"}]})", askForScores);
  std::string board;
  for (const auto& [rank, score] : circle.lstRankBasedScore)
    board += fmt::format("{}.{}={} ", rank, score.id, score.score);
  EXPECT_EQ(board, "1.a=40 3.b=9 4.7=0 ");

  const auto askForTickets = [this] { network.GetTicketsData(eTicketType::undefined); };
  const std::string people = R"("FromFirstName":"","FromLastName":"","FromPicUrl":"","To":"7","ToFirstName":"",)"
                             R"("ToLastName":"","ToPicUrl":"","Status":"PENDING","Type":)";
  const std::string tickets = R"({"Status":[{"From":"c",)" + people + R"("freerobot"},{"From":"d",)" + people +
                              R"("battery"},{"From":"e",)" + people + R"("tank"}]})";
  Take("getTicketEx", tickets.c_str(), askForTickets);
  ASSERT_EQ(circle.lstTickets.size(), 1u) << "those before the broken one, without the open invitation";
  EXPECT_EQ(circle.lstTickets[0].from.id, "d");
  EXPECT_FALSE(circle.isTicketsDataFatched);
  EXPECT_TRUE(circle.lstFacebookFriend.Has("c"));
}

TEST_F(MyFaceBookTest, AnswersEachLoginOnce) {
  std::string answers;
  const auto logIn = [&](int taps = 1) {
    for (int i = 0; i < taps; ++i) network.Login([&](bool hasSucceeded) { answers += hasSucceeded ? "yes " : "no "; });
    for (int i = 0; i < 8; ++i) World::Get().RunFrame(1.0 / 30);
    return std::exchange(answers, {});
  };
  EXPECT_EQ(logIn(2), "yes ");
  SocialNetwork::LogOut();  // the session has ended by itself
  EXPECT_EQ(logIn(), "yes ");
  EXPECT_EQ(network.MySelf().first_name, "Robin");
  network.Logout();
  EXPECT_EQ(network.MySelf().id, "");
  for (const auto result : {CANCELLED, FAILED}) {
    SocialNetwork::Logins().AnswerWith(result);
    EXPECT_EQ(logIn(), "no ");
    EXPECT_FALSE(MyFaceBook::IsSessionValid());
  }
}

TEST_F(MyFaceBookTest, CutsTitlesByLetters) {
  UpperGame::GetValueText = [](const std::string& key) {
    return key == "battery_request_text" ? ToUtf8(std::u32string(50, U'ё')) : "short";
  };
  const auto title = [this](eTicketType type) {
    network.SendRequestToFriends(type, {}, {});
    return SocialNetwork::FriendRequests().Requests().back().title;
  };
  EXPECT_EQ(FromUtf8(title(eTicketType::battery)).size(), 45u);
  EXPECT_EQ(title(eTicketType::freerobot), "short");
  EXPECT_EQ(title(eTicketType::fightPass), "");
}

TEST_F(MyFaceBookTest, ReportsEventsOnceTheNetworkRuns) {
  const auto& events = SocialNetwork::AppEvents().Requests();
  MyFaceBook::LogAchievedLevelEvent(3);
  EXPECT_TRUE(events.empty());
  RunFramesUntil([&events] { return events.size() >= 2; });  // those of the start
  MyFaceBook::LogInitiatedCheckoutEvent("pack", "Coins", 1, true, "", 0.99);
  EXPECT_EQ(events.back().valueToSum, 0.99f);
  EXPECT_EQ(std::get<int>(events.back().parameters[3].second), 1);
  EXPECT_EQ(std::get<std::string>(events.back().parameters[4].second), "USD");
}

TEST_F(MyFaceBookTest, MeetsFriendsAtTheMakersServer) {
  CRobotsInfo::Instance().LoadNow();  // scores wait for it
  s_address = "http://services.localhost";
  Preferences::Shared().DeleteKey(PlayerPrefData::Key_FACEBOOK_ID);
  Database database(DataFolder() / "services.db");
  const auto waitFor = [&database](const char* rows) {
    RunFramesUntil([&] { return database.Query(std::string("SELECT 1 FROM ") + rows).Next(); });
  };
  LogIn();
  waitFor("social_scores WHERE type = 'UpgradesInstalled'");  // he sends them all
  const SocialCircle& circle = network.Circle();
  RunFramesUntil([&circle] { return circle.isFBFriendFatched; });
  network.SubmitScore(eTolmarLeaderboardItemType::PlayerLevel, 12);
  waitFor("social_scores WHERE type = 'PlayerLevel' AND score = 12");
  network.GetTolmarLeaderboard(eTolmarLeaderboardItemType::PlayerLevel);
  RunFramesUntil([&circle] { return circle.isScoreFatched; });
  EXPECT_EQ(circle.lstIdBasedScore.at(network.MySelf().id).rank, 3);

  int asked = 0, given = 0;
  network.SendRequestToFriends(eTicketType::battery, {}, [&asked](int count) { asked = count; });
  waitFor("social_tickets");
  network.GetTicketCount(eTicketType::undefined, [&given](int count) { given = count; });
  RunFramesUntil([&given] { return given > 0; });
  EXPECT_EQ(given, asked) << "they send it at once";
}

}  // namespace

#include "game/backend/matches/lobby.h"
#include "game/backend/matches/session_events.h"
#include "game/backend/player/fn_user.h"
#include "game/backend/player/user_profile.h"
#include "tests/game/backend/backend_test.h"

using namespace Fenwright;
using Hub = Events::Sessions;

namespace {

class MatchesTest : public BackendTest {
 protected:
  MatchesTest() {
    Listen("reported", Hub::OnNewCompletedSessionSent);
    Listen("not reported", Hub::OnNewCompletedSessionFailed);
    m_token = Hub::OnNewCompletedSessionSent.Add(
        [this](const SharedSession& sent, const SharedUser&, const SessionResult& hisResult, bool, const std::string&) {
          session = sent;
          result = hisResult;
        });
  }
  ~MatchesTest() override { Hub::OnNewCompletedSessionSent.Remove(m_token); }

  static SharedUser Player(const char* name) { return std::make_shared<FNUser>("username", name); }
  SharedUser MakePlayer(const char* name) {
    Listen("created", Events::UserProfile::OnProfileCreated);
    After([&] { FNUser::Create("username", name, {}, "new"); });
    return Player(name);
  }

  SharedSession session;
  SessionResult result = SessionResult::TIE;

 private:
  uint64_t m_token;
};

constexpr const char* kError = R"({"status":"error","error":{"code":1,"code_str":"E_ODD","message":"why"}})";

TEST_F(MatchesTest, RequestsHaveTheFieldsThatTheBackendExpects) {
  const SharedUser rosa = Player("Rosa"), otto = Player("Otto");
  const auto match = std::make_shared<FNSession>("7", rosa);
  FNSession::Fields custom;
  custom["winner"] = "Rosa";
  custom["custom:group"] = "a";
  const struct {
    std::function<void()> call;
    std::string sent;
  } cases[] = {
      {[&] { FNSession::NewCompletedSession({.sender = rosa, .oppn = otto, .my_score = 12.5}, "t"); },
       "session/username/Rosa/new_completed oppn:mode=username&oppn:id=Otto&my_score=12.5&result=tie&oppn_score=null"},
      {[&] {
         FNSession::NewCompletedSession({.sender = rosa,
                                         .oppn = otto,
                                         .my_score = 300,
                                         .oppn_score = 8,
                                         .result = SessionResult::WIN,
                                         .league_id = "4",
                                         .is_reply = true,
                                         .custom_attribs = custom,
                                         .generate_notification = true},
                                        "t");
       },
       "session/username/Rosa/new_completed oppn:mode=username&oppn:id=Otto&my_score=300&result=win&oppn_score=8&"
       "send_notification=1&reply=1&league_id=4&custom:winner=Rosa&custom:group=a"},
      {[&] { FNSession::Create(rosa, {}, true, false, "", "t"); },
       "session/username/Rosa/new turn_based=1&has_rounds=1&auto_switch_turn=0"},
      {[&] { match->PostAction(rosa, {.action = "jab", .score = 3}, "t"); },
       "session/7/username/Rosa/action action=jab&score=3&switch_turn=0&send_notification=0"},
      {[&] { match->SwitchTurn(rosa, nullptr, "t"); }, "session/7/username/Rosa/switch_turn "},
      {[&] { match->ReplyChallenge(otto, 2.5, {}, true, "t"); },
       "session/challenge/7/username/Rosa/reply oppn:mode=username&oppn:id=Otto&score=2.5&send_notification=1"},
      {[&] {
         FNSession::BulkClose(rosa, {"1", "2"}, "t");
       },
       "session/username/Rosa/bulk_delete sessions=[\"1\",\"2\"]"},
      {[&] { rosa->FindRandomOpponents({.limit = 9}, "t"); },
       "lobby/username/Rosa/random?compare=level&delta=3&epsilon=5&limit=9&exclude_friends=0"},
      {[&] { rosa->FindOpponents(LobbyFilter::XP, 0.5, 10, 5, "t"); },
       "lobby/username/Rosa?compare=xp&delta=0.5&start=10&limit=5"},
  };
  Listen("failed", Hub::OnNewSessionFailed);
  Listen("failed", Hub::OnUserActionFailed);
  Listen("failed", Hub::OnSwitchTurnFailed);
  Listen("failed", Hub::OnChallengeReplyFailed);
  Listen("failed", Hub::OnBulkSessionsCloseFailed);
  Listen("failed", Events::Lobby::OnRandomOppnSearchFailed);
  Listen("failed", Events::Lobby::OnOppnSearchFailed);
  for (const auto& [call, sent] : cases) {
    Choose("*", kError);
    EXPECT_TRUE(After(call).ends_with("failed: 1 E_ODD why [t]") || heard.back().starts_with("not reported")) << sent;
    EXPECT_EQ(SentFields(), sent);
  }
}

TEST_F(MatchesTest, AReportIsAnsweredWithTheResultOrAsAFailure) {
  const SharedUser rosa = Player("Rosa"), otto = Player("Otto");
  const auto report = [&] { FNSession::NewCompletedSession({.sender = rosa, .oppn = otto}, "t"); };
  const std::string rest =
      R"("result":"loss","sess_id":"5","your_profile_scores":{"wins":3},"sess_scores":{"you":10.0,"oppn":8},
         "score":{"you":4.5},"custom":{"robot":"vantor"}})";
  Choose("session/*", R"({"status":"ok","states":{"you":"game_over","oppn":"game_over"},)" + rest);
  EXPECT_EQ(After(report), "reported: 0 [t]");
  EXPECT_EQ(result, SessionResult::LOSS);
  EXPECT_EQ(session->session_scores.Find(rosa)->score, 10);
  EXPECT_EQ(session->session_scores.Find(otto)->score, 8);
  EXPECT_EQ(session->round_scores.Find(otto)->result, SessionResult::WIN);
  EXPECT_EQ(*session->getRoundScoreForUser(*Player("Rosa"))->extra.Find("robot"), "vantor");
  EXPECT_EQ(*rosa->profile_scores.scores.Find("wins"), 3);

  rosa->profile_scores.scores.Clear();
  Choose("session/*", R"({"status":"ok",)" + rest);
  After(report, 2);
  EXPECT_EQ(heard, (std::vector<std::string>{"server: -20 Invalid JSON in output E_SERVER_ERROR [t]",
                                             "not reported: -20 E_SERVER_ERROR Invalid JSON in output [t]"}));
  EXPECT_TRUE(rosa->profile_scores.scores.IsEmpty());
}

TEST_F(MatchesTest, AFightCountsForBothPlayersAndOnlyOnce) {
  StartLeague();
  const SharedUser rosa = MakePlayer("Rosa"), otto = MakePlayer("Otto");
  FNSession::Completed fight{
      .sender = rosa, .oppn = otto, .my_score = 12, .oppn_score = 8, .result = SessionResult::WIN, .league_id = "4"};
  fight.custom_attribs["customData"] = "fight 1";
  for (int i = 0; i < 2; ++i) {
    EXPECT_EQ(After([&] { FNSession::NewCompletedSession(fight, "t"); }), "reported: 0 [t]");
    EXPECT_EQ(session->sess_id, "1");
    EXPECT_EQ(session->league_id, "4");
  }
  fight.custom_attribs["customData"] = "fight 2";
  fight.result = SessionResult::LOSS;
  After([&] { FNSession::NewCompletedSession(fight, "t"); });
  EXPECT_EQ(session->sess_id, "2");

  Listen("scores", Events::Scores::OnProfileScoresRetrieved);
  for (const SharedUser& player : {rosa, otto}) {
    After([&] { player->RefreshScores("t"); });
    const auto& scores = player->profile_scores.scores;
    EXPECT_EQ(*scores.Find("wins"), 1);
    EXPECT_EQ(*scores.Find("losses"), 1);
    EXPECT_EQ(*scores.Find("played"), 2);
  }
  fight.oppn = Player("Nobody");
  fight.custom_attribs["customData"] = "fight 3";
  EXPECT_EQ(After([&] { FNSession::NewCompletedSession(fight, "t"); }),
            "not reported: -50001 E_NO_OPPONENT There is no such opponent [t]");
}

TEST_F(MatchesTest, ReadsAMatchAsTheBackendTellsIt) {
  const SharedUser rosa = Player("Rosa");
  rosa->SetAttribute("deviceid", "d");
  FNSession match("7", rosa);
  const std::string times =
      R"("start_time":null,"end_time":"now","start_time_timestamp":12,"end_time_timestamp":null,"league_id":"")";
  const auto update = [&](const std::string& rest) {
    const JsonValue json = JsonValue::Parse("{" + times + "," + rest + "}");
    match.update(Reply(json, "session"));
  };
  update(R"("attribs":{"mode":"duel"},"users":[
      {"attribs":{"username":"Rosa"},"profile_scores":{},"state":"play"},
      {"attribs":{"username":"Otto"},"profile_scores":{},"state":null}],
    "session_scores":[{"user":{"username":"Rosa"},"score":5.0,"hp":2},{"user":{"username":"Stranger"}}],
    "round_scores":[{"user":{"attribs":{"username":"Otto"},"creator":true},"result":"Loss","xp":null}])");
  EXPECT_EQ(match.users.Size(), 2u);
  EXPECT_EQ(*match.users.Find(rosa), "play");
  const SharedUser otto = match.find_user_with_id(*Player("Otto"));
  EXPECT_EQ(*match.users.Find(otto), "unknown");
  EXPECT_EQ(match.session_scores.Size(), 1u);
  EXPECT_EQ(match.getSessScoreForUser(*rosa)->hp, 2);
  EXPECT_EQ(match.round_scores.Find(otto)->result, SessionResult::LOSS);
  EXPECT_EQ(match.current_initiator.lock(), otto);
  EXPECT_EQ(match.end_time, "now");
  EXPECT_EQ(match.start_time_timestamp, 12u);
  EXPECT_EQ(match.find_user_with_attribs({}), rosa) << "nothing rules him out";
  EXPECT_EQ(match.getStateForUser(*Player("Stranger")), nullptr);

  match.PassTurnTo(*Player("Otto"));
  EXPECT_EQ(*match.users.Find(rosa) + *match.users.Find(otto), "waitingplay");

  EXPECT_THROW(update(R"("attribs":{"mode":"other"},"users":[{"attribs":{}}])"), BadReply);
  EXPECT_EQ(*match.attribs.Find("mode"), "duel");
  update(R"("attribs":null,"users":[{"attribs":{"username":"Otto","country":"AT"},"profile_scores":{},"state":"left"}],
            "session_scores":null,"round_scores":null)");
  EXPECT_EQ(*match.users.Find(otto), "left");
  EXPECT_EQ(match.users.Size(), 2u);
}

TEST_F(MatchesTest, AMatchKeepsItsPlayersButNotItsOwner) {
  const SharedUser rosa = Player("Rosa");
  std::weak_ptr<FNUser> otto;
  {
    const SharedUser opponent = Player("Otto");
    otto = opponent;
    Choose("session/*", R"({"status":"ok","sess_id":"9","states":{"you":"a","oppn":"b"},"your_profile_scores":{},
        "sess_scores":{"you":{"xp":"12","hp":"3.5","score":"x"},"oppn":{"score":3.5}},"custom":{}})");
    Listen("challenged", Hub::OnNewChallengeSent);
    EXPECT_EQ(After([&] { FNSession::NewChallenge(rosa, opponent, 6, {}, false, "t"); }), "challenged: [t]");
  }
  const SharedSession match = *rosa->active_sessions.Find("9");
  EXPECT_EQ(match->getSessScoreForUser(*rosa)->xp, 12);
  EXPECT_EQ(match->getSessScoreForUser(*rosa)->hp, 0) << "no whole number";
  EXPECT_EQ(match->getSessScoreForUser(*otto.lock())->score, 3.5f);
  for (int i = 0; i < 3; ++i) World::Get().RunFrame(1.0 / 30);
  EXPECT_EQ(rosa.use_count(), 1);

  Listen("closed", Hub::OnBulkSessionsClosed);
  Choose("session/*",
         R"({"status":"ok","failed_requests":[{"sess_id":"8","error":{"code":1,"code_str":"E","message":""}}]})");
  EXPECT_EQ(After([&] { FNSession::BulkClose(rosa, {"9", "8", "9"}, "t"); }), "closed: [t]");
  EXPECT_TRUE(rosa->active_sessions.IsEmpty());
}

TEST_F(MatchesTest, FindsNineOpponentsNearHisLevel) {
  Listen("found", Events::Lobby::OnRandomOppnsFound);
  std::vector<SharedUser> found;
  const auto token = Events::Lobby::OnRandomOppnsFound.Add(
      [&](const std::vector<SharedUser>& opponents, const std::string&) { found = opponents; });
  const SharedUser rosa = MakePlayer("Rosa");
  const auto levels = [&](int searches) {
    std::set<int> levels;
    for (int i = 0; i < searches; ++i) {
      EXPECT_EQ(After([&] { rosa->FindRandomOpponents({.limit = 9}, "t"); }), "found: [t]");
      EXPECT_EQ(found.size(), 9u);
      for (const SharedUser& opponent : found) {
        EXPECT_NE(opponent->id, "Rosa");
        EXPECT_FALSE(opponent->attribs().Find("first_name")->empty());
        levels.insert(static_cast<int>(*opponent->profile_scores.scores.Find("level")));
      }
    }
    return levels;
  };
  const std::set<int> unknown = levels(4);
  EXPECT_GT(unknown.size(), 9u) << "who tells no level must not always meet the same";
  EXPECT_LE(*unknown.rbegin(), 20);

  Listen("scored", Events::Scores::OnProfileScoresUpdated);
  OrderedMap<std::string> level;
  level["level"] = "30";
  After([&] { rosa->profile_scores.UpdateScores(level, "t"); });
  const std::set<int> near = levels(2);
  EXPECT_GE(*near.begin(), 25);
  EXPECT_LE(*near.rbegin(), 35);
  Events::Lobby::OnRandomOppnsFound.Remove(token);
}

TEST_F(MatchesTest, ReadsOpponentsAndFriends) {
  std::vector<SharedUser> found;
  std::vector<FNFriend> friends;
  Listen("found", Events::Lobby::OnOppnsFound);
  const auto token = Events::Lobby::OnOppnsFound.Add([&](const auto& opponents, const auto& known, const auto&) {
    found = opponents;
    friends = known;
  });
  Choose("lobby/*", R"({"status":"ok","all":{"data":[
      {"Mode":"x","id":"Otto","mode":"username","profile_scores":{"wins":2},"Is_Bot":"TRUE","Level":"5"}]},
    "friends":{"data":[{"id":"Eva","status":"Unregistered","picture":{"data":{"url":"u"}},"country":"AT"}]}})");
  EXPECT_EQ(After([&] { Player("Rosa")->FindOpponents(LobbyFilter::RP, 1, 0, 10, "t"); }), "found: [t]");
  EXPECT_EQ(found[0]->id, "Otto");
  EXPECT_EQ(*found[0]->attribs().Find("Level"), "5");
  EXPECT_EQ(found[0]->attribs().Size(), 2u);
  EXPECT_TRUE(found[0]->is_bot.value_or(false));
  EXPECT_EQ(friends[0].mode, "username");
  EXPECT_EQ(friends[0].status, FNFriendStatus::UNREGISTERED);
  Events::Lobby::OnOppnsFound.Remove(token);
}

}  // namespace

/*
 * Plays fights between ann and bob and compares what the facade keeps with what it sends. The
 * fixture creates both accounts and leaves ann logged in. The tests then follow a defeat through
 * to its revenge, read the fields of a sent result, and look for opponents. The last one feeds the
 * polling with odd messages and lost replies.
 */
#include "tests/game/online/async_rivals_test.h"

using namespace QV_Async;

namespace {

using Lines = std::vector<std::string>;
using State = QV_AsyncMultiplayer::QV_Session_State;

class AsyncFights : public AsyncRivals {
 protected:
  AsyncFights() {
    Create("bob");
    facade.Logout();
    Create("ann");
  }
  /// What the game has sent of the prepared fight under that name, without the reply of the backend.
  std::string Sent(const std::string& name) {
    // The added "&" gives the last field an end. In "&custom:winner=ann&" the key is found at 0
    // and has 15 characters, the next "&" is at 18, and 18 - 0 - 15 leaves the three of "ann". A
    // field that wasn't sent gives "-", an empty one gives "".
    const std::string fields = "&" + SentFields() + "&", key = "&custom:" + name + "=";
    const size_t at = fields.find(key);
    if (at == fields.npos) return "-";
    return fields.substr(at + key.size(), fields.find('&', at + 1) - at - key.size());
  }
};

TEST_F(AsyncFights, WhoWasBeatenMayTakeRevengeOnce) {
  Fight("bob", nullptr, Result::Win, 90);
  EXPECT_EQ(Facade::CurrentPlayer->profileScores->wins, 1);

  Login("bob");
  EXPECT_EQ(Poll(), (Lines{"fights: [poll]", "first messages: ", "running: [qv_running_league]"}));
  // The pointer is held through the whole revenge, so the later checks see how this same session
  // changes.
  const std::shared_ptr<QV_Session> lost = Facade::CurrentPlayer->sessions->sessionList.at(0);
  EXPECT_TRUE(lost->CanTakeRevenge());
  EXPECT_EQ(lost->OppnInfo()->userName, "ann");

  // Without an answer nobody else becomes the opponent.
  Choose("profile/username/ann", "", 503);
  const auto lines = Told([&] { facade.TakeRevenge(lost, ""); }, "server error");
  EXPECT_EQ(lines.at(0), "not selected: -20[Server error: 503 Service Unavailable][1]");
  // Had the failed try still been waiting for ann's profile, this answer would also bring a
  // "selected" line.
  EXPECT_EQ(Told([&] { facade.GetProfile("ann", "t"); }, "profile"), Lines{"profile: [t]"});

  // The tag was left empty, so the events carry 1, which is also the id that ann later finds in
  // revengeSessionId.
  EXPECT_EQ(Told([&] { facade.TakeRevenge(lost, ""); }, "profile"), (Lines{"selected: [1]", "profile: [1]"}));
  EXPECT_EQ(facade.CurrentSession()->from->state, State::CanTakeRevenge);
  Report(Result::Win, 50);
  // The chance is used up by the report, not by choosing the opponent: until then the state was
  // still CanTakeRevenge.
  EXPECT_EQ(lost->from->state, State::RevengeTakenAgainst);
  EXPECT_FALSE(lost->CanTakeRevenge());

  Login("ann");
  Poll();
  const auto revenge = Facade::CurrentPlayer->sessions->sessionList.at(0);
  EXPECT_EQ(revenge->revengeSessionId, "1");
  EXPECT_TRUE(revenge->IsRevengeTaken());
}

TEST_F(AsyncFights, StatesAndWinnerGoWithTheResult) {
  const auto revenge = std::make_shared<QV_Session>();
  revenge->id = "17";
  revenge->to->state = State::CanTakeRevenge;
  const auto bob = std::make_shared<QV_User>();
  bob->userName = "bob";
  // Each text holds from_state, to_state, winner and revengeSessionId. Without a revenge only a
  // win of ann leaves bob state 1, and a tie names no winner. In a revenge both states are 3
  // whoever wins, and the id of the avenged session goes along.
  const struct {
    Result result;
    std::shared_ptr<QV_Session> revenge;
    std::string sent;
  } cases[] = {
      {Result::Win, nullptr, "2 1 ann -"},   {Result::Tie, nullptr, "2 2 - -"},    {Result::Loss, nullptr, "2 2 bob -"},
      {Result::Loss, revenge, "3 3 bob 17"}, {Result::Win, revenge, "3 3 ann 17"},
  };
  for (const auto& [result, avenged, sent] : cases) {
    facade.SelectOpponent(bob, avenged, nullptr, "t");
    facade.CurrentSession()->result = result;
    Choose("session/*", kRefused);
    Told([&] { facade.SendSession(nullptr, "t"); }, "");
    EXPECT_EQ(
        fmt::format("{} {} {} {}", Sent("from_state"), Sent("to_state"), Sent("winner"), Sent("revengeSessionId")),
        sent);
  }

  facade.CurrentSession()->result = Result::None;
  facade.SendSession(nullptr, "t");
  facade.SelectOpponent("ann", nullptr, "t");
  // This one line also shows that sending a session without a result told nothing. The calls
  // aren't wrapped in Told, because there is no answer to wait for.
  EXPECT_EQ(told, Lines{"not selected: 0[Opps Something Went Wrong!][t]"}) << "nobody fights himself";
  EXPECT_FALSE(Facade::IsBusy());
}

TEST_F(AsyncFights, OpponentsAreOfAboutThePlayersLevel) {
  Note("users", Facade::OnGetUsersSuccessEvent);
  Told([&] { facade.GetUsers(9, {}, "t"); }, "users");
  EXPECT_EQ(facade.UserList().size(), 9u);
  // An ok reply with an empty list is told as a success, yet it doesn't clear the users found
  // before.
  Choose("lobby/*", R"({"status":"ok","random":{"data":[]}})");
  Told([&] { facade.GetUsers(9, {}, "t"); }, "users");
  EXPECT_EQ(SentFields(), "lobby/username/ann/random?compare=level&delta=3&epsilon=5&limit=9&exclude_friends=0");
  EXPECT_EQ(facade.UserList().size(), 9u) << "those of the search before";
}

TEST_F(AsyncFights, OddMessagesAreSkipped) {
  Poll();
  // Each message lacks something or names a league the player doesn't have: the session has no
  // details, one league is just the number 5, the other is absent, and the friend request is
  // empty.
  Choose("notifications/*", R"({"status":"ok","notifications":{"count":4,"msgs":[{"msg":"new_completed_session"},
      {"event":{"type":"league_completed","event":{"league":5}}},{"event":{"type":"league_started","event":{}}},
      {"msg":"friend_request","custom":{}}]}})");
  EXPECT_EQ(Told([&] { facade.PollNotificationsOnce("once"); }, ""), Lines{});
  EXPECT_TRUE(Facade::CurrentPlayer->sessions->sessionList.empty());

  // After a lost poll the next one goes out.
  for (int i = 0; i < 2; ++i) {
    Choose("notifications/*", "", 503);
    EXPECT_EQ(Told([&] { facade.PollNotificationsOnce("once"); }, "server error").size(), 1u);
  }
  // The player leaves while one is on its way. If it seemed to go on, he would wait for it when he comes back.
  facade.PollNotificationsOnce("once");
  facade.StopPollingNotifications();
  RunFramesUntil([] { return !Facade::IsBusy(); });
  facade.PollNotificationsOnce("once");
  EXPECT_FALSE(Facade::IsBusy());
}

}  // namespace

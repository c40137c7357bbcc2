#include "engine/render/picture.h"
#include "game/online/qv_friend_requests.h"
#include "game/online/qv_friends.h"
#include "game/online/qv_player.h"
#include "game/online/qv_sessions.h"
#include "game/online/upper_online.h"
#include "tests/game/utils/plugins_and_services.h"

using namespace QV_Async;
using namespace Fenwright;
using State = QV_AsyncMultiplayer::QV_Session_State;
using Result = QV_AsyncMultiplayer::QV_Result_Type;
using FriendStatus = QV_AsyncMultiplayer::QV_Friend_Status;

namespace {

SharedUser Player(const std::string& name) {
  auto user = std::make_shared<FNUser>("username", name);
  user->SetAttribute("first_name", "Mr " + name);
  return user;
}

/// A fight that `creator` has won against `other`, as `owner` sees it.
FNHistoryRecord Won(const char* id, const SharedUser& owner, const SharedUser& creator, const SharedUser& other,
                    const char* sent) {
  const bool isOwn = owner == creator;
  FNHistoryRecord record{.owner = owner, .creator = creator, .oppn = isOwn ? other : creator};
  record.sess_id = id;
  record.result = isOwn ? "win" : "loss";
  record.my_score = isOwn ? 9 : 4;
  record.oppn_score = isOwn ? 4 : 9;
  (isOwn ? record.my_custom_data : record.oppn_custom_data) = JsonValue::Parse(sent);
  return record;
}

TEST(Fights, CanBeAvengedOnce) {
  const SharedUser ann = Player("ann"), bob = Player("bob");
  const FNHistoryRecord beaten = Won("1", ann, bob, ann, R"({"from_state":2,"to_state":"canTakeRevenge"})");
  QV_Sessions fights;
  EXPECT_FALSE(fights.RecentSessions());
  EXPECT_EQ(fights.AddSession(beaten, -1), 0);
  const auto lost = fights.GetSession("1");
  EXPECT_TRUE(lost->CanTakeRevenge());
  EXPECT_EQ(lost->from->score, 9);
  EXPECT_EQ(lost->winnerName, "Mr bob");
  EXPECT_EQ(lost->UserInfo()->userName, "ann");
  EXPECT_EQ(lost->UserInfo()->result, Result::Loss);
  EXPECT_TRUE(lost->OppnInfo()->bIsCreator);

  const char* revenge = R"({"from_state":"3","to_state":"3","revengeSessionId":"1"})";
  EXPECT_EQ(fights.AddSession(Won("2", ann, ann, bob, revenge), 0), 0);
  EXPECT_EQ(fights.AddSession(beaten, 0), 1) << "it is known, and brings back its old states";
  EXPECT_EQ(fights.RecentSessions()->size(), 2u);
  fights.CheckForRevengeTaken();
  EXPECT_EQ(lost->from->state, State::RevengeTakenAgainst);
  EXPECT_EQ(lost->to->state, State::RevengeTakenAgainst);
  EXPECT_TRUE(fights.GetSession("2")->IsRevengeTaken());
  EXPECT_FALSE(lost->IsRevengeTaken());
  EXPECT_EQ(fights.AddSession(FNHistoryRecord{.sess_id = "3"}, 99), 2) << "of players who couldn't be read";
  EXPECT_EQ(QV_Sessions::Create(fights.ToJson())->GetSession("1")->OppnInfo()->name, "Mr bob");
}

TEST(Fights, SurviveWhatRivalsSend) {
  const SharedUser ann = Player("ann"), bob = Player("bob");
  QV_Sessions fights;
  fights.AddSession(Won("1", ann, bob, ann,
                        R"({"user_profileScores":"{broken","user_gameData":5,"to_state":"angry","group":null,
                            "oppn_profileScores":{"level":7},"from_state":"77","user_customData":"hi"})"),
                    -1);
  const auto fight = fights.GetSession("1");
  EXPECT_FALSE(fight->from->profileScores);
  EXPECT_EQ(fight->to->profileScores->level, 7);
  EXPECT_EQ(fight->to->profileScores->name, "Mr ann");
  EXPECT_EQ(fight->from->state, State::None);
  EXPECT_EQ(fight->state(), State::None);
  EXPECT_EQ(fight->from->customData, "hi");
  EXPECT_EQ(fights.AddSession(Won("2", ann, ann, bob, "null"), -1), 1);
}

TEST(Fights, ComeBackFromTheBackend) {
  const SharedUser ann = Player("ann"), bob = Player("bob");
  QV_AsyncMultiplayer::CurrentPlayer = std::make_shared<QV_Player>();
  QV_AsyncMultiplayer::CurrentPlayer->userName = "ann";
  const auto session = std::make_shared<FNSession>("1", ann);
  session->attribs["leagueName"] = "duel";
  session->attribs["gameType"] = "1vs1";
  session->current_initiator = ann;
  session->round_scores[ann] = {.user = ann, .score = 3, .result = SessionResult::LOSS, .extra = {}};
  session->round_scores[ann].extra["revengeSessionId"] = "0";
  session->round_scores[bob] = {.user = bob, .score = 5, .result = SessionResult::WIN, .extra = {}};

  const auto fight = QV_Session::Create(session);
  EXPECT_EQ(fight->leagueName, "duel");
  EXPECT_EQ(fight->result, Result::Loss);
  EXPECT_EQ(fight->winnerName, "Mr bob");
  EXPECT_EQ(fight->revengeSessionId, "0");
  EXPECT_EQ(fight->UserInfo()->score, 3);
  EXPECT_EQ(fight->OppnInfo()->GetUser()->name, "Mr bob");
  session->round_scores[Player("eve")] = {};
  EXPECT_EQ(QV_Session::Create(session)->winner, "") << "nobody can tell who has fought whom";
  session->current_initiator.reset();
  EXPECT_EQ(QV_Session::Create(session)->from->userName, "");
  EXPECT_FALSE(QV_Session::Create(SharedSession()));
  QV_AsyncMultiplayer::CurrentPlayer.reset();
}

std::string s_asked;

TEST(Friends, ComePageByPage) {
  UpperOnline::GetFriendList = [](FriendStatus, int start, int limit, const std::string& tag) {
    s_asked += fmt::format("{}+{} {}; ", start, limit, tag);
  };
  QV_Friends friends;
  friends.userName = "ann";
  friends.UpdateFriendList(FriendStatus::Playing);
  for (int i = 0; i < 10; ++i) friends.AddFriend({.id = std::to_string(i), .user = Player("bob")});
  friends.UpdateFriendList(FriendStatus::None);
  friends.UpdateFriendList(FriendStatus::All);
  friends.StopAutoUpdate();
  friends.UpdateFriendList(FriendStatus::None);
  EXPECT_EQ(s_asked, "0+10 Playing|||ann; 10+10 Playing|||ann; 0+10 All|||ann; 0+10 None|||ann; ");

  FNFriend nameless;
  nameless.attrs["last_name"] = "Bolt";
  EXPECT_EQ(friends.AddFriend(nameless), 10);
  nameless.attrs["first_name"] = "Eve";
  EXPECT_EQ(friends.AddFriend(nameless), 11);
  EXPECT_EQ(friends.AddFriend(nameless), 11) << "known by her names, as she has no id";
  EXPECT_EQ(friends.friendList[10]->GetKey(), "_Bolt");
  EXPECT_EQ(friends.friendList[0]->name, "Mr bob");
  EXPECT_EQ(QV_Friends::Create(friends.ToJson())->count(), 12);
}

TEST(Friends, KeepTheirPictures) {
  QV_FriendRequests requests;
  requests.AddFriendRequest({.req_id = "1", .sender = Player("bob")});
  const auto face = Picture::Make(3, 2);
  requests.requestList[0]->SetPic(face);
  requests.AddFriendRequest({.req_id = "1", .sender = Player("bob")});
  EXPECT_EQ(requests.requestList[0]->GetPic(), face) << "a list that comes again tells of no pictures";

  QV_Friends friends;
  friends.AddFriend({.id = "eve", .user = Player("eve"), .picture = Picture::Make(128, 128)});
  EXPECT_FALSE(QV_WWWRequest::GetTexture("eve")) << "all would see her as a blank picture";
  EXPECT_EQ(QV_Friend().GetKey(), "") << "people without names share no picture";
}

TEST(Friends, AskUntilTheirTimeIsOver) {
  constexpr int64_t kNow = 1'000'000;
  QV_AsyncMultiplayer::currentTimeInSeconds = kNow;
  QV_FriendRequests requests;
  EXPECT_EQ(requests.AddFriendRequest({.req_id = "1"}), -1);
  EXPECT_EQ(requests.AddFriendRequest({.req_id = "1", .sender = Player("bob")}), 0);
  EXPECT_EQ(requests.AddFriendRequest({"2", Player("eve"), DateTime::FromUnixSeconds(kNow + 5)}), 1);
  EXPECT_EQ(requests.AddFriendRequest({"3", Player("joe"), DateTime::FromUnixSeconds(kNow - 5)}), 2);
  EXPECT_EQ(requests.AddFriendRequest({.req_id = "1", .sender = Player("bob")}), 0);
  EXPECT_EQ(requests.PendingReplies(), 3);
  QV_AsyncMultiplayer::currentTimeInSeconds = kNow + 6;
  const bool wereExpired[] = {false, false, true}, areExpired[] = {false, true, true};
  for (size_t i = 0; i < 3; ++i) {
    QV_FriendRequest& request = *requests.requestList[i];
    EXPECT_EQ(request.bExpired, wereExpired[i]) << i;
    request.Update();
    EXPECT_EQ(request.bExpired, areExpired[i]) << i;
  }
  EXPECT_EQ(QV_FriendRequest::Create(requests.requestList[0])->sender->id, "bob");
  requests.requestList[0]->userName.clear();
  EXPECT_FALSE(QV_FriendRequest::Create(requests.requestList[0]));
  requests.SetPendingReplies(-1);
  EXPECT_EQ(requests.PendingReplies(), 0);
}

}  // namespace

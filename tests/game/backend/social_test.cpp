#include "engine/render/picture.h"
#include "game/backend/player/fn_user.h"
#include "game/backend/player/user_profile.h"
#include "game/backend/social/activity_feed.h"
#include "game/backend/social/gifts.h"
#include "game/backend/social/social_graph.h"
#include "tests/game/backend/backend_test.h"

using namespace Fenwright;

namespace {

/// Keeps what an event brought last.
template <class T, class... Payload>
class Last {
 public:
  Last(HubEvent<Payload...>& event) : m_event(event) {
    m_token = event.Add([this](const Payload&... payload, const std::string&) {
      value = std::get<const T&>(std::tuple<const Payload&...>(payload...));
    });
  }
  ~Last() { m_event.Remove(m_token); }
  T value;

 private:
  HubEvent<Payload...>& m_event;
  uint64_t m_token;
};
template <class T>
Last(HubEvent<T>&) -> Last<T, T>;

class SocialTest : public BackendTest {
 protected:
  SocialTest() {
    Listen("created", Events::UserProfile::OnProfileCreated);
    Listen("friends", Events::Social::OnFriendListRetrieved);
    Listen("no friends", Events::Social::OnFriendListRetrievalFailed);
    Listen("asked", Events::Social::OnFriendRequestsSent);
    Listen("requests", Events::Social::OnFriendRequestsRetrieved);
    Listen("replied", Events::Social::OnFriendRequestReplied);
    Listen("not replied", Events::Social::OnFriendRequestReplyFailed);
    Listen("token", Events::Social::OnTokenUpdateSuccess);
    Listen("gifts", Events::Gifts::OnListGiftsSuccess);
    Listen("no gifts", Events::Gifts::OnListGiftsFailed);
    Listen("gift request", Events::Gifts::OnNewGiftRequestSuccess);
    Listen("gift reply", Events::Gifts::OnGiftReplySuccess);
    Listen("sent", Events::Gifts::OnSendGiftsSuccess);
    Listen("not sent", Events::Gifts::OnSendGiftsFailed);
    Listen("feed", Events::ActivityFeed::OnAppActivityFeedRetrieved);
    Listen("no feed", Events::ActivityFeed::OnAppActivityFeedFailed);
    Listen("posted", Events::ActivityFeed::OnActivityPostSucceeded);
  }
  const SharedUser rosa = std::make_shared<FNUser>("username", "Rosa");
  const SharedUser otto = std::make_shared<FNUser>("username", "Otto");
};

TEST_F(SocialTest, TwoPlayersBecomeFriends) {
  for (const char* name : {"Rosa", "Otto"}) After([&] { FNUser::Create("username", name, {}, "new"); });
  const auto nobody = std::make_shared<FNUser>("username", "Nobody");
  EXPECT_EQ(After([&] { rosa->SendFriendRequests({otto, nobody, rosa}, "t"); }), "asked: 1 [t]");

  Last requests(Events::Social::OnFriendRequestsRetrieved);
  After([&] { otto->ListFriendRequests("t"); });
  ASSERT_EQ(requests.value.size(), 1u);
  const FNFriendRequest request = requests.value[0];
  EXPECT_EQ(request.sender->mode + " " + request.sender->id, "username Rosa");
  EXPECT_GT(request.expiry.value(), DateTime::UtcNow());
  EXPECT_EQ(After([&] { otto->FriendRequestReply(request, true, "t"); }), "replied: [t]");
  EXPECT_EQ(After([&] { otto->FriendRequestReply(request, true, "t"); }),
            "not replied: -80001 E_NO_FRIEND_REQUEST This request is answered or has lapsed [t]");

  Last friends(Events::Social::OnFriendListRetrieved);
  After([&] { rosa->FetchFriends(SocialFilterMode::ALL, 0, 10, "t"); });
  ASSERT_EQ(friends.value.size(), 1u);
  EXPECT_EQ(friends.value[0].id, "Otto");
  EXPECT_EQ(friends.value[0].status, FNFriendStatus::REGISTERED);
}

TEST_F(SocialTest, ReadsFriendsOfAllKinds) {
  Choose("social/*", R"({"status":"ok","friends":[
      {"src":"fb","id":"1","status":"Unregistered","age":30,"picture":null,"profile_scores":{"wins":1.0}},
      {"status":"here","picture":{"data":{"url":"http://services.localhost/faults/status/500"}},"attribs":{"n":1},
       "profile_scores":{"wins":2}}]})");
  Last friends(Events::Social::OnFriendListRetrieved);
  After([&] { rosa->FetchFriends(SocialFilterMode::UNREGISTERED, 20, 10, "t"); });
  EXPECT_EQ(Sent(), "GET /v1/app/1042/social/graph/username/Rosa?secret_key=***&show=unregistered&start=20&limit=10");
  ASSERT_EQ(friends.value.size(), 2u);
  const FNFriend &first = friends.value[0], &second = friends.value[1];
  EXPECT_EQ(first.mode, "fb");
  EXPECT_EQ(first.status, FNFriendStatus::UNREGISTERED);
  EXPECT_EQ(*first.attrs.Find("age"), "30");
  EXPECT_EQ(first.user, nullptr);
  EXPECT_EQ(second.mode, "username");
  EXPECT_EQ(second.status, FNFriendStatus::REGISTERED);
  EXPECT_EQ(*second.user->profile_scores.scores.Find("wins"), 2);

  for (int i = 0; i < 30; ++i) World::Get().RunFrame(1.0 / 30);
  EXPECT_EQ(second.picture->Width(), 128) << "a failed download leaves it blank";
  Choose("social/*", R"({"status":"ok","friends":[{"id":"1"}]})");
  EXPECT_EQ(After([&] { rosa->FetchFriends(SocialFilterMode::ALL, 0, 10, "t"); }, 2),
            "no friends: -20 E_SERVER_ERROR Invalid JSON in output [t]");
}

TEST_F(SocialTest, SendsWhatTheBackendExpects) {
  FNGiftItem item;
  item.processed = true;
  item.attribs["count"] = 5;
  const FNGiftRequest request{.sender = otto, .request_id = "7", .items = {item}};
  const std::string items = R"([{"processed":true,"auto_process":false,"item":{"count":5}}])";
  JsonValue::Map extra;
  extra["score"] = 2.5;
  struct Case {
    std::function<void()> call;
    const char* reply;
    std::string event;
    std::string sent;
  };
  const Case cases[] = {
      {[&] { rosa->UpdateToken("abc", -1, "t"); }, "", "token: [t]", "social/graph/username/Rosa/token token=abc"},
      {[&] { rosa->UpdateToken("abc", 9, "t"); }, "", "token: [t]",
       "social/graph/username/Rosa/token token=abc&expires=9"},
      {[&] { rosa->SendFriendRequests({otto}, "t"); }, R"("found":1)", "asked: 1 [t]",
       R"(social/graph/username/Rosa/friend_requests friends=[{"mode":"username","id":"Otto"}])"},
      {[&] { rosa->FriendRequestReply({.req_id = "3", .sender = otto, .expiry = {}}, false, "t"); }, "", "replied: [t]",
       "social/graph/username/Rosa/friend_requests/reply req_id=3&friend:mode=username&friend:id=Otto&reply=deny"},
      {[&] { rosa->ListGiftRequests(0, 100, SortOrder::SORT_DESC, "t"); }, R"("requests":[])", "gifts: [t]",
       "gifts/username/Rosa/list?start=0&limit=100&sort=desc"},
      {[&] { rosa->SendGiftRequest({}, 86400, "t"); }, R"("request_id":"1")", "gift request: [t]",
       "gifts/username/Rosa/request/new expiry=86400"},
      {[&] { rosa->GiftRequestReply(request, {}, false, "t"); }, "", "gift reply: 0 [t]",
       "gifts/username/Rosa/request/reply request_id=7&resp=deny&items=" + items},
      {[&] { rosa->SendGifts({{item}}, {otto}, "t"); }, R"("gifts":[])", "sent: [t]",
       "gifts/username/Rosa/send items=" + items + R"(&to=[{"mode":"username","id":"Otto"}])"},
      {[&] { FNManager::PostActivity(rosa, {.activity_type = "Win", .extra_data = extra}, "t"); }, "", "posted: [t]",
       R"(activity/username/Rosa/post type=WIN&extra_data={"score":2.5}&scopes=all)"},
      {[&] {
         FNManager::PostActivity(rosa, {"Win", {{ActivityScope::APP, ActivityScope::FRIENDS}}}, "t");
       },
       "", "posted: [t]", "activity/username/Rosa/post type=WIN&scopes=app,friends"},
  };
  for (const auto& [call, reply, event, sent] : cases) {
    Choose("*", std::string(R"({"status":"ok")") + (*reply ? "," : "") + reply + "}");
    EXPECT_EQ(After(call), event);
    EXPECT_EQ(SentFields(), sent);
  }
  const auto nameless = std::make_shared<FNUser>("username", "");
  EXPECT_EQ(After([&] { rosa->SendGifts({{item}}, {nameless}, "t"); }),
            "not sent: -30 E_INVALID_REQUEST SendGiftsRequest: receiver user id should not be empty [t]");
}

TEST_F(SocialTest, ReadsGifts) {
  Last requests(Events::Gifts::OnListGiftsSuccess);
  Choose("gifts/*", R"({"status":"ok","requests":[{"id":"1","user":{"username":"Otto"},"expiry_time":{"timestamp":9},
      "extra":[{"processed":true,"count":5}]}]})");
  After([&] { rosa->ListGiftRequests(0, 100, SortOrder::SORT_ASC, "t"); });
  ASSERT_EQ(requests.value.size(), 1u);
  const FNGiftRequest& request = requests.value[0];
  EXPECT_EQ(*request.sender->attribs().Find("username"), "Otto");
  EXPECT_EQ(request.sender->id, "");
  EXPECT_EQ(request.expiry_timestamp, 9);
  EXPECT_TRUE(request.items.at(0).processed);
  EXPECT_EQ(request.items[0].attribs.Size(), 1u);

  Choose("gifts/*", R"({"status":"ok","requests":[{"id":"1","user":{},"expiry_time":{"timestamp":9.5},"extra":[]}]})");
  EXPECT_EQ(After([&] { rosa->ListGiftRequests(0, 100, SortOrder::SORT_ASC, "t"); }, 2),
            "no gifts: -20 E_SERVER_ERROR Invalid JSON in output [t]");
}

TEST_F(SocialTest, ReadsActivities) {
  Last records(Events::ActivityFeed::OnAppActivityFeedRetrieved);
  Choose("activity", R"({"status":"ok","activities":[{"activity_id":"1","activity_type":"WIN","source":null,
      "extra_data":null,"creator":{"is_bot":"yes","attribs":{}},"creation_time":"2020-01-02 03:04:05 +05:30"}]})");
  After([] { FNManager::FetchAppActivityFeed(0, 100, "t"); });
  ASSERT_EQ(records.value.size(), 1u);
  EXPECT_EQ(records.value[0].creator->is_bot, false);
  EXPECT_EQ(records.value[0].creation_time, DateTime(2020, 1, 1, 21, 34, 5));
  EXPECT_EQ(records.value[0].creation_ts, 1577914445u);

  Choose("activity", R"({"status":"ok","activities":[{"activity_id":"1","activity_type":"WIN","source":null,
      "extra_data":null,"creator":{"attribs":{}},"creation_time":"yesterday"}]})");
  EXPECT_EQ(After([] { FNManager::FetchAppActivityFeed(0, 100, "t"); }, 2),
            "no feed: -20 E_SERVER_ERROR Invalid JSON in output [t]");
}

}  // namespace

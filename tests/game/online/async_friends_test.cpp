/*
 * Follows requests between players from sending to reply, for friendship and for gifts. The friend
 * test uses the local backend's own answers and switches from ann to bob to accept. The gift test
 * prepares the pages itself, so that their length and ids are known. Both end a listing with a
 * lost page and check that it doesn't count as still running.
 */
#include "game/online/qv_friend_requests.h"
#include "game/online/qv_friends.h"
#include "game/online/qv_gift_requests.h"
#include "game/online/qv_player.h"
#include "tests/game/online/async_account_test.h"

using namespace QV_Async;

namespace {

using Lines = std::vector<std::string>;

class AsyncFriends : public AsyncAccount {};

// Only the name is set, which is enough for a friend request.
std::shared_ptr<QV_User> Named(const char* name) {
  auto user = std::make_shared<QV_User>();
  user->userName = name;
  return user;
}

TEST_F(AsyncFriends, WhoAcceptsARequestIsAFriend) {
  Note("asked", Facade::OnSendFriendRequestsSuccessEvent);
  Note("requests", Facade::OnGetPendingFriendRequestsSuccessEvent);
  Note("replied", Facade::OnReplyFriendRequestSuccessEvent);
  Note("friends", Facade::OnGetFriendListSuccessEvent);
  Create("bob");
  facade.Logout();
  Create("ann");
  // Ann's own name is dropped from the request. "nobody" has no account here, but is still named
  // in the event beside bob.
  EXPECT_EQ(Told(
                [&] {
                  facade.SendFriendRequests({Named("bob"), Named("ann"), Named("nobody")}, "");
                },
                "asked"),
            Lines{"asked: 1[bob;nobody;]"});
  facade.Logout();

  Told([&] { facade.Login("bob", Facade::QV_Login_Type::UserName, "t"); }, "in");
  Told([&] { facade.GetPendingFriendRequests("t"); }, "requests");
  // The list and the request are held by pointer, so the checks after the reply look at the same
  // objects that the facade has changed.
  const auto requests = Facade::CurrentPlayer->friendRequests;
  ASSERT_EQ(requests->PendingReplies(), 1);
  const auto request = requests->requestList[0];
  EXPECT_EQ(request->userName, "ann");
  Told([&] { facade.ReplyFriendRequest(request, true, ""); }, "replied");
  EXPECT_TRUE(request->bAccepted && requests->PendingReplies() == 0);
  const auto friends = Facade::CurrentPlayer->friends;
  // The tag told is made of the status asked for and the name of the player, joined by "|||".
  EXPECT_EQ(Told([&] { friends->UpdateFriendList(Facade::QV_Friend_Status::Playing); }, "friends"),
            Lines{"friends: [Playing|||bob]"});
  EXPECT_EQ(friends->friendList.at(0)->userName, "ann");
  EXPECT_FALSE(friends->IsAutoUpdating());

  Choose("social/*", "", 500);
  Told([&] { friends->UpdateFriendList(Facade::QV_Friend_Status::Playing); }, "server error");
  EXPECT_FALSE(friends->IsAutoUpdating()) << "after a lost page the next look begins anew";
}

// Three pages of 20, 20 and 5 rows are asked for with one call. A full page leads to the next one,
// and the short third page ends the listing.
TEST_F(AsyncFriends, GiftRequestsComePageByPage) {
  Create("ann");
  QV_ServerLayer::Instance().IsGiftingEnabled = true;
  Note("gifts", Facade::OnGetPendingGiftRequestsSuccessEvent);
  Note("replied", Facade::OnReplyGiftRequestSuccessEvent);
  const auto list = Facade::CurrentPlayer->giftRequests;
  int id = 1;
  // The id runs on from page to page, so the rows have 1 to 45. Row 7 comes from ann herself,
  // which is why 44 requests are counted in the end.
  const auto choosePage = [&](int count) {
    std::string rows;
    for (int i = 0; i < count; ++i, ++id) {
      rows += fmt::format(R"({}{{"id":"{}","user":{{"username":"{}"}},"expiry_time":{{"timestamp":9999999999}},)"
                          R"("extra":[{{"gem":"1"}}]}})",
                          i ? "," : "", id, id == 7 ? "ann" : "bob");
    }
    Choose("gifts/*", R"({"status":"ok","requests":[)" + rows + "]}");
  };
  // The replies are used up in the order in which they are prepared, one for each request, so they
  // must stand ready before the listing starts.
  for (int count : {20, 20, 5}) choosePage(count);
  EXPECT_EQ(Told([&] { list->StartPoolingRequests(); }, "gifts"), Lines(3, "gifts: [20|||ann]"));
  // The last request starts at 40, after two pages of 20.
  EXPECT_EQ(SentFields(), "gifts/username/ann/list?start=40&limit=20&sort=asc");
  EXPECT_FALSE(list->IsAutoPooling());
  EXPECT_EQ(list->count(), 44) << "his own isn't one";

  // A lost page ends it, so that it can begin anew.
  Choose("gifts/*", "", 500);
  Told([&] { list->StartPoolingRequests(); }, "server error");
  EXPECT_FALSE(list->IsAutoPooling());

  Choose("gifts/*", R"({"status":"ok"})");
  // Index 1 is the request with id 2. Its id is told as the tag, since the tag given is empty.
  const auto request = list->requestList[1];
  EXPECT_EQ(Told([&] { facade.ReplyGiftRequest(request, true, ""); }, "replied"), Lines{"replied: [2]"});
  EXPECT_TRUE(request->bAccepted && request->bReplied);
  // One of the 44 has been answered now. It is marked as replied, so 43 still wait.
  EXPECT_EQ(list->PendingReplies(), 43);

  Note("asked", Facade::OnSendGiftRequestsSuccessEvent);
  Choose("gifts/*", R"({"status":"ok","request_id":"9"})");
  // The two numbers go to different places: 60 is the expiry of the request, 7 that of the gift
  // inside it.
  Told([&] { facade.SendGiftRequests(std::make_shared<QV_GiftData>(7), 60, "t"); }, "asked");
  EXPECT_EQ(SentFields(), R"(gifts/username/ann/request/new expiry=60&)"
                          R"(items=[{"processed":false,"auto_process":false,"item":{"expiry":"7"}}])");
}

}  // namespace

#include "game/online/qv_clan.h"
#include "game/online/qv_gift_requests.h"
#include "game/online/upper_online.h"
#include "tests/game/utils/plugins_and_services.h"

using namespace QV_Async;
using namespace Fenwright;

namespace {

constexpr int64_t kNow = 1'000'000;

FNGiftRequest Sent(const std::string& id, const JsonValue& expiry, int64_t requestEnds = 0) {
  auto bob = std::make_shared<FNUser>("username", "bob");
  bob->SetAttribute("first_name", "Bob");
  FNGiftRequest request{.sender = bob, .request_id = id, .expiry_timestamp = requestEnds, .items = {}};
  if (!expiry.IsNull()) {
    request.items.emplace_back();
    request.items[0].attribs["expiry"] = expiry;
  }
  return request;
}

class OnlineGifts : public testing::Test {
 protected:
  OnlineGifts() { QV_AsyncMultiplayer::currentTimeInSeconds = kNow; }
};

TEST_F(OnlineGifts, AreClaimedOnceAndInTime) {
  QV_Gifts gifts;
  EXPECT_FALSE(gifts.ClaimGift(nullptr));
  EXPECT_EQ(gifts.AddGift({.request_id = "1"}), -1);
  const struct {
    JsonValue expiry;
    bool isExpired;
    double left;
  } cases[] = {{"1000005", false, 5}, {kNow - 5, true, 0}, {1000005.4, false, 5}, {"soon", false, 0}, {{}, false, 0}};
  for (const auto& c : cases) {
    const int at = gifts.AddGift(Sent(std::to_string(gifts.count()), c.expiry));
    EXPECT_EQ(gifts.GetGift(at)->bExpired, c.isExpired) << at;
    EXPECT_EQ(gifts.GetGift(at)->timeRemaining, c.left) << at;
  }
  EXPECT_EQ(gifts.UnClaimedGifts(), 5);
  EXPECT_EQ(gifts.AddGift(Sent("2", kNow - 1)), 2);
  EXPECT_EQ(gifts.UnClaimedGifts(), 4) << "its time ran out";

  EXPECT_FALSE(gifts.ClaimGift(gifts.GetGift(1)));
  const auto endless = gifts.GetGift(3);
  EXPECT_EQ(gifts.ClaimGift(endless), endless->giftData);
  EXPECT_FALSE(gifts.ClaimGift(endless));
  EXPECT_EQ(gifts.UnClaimedGifts(), 3);
  for (int i = 0; i < 3; ++i) gifts.Update(2);
  EXPECT_TRUE(gifts.GetGift(0)->bExpired);
  EXPECT_FALSE(gifts.GetGift(4)->bExpired);
  EXPECT_EQ(GiftCountdownText(90061), "01 D:01 H:01 M:01 S");
  EXPECT_EQ(GiftCountdownText(-1), "");
  EXPECT_EQ(QV_Gifts::Create(gifts.ToJson())->ToJson(), gifts.ToJson());
}

std::string s_asked;

TEST_F(OnlineGifts, AreAskedForPageByPage) {
  UpperOnline::GetPendingGiftRequests = [](int start, int limit, const std::string& tag) {
    s_asked += fmt::format("{}+{} {}; ", start, limit, tag);
  };
  QV_GiftRequests requests;
  requests.userName = "ann";
  requests.StartPoolingRequests();
  EXPECT_EQ(s_asked, "") << "gifts are switched off";
  QV_ServerLayer::Instance().IsGiftingEnabled = true;
  requests.StartPoolingRequests();
  requests.StartPoolingRequests();
  requests.PoolNextRequests();
  requests.StopPoolingRequests();
  requests.PoolNextRequests();
  QV_ServerLayer::Instance().IsGiftingEnabled = false;
  EXPECT_EQ(s_asked, "0+20 20|||ann; 20+20 20|||ann; ");

  requests.AddGiftRequest(Sent("1", "0", kNow + 5));
  requests.AddGiftRequest(Sent("2", "0", kNow - 5));
  requests.AddGiftRequest(Sent("2", "0", std::numeric_limits<int64_t>::min()));  // the sender may choose any time
  requests.AddGiftRequest(Sent("1", "0", kNow + 5));
  EXPECT_EQ(requests.PendingReplies(), 2);
  EXPECT_TRUE(requests.requestList[1]->bExpired);
  requests.Update(4);
  EXPECT_FALSE(requests.requestList[0]->bExpired);
  requests.Update(2);
  EXPECT_TRUE(requests.requestList[0]->bExpired);
  const auto answer = QV_GiftRequest::Create(requests.GetGiftRequest(Sent("1", {})));
  EXPECT_EQ(answer->sender->id, "bob");
  EXPECT_TRUE(answer->items.at(0).attribs.Has("expiry"));
  EXPECT_FALSE(QV_GiftRequests::Create("{}"));
}

TEST(OnlineClans, ReadWhatTheBackendTells) {
  const std::string id = "00112233445566778899aabbccddeeff";
  const auto told = std::make_shared<Groups::FNClan>(id);
  told->name = " \"Iron\" Fists ";
  told->membership = "\"INVITE\"";
  told->min_member_count = 2;
  told->attributes["latitude"] = 12.345678912;
  told->attributes["shortName"] = 7;
  const auto clan = QV_Clan::Create(told);
  EXPECT_EQ(clan->name, "Iron Fists");
  EXPECT_EQ(clan->privacy, QV_Clan::ClanPrivacy::Invite);
  EXPECT_EQ(clan->shortName, "7");
  EXPECT_EQ(clan->latitude, 12.345678912f);
  EXPECT_FALSE(clan->profileScores);
  told->name = "";
  told->membership = "secret";
  told->scores["wins"] = -3.7;
  told->scores["x10"] = 12.9;
  clan->CopyFrom(told);
  EXPECT_TRUE(clan->IsValid());
  EXPECT_EQ(clan->profileScores->wins, -3);
  EXPECT_EQ(clan->profileScores->x10, 12.9);
  EXPECT_EQ(QV_Clan::Create(clan)->id, id);
  EXPECT_FALSE(QV_Clan::Create("1", "", QV_Clan::ClanPrivacy::Open));

  const auto bob = std::make_shared<FNUser>("username", "bob");
  clan->AddMember(bob);
  clan->AddMember(bob);
  clan->CopyMembersFrom({});
  EXPECT_EQ(clan->memberCount, 1);

  clan->requests = std::make_shared<QV_ClanJoinRequests>();
  EXPECT_EQ(clan->requests->AddRequest({.request_id = id, .user = bob, .expiry = {}}), 0);
  EXPECT_EQ(clan->requests->AddRequest({.request_id = id, .user = nullptr, .expiry = {}}), -1);
  EXPECT_EQ(QV_ClanJoinRequest::Create(clan->requests->requestList[0])->user->id, "bob");
  EXPECT_EQ(QV_Clan::Create(clan->ToJson())->ToJson(), clan->ToJson());
}

}  // namespace

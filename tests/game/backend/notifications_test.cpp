#include "game/backend/notifications/notifications.h"

#include "engine/core/clock.h"
#include "game/backend/matches/session_events.h"
#include "game/backend/player/fn_user.h"
#include "tests/game/backend/backend_test.h"

using namespace Fenwright;
using Hub = Events::Notifications;
using enum FNMsgType;

namespace {

class BackendMessagesTest : public BackendTest {
 protected:
  BackendMessagesTest() {
    Listen("messages", Hub::OnNotificationMsgsReceived);
    Listen("no messages", Hub::OnNotificationReqFailed);
    World::Get().RunFrame(1.0 / 30);  // the manager starts
    m_token = Hub::OnNotificationMsgsReceived.Add(
        [this](const NotificationMessages& read, const std::string&) { messages = read; });
  }
  ~BackendMessagesTest() override { Hub::OnNotificationMsgsReceived.Remove(m_token); }

  /// What comes of these messages, which are separated by commas.
  void Poll(const std::string& msgs) {
    Choose("notifications/*", R"({"status":"ok","notifications":{"count":9,"msgs":[)" + msgs + "]}}");
    EXPECT_EQ(After([&] { FNManager::StartNotificationLoop(rosa, true, "t"); }), "messages: [t]");
  }

  const SharedUser rosa = std::make_shared<FNUser>("username", "Rosa");
  NotificationMessages messages;

 private:
  uint64_t m_token;
};

constexpr const char* kFrom = R"("from":{"mode":"username","id":"Otto","country":"AT","profile_scores":{"wins":2}})";

TEST_F(BackendMessagesTest, AnOpponentLearnsOfAFightOnce) {
  StartLeague();
  Listen("created", Events::UserProfile::OnProfileCreated);
  Listen("reported", Events::Sessions::OnNewCompletedSessionSent);
  for (const char* name : {"Rosa", "Otto"}) After([&] { FNUser::Create("username", name, {}, "new"); });
  FNSession::Completed fight{.sender = std::make_shared<FNUser>("username", "Otto"),
                             .oppn = rosa,
                             .my_score = 12.5,
                             .oppn_score = 8,
                             .result = SessionResult::WIN,
                             .league_id = "4",
                             .generate_notification = true};
  fight.custom_attribs["to_state"] = "1";
  After([&] { FNSession::NewCompletedSession(fight, "t"); });

  EXPECT_EQ(After([&] { FNManager::StartNotificationLoop(rosa, true, "t"); }), "messages: [t]");
  ASSERT_EQ(messages.size(), 1u);
  EXPECT_EQ(messages[0]->type, MSG_TYPE_NEW_COMPLETED_SESSION);
  const auto& record = std::get<FNHistoryRecord>(messages[0]->data);
  EXPECT_EQ(record.result, "loss");
  EXPECT_EQ(record.my_score, 8);
  EXPECT_EQ(record.oppn_score, 12.5);
  EXPECT_EQ(record.league_id, "4");
  EXPECT_EQ(*record.creator->attribs().Find("username"), "Otto");
  EXPECT_EQ(*record.creator->profile_scores.scores.Find("wins"), 1);
  EXPECT_EQ(*record.oppn_custom_data["to_state"].AsText(), "1");
  EXPECT_GT(record.end_time_timestamp, 0u);

  After([&] { FNManager::StartNotificationLoop(rosa, true, "t"); });
  EXPECT_TRUE(messages.empty());
}

TEST_F(BackendMessagesTest, KnowsAllKindsOfMessages) {
  const auto custom = [](const std::string& rest) { return fmt::format(R"("custom":{{{},{}}})", kFrom, rest); };
  const auto event = [](const char* type, const char* inner) {
    return fmt::format(R"("event":{{"type":"{}","event":{}}})", type, inner);
  };
  const std::string group =
      R"("id":"00112233-4455-6677-8899-AABBCCDDEEFF","name":"Iron","description":"","image_url":"","membership":"open",
         "attributes":{},"member_count":1)";
  const std::string clan = R"("clan":{)" + group + R"(,"admin_count":1,"min_member_count":1,"max_member_count":9})";
  const std::string invite =
      R"("invite":{"id":"00112233445566778899aabbccddeeff","sent_time":"2026-01-02 03:04:05 +00:00"})";
  const std::string closed = R"({"sessid":"5","time":7,"time_str":null,"by_user":{"username":"Otto"}})";
  const struct {
    std::string message;
    FNMsgType type;
    size_t dataKind;
    std::string attributes = {};
  } cases[] = {
      {R"("msg":"NEW_challenge",)" +
           custom(R"("sess_scores":{"you":3.7,"oppn":-2.5},"timestamp":5,"states":{"you":"a","oppn":"b"},"score":2)"),
       MSG_TYPE_NEW_CHALLENGE, 1,
       R"({"sess_scores":{"you":3,"oppn":-2},"timestamp":5,"states":{"you":"a","oppn":"b"},"score":2.0})"},
      {R"("msg":"challenge_reply",)" + custom(R"("result":"win","timestamp":5)"), MSG_TYPE_CHALLENGE_REPLY, 1,
       R"({"result":"win","timestamp":5000})"},
      {R"("msg":"new_challenge")", MSG_TYPE_NEW_CHALLENGE, 0},
      {R"("msg":"session_closed","event":)" + closed + R"(,"custom":{"note":"x"})", MSG_TYPE_SESSION_CLOSED, 1,
       R"({"sessid":"5","time":7,"time_str":null,"note":"x"})"},
      {event("Session_closed", closed.c_str()), MSG_TYPE_SESSION_CLOSED, 1,
       R"({"sessid":"5","time":7,"time_str":null})"},
      {R"("msg":"session_left","custom":{"sessid":"5","user":{"mode":"username","id":"Otto"}})",
       MSG_TYPE_USER_LEFT_SESSION, 0, R"({"sessid":"5"})"},
      {R"("msg":"user_action",)" + custom(R"("action":{"action":"jab"})"), MSG_TYPE_USER_ACTION, 0,
       R"({"action":{"action":"jab"}})"},
      {event("timer", R"({"timer_id":"1","status":"Cancelled","at_time":9,"timer_type":"one"})"),
       MSG_TYPE_TIMER_CANCELLED, 0, R"({"timer_id":"1","status":"Cancelled","timestamp":9,"timer_type":"one"})"},
      {event("achievements_completed",
             R"({"timestamp":1,"goals":[{"achievement_id":"a","description":"","reward":null,
                 "requirements":{"operator":"","field":"","value":""}}]})"),
       MSG_TYPE_ACHIEVEMENT_COMPLETED, 0},
      {event("league_started", R"({"league":{"league_id":"4","name":"","description":"","start_time_timestamp":1}})"),
       MSG_TYPE_LEAGUE_STARTED, 7,
       R"({"league":{"league_id":"4","name":"","description":"","start_time_timestamp":1}})"},
      {event("gift_requested", R"({"from":{"mode":"username","id":"Otto","attribs":{}},"req_id":"3",
                                   "extra":[{"kind":"gold"}],"expiry_time":{"timestamp":8}})"),
       MSG_TYPE_GIFT_REQUEST_RECEIVED, 8},
      {R"("msg":"friend_request","custom":{"req_id":"3","from":{"username":"Otto"}})", MSG_TYPE_FRIEND_REQUEST, 3},
      {R"("msg":"clan_invite","custom":{)" + invite + "," + clan + "}", MSG_TYPE_GROUP_INVITE, 4},
      {R"("msg":"team_invite","custom":{)" + invite + "}", MSG_TYPE_GROUP_INVITE, 4},
      {R"("msg":"clan_membership_accepted","custom":{)" + clan + "}", MSG_TYPE_GROUP_MEMB_REQ_ACCEPTED, 5},
      {R"("msg":"faction_membership_rejected","custom":{"faction":{)" + group + R"(,"geo_auto_allocate":1}})",
       MSG_TYPE_GROUP_MEMB_REQ_REJECTED, 6},
      {R"("msg":"something new","custom":{"a":1})", MSG_TYPE_NONE, 0, R"({"a":1})"},
  };
  std::string all;
  for (const auto& kind : cases) all += (all.empty() ? "{" : ",{") + kind.message + "}";
  Poll(all);
  ASSERT_EQ(messages.size(), std::size(cases));
  for (size_t i = 0; i < messages.size(); ++i) {
    EXPECT_EQ(messages[i]->type, cases[i].type) << cases[i].message;
    EXPECT_EQ(messages[i]->data.index(), cases[i].dataKind) << cases[i].message;
    const std::string expected = cases[i].attributes.empty() ? "{}" : cases[i].attributes;
    EXPECT_EQ(JsonValue(messages[i]->custom_attrs).ToJson(), expected) << cases[i].message;
    EXPECT_EQ(messages[i]->receiver, rosa);
  }
}

TEST_F(BackendMessagesTest, ABrokenMessageDoesNotHoldUpTheOthers) {
  FNManager::User = rosa;
  const auto match = std::make_shared<FNSession>("5", rosa);
  const auto otto = std::make_shared<FNUser>("username", "Otto");
  match->Enter(rosa, "play");
  match->Enter(otto, "waiting");
  rosa->active_sessions["5"] = match;
  Poll(R"({"msg":"user_action","custom":{"sessid":"5","action":{"action":"jab","params":{"extra":{"custom":{"a":1}}}},
                                         "next_turn":{"attribs":{"username":"Otto"}}}},
          {"msg":"new_challenge","custom":{"from":{"id":"Otto"},"sessid":"5"}},
          {"msg":"new_challenge","custom":{)" +
       std::string(kFrom) + R"(,"sessid":"6","states":{"you":"play","oppn":"waiting"},"score":4.5,
                     "sess_scores":{"you":1.0,"oppn":2.0},"gameType":"duel"}})");
  EXPECT_EQ(messages.size(), 3u);
  EXPECT_EQ(*messages[0]->custom_attrs["action_str"].AsText(), "jab");
  EXPECT_EQ(*match->users.Find(rosa) + *match->users.Find(otto), "waitingplay");
  const SharedSession* challenge = rosa->active_sessions.Find("6");
  ASSERT_TRUE(challenge);
  EXPECT_EQ(*(*challenge)->users.Find(rosa), "play");
  EXPECT_EQ((*challenge)->getSessScoreForUser(*otto)->score, 2);
  EXPECT_EQ((*challenge)->getRoundScoreForUser(*otto)->score, 4.5f);
  EXPECT_EQ(*(*challenge)->getRoundScoreForUser(*otto)->extra.Find("gameType"), "duel");

  Poll(R"({"msg":"session_closed","event":{"sessid":"5","time":7,"time_str":"now"}})");
  EXPECT_EQ(*match->users.Find(rosa), "game_over");
  EXPECT_EQ(match->end_time_timestamp, 7u);
}

TEST_F(BackendMessagesTest, PollsAtOnceAndThenInIntervals) {
  manager->notification_poll_interval = 120;
  Listen("no profile", Hub::OnNotificationReqFailed);
  FNManager::StartNotificationLoop(rosa, false, "loop");
  FNManager::StartNotificationLoop(rosa, true, "once");
  const double start = Time::Game();
  while (Time::Game() < start + 250) World::Get().RunFrame(0.25);
  FNManager::StopNotificationLoop();
  while (Time::Game() < start + 500) World::Get().RunFrame(0.25);
  for (int i = 0; i < 100; ++i) {
    World::Get().RunFrame(0.01);
    std::this_thread::sleep_for(std::chrono::milliseconds(2));
  }
  EXPECT_EQ(std::ranges::count_if(heard, [](const auto& line) { return line.ends_with("[loop]"); }), 2 * 3);
  EXPECT_EQ(std::ranges::count_if(heard, [](const auto& line) { return line.ends_with("[once]"); }), 2 * 1);
}

TEST_F(BackendMessagesTest, RegistersDevicesAndPosts) {
  Listen("registered", Hub::OnDeviceRegistrationSucceeded);
  Listen("unregistered", Hub::OnDeviceUnregistrationSucceeded);
  Listen("posted", Hub::OnPostNotificationSuccess);
  Notification notification{.msg = "Hello", .badge = "1"};
  notification.custom_data["a"] = "b";
  const struct {
    std::function<void()> call;
    std::string event, sent;
  } cases[] = {
      {[&] { FNManager::RegisterDeviceForPushNotifications(rosa, "token", "t"); }, "registered: [t]",
       "notifications/push/username/Rosa/register os=android&device_id=token"},
      {[&] { FNManager::UnregisterDeviceFromPushNotifications(rosa, "t"); }, "unregistered: [t]",
       "notifications/push/username/Rosa/unregister os=android"},
      {[&] { FNManager::PostNotification("username", "Rosa", notification, "t"); }, "posted: [t]",
       "notifications/username/Rosa/post msg=Hello&badge=1&push=0&custom:a=b"},
  };
  for (const auto& [call, event, sent] : cases) {
    Choose("*", R"({"status":"ok"})");
    EXPECT_EQ(After(call), event);
    EXPECT_EQ(SentFields(), sent);
  }
}

}  // namespace

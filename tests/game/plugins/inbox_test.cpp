/*
 * Checks the inbox: gifts from the service, gifts that the game pushes itself, their encrypted
 * files on the device, and the flags shared through the cloud. Most tests store a file or set the
 * service's answer, refresh the inbox and compare the names of its gifts as one string. Some then
 * collect gifts or fill the disk and refresh again, to see what has been kept. The last part
 * replaces the cloud plugin by one that records what would be sent.
 */
#include "game/plugins/inbox/inbox.h"

#include <httplib.h>

#include "engine/net/network.h"
#include "game/plugins/plugins_cloud_pref.h"
#include "game/plugins/plugins_manager.h"
#include "game/utils/crypto_util.h"
#include "game/utils/project_manager.h"
#include "game/utils/qv_player_pref.h"
#include "game/utils/util.h"
#include "services/service.h"
#include "tests/engine/storage/full_disk.h"
#include "tests/game/plugins/plugin_test.h"

namespace {

using namespace QVPlugins::InboxSystem;

/// What the test's own inbox service answers, and what it was asked.
std::string s_answer;
std::string s_request;
const Service s_service([](const ServiceHost& host) {
  host.http.Post("/test/inbox", [](const httplib::Request& request, httplib::Response& response) {
    s_request = request.body;
    // Encrypted like the real answers, as the game decrypts whatever it gets.
    response.set_content(*CryptoUtil::EncryptData(s_answer), "text/plain");
  });
});

std::string NamesOf(const Inbox::Rewards& rewards) {
  // No list and an empty list are different results: the empty one gives an empty string.
  if (!rewards) return "no list";
  std::string names;
  for (const auto& reward : *rewards) names += reward->RewardName() + " ";
  return names;
}

std::shared_ptr<Reward> Gift(const char* name) {
  auto gift = std::make_shared<Reward>();
  gift->SetRewardName(name);
  return gift;
}

class InboxTest : public PluginTest {
 protected:
  static constexpr const char* kServerFile = "InboxSystem/ServerInboxResponse.qv";
  static constexpr const char* kLocalFile = "InboxSystem/LocalDeveloperRelatedData.qv";

  std::string Refresh() {
    std::string names;
    // Each call of the callback adds a bar, so a second call before the wait ends would show in
    // the result.
    Inbox::RefreshServerInboxData([&](const Inbox::Rewards& rewards, bool) { names += NamesOf(rewards) + "|"; }, false,
                                  "German", 0);
    RunFramesUntil([&] { return !names.empty(); });
    return names;
  }
  static void Store(const char* file, std::string_view json) {
    // ASSERT_TRUE needs a function without a result, and leaves just this one: the test itself
    // goes on after a failure.
    ASSERT_TRUE(Util::WriteFile(Util::CombinePersistancePath(file), *CryptoUtil::EncryptData(json), false));
  }
  static std::string Stored(const char* file) {
    // A missing or unreadable file gives an empty text, in which no search finds anything.
    return CryptoUtil::DecryptDataFromFile(Util::CombinePersistancePath(file), "").value_or("");
  }
};

/// An answer with gifts that last for ever.
std::string Answer(const char* version, const char* gifts, const char* more = "") {
  // Further fields have to begin with a comma of their own, as they follow the list directly.
  return fmt::format(R"({{"status":"OK","rewardVersion":"{}","rewardResponseList":[{}]{}}})", version, gifts, more);
}
constexpr const char* kFirst = R"({"rwd_id":12,"rwd_name":"first","expire_ts":99999999999999,"priority":2})";
// The id 112 ends with 12, so a search for the keys of gift 12 that is too loose would also hit
// this gift.
constexpr const char* kSecond = R"({"rwd_id":112,"rwd_name":"second","expire_ts":99999999999999,"priority":1})";

TEST_F(InboxTest, TakesTheGiftsOfTheService) {
  ProjectManager::Instance()->inboxSystemUrl = site + "/test/inbox";
  const std::string both = std::string(kFirst) + "," + kSecond;
  // None of these three may appear: one has no time of expiry, one is created in the future, and
  // one is no gift at all.
  const std::string over = both + R"(,{"rwd_id":3,"rwd_name":"without time"},
      {"rwd_id":4,"rwd_name":"to come","expire_ts":99999999999999,"create_ts":99999999999998},null)";
  struct Step {
    std::string answer;
    const char* askedVersion;
    const char* names;
    const char* storedVersion;
  };
  // Each request names the version of the last good answer, "0.0" before there is one. The same
  // version with an empty list keeps the gifts, and an error with version 9 is ignored. Sorted by
  // priority, 1 comes before 2; an unknown order leaves the gifts as they were sent.
  const std::vector<Step> steps = {
      {"no JSON", "0.0", "no list|", ""},
      {Answer("1", over.c_str(), R"(,"sortBy":"PRIORITY")"), "0.0", "second first |", "1"},
      {Answer("1", ""), "1", "second first |", "1"},
      {R"({"status":"error","rewardVersion":"9","rewardResponseList":[]})", "1", "second first |", "1"},
      {Answer("2", both.c_str(), R"(,"sortBy":"colour")"), "1", "first second |", "2"},
  };
  for (const Step& step : steps) {
    s_answer = step.answer;
    EXPECT_EQ(Refresh(), step.names) << step.answer;
    EXPECT_NE(s_request.find(fmt::format(R"("lan":"German","rewardVersion":"{}")", step.askedVersion)), s_request.npos)
        << s_request;
    const std::string version = fmt::format(R"("rewardVersion":"{}")", step.storedVersion);
    // The first step has stored nothing, so there is no version to look for.
    if (*step.storedVersion) EXPECT_NE(Stored(kServerFile).find(version), std::string::npos) << Stored(kServerFile);
  }
  // The mark of a collected gift has to outlast the next answer, which still contains gift 12.
  Inbox::GetReward(12)->SetIsRewardCollected(true);
  EXPECT_EQ(NamesOf(Inbox::GetAllRewardList()), "second ");
  EXPECT_EQ(Refresh(), "second |") << "the service sends it again";
}

TEST_F(InboxTest, ShowsTheStoredGiftsWithoutANetwork) {
  Store(kServerFile, Answer("1", kFirst));
  SetNetworkReachability(Reachability::None);
  EXPECT_EQ(Refresh(), "first |");
}

TEST_F(InboxTest, HasGiftsOfTheLocalServer) {
  // The names are those of the local service's content for German, in its order, and change with
  // it.
  EXPECT_EQ(Refresh(),
            "Wochenlohn Ersatzteilkiste Willkommen im Ring Die Regeln im Ring Frischer Lack, neue Teile "
            "Schnelle Hände |");
  const auto havePictures = [] {
    return std::ranges::all_of(*Inbox::GetAllRewardList(),
                               [](auto& reward) { return reward->IsRewardImageDownloaded(); });
  };
  RunFramesUntil(havePictures);
  // A copy, because collecting takes gifts out of the inbox while the loop runs.
  const RewardList gifts = *Inbox::GetAllRewardList();
  for (const auto& gift : gifts) {
    gift->SetIsRewardCollected(true);
    // Looks at the gifts that are left: collecting one must not take a picture from another. After
    // the last one the list is empty and the check holds by itself.
    EXPECT_TRUE(havePictures()) << "another gift shows the picture of " << gift->RewardName();
  }
  EXPECT_TRUE(std::ranges::none_of(gifts, [](auto& gift) { return gift->IsRewardImageDownloaded(); }));
}

TEST_F(InboxTest, KeepsWhatTheGamePushes) {
  // A gift of the game needs no time of expiry, unlike one of the service. The second one ran out
  // at time 7 and must not come back from the file.
  Store(kLocalFile, R"([{"rwd_id":5,"rwd_name":"old","isLocal":true},{"rwd_id":6,"rwd_name":"over","isLocal":true,
      "expire_ts":7}])");
  const auto first = Gift("first"), second = Gift("second"), late = Gift("late");
  late->expiredTimeStamp = 1;
  EXPECT_TRUE(Inbox::PushLocalRewardToInbox(first)) << "before anybody has looked into the inbox";
  EXPECT_TRUE(Inbox::PushLocalRewardToInbox(second));
  EXPECT_FALSE(Inbox::PushLocalRewardToInbox(second)) << "it is there already";
  EXPECT_FALSE(Inbox::PushLocalRewardToInbox(late));
  EXPECT_FALSE(Inbox::PushLocalRewardToInbox(nullptr));
  // Reads the inbox again: the stored gift stands first, then the pushed ones in their order.
  EXPECT_EQ(NamesOf(Inbox::RefreshLocalInboxData(0)), "old first second ") << "as after a restart";
  EXPECT_EQ(Inbox::GetNewRewardCount(), 3);

  // A look at a gift lowers the count of new ones, but the gift stays until it is collected.
  first->SetIsRewardVisited(true);
  EXPECT_EQ(Inbox::GetNewRewardCount(), 2);
  first->SetIsRewardCollected(true);
  EXPECT_EQ(NamesOf(Inbox::GetAllRewardList()), "old second ") << "each has an id of its own";
  Inbox::CollectAllRewards();
  EXPECT_EQ(NamesOf(Inbox::RefreshLocalInboxData(0)), "no list");
  // Even when the inbox's preferences are deleted, collected gifts must not return from the file.
  Inbox::DeleteInboxPrefData();
  EXPECT_EQ(NamesOf(Inbox::RefreshLocalInboxData(0)), "no list") << "what was collected doesn't come back";
}

TEST_F(InboxTest, KeepsWhatCameWhileTheDiskWasFull) {
  EXPECT_TRUE(Inbox::PushLocalRewardToInbox(Gift("first")));
  {
    // The disk is full until the end of the block. The push still succeeds, as the gift is held in
    // memory while it can't be written.
    const FullDisk full;
    EXPECT_TRUE(Inbox::PushLocalRewardToInbox(Gift("second")));
    EXPECT_EQ(NamesOf(Inbox::RefreshLocalInboxData(0)), "first second ");
  }
  // Forty seconds of game time, in which the inbox has to try the write again by itself.
  for (int second = 0; second < 40; ++second) World::Get().RunFrame(1);
  EXPECT_NE(Stored(kLocalFile).find("second"), std::string::npos) << "also for the next start";
  {
    const FullDisk full;
    EXPECT_TRUE(Inbox::PushLocalRewardToInbox(Gift("third")));
  }
  // No frames run between the failed write and the pause, so the pause itself has to write the
  // file.
  PluginsManager::OnApplicationPaused(true);
  EXPECT_NE(Stored(kLocalFile).find("third"), std::string::npos) << "also when the game ends at once";
}

TEST_F(InboxTest, BreaksTheLinesOfTexts) {
  // Both marks become line breaks, also the one at the end. A description that was never set reads
  // as empty and is left out of the JSON.
  const auto gift = Gift("one[br]two[br]");
  EXPECT_EQ(gift->RewardName(), "one\ntwo\n");
  EXPECT_EQ(gift->Description(), "");
  EXPECT_EQ(gift->ToJsonString().find("description"), std::string::npos);
}

// ---- The cloud copy of its flags ----

class Cloud : public PluginsCloudPref {
 public:
  // Puts itself in the place of the plugin that the static functions use, and records in sent what
  // would go to the cloud.
  Cloud() { instance = this; }
  void SyncDataWithCloudPref(const ObjectTable& settings) override { sent = settings; }
  using PluginsCloudPref::UpdateLocalSyncTimeInPref;
  ObjectTable sent;
};

TEST_F(InboxTest, SharesItsFlagsWithOtherDevices) {
  // Before any cloud plugin exists, a flag reads as empty.
  EXPECT_EQ(PluginsCloudPref::GetStringFromCloud("12_isCollected"), "");
  ObjectTable fromOtherDevice;
  // The other device's copy is from time 5. The device below stands at 4 first, so the copy wins,
  // and then at 5, where the device's own "no" stays.
  fromOtherDevice["syncTime"] = int64_t(5);
  fromOtherDevice["12_isCollected"] = std::string("yes");
  fromOtherDevice["112_isCollected"] = std::string("yes");
  fromOtherDevice["7_isVisited"] = std::string("yes");
  // Gift 7 has expired on this device, so its flag from the cloud is dropped in the merge.
  QVPlayerPref::SetBool("7_isExpired", true);
  {
    Cloud cloud;
    cloud.UpdateLocalSyncTimeInPref("4");
    PluginsCloudPref::SetStringInCloud("112_isCollected", "no");
    cloud.MergerLocalAndCloudPrefData(fromOtherDevice);
    EXPECT_EQ(PluginsCloudPref::GetStringFromCloud("112_isCollected"), "yes") << "the newer side wins";
    EXPECT_FALSE(cloud.sent.Has("7_isVisited")) << "that gift is over";
    // Takes away the keys of gift 12 and must leave those of 112.
    PluginsCloudPref::DeleteKeysOfReward(12);
    EXPECT_FALSE(cloud.sent.Has("12_isCollected"));
    EXPECT_TRUE(cloud.sent.Has("112_isCollected"));
  }
  Cloud next;
  next.UpdateLocalSyncTimeInPref("5");
  PluginsCloudPref::SetStringInCloud("112_isCollected", "no");
  next.MergerLocalAndCloudPrefData(fromOtherDevice);
  EXPECT_EQ(PluginsCloudPref::GetStringFromCloud("112_isCollected"), "no") << "so does the device's at equal times";
  // The device has no value for gift 12, so the cloud's is taken even at equal times.
  EXPECT_EQ(PluginsCloudPref::GetStringFromCloud("12_isCollected"), "yes");
}

}  // namespace

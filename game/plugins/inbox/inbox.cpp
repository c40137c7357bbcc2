/*
 * Keeps the player's gifts in two lists: those the service sends, and those the game pushes
 * itself. A refresh posts the version of the stored answer, takes the new gifts or falls back to
 * the stored ones, rereads the local file and hands the active gifts of both lists to the
 * callback. The lists and the clock lie in one State, reached through Current(). Local changes are
 * made in memory first and then saved; while a save waits for a full disk, memory is newer than
 * the file and must not be replaced by it.
 */
#include "game/plugins/inbox/inbox.h"

#include <fmt/format.h>

#include <algorithm>

#include "engine/core/routine.h"
#include "game/plugins/inbox/server_response_data.h"
#include "game/plugins/internet/timer.h"
#include "game/plugins/plugins_manager.h"
#include "game/utils/crypto_util.h"
#include "game/utils/debug.h"
#include "game/utils/device_info_manager.h"
#include "game/utils/network_util.h"
#include "game/utils/project_manager.h"
#include "game/utils/qv_json_helper.h"
#include "game/utils/qv_player_pref.h"
#include "game/utils/util.h"

namespace QVPlugins::InboxSystem {

namespace {

constexpr double kRetryAfter = 30;  // seconds; each failure is a line in the log

// What the service is told about the device. The members fill themselves when it is made, except
// gameId and rewardVersion, which the refresh sets.
struct ServerRequestData {
  std::string deviceId = DeviceInfoManager::GetDeviceUniqueIdentifier();
  std::string gameId;
  std::string version = DeviceInfoManager::GetBuildVersion();
  std::string language = DeviceInfoManager::language;
  std::string rewardVersion;
  void Describe(Members& m) {
    m("unique_id", deviceId)("game_id", gameId)("version", version)("lan", language)("rewardVersion", rewardVersion);
  }
};

struct State {
  Internet::Timer serverTime;
  RewardList serverRewardsList;               // of the last refresh
  std::optional<RewardList> localRewardList;  // nothing until the file was read
  bool isSavingLocalList = false;             // the disk is full, and the file lacks the newest
  bool shouldAssignImages = false;
};

State& Current() {
  static auto* state = new State;  // its clock must not end before the threads that ask for the time
  return *state;
}

std::string FilePath(const char* name) { return Util::CombinePersistancePath(fmt::format("InboxSystem/{}", name)); }
std::string FilePathServerResponse() { return FilePath("ServerInboxResponse.qv"); }
std::string FilePathLocalInbox() { return FilePath("LocalDeveloperRelatedData.qv"); }

/// Whatever a stored file holds, or a new one when it can't be read.
template <class T>
T ReadEncrypted(const std::string& file, const char* logPrefix) {
  const Stopwatch watch;
  const std::string json = CryptoUtil::DecryptDataFromFile(file, logPrefix).value_or("");
  T data = QVJsonHelper::Deserialize<T>(json).value_or(T());
  QVPluginsLogs::LogFormat("{0}Time taken: {1}", logPrefix, watch.Seconds());
  return data;
}

bool WriteEncrypted(const std::string& file, const std::string& json) {
  const std::optional<std::string> text = CryptoUtil::EncryptData(json);
  // An empty text counts as a failed encryption: the file is then left as it was.
  return text && !text->empty() && Util::WriteFile(file, *text, false);
}

// ---- The local rewards ----

/// False when the disk refuses them.
bool WriteLocalInboxData(const RewardList& rewards) {
  if (rewards.empty()) {
    // The file keeps its old rewards. Their flags hide them.
    QVPluginsLogs::Log("InboxSystem.SaveLocalInboxData->>Unbale to save, local reward list is null or empty");
    return true;
  }
  const std::string json = QVJsonHelper::Serialize(rewards);
  if (json.empty()) {
    QVPluginsLogs::Log("InboxSystem.SaveLocalInboxData->>Unbale to save, error in json serialization");
    // Another try with the same list would fail the same way, so SaveLocalInboxData is not told to
    // wait.
    return true;
  }
  QVPluginsLogs::SaveServerResponse("Inbox_LocalData", json);
  const bool isWritten = WriteEncrypted(FilePathLocalInbox(), json);
  QVPluginsLogs::LogFormat("InboxSystem.SaveLocalInboxData->>Save to file, result: {0}", isWritten);
  return isWritten;
}

/// At once, or as soon as a full disk has room again.
Task SaveLocalInboxData() {
  State& state = Current();
  if (std::exchange(state.isSavingLocalList, true)) co_return;  // whoever waits for room takes this along
  while (!WriteLocalInboxData(*state.localRewardList)) co_await RealSeconds(kRetryAfter);
  // The file is up to date again, so ReadLocalInboxData may read it.
  state.isSavingLocalList = false;
}

/// The game may end before that, and the save, which says that they came, is written sooner.
const bool s_savesAtTheEnd = (PluginsManager::OnApplicationPaused.Add([](bool isPaused) {
  // One try without waiting. The flag stays set, so the waiting save still writes later if the
  // game goes on.
  if (isPaused && Current().isSavingLocalList) WriteLocalInboxData(*Current().localRewardList);
}),
                              true);

// Reads the file anew unless memory is ahead of it, then drops what is empty, expired or deleted.
// A read makes new Reward objects, so pointers handed out earlier no longer belong to the list.
RewardList& ReadLocalInboxData() {
  State& state = Current();
  if (!state.isSavingLocalList) {
    state.localRewardList =
        ReadEncrypted<RewardList>(FilePathLocalInbox(), "InboxSystem.ReadLocalInboxDataFromFile->>");
  }
  const size_t dropped = std::erase_if(*state.localRewardList, [](const std::shared_ptr<Reward>& reward) {
    // Empty entries go too, since the loops elsewhere use the pointers unasked.
    if (reward && !reward->IsExpired() && !reward->IsDeleted()) return false;
    if (reward) reward->RemoveTextureFromLocalStorage();
    return true;
  });
  if (dropped > 0) SaveLocalInboxData();
  return *state.localRewardList;
}

/// Every question goes by the file: a gift that is pushed before the first refresh must not replace those that wait.
RewardList& LocalRewards() {
  return Current().localRewardList ? *Current().localRewardList : ReadLocalInboxData();
}

/// First the service's, then the local ones.
template <class Action>
void ForEachReward(Action action) {
  // LocalRewards() reads the file if nobody has yet. `action` must not add or drop gifts, or the
  // loop's iterators would dangle.
  for (const RewardList* list : {&Current().serverRewardsList, &LocalRewards()}) {
    for (const std::shared_ptr<Reward>& reward : *list) action(reward);
  }
}

// Stored flags count as well: a new gift with the id of an old one would take over that one's
// flags.
bool IsIdTaken(int64_t id) { return Inbox::GetReward(id) || Reward::HasFlags(id); }

// ---- The service's gifts ----

/// The answer in this text, if it is one.
std::optional<ServerResponseData> ReadAnswer(const std::optional<std::string>& text) {
  if (!text || text->empty()) {
    QVPluginsLogs::Log("InboxSystem.RefreshServerInbox->>server response is null or empty");
    return std::nullopt;
  }
  const std::string json = CryptoUtil::DecryptData(*text).value_or("");
  if (json.empty()) {
    QVPluginsLogs::Log("InboxSystem.RefreshServerInbox->>Unable to decrypt server response, Data: " + *text);
    return std::nullopt;
  }
  QVPluginsLogs::SaveServerResponse("Inbox_ServerResponse", json);
  auto answer = QVJsonHelper::Deserialize<ServerResponseData>(json);
  if (!answer) QVPluginsLogs::Log("InboxSystem.RefreshServerInbox->>Unable to parse srever data: " + json);
  return answer;
}

void StartClock(int64_t millis) {
  if (millis < 1) millis = Inbox::GetCurrentTimeMills();
  if (Current().serverTime.ShouldUpdate(millis)) Current().serverTime.StartStopwatch(millis);
}

/// Takes the gifts of a good answer. Otherwise those stay that are known, be it from the file.
void UseAnswer(std::optional<ServerResponseData> answer, ServerResponseData& last, int64_t currentTimeMillis) {
  // An answer that reports no success may still bring the time. Without it the caller's counts,
  // and when that is below 1 too, StartClock finds one.
  if (answer) StartClock(answer->serverTime < 1 ? currentTimeMillis : answer->serverTime);
  if (answer && answer->IsSuccess()) {
    Current().serverRewardsList = answer->GetServerRewards();
    const bool isNewVersion = answer->rewardVersion != last.rewardVersion;
    if (isNewVersion) {
      QVPluginsLogs::Log("InboxSystem.RefreshServerInbox->>Saving server response as reward version changed");
    }
    // Say "3" is stored and the answer has "3" again, with no gifts. Then the file keeps its list,
    // and the gifts are taken from there below. Writing this answer would wipe that list.
    if (isNewVersion || !answer->rewardsList.empty()) {
      QVPluginsLogs::LogFormat("InboxSystem.SaveServerInboxData->>Sved to file, result: {0}",
                               WriteEncrypted(FilePathServerResponse(), QVJsonHelper::Serialize(*answer)));
    }
  }
  // The service sends no list when the device has its version already.
  if (Current().serverRewardsList.empty()) Current().serverRewardsList = last.GetServerRewards();
}

}  // namespace

// Posts the request and returns; the rest happens in onAnswer. There the order counts: the
// service's gifts are settled first, as pictures are fetched for them and the returned list is
// made from them.
void Inbox::RefreshServerInboxData(std::function<void(const Rewards&, bool)> callback, bool shouldAssignImages,
                                   const std::string& language, int64_t currentTimeMillis) {
  QVPluginsLogs::Log("InboxSystem.RefreshServerInbox->>Start");
  // Must come before ServerRequestData is made below, which copies the language.
  DeviceInfoManager::language = language;
  Current().shouldAssignImages = shouldAssignImages;

  // Shared, because the answer comes after this method has returned and still needs it.
  const auto last = std::make_shared<ServerResponseData>(ReadEncrypted<ServerResponseData>(
      FilePathServerResponse(), "InboxSystem.GetLastServerResponseSavedInLocalStorage->>"));
  ServerRequestData request;
  const ProjectManager* project = ProjectManager::Instance();
  if (project) request.gameId = project->GameId();
  request.rewardVersion = last->rewardVersion.value_or("");
  if (request.rewardVersion.empty()) request.rewardVersion = "0.0";

  const auto onAnswer = [=, callback = std::move(callback), watch = Stopwatch()](const std::optional<std::string>& text,
                                                                                 const ResponseHeader&) {
    Guarded("inbox service", [&] { UseAnswer(ReadAnswer(text), *last, currentTimeMillis); });
    for (const auto& reward : Current().serverRewardsList) {
      // Asks the State and not the argument, so the latest refresh decides when several are under
      // way.
      reward->DownloadImages(Current().shouldAssignImages);
    }
    const Rewards rewards = RefreshLocalInboxData(GetCurrentTimeMills());
    QVPluginsLogs::LogFormat("InboxSystem.RefreshServerInbox->>Time taken: {0}", watch.Seconds());
    if (callback) callback(rewards, true);
  };
  NetworkUtil::WebRequest_Post(project ? project->inboxSystemUrl : "", QVJsonHelper::Serialize(request), 20, onAnswer,
                               "InboxSystem.RefreshServerInbox->>");
}

Inbox::Rewards Inbox::RefreshLocalInboxData(int64_t currentTimeMillis) {
  // The caller's time must not displace a clock that runs already, which may be the service's.
  if (!Current().serverTime.IsInitialized()) StartClock(currentTimeMillis);
  ReadLocalInboxData();
  return GetAllRewardList();
}

Inbox::Rewards Inbox::GetAllRewardList() {
  // Nothing means that no gift is known at all. Gifts that are known but not active give an empty
  // list.
  if (Current().serverRewardsList.empty() && LocalRewards().empty()) return std::nullopt;
  RewardList active;
  ForEachReward([&](const std::shared_ptr<Reward>& reward) {
    if (reward->IsActive()) active.push_back(reward);
  });
  return active;
}

void Inbox::GetRewardList(const std::function<void(const Rewards&)>& callback) {
  if (callback) callback(GetAllRewardList());
}

// Finds gifts that aren't active too. If both lists hold the id, the service's gift wins.
std::shared_ptr<Reward> Inbox::GetReward(int64_t rewardId) {
  std::shared_ptr<Reward> found;
  ForEachReward([&](const std::shared_ptr<Reward>& reward) {
    if (!found && reward->RewardId() == rewardId) found = reward;
  });
  return found;
}

int Inbox::GetNewRewardCount() {
  int count = 0;
  ForEachReward([&](const std::shared_ptr<Reward>& reward) { count += reward->GetRewardNewStatus(); });
  return count;
}

bool Inbox::PushLocalRewardToInbox(const std::shared_ptr<Reward>& reward, int64_t /*currentTimeMills*/) {
  if (!reward) {
    QVPluginsLogs::Log("InboxSystem.PushLocalRewardData->>Reward is null, so unabl to push");
    return false;
  }
  RewardList& rewards = LocalRewards();
  // Goes by the id that the caller gave, before GenerateRewardId runs. Just the local gifts are
  // compared here; IsIdTaken also looks at the service's.
  if (std::ranges::any_of(rewards, [&](const auto& known) { return known->RewardId() == reward->RewardId(); })) {
    QVPluginsLogs::Log("InboxSystem.PushLocalRewardData->>reward already exist");
    return false;
  }
  // Changes the caller's own object, even when the gift turns out to be expired below.
  reward->SetIsLocal(true);
  reward->GenerateRewardId(&IsIdTaken);
  if (reward->IsExpired()) {
    QVPluginsLogs::Log("InboxSystem.PushLocalRewardData->>reward already expired, reward: " + reward->ToJsonString());
    return false;
  }
  // Added before the save, which writes the whole list. The answer is true even while the disk is
  // full, since the save tries again later.
  rewards.push_back(reward);
  SaveLocalInboxData();
  QVPluginsLogs::Log("InboxSystem.PushLocalRewardData->>Reward Push Success, reward: " + reward->ToJsonString());
  return true;
}

void Inbox::CollectAllRewards() {
  ForEachReward([](const std::shared_ptr<Reward>& reward) { reward->SetIsRewardCollected(true); });
}

bool Inbox::DeleteLocalRewardData() {
  const bool isDeleted = Util::DeleteFile(FilePathLocalInbox());
  // An empty list rather than none, so that LocalRewards doesn't read the file again. A save that
  // still waits for room finds nothing to write and ends.
  Current().localRewardList.emplace();
  QVPluginsLogs::LogFormat("InboxSystem.DeleteLocalRewardData->>result:{0}", isDeleted);
  return isDeleted;
}

void Inbox::DeleteInboxPrefData() {
  // Goes by parts of the keys and not by ids, so the flags of gifts that are in no list any more
  // go too.
  for (const char* suffix : {"_isCollected", "_isVisited", "_isNew"}) QVPlayerPref::DeleteAllKeyIfContains(suffix);
}

void Inbox::DestroyRewardListImages() {
  ForEachReward([](const std::shared_ptr<Reward>& reward) { reward->DestroyTextures(); });
  QVPluginsLogs::Log("InbosSystem.DestroyRewardListImages->>Successfully Deleted Reward Images from Reward List");
}

bool Inbox::IsPictureOfOther(const std::string& url, int64_t rewardId) {
  // Asks the service's gifts alone. One counts while its time has not run out and it is not
  // deleted; the gift with `rewardId` itself does not.
  return std::ranges::any_of(Current().serverRewardsList, [&](const std::shared_ptr<Reward>& other) {
    const bool showsIt = other->RewardImgUrl() == url || other->NpcImgUrl() == url;
    return showsIt && other->RewardId() != rewardId && other->RemainingTime() >= 0 && !other->IsDeleted();
  });
}

int64_t Inbox::GetCurrentTimeMills() {
  const int64_t millis = Current().serverTime.CurrentMilliSeconds();
  // Until the timer gives a positive time, the device's UTC clock steps in.
  return millis > 0 ? millis : Util::GetMilliSeconds(DeviceClock::UtcNow());
}

}  // namespace QVPlugins::InboxSystem

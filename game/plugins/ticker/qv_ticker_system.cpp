#include "game/plugins/ticker/qv_ticker_system.h"

#include <fmt/format.h>

#include <algorithm>
#include <set>

#include "engine/app/device_clock.h"
#include "engine/core/text.h"
#include "game/plugins/game_balancing/game_balancing_plugin.h"
#include "game/utils/debug.h"
#include "game/utils/device_info_manager.h"
#include "game/utils/json_value.h"
#include "game/utils/network_util.h"
#include "game/utils/object_storage.h"
#include "game/utils/project_manager.h"
#include "game/utils/qv_unity_manager.h"
#include "game/utils/util.h"

namespace QVPlugins {

namespace {

using Lines = std::map<std::string, TickerData>;

constexpr size_t kFewLines = 2;
constexpr int kTimeout = 20;
constexpr int64_t kLastSecond = 253'402'300'799;  // of the year 9999

/// A line of the player's own, as the service passes it on.
struct TickerUserData {
  std::string timeStamp;  // milliseconds since 1970
  std::string data;
  void Describe(Members& m) { m("timeStamp", timeStamp)("data", data); }

  std::string ToJsonString() const { return QVJsonHelper::Serialize(*this); }
};
/// By the MD5 of their JSON.
using Posts = std::map<std::string, TickerUserData>;

std::string FilePath(const char* name) { return Util::CombinePersistancePath(fmt::format("TickerSystem/{}", name)); }
std::string ServerTickerMsgFilePath() { return FilePath("ticker_messages.txt"); }
std::string UserDataNotSentFilePath() { return FilePath("ticker_messages_not_sent.txt"); }
std::string MsgAlreadyShownInfoFilePath() { return FilePath("ticker_messages_shown_already.txt"); }

int64_t Now() { return Util::GetMilliSeconds(DeviceClock::UtcNow()); }

/// Where the service takes this; empty without a service.
std::string Address(const char* action) {
  const ProjectManager* project = ProjectManager::Instance();
  return !project || project->tickerSystemUrl.empty() ? "" : project->tickerSystemUrl + action;
}
std::string GameId() { return ProjectManager::Instance() ? ProjectManager::Instance()->GameId() : ""; }

// ---- The lines on the device ----

ObjectTable ReadShown() { return Util::ReadObjectFromStorage(MsgAlreadyShownInfoFilePath()).value_or(ObjectTable()); }

void SaveMsgInfoToAlreadyShownMsgList(const std::vector<std::string>& keys) {
  ObjectTable shown = ReadShown();
  for (const std::string& md5 : keys) shown[md5] = md5;
  QVPluginsLogs::LogFormat("QVTickerSystem.SaveMsgInfoToAlreadyShownMsgList()->>UserData saved in local storage: {0}",
                           Util::WriteObjectToStorage(shown, MsgAlreadyShownInfoFilePath()));
}

void Save(Lines lines) {
  const ObjectTable shown = ReadShown();
  const double validHours = GameBalancingPlugin::GetVariableValue("TICKER_MESSAGE_VALID_TIME_IN_HOURS", 24);
  std::erase_if(lines, [&, now = Now()](const auto& line) {
    const bool isOld = static_cast<double>(now - line.second.TimeStamp()) > validHours * 3'600'000;
    return isOld || shown.Has(line.first);
  });
  if (lines.empty()) {
    // The file keeps what it had; the list of shown lines hides it.
    return QVPluginsLogs::Log("QVTickerSystem.MergeAndSaveWithLocalList()->>Dictionary is null or empty, not saving");
  }
  QVPluginsLogs::LogFormat("QVTickerSystem.MergeAndSaveWithLocalList()->>Data Saved, result={0}",
                           Util::WriteObjectToStorage(lines, ServerTickerMsgFilePath()));
}

// ---- New lines ----

/// What the service answers: packed JSON.
std::string Unpacked(const std::optional<std::string>& answer) {
  return answer ? Util::DecompressToString(*answer).value_or("") : "";
}

/// False for an answer without lines.
bool MergeAndSaveWithLocalList(const std::string& json) {
  const auto received = QVJsonHelper::Deserialize<std::vector<TickerData>>(json);
  if (!received || received->empty()) {
    QVPluginsLogs::Log("QVTickerSystem.SyncMessagesFromServer()->>Error in parsing server data, " + json);
    return false;
  }
  Lines lines = QVTickerSystem::ReadAllTickerMessage();
  for (const TickerData& line : *received) {
    if (!line.md5.empty() && !line.data.empty()) lines[line.md5] = line;
  }
  Save(std::move(lines));
  return true;
}

void SyncMessagesFromServer() {
  static int s_unsuccessfulServerAttemptsCount = 0;
  if (!Util::IsNetworkAvailable()) {
    return QVPluginsLogs::Log(
        "QVTickerSystem.SyncMessagesFromServer()->>Internet Not Connected, So not calling for server");
  }
  if (s_unsuccessfulServerAttemptsCount >=
      GameBalancingPlugin::GetVariableValue("TICKER_UNSUCCESSFUL_SERVER_REQUEST_COUNT", 3)) {
    return QVPluginsLogs::Log(
        "QVTickerSystem.SyncMessagesFromServer()->>Unsuccessfull Count Limit Reached, So not calling for server");
  }
  ++s_unsuccessfulServerAttemptsCount;  // until it succeeds
  const auto onAnswer = [](const std::optional<std::string>& answer, const ResponseHeader&) {
    if (MergeAndSaveWithLocalList(Unpacked(answer))) s_unsuccessfulServerAttemptsCount = 0;
  };
  const std::string query =
      fmt::format("?gameId={}&deviceId={}&latest={}", GameId(), DeviceInfoManager::GetDeviceUniqueIdentifier(),
                  GameBalancingPlugin::GetVariableValue("QV_TICKER_MSG_MAX_ROW_COUNT", 20));
  QVUnityManager::unityManager->StartRoutine(NetworkUtil::WebRequest(
      Address("getMsg"), query, kTimeout, onAnswer, HTTPMethod::GET, "QVTickerSystem.SyncMessagesFromServer()->>"));
}

// ---- The player's lines ----

Posts ReadUnsent() { return Util::ReadObjectFromStorage<TickerUserData>(UserDataNotSentFilePath()).value_or(Posts()); }

void SaveUnsent(const Posts& posts) {
  QVPluginsLogs::LogFormat("QVTickerSystem.SaveUserDataInLocalStorage()->>UserData saved in local storage: {0}",
                           Util::WriteObjectToStorage(posts, UserDataNotSentFilePath()));
}

/// Other lines may have gone out, or failed to, since these were sent.
void NoteOutcome(const std::optional<std::string>& answer, const std::string& newKey, const Posts& sent) {
  const JsonValue reply = Json::Deserialize(Unpacked(answer));
  const std::string* status = reply["status"].AsText();
  Posts unsent = ReadUnsent();
  if (status && ToLower(*status) == "ok") {
    QVPluginsLogs::Log("QVTickerSystem.PostUserData()->>Data Send to server successfully");
    if (std::erase_if(unsent, [&](const auto& post) { return sent.contains(post.first); })) SaveUnsent(unsent);
  } else {
    QVPluginsLogs::Log("QVTickerSystem.PostUserData()->>Data not send to server, will save in local storage");
    unsent.insert(*sent.find(newKey));
    SaveUnsent(unsent);
  }
}

struct PostRequest {
  std::string gameId = GameId();
  std::string deviceId = DeviceInfoManager::GetDeviceUniqueIdentifier();
  std::vector<std::string> data;
  void Describe(Members& m) { m("gameId", gameId)("deviceId", deviceId)("data", data); }
};

}  // namespace

void TickerData::Describe(Members& m) { m("md5", md5)("data", data)("timestamp", timeStamp); }
int64_t TickerData::TimeStamp() const {
  return std::clamp<int64_t>(Util::ConvertStringToLong(timeStamp), 0, kLastSecond) * 1000;
}

std::map<std::string, TickerData> QVTickerSystem::ReadAllTickerMessage() {
  Lines lines = Util::ReadObjectFromStorage<TickerData>(ServerTickerMsgFilePath()).value_or(Lines());
  const ObjectTable shown = ReadShown();
  std::erase_if(lines, [&](const auto& line) { return shown.Has(line.first); });
  QVPluginsLogs::LogFormat("QVTickerSystem.GetSavedTickerMessages()->>Read Local Saved Count: {0}", lines.size());
  return lines;
}

void QVTickerSystem::RefreshTickerMessagesFromServer() {
  if (ReadAllTickerMessage().size() > kFewLines) {
    return QVPluginsLogs::Log("QVTickerSystem.RefreshTickerMessagesFromServer()->>No need to refresh messgae data");
  }
  QVPluginsLogs::Log("QVTickerSystem.RefreshTickerMessagesFromServer()->>Refreshing ticker message data");
  SyncMessagesFromServer();
}

void QVTickerSystem::GetTickerMessage(const std::function<void(const std::string&)>& callback) {
  Lines lines = ReadAllTickerMessage();
  std::vector<std::string> shown;
  std::string text;
  while (text.empty() && !lines.empty()) {  // a line that can't be read gives way to the next
    const auto oldest = std::ranges::min_element(lines, {}, [](const auto& line) { return line.second.TimeStamp(); });
    text = QVJsonHelper::Deserialize<TickerUserData>(oldest->second.data).value_or(TickerUserData()).data;
    shown.push_back(oldest->first);
    lines.erase(oldest);
  }
  if (!shown.empty()) {
    SaveMsgInfoToAlreadyShownMsgList(shown);
    Save(std::move(lines));
  }
  callback(text);
  RefreshTickerMessagesFromServer();
}

void QVTickerSystem::PostUserDataToServer(const std::string& line) {
  const TickerUserData post{.timeStamp = std::to_string(Now()), .data = line};
  const std::string newKey = Util::GenerateMD5FromString(post.ToJsonString());
  Posts posts = ReadUnsent();
  posts[newKey] = post;
  PostRequest request;
  for (const auto& [key, known] : posts) request.data.push_back(known.ToJsonString());
  NetworkUtil::WebRequest_Post(
      Address("sendMsg"), Util::CompressToString(QVJsonHelper::Serialize(request)).value_or(""), kTimeout,
      [=](const std::optional<std::string>& answer, const ResponseHeader&) { NoteOutcome(answer, newKey, posts); },
      "QVTickerSystem.PostUserData()->>", NetworkUtil::CONTENT_PLAIN_TEXT);
}

}  // namespace QVPlugins

/*
 * Claims the reward of a typed-in code and confirms to the service that the answer has arrived.
 * `Reedem` starts `Claim`, which posts only if what the device remembers doesn't settle the
 * matter. `ParseServerResponse` writes the answer into the reward, `SendAck` starts a routine of
 * its own, and the callback gets the result without waiting for that.
 * `QVUnityManager::unityManager` runs the routines, so it must exist before the first call.
 */
#include "game/plugins/codes/reedem_reward.h"

#include "engine/core/text.h"
#include "game/plugins/plugins_manager.h"
#include "game/utils/crypto_util.h"
#include "game/utils/debug.h"
#include "game/utils/device_info_manager.h"
#include "game/utils/json_value.h"
#include "game/utils/network_util.h"
#include "game/utils/project_manager.h"
#include "game/utils/qv_json_helper.h"
#include "game/utils/qv_unity_manager.h"

namespace QVPlugins::ReedemRewardAPI {

namespace {

constexpr int kTimeout = 20;

struct Request {
  std::string redeemId;
  std::optional<std::string> requestType;  // an acknowledgement has none
  std::string uniqueId = DeviceInfoManager::GetDeviceUniqueIdentifier();
  std::string gameId = PluginsManager::gameId;
  void Describe(Members& m) {
    m("uniqueId", uniqueId)("gameId", gameId)("redeemId", redeemId)("requestType", requestType);
  }
};

// Not a coroutine itself: the request becomes text before this returns, so a temporary `Request`
// needn't outlive the call.
Routine Post(const Request& request, NetworkUtil::AnswerCallback callback, const char* logPrefix) {
  const ProjectManager* project = ProjectManager::Instance();
  const std::string host = project ? project->redeemUrlDomain : "";
  return NetworkUtil::WebRequest(host.empty() ? "" : host + "/qvgamesapi/redeemReward",
                                 QVJsonHelper::Serialize(request), kTimeout, std::move(callback), HTTPMethod::POST,
                                 logPrefix);
}

/// Null for what is no answer of the service.
JsonValue Decrypted(const std::string& answer) {
  return Json::Deserialize(CryptoUtil::DecryptData(answer).value_or(""));
}

std::string Text(const JsonValue& answer, const char* key) {
  const std::string* text = answer[key].AsText();
  return text ? *text : "";
}
std::string StatusOf(const JsonValue& answer) { return ToLower(Text(answer, "status")); }

void ParseServerResponse(const std::optional<std::string>& body, ReedemRewardData& reward) {
  if (!body) return reward.Fail(Error::E000);
  const JsonValue answer = Decrypted(*body);
  const std::string status = StatusOf(answer);
  QVPluginsLogs::Log("ParseServerResponse->>Status : " + status);
  if (status == "ok") return reward.Succeed(Text(answer, "developerData"));
  // Any other status, also that of an unreadable answer, leaves the reward unchanged. `m_isError`
  // starts as true, so silence isn't taken for success.
  if (status != "error") return;
  const std::string code = Text(answer, "code");
  // Without a code the error is 0, which is none of the named ones. "E002" gives E002, and a code
  // that the enum doesn't know falls back to E000.
  reward.Fail(code.empty() ? Error{} : EnumOf(code, Error::E000), Text(answer, "message"));
}

void SendAck(const ReedemRewardData& reward) {
  if (reward.IsError() || reward.DidSendAckToServer() || !Util::IsNetworkAvailable()) {
    return QVPluginsLogs::Log("No ack to Server, Ack Already Send or ID Have Error");
  }
  // The lambda needs its own copy, since `Claim` may be over when the answer comes. Setting the
  // flag on the copy is enough, because changes are stored for the code.
  const auto onAnswer = [reward = reward](const std::optional<std::string>& body, const ResponseHeader&) mutable {
    reward.SetDidSendAckToServer(body && StatusOf(Decrypted(*body)) == "ok");
  };
  QVUnityManager::unityManager->StartRoutine(Post({.redeemId = reward.Id()}, onAnswer, "Ack Response from Server: "));
}

Routine Claim(ReedemRewardData reward, std::function<void(const ReedemRewardData&)> callback) {
  // An answer that the game hasn't used up is given again from the device, without asking the
  // service.
  if (reward.IsWaitingForPlayer()) {
    reward.Succeed(reward.DeveloperData());
  } else if (reward.IsCollected() || reward.ErrorCode() == Error::E003) {
    // E003 is final, so the service isn't asked again. After other errors a new try does post.
    QVPluginsLogs::Log("Reward Already Collected");
    reward.Fail(Error::E003);
  } else {
    // Capturing by reference works because `reward` is a by-value parameter: it lives in the
    // coroutine's frame while this waits.
    co_await Post(
        {.redeemId = reward.Id(), .requestType = "reedemReward"},
        [&](const std::optional<std::string>& body, const ResponseHeader&) { ParseServerResponse(body, reward); },
        "Reedem Reward: ");
  }
  SendAck(reward);
  QVPluginsLogs::Log("Returning Reward Result to Developer: " + reward.ToString());
  if (callback) callback(reward);
}

}  // namespace

void ReedemReward::Reedem(const std::string& id, std::function<void(const ReedemRewardData&)> callback) {
  QVPluginsLogs::Log("Start calling Reedem Reward");
  QVUnityManager::unityManager->StartRoutine(Claim(ReedemRewardData(id), std::move(callback)));
}

}  // namespace QVPlugins::ReedemRewardAPI

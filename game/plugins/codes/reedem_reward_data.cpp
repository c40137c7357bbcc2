/*
 * Keeps the state of one reward code in the player preferences, under keys made from its id, so
 * that it outlasts a run of the game. The constructor stores the id and loads the collected flag,
 * the developer data and the error code. Succeed and Fail then record how a request ended, in the
 * members and in the preferences together.
 */
#include <fmt/format.h>

#include "game/plugins/codes/reedem_reward.h"
#include "game/utils/json_value.h"
#include "game/utils/qv_player_pref.h"

namespace QVPlugins::ReedemRewardAPI {

namespace {

constexpr const char* kIsCollected = "_RedeemReward_IsCollected";
constexpr const char* kDidSendAck = "_RedeemReward_DidSendAckToServer";
constexpr const char* kDeveloperData = "_RedeemReward_DeveloperData";
constexpr const char* kIsError = "_RedeemReward_IsError";
constexpr const char* kErrorCode = "_ErrorCode";

const char* Description(Error code) {
  switch (code) {
    case Error::E000:
      return "Error in Network Connection";
    case Error::E001:
      return "Invalid Request, Parameter missing";
    case Error::E002:
      return "Entry Not Present In Database";
    case Error::E003:
      return "Reward Already Claimed";
  }
  // Reached for a number outside the four codes, which can happen because the constructor casts a
  // stored integer without checking it.
  return "";
}

}  // namespace

// For the id "abc" and kErrorCode this gives "qv_abc_ErrorCode"; with an empty suffix it is
// "qv_abc", where the id itself stands.
std::string ReedemRewardData::Key(const char* suffix) const { return fmt::format("qv_{}{}", m_id, suffix); }

ReedemRewardData::ReedemRewardData(std::string id) : m_id(std::move(id)) {
  QVPlayerPref::SetString(Key(""), m_id);
  m_isCollected = QVPlayerPref::GetBool(Key(kIsCollected));
  m_developerData = QVPlayerPref::GetString(Key(kDeveloperData));
  m_errorCode = static_cast<Error>(QVPlayerPref::GetInt(Key(kErrorCode)));
  // Only the code is stored, so a description of its own that was given to Fail is replaced by the
  // standard one after a restart.
  m_errorDesc = Description(m_errorCode);
}

void ReedemRewardData::SetIsCollected(bool value) {
  m_isCollected = value;
  QVPlayerPref::SetBool(Key(kIsCollected), value);
}

// Has no member: each question reads the preferences, and ToString gets the flag the same way.
bool ReedemRewardData::DidSendAckToServer() const { return QVPlayerPref::GetBool(Key(kDidSendAck)); }
void ReedemRewardData::SetDidSendAckToServer(bool value) { QVPlayerPref::SetBool(Key(kDidSendAck), value); }

void ReedemRewardData::Succeed(std::string developerData) {
  m_developerData = std::move(developerData);
  m_isError = false;
  m_errorCode = {};
  m_errorDesc.clear();
  // First what the player gets: the game may be stopped at any moment, and the service doesn't tell it again.
  QVPlayerPref::SetString(Key(kDeveloperData), m_developerData);
  QVPlayerPref::SetBool(Key(kIsError), false);
  QVPlayerPref::SetInt(Key(kErrorCode), 0);
}

void ReedemRewardData::Fail(Error code, std::string description) {
  m_developerData.clear();  // not the stored one: another request may have brought it
  m_isError = true;
  m_errorCode = code;
  m_errorDesc = description.empty() ? Description(code) : std::move(description);
  QVPlayerPref::SetBool(Key(kIsError), true);
  QVPlayerPref::SetInt(Key(kErrorCode), static_cast<int>(code));
}

std::string ReedemRewardData::ToString() const {
  JsonValue::Map json;
  json["Id"] = m_id;
  json["DeveloperData"] = m_developerData;
  json["IsCollected"] = m_isCollected;
  json["IsError"] = m_isError;
  json["ErrorCode"] = NameOf(m_errorCode);
  json["ErrorDesc"] = m_errorDesc;
  json["DidSendAckToServer"] = DidSendAckToServer();
  return Json::Serialize(json);
}

}  // namespace QVPlugins::ReedemRewardAPI

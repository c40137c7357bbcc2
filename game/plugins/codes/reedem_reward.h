#pragma once
#include <functional>
#include <string>

#include "engine/core/enum_names.h"

/// Rewards for codes that players type in. The redeem service knows the codes; the device remembers what became of each
/// one, so that a reward is neither lost nor given twice. Main thread only.
namespace QVPlugins::ReedemRewardAPI {

/// No network; a broken request; an unknown code; a code that was used before. 0 is none of them.
NAMED_ENUM(Error, E000 = 1, E001, E002, E003)

/// What became of a code. Copies stand for the same code: all changes are stored at once.
class ReedemRewardData {
 public:
  explicit ReedemRewardData(std::string id);

  const std::string& Id() const { return m_id; }
  /// Tells the game what to give the player. Empty after an error, and once the reward is collected.
  const std::string& DeveloperData() const { return m_developerData; }
  bool IsCollected() const { return m_isCollected; }
  /// The game does it when it has given the reward.
  void SetIsCollected(bool value);

  bool IsError() const { return m_isError; }
  Error ErrorCode() const { return m_errorCode; }
  const std::string& ErrorDesc() const { return m_errorDesc; }
  /// The service knows that the answer has arrived.
  bool DidSendAckToServer() const;

  // ---- For the exchange with the service ----
  bool IsWaitingForPlayer() const { return !m_isCollected && !m_developerData.empty(); }
  void Succeed(std::string developerData);
  /// Without a description it gets the usual one of its error.
  void Fail(Error code, std::string description = {});
  void SetDidSendAckToServer(bool value);
  std::string ToString() const;

 private:
  std::string Key(const char* suffix) const;

  std::string m_id;
  std::string m_developerData;
  bool m_isCollected = false;
  bool m_isError = true;  // until the service says otherwise
  Error m_errorCode{};
  std::string m_errorDesc;
};

namespace ReedemReward {

/// Asks the service for the reward of a code, unless the device knows its answer. The callback comes once; without a
/// network at once.
void Reedem(const std::string& id, std::function<void(const ReedemRewardData& reward)> callback);

}  // namespace ReedemReward

}  // namespace QVPlugins::ReedemRewardAPI

#pragma once
#include <functional>
#include <optional>
#include <string>

class Members;

/// Rewards for scanned QR codes: a service of its own tells what a code is good for, and is told when the player has
/// got it. Both callbacks come once, in any case. Main thread only.
namespace QVPlugins::Utilities::QVQRCodeManager {

struct ServerResponse {
  std::string status;
  std::string developerData;  // for the game: what to give
  std::string errorCode, errorMessage;
  std::string qrCodeId;
  void Describe(Members& m);
};

/// The answer is empty without a connection, and there is none when it can't be read.
using Callback = std::function<void(const std::optional<ServerResponse>& response)>;
void CheckCodeWithServer(const std::string& code, const std::string& email, Callback callback);
inline void CheckQRCodeWithServer(const std::string& scannedText, const std::string& email, Callback callback) {
  CheckCodeWithServer(scannedText, email, std::move(callback));
}
/// Tells the service who has got the reward. True when that has arrived.
void SendAckToServer(const std::string& code, const std::string& email, std::function<void(bool success)> callback);

}  // namespace QVPlugins::Utilities::QVQRCodeManager

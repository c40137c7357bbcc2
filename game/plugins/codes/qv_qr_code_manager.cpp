/*
 * Asks the QR code service what a scanned code is good for, and tells it when the reward has been
 * given. Both messages are built as a JSON map, encrypted with the shared key and posted by `Send`
 * in the same envelope. The answer to a check is decrypted and parsed into a `ServerResponse`; of
 * the answer to an acknowledgement only the arrival counts. Nothing is kept between the two, so
 * the game has to send the acknowledgement itself.
 */
#include "game/plugins/codes/qv_qr_code_manager.h"

#include "game/plugins/plugins_manager.h"
#include "game/plugins/qv_country_util.h"
#include "game/utils/crypto_util.h"
#include "game/utils/device_info_manager.h"
#include "game/utils/json_value.h"
#include "game/utils/network_util.h"
#include "game/utils/project_manager.h"
#include "game/utils/qv_json_helper.h"
#include "generated/shared_key.h"

namespace QVPlugins::Utilities {

namespace {

constexpr int kTimeout = 20;

std::string Encrypted(const JsonValue::Map& data) {
  return CryptoUtil::EncryptData(Json::Serialize(data), QrCodeKey, QrCodeVector, PaddingMode::PKCS7).value_or("");
}
std::string Decrypted(const std::string& answer) {
  return CryptoUtil::DecryptData(answer, QrCodeKey, QrCodeVector, PaddingMode::PKCS7).value_or("");
}

void Send(const char* action, const std::string& data, NetworkUtil::AnswerCallback callback, const char* logPrefix) {
  const ProjectManager* project = ProjectManager::Instance();
  const std::string domain = project ? project->qrCodeUrlDomain : "";
  JsonValue::Map body;
  body["data"] = data;
  body["type"] = "qr";
  // Domain and action are joined as they are, so the domain must bring whatever stands between
  // them, such as a slash. Without a domain the address is empty and not a bare "qr"; the callback
  // is handed on all the same.
  NetworkUtil::WebRequest_Post(domain.empty() ? "" : domain + action, Json::Serialize(body), kTimeout,
                               std::move(callback), logPrefix);
}

}  // namespace

void QVQRCodeManager::ServerResponse::Describe(Members& m) {
  m("status", status)("developerData", developerData)("errorCode", errorCode)("errorMessage", errorMessage);
  m("qrCodeId", qrCodeId);
}

// The email stays out of this question; it goes only with the acknowledgement.
void QVQRCodeManager::CheckCodeWithServer(const std::string& code, const std::string& /*email*/, Callback callback) {
  JsonValue::Map question;
  question["code"] = code;
  question["uniqueId"] = DeviceInfoManager::GetDeviceUniqueIdentifier();
  question["buildVersion"] = DeviceInfoManager::GetBuildVersion();
  question["gameId"] = ProjectManager::Instance() ? ProjectManager::Instance()->GameId() : "";
  const auto onAnswer = [callback = std::move(callback)](const std::optional<std::string>& answer,
                                                         const ResponseHeader&) {
    // Calling an empty `std::function` would throw, so this check lets a caller pass none.
    if (!callback) return;
    callback(answer ? QVJsonHelper::Deserialize<ServerResponse>(Decrypted(*answer)) : ServerResponse());
  };
  Send("qr", Encrypted(question), onAnswer, "QVQRCodeManager.CheckFromServer()->>");
}

void QVQRCodeManager::SendAckToServer(const std::string& code, const std::string& email,
                                      std::function<void(bool)> callback) {
  JsonValue::Map ack;
  ack["gameId"] = PluginsManager::gameId;
  ack["qrCodeId"] = code;
  ack["country"] = QVCountryUtil::GetCountryCode();
  ack["version"] = DeviceInfoManager::GetBuildVersion();
  ack["uniqueId"] = DeviceInfoManager::GetDeviceUniqueIdentifier();
  ack["email"] = email;
  const auto onAnswer = [callback = std::move(callback)](const std::optional<std::string>& answer,
                                                         const ResponseHeader&) {
    // Having a body is enough; what it says isn't read.
    if (callback) callback(answer.has_value());
  };
  // The service expects this one as a JSON text within the JSON.
  Send("qrConfirmation", Json::Serialize(Encrypted(ack)), onAnswer, "QVQRCodeManager.SendAckToServer()->>");
}

}  // namespace QVPlugins::Utilities

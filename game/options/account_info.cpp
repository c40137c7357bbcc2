#include "game/options/account_info.h"

#include "device/web_pages.h"
#include "engine/net/http.h"
#include "engine/storage/preferences.h"
#include "engine/storage/sha256.h"
#include "game/online/my_face_book.h"
#include "game/online/qv_async_multiplayer.h"
#include "game/online/qv_player.h"
#include "game/online/stored_login.h"
#include "game/plugins/plugins_manager.h"
#include "game/state/save/save_keys.h"
#include "game/state/utility_tables.h"
#include "game/utils/crypto_util.h"
#include "game/utils/device_info_manager.h"
#include "game/utils/project_manager.h"

using namespace QV::DeleteAccount;

void DevData::AddUserManagementData(UserManagement kind, const std::string& uniqueId) {
  if (kind != UserManagement::None && !uniqueId.empty()) UserManagementData[NameOf(kind)] = uniqueId;
}

DataToSend::DataToSend(Environment environment)
    : buildVersion(DeviceInfoManager::GetBuildVersion()),
      gameId(PluginsManager::gameId),
      deviceId(DeviceInfoManager::GetDeviceUniqueIdentifier()),
      env(NameOf(environment)) {
  if (const ProjectManager* project = ProjectManager::GetInstance()) gameName = project->gameName;
}

std::optional<std::string> DataToSend::ToJson() const {
  // The page wants all names. This game has no accounts of the kinds that stay empty.
  JsonValue::Map accounts;
  accounts["UserManagementData"] = devData.UserManagementData;
  accounts["Facebook"] = devData.Facebook;
  accounts["FacebookToken"] = devData.FacebookToken;
  for (const char* name : {"Apple", "AppleToken", "GameCenter", "GameCenterToken", "GPGS", "GPGSToken"}) {
    accounts[name] = "";
  }
  JsonValue::Map document;
  document["devData"] = std::move(accounts);
  document["gameName"] = gameName;
  document["buildVersion"] = buildVersion;
  document["gameId"] = gameId;
  document["deviceId"] = deviceId;
  document["env"] = env;
  return CryptoUtil::EncryptData(Json::Serialize(document));
}

DataToSend QV::DeleteAccount::PrepareDataForDeleteAccount() {
  using enum DataToSend::Environment;
  DataToSend data(QV_ServerLayer::Instance().IsSandbox ? Dev : Prod);
  data.devData.AddUserManagementData(DevData::UserManagement::Fenwright,
                                     QV_AsyncMultiplayer::IsInitialized() ? QV_AsyncMultiplayer::CurrentPlayer->userName
                                                                          : QV_AsyncMultiplayer::UserName());
  // By this the page tells him from others who know his names: the options show the device's id for everybody to copy.
  data.devData.AddUserManagementData(DevData::UserManagement::Custom, Sha256Of(StoredLogin::DeviceKey()));
  const bool isLoggedIn = MyFaceBook::IsSessionValid();
  data.devData.Facebook = isLoggedIn ? MyFaceBook::Instance().MySelf().id
                                     : Preferences::Shared().GetString(PlayerPrefData::Key_FACEBOOK_ID);
  data.devData.FacebookToken = MyFaceBook::accessToken();
  return data;
}

bool AccountInfo::IsEnabled() {
  return PluginsManager::hasInitilized && Utility::IsVariableOn("ENABLE_DELETE_ACCOUNT");
}

void AccountInfo::SendData(const DataToSend& data) {
  const std::optional<std::string> document =
      PluginsManager::hasInitilized && data.IsValid() ? data.ToJson() : std::nullopt;
  if (!document) return;
  OpenWebPage(fmt::format("{}/deactivateAccount/?data={}", Utility::GetVariableValue("ACCOUNT_SERVER"),
                          EscapeForUrl(*document)));
}

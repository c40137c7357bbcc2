// The device at the backend: whose accounts are played on it, and whether push messages reach it.
#include "game/backend/fn_manager.h"
#include "game/backend/player/fn_user.h"
#include "game/online/qv_player.h"

using Fenwright::FNManager;

void QV_AsyncMultiplayer::UpdateDeviceID(const std::string& deviceId, const std::string& userName,
                                         QV_Login_Type loginType, const std::string& tag) {
  // Several accounts may lose the device at once, while the player's own profile is on its way.
  const std::string& sentTag = !tag.empty() ? tag : !deviceId.empty() ? deviceId : userName;
  const SharedUser user = GetUser(loginType, userName);
  if (!user || !isPlayerValid() || !InitialCheck(sentTag)) return;
  OrderedMap<std::string> attributes;
  if (userName == UserName()) attributes = Identity();
  attributes["device_id"] = deviceId;
  SendUpdate({.user = user, .sent = attributes, .operations = {.bUpdateDeviceID = true}}, sentTag);
}

void QV_AsyncMultiplayer::RegisterDeviceToken(const std::string& token, const std::string& tag) {
  if (token.empty() || !IsLoginCreated() || !currentPlayerUser || !InitialCheck(tag)) return;
  Log("RegisterDeviceToken ");  // the token itself is nobody's business
  FNManager::RegisterDeviceForPushNotifications(currentPlayerUser, token, tag);
}

void QV_AsyncMultiplayer::OnDeviceRegistrationSucceededEvent(const std::string& tag) {
  Log("OnDeviceRegistrationSucceededEvent  tag " + tag);
  OnSuccess(tag);
  if (isPlayerValid()) OnRegisterDeviceTokenSuccessEvent(tag);
}

void QV_AsyncMultiplayer::UnRegisterDeviceToken(const std::string& tag) {
  if (!IsLoginCreated() || !currentPlayerUser || !InitialCheck(tag)) return;
  FNManager::UnregisterDeviceFromPushNotifications(currentPlayerUser, tag);
}

void QV_AsyncMultiplayer::OnDeviceUnregistrationSucceededEvent(const std::string& tag) {
  Log("OnDeviceUnregistrationSucceededEvent  tag " + tag);
  OnSuccess(tag);
  if (isPlayerValid()) OnUnRegisterDeviceTokenSuccessEvent(tag);
}

/*
 * Polls the backend for a player's notifications, registers devices for push messages and posts
 * notifications to other players. StartNotificationLoop sets the player and clears the stop flag,
 * then starts a routine that calls Poll and waits, round after round. Each request names a pair of
 * events in Hub, one for success and one for failure. Player and stop flag are shared by all
 * loops, so a start or stop affects every one that is running.
 */
#include "game/backend/notifications/notifications.h"

#include "game/backend/fn_manager.h"
#include "game/backend/framework/base_request.h"
#include "game/backend/player/fn_user.h"

namespace Fenwright {

using Hub = Events::Notifications;

namespace {

// Shared by all loops: a start while an earlier one still waits leaves both running.
SharedUser s_polledUser;
// Looked at just when a loop begins a round. With an interval of 30 seconds, a stop 10 seconds
// into the wait ends the loop 20 seconds later.
bool s_isDone = false;

void Poll(int limit, const std::string& TAG) {
  // A copy for the callback: if another player is set before the reply comes, the messages still
  // go to the one who was asked for.
  const SharedUser user = s_polledUser;
  BaseRequest request("notifications/{0}/{1}", {user->mode, user->id}, TAG);
  request.AddField("limit", std::to_string(limit));
  request.Execute(Hub::OnNotificationMsgsReceived, Hub::OnNotificationReqFailed, [user](const Reply& reply) {
    const Reply notifications = reply["notifications"];
    NotificationMessages messages;
    // With nothing waiting, "msgs" isn't touched, so the reply may lack it.
    if (notifications["count"].Int() <= 0) return messages;
    for (const Reply& message : notifications["msgs"].List()) {
      messages.push_back(FNNotificationMessage::Read(message, user));
    }
    return messages;
  });
}

// TAG is taken by value because the coroutine lives on after StartNotificationLoop has returned.
Routine PollAgainAndAgain(bool onetime, std::string TAG) {
  while (!s_isDone) {
    // Read anew in each round, so a changed setting counts from the next one.
    const int interval = FNManager::instance->notification_poll_interval;
    LogInfo("firing notification request..");
    Poll(FNManager::instance->notification_msg_limit, TAG);
    if (onetime) break;
    LogInfo("notification loop: sleeing for {} seconds", interval);
    co_await Seconds(interval);
  }
}

}  // namespace

void FNManager::StartNotificationLoop(const SharedUser& user, bool onetime, const std::string& TAG) {
  s_polledUser = user;
  s_isDone = false;
  instance->StartRoutine(PollAgainAndAgain(onetime, TAG));
}
void FNManager::StopNotificationLoop() { s_isDone = true; }

void FNManager::RegisterDeviceForPushNotifications(const SharedUser& user, const std::string& device_token,
                                                   const std::string& TAG) {
  BaseRequest request(REQ_TYPE::HTTP_POST, "notifications/push/{0}/{1}/register", {user->mode, user->id}, TAG);
  request.AddField("os", platformToString(instance->runtimePlatform));
  request.AddField("device_id", device_token);
  request.Execute(Hub::OnDeviceRegistrationSucceeded, Hub::OnDeviceRegistrationFailed);
}

void FNManager::UnregisterDeviceFromPushNotifications(const SharedUser& user, const std::string& TAG) {
  BaseRequest request(REQ_TYPE::HTTP_POST, "notifications/push/{0}/{1}/unregister", {user->mode, user->id}, TAG);
  request.AddField("os", platformToString(instance->runtimePlatform));
  request.Execute(Hub::OnDeviceUnregistrationSucceeded, Hub::OnDeviceUnregistrationFailed);
}

void FNManager::PostNotification(const SharedUser& receiver, const Notification& notification, const std::string& TAG) {
  BaseRequest request(REQ_TYPE::HTTP_POST, "notifications/{0}/{1}/post", {receiver->mode, receiver->id}, TAG);
  request.AddField("msg", notification.msg);
  // An unset badge or sound is left out of the request altogether.
  if (notification.badge) request.AddField("badge", *notification.badge);
  if (notification.sound) request.AddField("sound", *notification.sound);
  request.AddField("push", std::to_string(notification.push));
  if (notification.push_only) request.AddField("push_only", "1");
  request.AddFields("custom:", notification.custom_data);
  request.Execute(Hub::OnPostNotificationSuccess, Hub::OnPostNotificationFailed);
}
void FNManager::PostNotification(const std::string& mode, const std::string& uid, const Notification& notification,
                                 const std::string& TAG) {
  // Wraps mode and id in a bare user, as the other overload needs nothing more of the receiver.
  PostNotification(std::make_shared<FNUser>(mode, uid), notification, TAG);
}

}  // namespace Fenwright

/*
 * Declares the content of a notification to be posted and the events by which the outcomes of
 * polling, posting and device registration are told.
 */
#pragma once
#include "game/backend/framework/fn_exception.h"
#include "game/backend/framework/hub_event.h"
#include "game/backend/notifications/fn_notification_message.h"

namespace Fenwright {

/// A message for another player, now and on his device.
struct Notification {
  std::string msg;
  // Each entry is sent under the prefix "custom:".
  OrderedMap<std::string> custom_data = {};
  std::optional<std::string> badge = {}, sound = {};
  // Sent with every post, even when it is 0, whereas push_only is sent only when true.
  int push = 0;
  bool push_only = false;
};

namespace Events {
// The events come in pairs, one for success and one that carries an FNException. Being static
// inline, each is one object for the whole program.
struct Notifications {
  static inline HubEvent<> OnDeviceRegistrationSucceeded{"OnDeviceRegistrationSucceeded"};
  static inline HubEvent<FNException> OnDeviceRegistrationFailed{"OnDeviceRegistrationFailed"};
  static inline HubEvent<> OnDeviceUnregistrationSucceeded{"OnDeviceUnregistrationSucceeded"};
  static inline HubEvent<FNException> OnDeviceUnregistrationFailed{"OnDeviceUnregistrationFailed"};
  static inline HubEvent<NotificationMessages> OnNotificationMsgsReceived{"OnNotificationMsgsReceived"};
  static inline HubEvent<FNException> OnNotificationReqFailed{"OnNotificationReqFailed"};
  static inline HubEvent<> OnPostNotificationSuccess{"OnPostNotificationSuccess"};
  static inline HubEvent<FNException> OnPostNotificationFailed{"OnPostNotificationFailed"};
};
}  // namespace Events

}  // namespace Fenwright

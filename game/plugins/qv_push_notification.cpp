#include "game/plugins/qv_push_notification.h"

#include "engine/core/log.h"

void QVPushNotification::ScheduleLocalNotification(const PushNotificationData& notification, int64_t timeInMillis) {
  if (timeInMillis <= 0) return;
  LogInfo("Notification {} in {} seconds: {}", notification.pnid, timeInMillis / 1000, notification.message);
}

void QVPushNotification::CancelLocalNotification(int pnid) { LogInfo("Notification {} is cancelled", pnid); }

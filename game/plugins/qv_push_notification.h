#pragma once
#include <cstdint>
#include <string>

/// What the phone shows while the game is closed. `pnid` is the number by which it is taken back.
struct PushNotificationData {
  int pnid = 0;
  std::string title;
  std::string message;
};

/// Asks the phone to remind the player of the game. The phone that stands in here only logs it. Main thread only.
namespace QVPushNotification {

/// After so much time from now; nothing happens for 0.
void ScheduleLocalNotification(const PushNotificationData& notification, int64_t timeInMillis);
void CancelLocalNotification(int pnid);

}  // namespace QVPushNotification

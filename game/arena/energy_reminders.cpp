#include "game/arena/energy_reminders.h"

#include "game/menu/base_screen.h"
#include "game/plugins/notifications/qv_push_notification.h"
#include "game/state/purse/user_data.h"

namespace {

constexpr int kFullEnergy = 400, kOneUnit = 500;

void Remind(int number, const char* text, int64_t seconds) {
  QVPushNotification::CancelLocalNotification(number);
  QVPushNotification::ScheduleLocalNotification(
      {.pnid = number, .pushData = "", .message = BaseScreen::GetValueText(text), .isLocalNotification = true},
      seconds * 1000);
}

}  // namespace

void EnergyReminders::Schedule() {
  RobotBattery& battery = UserData::Instance().m_robotBattery;
  Remind(kOneUnit, "Local_Push_3", battery.BatteryLevel() < 1 ? battery.FillingTime() : 0);
  Remind(kFullEnergy, "Local_Push_2", battery.GiveFullBatteryWaitSecs());
}

/*
 * Checks local notifications from scheduling to the moment the game hears that one was opened, and
 * the registration for push messages. The fixture collects the payload of each opened notification
 * in m_opened. Time passes either by running frames or by setting the device clock. Whether the
 * game is in front, paused or not yet initialized decides what reaches the tray and when the game
 * is told.
 */
#include "device/notifications.h"

#include "device/dialogs.h"
#include "device/permissions.h"
#include "engine/app/device_clock.h"
#include "engine/core/world.h"
#include "game/plugins/notifications/qv_push_notification.h"
#include "game/plugins/qv_plugins_manager.h"
#include "game/utils/android_permission_util.h"
#include "tests/game/plugins/plugin_test.h"

namespace {

class NotificationsTest : public PluginTest {
 protected:
  // Listens before any test initializes the plugins, because a notification that was opened
  // earlier is delivered during that call.
  NotificationsTest() {
    QVPushNotification::onNotificationOpened.Add([this](const std::vector<PushNotificationData>& notifications) {
      for (const auto& notification : notifications) {
        EXPECT_TRUE(notification.isOpenedFromPush);
        m_opened += notification.pushData.value_or("-") + " ";
      }
    });
    Permissions::Set(AndroidPermissionUtil::PERMISSION_PUSH_NOTIFICATION, true);
  }
  static void Schedule(int id, const char* payload, int64_t millis) {
    QVPushNotification::ScheduleLocalNotification(
        {.pnid = id, .pushData = payload, .message = "Come back", .isLocalNotification = true}, millis);
  }
  static void Seconds(int count) {
    for (int i = 0; i < count * 30; ++i) World::Get().RunFrame(1.0 / 30);
  }
  std::string m_opened;
};

TEST_F(NotificationsTest, BringThePlayerBack) {
  Schedule(1, "first", 2000);  // before this start of the game
  Seconds(3);
  ASSERT_TRUE(Notifications::Open(0));
  QVPluginsManager::Initialize();
  EXPECT_EQ(m_opened, "first ");

  Schedule(2, "in front", 1000);
  Seconds(2);
  EXPECT_TRUE(Notifications::Tray().empty()) << "the player is here";

  // Only two may be in the tray after 2 seconds: 4 at 1000 ms and 3 at 1500 ms, in that order.
  // Scheduling 3 again replaces "third" with "again", 5 is cancelled, a delay of 0 shows nothing,
  // and 7 would need a minute.
  for (int id : {3, 4, 5}) Schedule(id, id == 3 ? "third" : "other", 1000);
  Schedule(3, "again", 1500);
  Schedule(6, "never", 0);
  Schedule(7, "later", 60'000);
  QVPushNotification::CancelLocalNotification(5);
  World::Get().Pause(true);
  Seconds(2);
  const std::vector<std::string> tray = Notifications::Tray();
  ASSERT_EQ(tray.size(), 2u);
  EXPECT_EQ(tray[0], R"({"pnid":4,"pushData":"other","message":"Come back","channelName":"HalvaneGames",)"
                     R"("isLocalNotification":true,"isOpenedFromPush":false,"DataForDeveloper":"other",)"
                     R"("IsLocalNotification":true})");
  // Index 1 is notification 3 with the payload "again". It is opened while the game is paused, and
  // the game hears of it on its return.
  Notifications::Open(1);
  World::Get().Pause(false);
  EXPECT_EQ(m_opened, "first again ");
  EXPECT_TRUE(Notifications::Tray().empty()) << "the game clears it when the player is back";
  QVPushNotification::GetPendingPushData();
  EXPECT_EQ(m_opened, "first again ") << "each is told once";
}

TEST_F(NotificationsTest, WaitForTheEndOfTheNight) {
  Notifications::SetNight(22, 8);
  DeviceClock::Set(DateTime(2024, 5, 1, 21, 0, 0));
  // Half an hour after 21:00 is 21:30, before the night begins, so this one appears on time. The
  // next would be due at 23:00 and is held back until 8:00, which is why 7:59 still shows one.
  Schedule(1, "evening", 1800 * 1000);
  Schedule(2, "night", 2 * 3600 * 1000);
  DeviceClock::Set(DateTime(2024, 5, 2, 7, 59, 0));
  EXPECT_EQ(Notifications::Tray().size(), 1u);
  DeviceClock::Set(DateTime(2024, 5, 2, 8, 0, 1));
  EXPECT_EQ(Notifications::Tray().size(), 2u);
}

TEST_F(NotificationsTest, RegisterOnlyWithThePlayersConsent) {
  Permissions::Set(AndroidPermissionUtil::PERMISSION_PUSH_NOTIFICATION, false);
  QVPluginsManager::Initialize();
  std::string token;
  QVPushNotification::onPushNotificationRegistration.Add([&](const std::string& told) { token = told; });
  QVPushNotification::SetPermissionTexts("Reminders?", "They are off.");
  // Refusing the first question brings up the second text and yields no token. The player can be
  // asked again later, and agreeing then delivers the token.
  Dialogs().AnswerWith(DialogButton::NEGATIVE);
  QVPluginsManager::RegisterQVPushNotification();
  Seconds(1);
  EXPECT_EQ(Dialogs().Requests().back().message, "They are off.");
  EXPECT_EQ(token, "");

  Dialogs().AnswerWith(DialogButton::POSITIVE);
  QVPluginsManager::RegisterQVPushNotification();
  Seconds(1);
  EXPECT_FALSE(token.empty());
  EXPECT_EQ(QVPushNotification::GetPushNotificationToken(), token);
}

}  // namespace

#pragma once
#include <functional>

#include "engine/core/component.h"
#include "engine/core/event.h"
#include "game/plugins/notifications/push_notification_data.h"

/// The game's door to the phone's notifications: it schedules reminders, and hears of those by which the player came
/// back. The component lives on the plugin manager's object and takes the phone's messages; the game calls the static
/// operations. Main thread only.
class QVPushNotification : public Component {
 public:
  /// The device's address for the maker's messages; empty when it got none.
  static constinit inline Event<const std::string&> onPushNotificationRegistration;
  /// What the player has opened. Add to it before the plugin layer is made, which tells what started the game.
  static inline Event<const std::vector<PushNotificationData>&> onNotificationOpened;

  // ---- Reminders ----
  /// After so much time from now; nothing happens for 0. The picture is a path in the streaming folder.
  static void ScheduleLocalNotification(PushNotificationData notification, int64_t timeInMillis,
                                        const std::string& imagePathInStreamingAsset = {});
  static void CancelLocalNotification(int pnid);
  /// Those in the phone's tray.
  static void ClearAllNotifications();
  /// Tells what was opened since the last call. As long as nobody listens it waits.
  static void GetPendingPushData();

  // ---- The player's say ----
  static void SetPushNotificationState(bool isOn);
  static bool IsPushNotificationEnabled();
  static bool IsPermissionGranted();
  /// Why the game wants to send notifications, and that they can be allowed in the phone's settings after a refusal.
  /// Set before the first request: this layer has no texts.
  static void SetPermissionTexts(std::string explanation, std::string settingsHint);
  static void RequestPermission(std::function<void(bool isGranted)> callback);

  // ---- Messages of the maker ----
  /// Asks for the permission, and registers the device if the player agrees.
  static void RegisterForPushNotification();
  static void RegisterForPushNotification(const std::string& gameId, const std::string& url);
  static std::string GetPushNotificationToken();
  /// Hands the hours on in which the phone is to be silent, as a game variable has them.
  static void UpdateNotificationConfigData();

  // ---- For the plugin manager ----
  static void AddScriptWithPluginManager();
  static void SetIsGameInBackground(bool isInBackground);
  void OnPushNotificationRegistration(const std::string& token);

  void Created() override;
  void Paused(bool paused) override;
  void Quitting() override;
};

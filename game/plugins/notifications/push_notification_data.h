#pragma once
#include <optional>
#include <string>
#include <string_view>
#include <vector>

class Members;

/// A notification of the phone. Those that the game schedules have a number, a message and `isLocalNotification`.
struct PushNotificationData {
  using Text = std::optional<std::string>;

  int pnid = 0;  // by which a local one is cancelled
  Text url;
  Text pushData;  // for the game, when the player opens it
  Text title;
  Text message;
  Text imageUrl;
  Text msgToShare, linkToShare;
  Text channelName;
  bool isLocalNotification = false;
  bool isOpenedFromPush = false;  // the player came to the game by it
  void Describe(Members& m);

  std::string ToJsonString() const;
  /// Nothing for a text that is no list of notifications.
  static std::optional<std::vector<PushNotificationData>> ParseJson(std::string_view json);
};

/*
 * Maps a phone notification to JSON and back. Describe pairs the fields with their JSON keys,
 * ToJsonString writes one notification, and ParseJson reads a whole list of them.
 */
#include "game/plugins/notifications/push_notification_data.h"

#include "engine/core/members.h"
#include "game/utils/qv_json_helper.h"

// The quoted names are the JSON keys, so renaming one changes the text that the phone's plugin
// exchanges with the game.
void PushNotificationData::Describe(Members& m) {
  m("pnid", pnid)("url", url)("pushData", pushData)("title", title)("message", message)("imageUrl", imageUrl);
  m("msgToShare", msgToShare)("linkToShare", linkToShare)("channelName", channelName);
  m("isLocalNotification", isLocalNotification)("isOpenedFromPush", isOpenedFromPush);
  // The phone's plugin knows these two by both names.
  m.ReadOnly("DataForDeveloper", [this] { return pushData; });
  m.ReadOnly("IsLocalNotification", [this] { return isLocalNotification; });
}

std::string PushNotificationData::ToJsonString() const { return QVJsonHelper::Serialize(*this); }

std::optional<std::vector<PushNotificationData>> PushNotificationData::ParseJson(std::string_view json) {
  return QVJsonHelper::Deserialize<std::vector<PushNotificationData>>(json);
}

#include "game/menu/widgets/msg_from_xcode.h"

#include "game/analytics/tolmar_mobile_analytics_manager.h"
#include "game/state/game_debug.h"

static const auto s_class = RegisterComponent<MsgFromXcode>()
                                .Operation("OpenFromLocalNotification", &MsgFromXcode::OpenFromLocalNotification)
                                .Operation("OpenFromRemoteNotification", &MsgFromXcode::OpenFromRemoteNotification);

void MsgFromXcode::OpenFromLocalNotification(std::string msg) {
  QV::Debug::Debug::Log(msg);
  TolmarMobileAnalyticsManager::getInstance().SendEvent("PushNote", "Local");
}

void MsgFromXcode::OpenFromRemoteNotification(std::string msg) {
  QV::Debug::Debug::Log(msg);
  TolmarMobileAnalyticsManager::getInstance().SendEvent("PushNote", "Remote");
}

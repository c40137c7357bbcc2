// The plugins' way to the phone's notifications. There is no company behind it that could send any: the device gets a
// token all the same.
#include <fmt/format.h>

#include <nlohmann/json.hpp>

#include "device/java_class.h"
#include "device/later.h"
#include "device/notifications.h"
#include "device/phone.h"
#include "device/phone_memory.h"

namespace {

constexpr const char* kToken = "push_token";

std::string Register() {
  if (!PhoneMemory().HasKey(kToken)) PhoneMemory().SetString(kToken, "local-" + Phone::AdvertisingId());
  const std::string token = PhoneMemory().GetString(kToken);
  SendEngineMessage("QVPluginManager", "OnPushNotificationRegistration", token);
  return token;
}

/// {"start": 22, "end": 8}: hours of local time in which the phone is silent.
void SetNight(JavaObject, std::string configuration) {
  const auto night = nlohmann::json::parse(configuration, nullptr, false);
  if (night.is_object()) Notifications::SetNight(night.value("start", 0), night.value("end", 0));
}

void Schedule(JavaObject, std::string payload, int64_t delayMillis, std::string /*picture*/) {
  const auto notification = nlohmann::json::parse(payload, nullptr, false);
  if (notification.is_object()) Notifications::Schedule(notification.value("pnid", 0), payload, delayMillis);
}

const JavaClass s_push =
    JavaClass("com.halvanegames.plugins.pushnotification.QVPushNotification")
        .Method("registerForGCM", [](JavaObject, std::string /*project*/, std::string /*game*/,
                                     std::string /*url*/) { return Register(); })
        .Method("registerForADM", [](JavaObject, std::string /*game*/, std::string /*url*/) { return Register(); })
        .Method("getPushNotificationToken", [](JavaObject) { return PhoneMemory().GetString(kToken); })
        .Method("setPushNotificationState", [](JavaObject, bool isOn) { Notifications::SetOn(isOn); })
        .Method("isNotificationEnabled", [](JavaObject) { return Notifications::IsOn(); })
        .Method("updateNotificationConfigData", &SetNight)
        .Method("clearNotifications", [](JavaObject) { Notifications::Clear(); })
        .Method("getSavedPushPayloadData", [](JavaObject) { return Notifications::TakeOpened(); })
        .Method("setIsGameInBackground",
                [](JavaObject, bool isInBackground) { Notifications::SetAppInFront(!isInBackground); });

const JavaClass s_local = JavaClass("com.halvanegames.plugins.pushnotification.QVLocalNotification")
                              .Method("scheduleLocalNotification", &Schedule)
                              .Method("cancelLocalNotification", [](JavaObject, int id) { Notifications::Cancel(id); });

}  // namespace

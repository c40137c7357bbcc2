#include "game/loading/player_consent.h"

#include "game/loading/upper_start.h"
#include "game/plugins/notifications/qv_push_notification.h"
#include "game/plugins/qv_plugins_manager.h"
#include "game/state/clock/loading_time_test.h"
#include "game/state/globals_analytics.h"
#include "game/state/globals_saved.h"
#include "game/state/save/saved_value.h"
#include "game/state/utility_tables.h"
#include "game/utils/android_permission_util.h"

namespace {

constexpr int kUsualConsentAge = 16;

bool s_isPutOff = false;

int ConsentAge() {
  const std::string age = Utility::GetVariableValue("Legal_Consent_Age");
  return age.empty() ? kUsualConsentAge : Util::ConvertStringToInt(age, 0);
}

/// With the time since the start of the game.
void LogStep(const char* step) { LoadingTimeTest::Instance().LogEstimatedGameLoadTime(step); }

/// Who refuses notifications for good reads once that the phone's settings can allow them, not at every start.
SavedValue<bool> s_isSettingsHintRead("NotificationsHintRead", false);

void AskForNotifications(std::function<void(bool isGranted)> answer) {
  using Util = AndroidPermissionUtil;
  constexpr const char* kPermission = Util::PERMISSION_PUSH_NOTIFICATION;
  const bool isRefusedForGood = !Util::IsPermissionGranted(kPermission) && !Util::CanAskForPermission(kPermission);
  if (isRefusedForGood && s_isSettingsHintRead) return answer(false);
  if (isRefusedForGood) s_isSettingsHintRead = true;
  QVPushNotification::RequestPermission(std::move(answer));
}

void AskForConsent(std::function<void()> goOn) {
  const int playerAge = ConsentAge();
  UpperStart::AskForConsent(playerAge, [playerAge, goOn = std::move(goOn)](bool isAccepted) {
    LogStep(isAccepted ? "consent was given" : "consent was refused");
    if (Globals::IsDisableAppsFlyer()) {
      LogStep("attribution is switched off");
    } else {
      UpperStart::StartAttribution();
    }
    UpperStart::StartAds(static_cast<float>(playerAge));
    goOn();
  });
}

}  // namespace

void PlayerConsent::Ask(std::function<void()> goOn) {
  s_isPutOff = !Globals::isFirstFTUECompleted();
  if (s_isPutOff) return goOn();
  AskForNotifications([goOn = std::move(goOn)](bool isGranted) mutable {
    if (isGranted) QVPluginsManager::RegisterQVPushNotification();
    AskForConsent(std::move(goOn));
  });
}

void PlayerConsent::AskIfPutOff(std::function<void()> goOn) { s_isPutOff ? Ask(std::move(goOn)) : goOn(); }

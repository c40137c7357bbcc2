#include "game/loading/permissions.h"

#include "game/home/upper_home.h"
#include "game/loading/upper_start.h"
#include "game/plugins/qv_plugins_manager.h"
#include "game/state/clock/loading_time_test.h"
#include "game/state/globals_analytics.h"
#include "game/state/globals_saved.h"
#include "game/state/utility_tables.h"

namespace {

constexpr int kUsualConsentAge = 16;

bool s_isAsked = false;

const bool s_answers = [] {
  UpperHome::OnOpened.Add([] { Permissions::Ask([] {}); });
  return true;
}();

int ConsentAge() {
  const std::string age = Utility::GetVariableValue("Legal_Consent_Age");
  return age.empty() ? kUsualConsentAge : Util::ConvertStringToInt(age, 0);
}

/// With the time since the start of the game.
void LogStep(const char* step) { LoadingTimeTest::Instance().LogEstimatedGameLoadTime(step); }

}  // namespace

void Permissions::Ask(std::function<void()> goOn) {
  if (!Globals::isFirstFTUECompleted() || std::exchange(s_isAsked, true)) return goOn();
  QVPluginsManager::RegisterQVPushNotification();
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

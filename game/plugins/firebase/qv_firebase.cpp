/*
 * Checks whether the platform can run and keeps the result in a single instance. Initialize passes
 * on to a static coroutine, which waits for the check, then sets the analytics choice and reads
 * the installation id. A failed check is only logged and leaves the instance not ready.
 */
#include "game/plugins/firebase/qv_firebase.h"

#include "device/app_platform.h"
#include "game/plugins/notifications/qv_push_notification.h"
#include "game/utils/logger.h"

namespace QVPlugins {

QVFirebase& QVFirebase::Instance() {
  static QVFirebase instance;
  return instance;
}

QVFirebase::QVFirebase() {
  // Added in the constructor of the single instance, so one handler is registered however often
  // Instance is called. The token itself stays out of the log.
  QVPushNotification::onPushNotificationRegistration.Add([](const std::string& token) {
    if (!token.empty()) Logger::LogEssential("QVFirebase->OnTokenReceived->>A messaging token was received");
  });
}

Task QVFirebase::Initialize(bool shouldAutoCollectionEnabled) { return Start(shouldAutoCollectionEnabled); }

Task QVFirebase::Start(bool shouldAutoCollectionEnabled) {
  QVFirebase& self = Instance();
  Logger::LogEssential("QVFirebase->Initialize->>Start Initialize");
  // When the platform runs already, the argument has no effect and the installation id isn't read
  // again.
  if (AppPlatform::isRunning) {
    Logger::LogEssential("QVFirebase->Initialize->>Already Initialize");
    self.m_isReadyToUse = true;
  } else {
    const auto found = co_await AnswerOf(AppPlatform::Checks(), {});
    self.m_isReadyToUse = found == AppPlatform::Dependencies::AVAILABLE;
    if (self.m_isReadyToUse) {
      AppPlatform::collectsAnalytics = shouldAutoCollectionEnabled;
      // The instance already counts as ready during this wait, so a caller may find it ready and
      // the id still missing.
      self.m_installationId = co_await AnswerOf(AppPlatform::InstallationIds(), {});
      Logger::LogEssential("[QVFirebase.Initialize] Initialize Success, FirebaseInstallationId:" +
                           *self.m_installationId);
      Logger::LogEssential(std::string("[QVFirebase.Initialize] FCM MessageSenderId->") +
                           AppPlatform::kMessageSenderId);
    } else {
      Logger::LogEssential("QVFirebase->Initialize->>Initialize Failed, Could not resolve all Firebase dependencies: " +
                           NameOf(found));
    }
  }
  Logger::LogEssential("QVFirebase->Initialize->>End Initialize");
}

}  // namespace QVPlugins

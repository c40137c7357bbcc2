#include "game/backend/fn_manager.h"

#include <stdexcept>

#include "engine/core/object.h"
#include "game/backend/backend_settings.h"
#include "game/backend/matches/session_notifications.h"
#include "game/utils/device_info_manager.h"

namespace Fenwright {

static const RegisterComponent<FNManager> s_class;

void FNManager::Created() {
  if (instance) {
    object->Destroy();
    return;
  }
  instance = this;
  object->MakePersistent();
}

void FNManager::Start() {
  if (app_id.empty()) throw std::runtime_error("FNManager: app id not set");
  if (secret_key.empty()) throw std::runtime_error("FNManager: secret key not set");
  RegisterNotificationHandlers();
}

const std::string& FNManager::baseUrl() {
  const BackendSettings& settings = BackendSettings::Get();
  return instance->env == ENVIRONMENT::PRODUCTION ? settings.productionAddress : settings.sandboxAddress;
}

const char* FNManager::platformToString(FNRuntimePlatform platform) {
  switch (platform) {
    case FNRuntimePlatform::GOOGLE_ANDROID:
      return "android";
    case FNRuntimePlatform::AMAZON_ANDROID:
      return "amazon";
    case FNRuntimePlatform::IOS:
      return "ios";
    case FNRuntimePlatform::WIN_PHONE_8_0:
      return "winphone80";
    case FNRuntimePlatform::WIN_PHONE_8_1:
    case FNRuntimePlatform::WIN_STORE_APPS_8_1:
      return "winphone81";
  }
  return "unknown";
}

std::string FNManager::GetDeviceUniqueID() { return DeviceInfoManager::GetDeviceUniqueIdentifier(); }

}  // namespace Fenwright

#pragma once
#include <memory>
#include <string>

#include "engine/core/component.h"
#include "engine/core/ordered_map.h"
#include "game/backend/shared_user.h"

namespace Fenwright {

enum class ENVIRONMENT { SANDBOX, PRODUCTION };

enum class FNRuntimePlatform { GOOGLE_ANDROID, AMAZON_ANDROID, IOS, WIN_PHONE_8_0, WIN_PHONE_8_1, WIN_STORE_APPS_8_1 };

/// The root of the client of the backend: how to reach it, who is logged in, and the component on which all requests
/// run. The facade makes the one manager on an object of its own, sets it up before its first frame, and it outlives
/// all scenes. The calls that belong to no player start here; each is defined by its service.
class FNManager : public Component {
 public:
  /// Empty until there is one.
  static inline Ref<FNManager> instance;
  /// The player who logged in last.
  static inline SharedUser User;

  /// How replies write a date and time, and paths an id: 32 hexadecimal digits without hyphens.
  static constexpr const char* DEFAULT_DATE_FORMAT = "yyyy-MM-dd HH:mm:ss zzz";
  static constexpr const char* GUID_FORMAT_STRING = "N";

  // What the facade sets.
  std::string app_id;
  std::string secret_key;
  FNRuntimePlatform runtimePlatform = FNRuntimePlatform::GOOGLE_ANDROID;
  ENVIRONMENT env = ENVIRONMENT::SANDBOX;
  bool debug_output = false;            ///< logs each request
  int notification_poll_interval = 30;  ///< seconds
  int notification_msg_limit = 100;     ///< messages in one poll

  /// The address of the manager's environment.
  static const std::string& baseUrl();
  /// What the backend calls the platform when a device is registered for push messages.
  static const char* platformToString(FNRuntimePlatform platform);
  static std::string GetDeviceUniqueID();

  // ---- Calls, each answered by the events of its service ----
  static void SearchProfiles(const OrderedMap<std::string>& queries, const std::string& TAG);

  void Created() override;
  void Start() override;
};

}  // namespace Fenwright

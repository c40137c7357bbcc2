#pragma once
#include "game/backend/framework/fn_exception.h"
#include "game/backend/framework/hub_event.h"

namespace Fenwright::Events {

/// Errors that concern every service. `OnNetworkError`, and `OnServerError` when no reply came, are all that is heard
/// of a call; in the other cases the failure event of its service follows.
struct FNManager {
  static inline HubEvent<FNException> OnNetworkError{"OnNetworkError", HubLog::WhileLoggerIsOn};
  static inline HubEvent<FNException> OnServerError{"OnServerError", HubLog::WhileLoggerIsOn};
  static inline HubEvent<FNException> OnProfileLockedError{"OnProfileLockedError", HubLog::WhileLoggerIsOn};
  static inline HubEvent<FNException> OnServerMaintenanceError{"OnServerMaintenanceError", HubLog::WhileLoggerIsOn};
};

}  // namespace Fenwright::Events

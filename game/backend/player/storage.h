#pragma once
#include <optional>
#include <vector>

#include "game/backend/framework/fn_exception.h"
#include "game/backend/framework/hub_event.h"
#include "game/backend/framework/reply.h"
#include "game/backend/shared_user.h"

namespace Fenwright {

/// One value of a cloud save as the backend holds it.
struct FNAppStateEntry {
  std::string key;
  JsonValue value;  ///< a text, for what this game has stored
  std::string last_modified;
};

/// A cloud save, or the values of it that were asked for.
struct FNAppState {
  SharedUser owner;
  std::string version;  ///< as the backend names it, which needn't be the name that was asked for
  std::vector<FNAppStateEntry> entries;
};

namespace Events {
/// A player who has nothing stored gets the error -130001, "E_STORAGE_NO_STATE". The text is the version asked for.
struct Storage {
  static inline HubEvent<SharedUser, std::string, FNAppState> OnStateRetrieved{"OnStateRetrieved"};
  static inline HubEvent<FNException> OnStateRetrievalFailed{"OnStateRetrievalFailed"};
  static inline HubEvent<SharedUser, std::string, FNAppState> OnStateUpdated{"OnStateUpdated"};
  static inline HubEvent<FNException> OnStateUpdateFailed{"OnStateUpdateFailed"};
  static inline HubEvent<SharedUser, std::string, std::optional<std::vector<std::string>>> OnStateKeysRetrieved{
      "OnStateKeysRetrieved"};
  static inline HubEvent<FNException> OnStateKeyRetrievalFailed{"OnStateKeyRetrievalFailed"};
};
}  // namespace Events

}  // namespace Fenwright

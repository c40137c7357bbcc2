#pragma once
#include <vector>

#include "engine/core/date_time.h"
#include "game/backend/framework/fn_exception.h"
#include "game/backend/framework/hub_event.h"
#include "game/backend/framework/reply.h"
#include "game/backend/shared_user.h"

namespace Fenwright {

/// A match that is over, as one of its two players sees it.
struct FNHistoryRecord {
  SharedUser owner;
  SharedUser creator;  ///< who began it, if the backend tells
  SharedUser oppn;
  std::string result;
  std::string sess_id;
  std::string league_id;
  DateTime start_time, end_time;                              ///< universal time; the first of all dates when not given
  uint64_t start_time_timestamp = 0, end_time_timestamp = 0;  ///< the same in seconds since 1970; 0 when not given
  double my_score = -1, oppn_score = -1;                      ///< -1 when not given
  JsonValue my_custom_data, oppn_custom_data;                 ///< maps, or null

  /// Throws BadReply.
  static FNHistoryRecord Read(const SharedUser& owner, const Reply& record);
};

namespace Events {
/// A login is answered when the profile is there: by OnLoginSucceeded, by OnLoginFailed when the backend refuses the
/// player, or by OnProfileRetrievalFailed when it then fails to send his profile.
struct UserProfile {
  static inline HubEvent<SharedUser> OnProfileCreated{"OnProfileCreated"};
  static inline HubEvent<FNException> OnProfileCreationFailed{"OnProfileCreationFailed"};
  static inline HubEvent<SharedUser> OnLoginSucceeded{"OnLoginSucceeded"};
  static inline HubEvent<FNException> OnLoginFailed{"OnLoginFailed"};
  static inline HubEvent<SharedUser> OnLogoutSucceeded{"OnLogoutSucceeded"};
  static inline HubEvent<FNException> OnLogoutFailed{"OnLogoutFailed"};
  static inline HubEvent<SharedUser> OnProfileRetrieved{"OnProfileRetrieved"};
  static inline HubEvent<FNException> OnProfileRetrievalFailed{"OnProfileRetrievalFailed"};
  static inline HubEvent<SharedUser> OnProfileUpdated{"OnProfileUpdated"};
  static inline HubEvent<FNException> OnProfileUpdateFailed{"OnProfileUpdateFailed"};
  static inline HubEvent<std::vector<SharedUser>> OnProfileSearchCompleted{"OnProfileSearchCompleted"};
  static inline HubEvent<FNException> OnProfileSearchFailed{"OnProfileSearchFailed"};
  /// With the place at which the next page starts.
  static inline HubEvent<SharedUser, std::vector<FNHistoryRecord>, int64_t> OnHistoryRetrieved{"OnHistoryRetrieved"};
  static inline HubEvent<FNException> OnHistoryRequestFailed{"OnHistoryRequestFailed"};
};
}  // namespace Events

}  // namespace Fenwright

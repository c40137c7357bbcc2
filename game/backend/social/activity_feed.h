#pragma once
#include <optional>
#include <vector>

#include "engine/core/date_time.h"
#include "game/backend/framework/fn_exception.h"
#include "game/backend/framework/hub_event.h"
#include "game/backend/framework/reply.h"
#include "game/backend/shared_user.h"

namespace Fenwright {

class BaseRequest;

/// Who may see what a player posts.
enum class ActivityScope { ALL, APP, FRIENDS, USER };

/// What a player posts, to everybody or to a group.
struct Activity {
  std::string activity_type;
  std::optional<std::vector<ActivityScope>> scopes = {};
  JsonValue extra_data = {};  ///< a map, or null

  void AddTo(BaseRequest& request) const;
};

/// Something that a player has done, for others to read.
struct FNActivityRecord {
  using Scopes = ActivityScope;

  std::string id;
  std::string activity_type;
  std::string source;
  SharedUser creator;
  JsonValue extra_data;      ///< a map, or null
  DateTime creation_time;    ///< universal time
  uint64_t creation_ts = 0;  ///< the same in seconds since 1970

  /// Throws BadReply.
  static FNActivityRecord Read(const Reply& data);
  static std::vector<FNActivityRecord> ReadAll(const Reply& activities);
};

namespace Events {
struct ActivityFeed {
  using Records = std::vector<FNActivityRecord>;
  static inline HubEvent<Records> OnAppActivityFeedRetrieved{"OnAppActivityFeedRetrieved"};
  static inline HubEvent<FNException> OnAppActivityFeedFailed{"OnAppActivityFeedFailed"};
  static inline HubEvent<Records> OnUserActivityInboxRetrieved{"OnUserActivityInboxRetrieved"};
  static inline HubEvent<FNException> OnUserActivityInboxRetrievalFailed{"OnUserActivityInboxRetrievalFailed"};
  static inline HubEvent<Records> OnUserActivityOutboxRetrieved{"OnUserActivityOutboxRetrieved"};
  static inline HubEvent<FNException> OnUserActivityOutboxRetrievalFailed{"OnUserActivityOutboxRetrievalFailed"};
  static inline HubEvent<> OnActivityPostSucceeded{"OnActivityPostSucceeded"};
  static inline HubEvent<FNException> OnActivityPostFailed{"OnActivityPostFailed"};
};
}  // namespace Events

}  // namespace Fenwright

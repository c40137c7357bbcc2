#pragma once
#include <vector>

#include "engine/core/date_time.h"
#include "game/backend/framework/fn_exception.h"
#include "game/backend/framework/hub_event.h"
#include "game/backend/framework/reply.h"

namespace Fenwright {

/// One rule of a league: how it scores, who may enter, what it pays.
struct FNLeagueConfig {
  std::string config_type;
  JsonValue::List config_data;  ///< as the backend writes it; the type tells how to read it
};

/// A competition that runs for some time.
struct FNLeague {
  std::string league_id;
  std::string name;
  std::string description;
  DateTime start_time, end_time;                             ///< the first of all dates when not given
  int64_t start_time_timestamp = 0, end_time_timestamp = 0;  ///< the same by the backend's clock, in seconds since 1970
  int64_t remaining_time = -1;  ///< seconds left when the backend answered; -1 when not given
  std::vector<FNLeagueConfig> configs;

  /// Takes over a league from any reply; what isn't told there stays, except the remaining time and the rules. Throws
  /// BadReply, and then nothing has changed.
  void Update(const Reply& league_data);
};

namespace Events {
struct Leagues {
  static inline HubEvent<std::vector<FNLeague>> OnRunningLeaguesRetrieved{"OnRunningLeaguesRetrieved"};
  static inline HubEvent<FNException> OnRunningLeaguesRequestFailed{"OnRunningLeaguesRequestFailed"};
  static inline HubEvent<std::vector<FNLeague>> OnFutureLeaguesRetrieved{"OnFutureLeaguesRetrieved"};
  static inline HubEvent<FNException> OnFutureLeaguesRequestFailed{"OnFutureLeaguesRequestFailed"};
  static inline HubEvent<FNLeague> OnLeagueDetailsRetrieved{"OnLeagueDetailsRetrieved"};
  static inline HubEvent<FNException> OnLeagueDetailsRetrievalFailed{"OnLeagueDetailsRetrievalFailed"};
};
}  // namespace Events

}  // namespace Fenwright

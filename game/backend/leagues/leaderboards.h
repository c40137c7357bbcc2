#pragma once
#include <optional>
#include <vector>

#include "engine/core/ordered_map.h"
#include "game/backend/framework/fn_exception.h"
#include "game/backend/framework/hub_event.h"
#include "game/backend/shared_user.h"

namespace Fenwright {

/// The boards that the backend always has, by a score of the players.
enum class LBType { WINS, PLAYED, LEVEL, WIN_LOSS_RATIO, RP, XP, HP };

/// A player's place on a board.
struct LBEntry {
  SharedUser user;
  uint64_t rank = 0;
  uint64_t rank_friends = 0;  ///< among the friends of the player who asked; only in his own entry
  double score = 0;
  std::optional<int64_t> pos_delta;  ///< how far he has moved; nothing for who never played
};

/// A page of a board.
struct FNLeaderboard {
  std::string lb_id;           ///< as it was asked for
  std::optional<LBType> type;  ///< when it was asked for by its type
  std::string field;           ///< else the name that the reply gives it
  std::vector<LBEntry> entries;
  int64_t total_entries = -1;  ///< of the whole board; -1 while not known
};
using SharedLeaderboard = std::shared_ptr<FNLeaderboard>;

/// Which part of a board is wanted.
struct LBPage {
  std::optional<LBType> type = {};
  int64_t start = 0;
  int64_t limit = 100;
  std::string lb_id = {};
  OrderedMap<std::string> extra_params = {};
};

/// How many entries around a player are wanted, and how many from the top.
struct LBNeighbours {
  int64_t top_count = 10;
  int64_t limit = 5;
  int64_t higher_count = -1, lower_count = -1;  ///< -1 leaves it to the backend
  OrderedMap<std::string> extra_params = {};
};

namespace Events {
struct Leaderboards {
  static inline HubEvent<SharedLeaderboard> OnGlobalLBRetrieved{"OnGlobalLBRetrieved"};
  static inline HubEvent<FNException> OnGlobalLBFailed{"OnGlobalLBFailed"};
  /// The player's own entry, the board, and his friends on it.
  static inline HubEvent<LBEntry, SharedLeaderboard, SharedLeaderboard> OnUserLBRetrieved{"OnUserLBRetrieved"};
  static inline HubEvent<FNException> OnUserLBFailed{"OnUserLBFailed"};
  /// His entry, how many the board has (-1 when not told), and its id.
  static inline HubEvent<LBEntry, int64_t, std::string> OnUserLBEntryRetrieved{"OnUserLBEntryRetrieved"};
  static inline HubEvent<FNException> OnUserLBEntryFailed{"OnUserLBEntryFailed"};
  /// His entry, those around him, and those at the top.
  static inline HubEvent<LBEntry, SharedLeaderboard, SharedLeaderboard> OnUserLBNearbyEntriesRetrieved{
      "OnUserLBNearbyEntriesRetrieved"};
  static inline HubEvent<FNException> OnUserLBNearbyEntriesFailed{"OnUserLBNearbyEntriesFailed"};
};
}  // namespace Events

}  // namespace Fenwright

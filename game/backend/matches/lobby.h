#pragma once
#include <vector>

#include "game/backend/framework/fn_exception.h"
#include "game/backend/framework/hub_event.h"
#include "game/backend/shared_user.h"
#include "game/backend/social/social_graph.h"

namespace Fenwright {

/// By which of his scores opponents are compared with a player.
enum class LobbyFilter { LEVEL, RP, XP };

/// A search for opponents who are picked at random.
struct RandomSearch {
  LobbyFilter filter = LobbyFilter::LEVEL;
  float delta = 3, epsilon = 5;  ///< how far their score may be from his, and how far when too few are so near
  int limit = 10;
  bool exclude_friends = false;
  bool online_only = false;
  OrderedMap<std::string> custom_queries = {};
};

namespace Events {
struct Lobby {
  /// Opponents around the player's place, and his friends.
  static inline HubEvent<std::vector<SharedUser>, std::vector<FNFriend>> OnOppnsFound{"OnOppnsFound"};
  static inline HubEvent<FNException> OnOppnSearchFailed{"OnOppnSearchFailed"};
  static inline HubEvent<std::vector<SharedUser>> OnRandomOppnsFound{"OnRandomOppnsFound"};
  static inline HubEvent<FNException> OnRandomOppnSearchFailed{"OnRandomOppnSearchFailed"};
};
}  // namespace Events

}  // namespace Fenwright

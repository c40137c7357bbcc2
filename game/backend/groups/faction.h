#pragma once
#include "game/backend/framework/fn_exception.h"
#include "game/backend/framework/hub_event.h"
#include "game/backend/groups/manager.h"
#include "game/backend/social/activity_feed.h"

namespace Fenwright {
namespace Groups {

/// A group that the backend provides and players only join. Its operations are those of `Manager` for this faction.
struct FNFaction : FNUserGroup, std::enable_shared_from_this<FNFaction> {
  FNFaction() = default;
  /// One of which only the id is known. Throws std::invalid_argument.
  explicit FNFaction(const std::string& faction_id) { id = IdIn(faction_id, "faction"); }

  uint64_t member_count = 0;
  bool geo_auto_allocate = false;  ///< players of its region belong to it by themselves

  void update(const Reply& data) override;

  void Join(const SharedUser& user, const std::string& TAG) { Manager::JoinFaction(shared_from_this(), user, TAG); }
  void Leave(const SharedUser& user, const std::string& TAG) { Manager::LeaveFaction(shared_from_this(), user, TAG); }
  void PostActivity(const SharedUser& user, const Activity& activity, const std::string& TAG) {
    Manager::PostFactionActivity(shared_from_this(), user, activity, TAG);
  }
  void PostMessage(const SharedUser& user, const JsonValue::Map& msg, const std::string& TAG) {
    Manager::PostFactionMessage(shared_from_this(), user, msg, TAG);
  }
};

}  // namespace Groups

namespace Events::Groups {
/// Users and factions are those of the call, except in the list.
struct Faction {
  using SharedFaction = Fenwright::Groups::SharedFaction;

  static inline HubEvent<std::vector<SharedFaction>> OnFactionListRetrieved{"OnFactionListRetrieved"};
  static inline HubEvent<FNException> OnFactionListFailed{"OnFactionListFailed"};
  static inline HubEvent<SharedFaction> OnFactionDetailsRetrieved{"OnFactionDetailsRetrieved"};
  static inline HubEvent<FNException> OnFactionDetailsFailed{"OnFactionDetailsFailed"};
  static inline HubEvent<SharedUser, SharedFaction> OnFactionJoined{"OnFactionJoined"};
  static inline HubEvent<FNException> OnFactionJoinFailed{"OnFactionJoinFailed"};
  static inline HubEvent<SharedUser, SharedFaction> OnFactionLeft{"OnFactionLeft"};
  static inline HubEvent<FNException> OnFactionLeaveFailed{"OnFactionLeaveFailed"};
  static inline HubEvent<SharedUser, SharedFaction> OnFactionMsgPosted{"OnFactionMsgPosted"};
  static inline HubEvent<FNException> OnFactionMsgPostFailed{"OnFactionMsgPostFailed"};
  static inline HubEvent<SharedFaction, std::vector<FNActivityRecord>> OnFactionActivityFeedRetrieved{
      "OnFactionActivityFeedRetrieved"};
  static inline HubEvent<FNException> OnFactionActivityFeedFailed{"OnFactionActivityFeedFailed"};
  static inline HubEvent<SharedUser, SharedFaction> OnFactionActivityPosted{"OnFactionActivityPosted"};
  static inline HubEvent<FNException> OnFactionActivityPostFailed{"OnFactionActivityPostFailed"};
};
}  // namespace Events::Groups

}  // namespace Fenwright

/*
 * Describes a clan as an object and declares the events that answer its operations. The methods of
 * FNClan pass their arguments on to the static functions of Manager, with shared_from_this as the
 * clan, and return no result of their own. The outcome arrives later through a pair of events in
 * Events::Groups::Clan, one for success and one for failure. A listener should therefore be in
 * place before the call is made.
 */
#pragma once
#include "game/backend/framework/fn_exception.h"
#include "game/backend/framework/hub_event.h"
#include "game/backend/groups/manager.h"
#include "game/backend/social/activity_feed.h"

namespace Fenwright {
namespace Groups {

/// A group that players make and run themselves. Its operations are those of `Manager` for this clan.
struct FNClan : FNUserGroup, std::enable_shared_from_this<FNClan> {
  // ReadClan starts from such a blank clan and fills it with update at once. The id goes into the
  // path of nearly every request, so it has to be there before other methods are called.
  FNClan() = default;
  /// One of which only the id is known. Throws std::invalid_argument.
  explicit FNClan(const std::string& clan_id) { id = IdIn(clan_id, "clan"); }

  // These are as of the last update, and 0 before the first one. Joining or leaving through this
  // object doesn't count them up or down.
  uint64_t member_count = 0, admin_count = 0;
  uint64_t min_member_count = 0, max_member_count = 0;
  // Null until a reply names an owner, so check it before use. A later reply without an owner
  // keeps the old one.
  SharedUser owner;

  // A named owner is put in as a new object, not written into the old one. A pointer taken from
  // `owner` earlier keeps the old data.
  void update(const Reply& data) override;

  // Static, because there is no clan yet to call it on. The new one comes with OnClanCreated.
  static void Create(const SharedUser& owner, const JsonValue::Map& attributes, const std::string& TAG) {
    Manager::CreateClan(owner, attributes, TAG);
  }
  // Like the other methods that aren't static, this needs a clan held by a shared_ptr; on a plain
  // local object shared_from_this throws std::bad_weak_ptr. An empty invite_id means joining
  // without an invitation.
  void Join(const SharedUser& user, const std::string& invite_id, const std::string& TAG) {
    Manager::JoinClan(shared_from_this(), user, invite_id, TAG);
  }
  void Leave(const SharedUser& user, const std::string& TAG) { Manager::LeaveClan(shared_from_this(), user, TAG); }
  void ListMembers(const std::string& TAG) { Manager::ListClanMembers(shared_from_this(), TAG); }
  void ListAdmins(const std::string& TAG) { Manager::ListClanAdmins(shared_from_this(), TAG); }
  // `start` and `limit` are passed to the backend unchecked.
  void FetchActivities(unsigned start, unsigned limit, const std::string& TAG) {
    Manager::FetchClanActivities(shared_from_this(), start, limit, TAG);
  }
  void PostActivity(const SharedUser& user, const Activity& activity, const std::string& TAG) {
    Manager::PostClanActivity(shared_from_this(), user, activity, TAG);
  }
  // The user must not be null, as his mode and id are read without a check.
  void PostMessage(const SharedUser& user, const JsonValue::Map& msg, const std::string& TAG) {
    Manager::PostClanMessage(shared_from_this(), user, msg, TAG);
  }
  // Deletes the clan at the backend. This object lives on with its old values for as long as
  // someone holds it.
  void Delete(const SharedUser& user, bool force, const std::string& TAG) {
    Manager::DeleteClan(shared_from_this(), user, force, TAG);
  }
  // The fields here change when the reply arrives, so reading them right after the call gives the
  // old values.
  void Update(const SharedUser& user, const JsonValue::Map& new_attribs, const std::string& TAG) {
    Manager::UpdateClan(shared_from_this(), user, new_attribs, TAG);
  }
  void AddAdmins(const SharedUser& user, const PlayerList& new_admins, const std::string& TAG) {
    Manager::AddClanAdmins(shared_from_this(), user, new_admins, TAG);
  }
  void RemoveAdmins(const SharedUser& user, const PlayerList& admins_to_remove, const std::string& TAG) {
    Manager::RemoveClanAdmins(shared_from_this(), user, admins_to_remove, TAG);
  }
  // The requests come with OnClanMembershipRequestsRetrieved and can be handed to
  // UpdateMemberships as they are.
  void ListMembershipRequests(const SharedUser& user, const std::string& TAG) {
    Manager::ListClanMembershipRequests(shared_from_this(), user, TAG);
  }
  // Either list may be empty. Keep a request out of both to leave it unanswered.
  void UpdateMemberships(const SharedUser& user, const MembershipRequests& accepted, const MembershipRequests& rejected,
                         const std::string& TAG) {
    Manager::UpdateClanMemberships(shared_from_this(), user, accepted, rejected, TAG);
  }
  // Each invitee needs a "mode" and an "id" that aren't empty, or the request is refused.
  void SendInvites(const SharedUser& user, const PlayerList& invitees, const std::string& TAG) {
    Manager::SendClanInvites(shared_from_this(), user, invitees, TAG);
  }
};

/// A player wants to join a clan; an admin answers him.
struct FNClanMembershipRequest {
  // This alone identifies the request when it is answered; the user isn't sent along.
  std::string request_id;
  // Made from the reply for this request, so it is a different object from other records of the
  // same player.
  SharedUser user;
  std::optional<DateTime> expiry;
};

}  // namespace Groups

namespace Events::Groups {
/// Users and clans are those of the call, except for new clans and lists.
struct Clan {
  using SharedClan = Fenwright::Groups::SharedClan;
  using Users = std::vector<SharedUser>;

  // Clans that the game already holds come as new objects too, so match them by id and not by
  // pointer.
  static inline HubEvent<std::vector<SharedClan>> OnClanListRetrieved{"OnClanListRetrieved"};
  static inline HubEvent<FNException> OnClanListFailed{"OnClanListFailed"};
  static inline HubEvent<SharedUser, SharedClan> OnClanCreated{"OnClanCreated"};
  static inline HubEvent<FNException> OnClanCreationFailed{"OnClanCreationFailed"};
  // The clan already has its new values when the event comes. After a call with just an id, it is
  // the object made from that id.
  static inline HubEvent<SharedClan> OnClanDetailsRetrieved{"OnClanDetailsRetrieved"};
  static inline HubEvent<FNException> OnClanDetailsFailed{"OnClanDetailsFailed"};
  /// With the id of his request when an admin must agree first.
  static inline HubEvent<SharedUser, SharedClan, std::string> OnClanJoined{"OnClanJoined"};
  static inline HubEvent<FNException> OnClanJoinFailed{"OnClanJoinFailed"};
  static inline HubEvent<SharedUser, SharedClan> OnClanLeft{"OnClanLeft"};
  static inline HubEvent<FNException> OnClanLeaveFailed{"OnClanLeaveFailed"};
  // A member has profile scores from the reply just when it named them for him.
  static inline HubEvent<SharedClan, Users> OnClanMemberListRetrieved{"OnClanMemberListRetrieved"};
  static inline HubEvent<FNException> OnClanMemberListFailed{"OnClanMemberListFailed"};
  static inline HubEvent<SharedClan, Users> OnClanAdminListRetrieved{"OnClanAdminListRetrieved"};
  static inline HubEvent<FNException> OnClanAdminListFailed{"OnClanAdminListFailed"};
  static inline HubEvent<SharedClan, std::vector<FNActivityRecord>> OnClanActivityFeedRetrieved{
      "OnClanActivityFeedRetrieved"};
  static inline HubEvent<FNException> OnClanActivityFeedFailed{"OnClanActivityFeedFailed"};
  static inline HubEvent<SharedUser, SharedClan> OnClanActivityPosted{"OnClanActivityPosted"};
  static inline HubEvent<FNException> OnClanActivityPostFailed{"OnClanActivityPostFailed"};
  static inline HubEvent<SharedUser, SharedClan> OnClanMsgPosted{"OnClanMsgPosted"};
  static inline HubEvent<FNException> OnClanMsgPostFailed{"OnClanMsgPostFailed"};
  /// Whether it was deleted by force.
  static inline HubEvent<SharedUser, SharedClan, bool> OnClanDeleted{"OnClanDeleted"};
  static inline HubEvent<FNException> OnClanDeletionFailed{"OnClanDeletionFailed"};
  static inline HubEvent<SharedUser, SharedClan> OnClanUpdated{"OnClanUpdated"};
  static inline HubEvent<FNException> OnClanUpdateFailed{"OnClanUpdateFailed"};
  /// With all admins that it has now.
  static inline HubEvent<SharedUser, SharedClan, Users> OnClanAdminsUpdated{"OnClanAdminsUpdated"};
  static inline HubEvent<FNException> OnClanAdminsUpdateFailed{"OnClanAdminsUpdateFailed"};
  static inline HubEvent<SharedClan, Fenwright::Groups::MembershipRequests> OnClanMembershipRequestsRetrieved{
      "OnClanMembershipRequestsRetrieved"};
  // The counterpart of OnClanMembershipRequestsRetrieved, although the name is shortened
  // differently.
  static inline HubEvent<FNException> OnClanMembershipReqListingFailed{"OnClanMembershipReqListingFailed"};
  // Doesn't say which requests were accepted or rejected; a listener that needs this must remember
  // it from the call.
  static inline HubEvent<SharedUser, SharedClan> OnClanMembershipsUpdated{"OnClanMembershipsUpdated"};
  static inline HubEvent<FNException> OnClanMembershipUpdateFailed{"OnClanMembershipUpdateFailed"};
  static inline HubEvent<SharedUser, SharedClan> OnClanInvitesSent{"OnClanInvitesSent"};
  static inline HubEvent<FNException> OnClanInvitesFailed{"OnClanInvitesFailed"};
};
}  // namespace Events::Groups

}  // namespace Fenwright

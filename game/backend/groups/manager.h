/*
 * Declares the calls by which the game acts on clans and factions through the backend. They are
 * static and return nothing; for factions, faction.h pairs each event for a result with one for
 * failure, which carries an FNException. A faction's own methods are thin wrappers that hand
 * themselves to these calls as a shared pointer.
 */
#pragma once
#include "game/backend/groups/fn_user_group.h"

namespace Fenwright {

// Named here only for references. Who builds an activity to post needs its full definition, which
// this header doesn't bring along.
struct Activity;

namespace Groups {

struct FNClan;
struct FNClanMembershipRequest;
struct FNFaction;
using SharedClan = std::shared_ptr<FNClan>;
using SharedFaction = std::shared_ptr<FNFaction>;
using MembershipRequests = std::vector<FNClanMembershipRequest>;
/// Players, each with his "mode" and "id".
using PlayerList = std::vector<OrderedMap<std::string>>;

/// Everything that players can do with groups. Answers come as `Events::Groups::Clan` and `Events::Groups::Faction`.
struct Manager {
  static void ListClans(const std::string& TAG);
  /// Fills this clan.
  static void GetClanDetails(const SharedClan& clan, const std::string& TAG);
  /// Throws std::invalid_argument when this is no id.
  static void GetClanDetails(const std::string& clan_id, const std::string& TAG);
  static void CreateClan(const SharedUser& owner, const JsonValue::Map& attributes, const std::string& TAG);
  /// The invitation may be empty.
  static void JoinClan(const SharedClan& clan, const SharedUser& user, const std::string& invite_id,
                       const std::string& TAG);
  static void LeaveClan(const SharedClan& clan, const SharedUser& user, const std::string& TAG);
  static void ListClanMembers(const SharedClan& clan, const std::string& TAG);
  static void ListClanAdmins(const SharedClan& clan, const std::string& TAG);
  // Both numbers are unsigned, so a negative value passed in would arrive as a huge one.
  static void FetchClanActivities(const SharedClan& clan, unsigned start, unsigned limit, const std::string& TAG);
  static void PostClanActivity(const SharedClan& clan, const SharedUser& user, const Activity& activity,
                               const std::string& TAG);
  static void PostClanMessage(const SharedClan& clan, const SharedUser& user, const JsonValue::Map& msg,
                              const std::string& TAG);
  static void DeleteClan(const SharedClan& clan, const SharedUser& user, bool force, const std::string& TAG);
  static void UpdateClan(const SharedClan& clan, const SharedUser& user, const JsonValue::Map& new_attribs,
                         const std::string& TAG);
  // The backend is asked for both in the same way.
  static void AddClanAdmins(const SharedClan& clan, const SharedUser& user, const PlayerList& new_admins,
                            const std::string& TAG);
  static void RemoveClanAdmins(const SharedClan& clan, const SharedUser& user, const PlayerList& admins_to_remove,
                               const std::string& TAG);
  static void ListClanMembershipRequests(const SharedClan& clan, const SharedUser& user, const std::string& TAG);
  // The requests are an incomplete type here: a caller that fills or even creates one of these
  // vectors must include the definition first.
  static void UpdateClanMemberships(const SharedClan& clan, const SharedUser& user, const MembershipRequests& accepted,
                                    const MembershipRequests& rejected, const std::string& TAG);
  static void SendClanInvites(const SharedClan& clan, const SharedUser& user, const PlayerList& invitees,
                              const std::string& TAG);

  static void ListFactions(const std::string& TAG);
  static void GetFactionDetails(const SharedFaction& faction, const std::string& TAG);
  // Saves the caller from making a faction first. With the overload above, one made from its id
  // alone can be passed in.
  static void GetFactionDetails(const std::string& faction_id, const std::string& TAG);
  // FNFaction::Join comes here with shared_from_this(), so that faction must already be owned by a
  // shared pointer; one on the stack would throw std::bad_weak_ptr. The same holds for its methods
  // that leave and post.
  static void JoinFaction(const SharedFaction& faction, const SharedUser& user, const std::string& TAG);
  static void LeaveFaction(const SharedFaction& faction, const SharedUser& user, const std::string& TAG);
  static void FetchFactionActivities(const SharedFaction& faction, unsigned start, unsigned limit,
                                     const std::string& TAG);
  static void PostFactionActivity(const SharedFaction& faction, const SharedUser& user, const Activity& activity,
                                  const std::string& TAG);
  // Takes free JSON fields, unlike the call above, which wants an Activity.
  static void PostFactionMessage(const SharedFaction& faction, const SharedUser& user, const JsonValue::Map& msg,
                                 const std::string& TAG);
};

}  // namespace Groups
}  // namespace Fenwright

/*
 * Carries out the clan operations of Manager: each builds a request below groups/clan, adds its
 * fields and gives Execute an event for success, one for failure and a function that reads the
 * reply. These functions hold the clan and the user by shared pointer, so both live until the
 * answer comes and are handed on with the event. GetClanDetails and UpdateClan write the reply
 * into the clan they were given. ListClans and CreateClan make new clans, and the other operations
 * leave the clan object as it was.
 */
#include "game/backend/groups/clan.h"

#include "game/backend/framework/base_request.h"
#include "game/backend/framework/guid.h"
#include "game/backend/player/fn_user.h"

namespace Fenwright::Groups {

using Hub = Events::Groups::Clan;

namespace {

// A null user is refused before his fields are touched. The callers go on to Execute with the
// refused request, so they need no check of their own as long as they don't use the user
// elsewhere.
void AddIdentity(BaseRequest& request, const SharedUser& user) {
  if (!user) return request.Refuse("user object is null?");
  request.AddField("mode", user->mode);
  request.AddField("id", user->id);
}

/// Their values travel as JSON: a text has its quotes.
void AddAttributes(BaseRequest& request, const JsonValue::Map& attributes) {
  for (const auto& [name, value] : attributes) request.AddField(name, value.ToJson());
}

// Sends the players as one JSON list in the field "users", next to the identity of the user who
// acts. Each player needs a "mode" and an "id" that aren't empty. A failed check refuses the
// request but doesn't leave the loop, so the code below must cope with incomplete players. An
// empty list of players is not refused and goes out as an empty JSON list.
void AddPlayers(BaseRequest& request, const SharedUser& user, const PlayerList& players) {
  JsonValue::List list;
  for (const auto& player : players) {
    // Both keys are looked for before either value is checked. A player with an empty mode and no
    // id is thus refused first for the missing id and then for the empty mode.
    for (const char* name : {"mode", "id"}) {
      if (!player.Has(name)) request.Refuse(fmt::format("{} key missing", name));
    }
    for (const char* name : {"mode", "id"}) {
      // Has must come first: the loop above doesn't stop at a missing key, and the result of Find
      // is dereferenced here.
      if (player.Has(name) && player.Find(name)->empty()) request.Refuse(fmt::format("{} value is empty", name));
    }
    JsonValue::Map entry;
    // The whole map is copied, so further keys of a player travel along with the two that are
    // checked.
    for (const auto& [name, value] : player) entry[name] = value;
    list.emplace_back(std::move(entry));
  }
  AddIdentity(request, user);
  request.AddField("users", JsonValue(std::move(list)).ToJson());
}

// Reads just the "attribs" of the data into a new user. Whatever else a reply says about him, such
// as his scores in ListClanMembers, the caller has to read itself.
SharedUser ReadUser(const Reply& data) {
  const auto user = std::make_shared<FNUser>();
  user->update_attribs(data["attribs"]);
  return user;
}

std::vector<SharedUser> ReadAdmins(const Reply& reply) {
  std::vector<SharedUser> admins;
  for (const Reply& data : reply["admins"].List()) admins.push_back(ReadUser(data));
  return admins;
}

// The clan is made with make_shared because its methods call shared_from_this.
SharedClan ReadClan(const Reply& data) {
  const auto clan = std::make_shared<FNClan>();
  clan->update(data);
  return clan;
}

void ChangeAdmins(const SharedClan& clan, const SharedUser& user, const PlayerList& players, const std::string& TAG) {
  BaseRequest request(REQ_TYPE::HTTP_POST, "groups/clan/{0}/admins", {clan->id}, TAG);
  AddPlayers(request, user, players);
  request.Execute(Hub::OnClanAdminsUpdated, Hub::OnClanAdminsUpdateFailed,
                  [user, clan](const Reply& reply) { return std::tuple(user, clan, ReadAdmins(reply)); });
}

}  // namespace

// Reads into a copy and moves it over this clan at the end, so a throw on the way leaves the clan
// as it was. The copy also brings along the old owner for a reply that names none. It is a plain
// local object without a shared_ptr, so nothing called on it may use shared_from_this.
void FNClan::update(const Reply& data) {
  FNClan read = *this;
  read.Take(data);
  // The pointers lead into the copy, not into this clan. If the third count can't be read, the
  // first two are lost with the copy.
  const std::pair<const char*, uint64_t*> counts[] = {{"member_count", &read.member_count},
                                                      {"admin_count", &read.admin_count},
                                                      {"min_member_count", &read.min_member_count},
                                                      {"max_member_count", &read.max_member_count}};
  for (const auto& [name, count] : counts) *count = static_cast<uint64_t>(data[name].Int());
  if (const auto leader = data.Find("owner")) {
    read.owner = ReadUser(*leader);
    // ReadUser takes in nothing but the attributes, so whether the owner is a bot is read
    // separately, starting from false.
    read.owner->is_bot = false;
    read.owner->update_is_bot(*leader);
  }
  *this = std::move(read);
}

void Manager::ListClans(const std::string& TAG) {
  BaseRequest("groups/clan/list", {}, TAG)
      .Execute(Hub::OnClanListRetrieved, Hub::OnClanListFailed, [](const Reply& reply) {
        std::vector<SharedClan> clans;
        // One clan that can't be read ends the whole list, because the vector is then not
        // returned.
        for (const Reply& data : reply["clans"].List()) clans.push_back(ReadClan(data));
        return clans;
      });
}

void Manager::GetClanDetails(const SharedClan& clan, const std::string& TAG) {
  BaseRequest("groups/clan/{0}", {clan->id}, TAG)
      .Execute(Hub::OnClanDetailsRetrieved, Hub::OnClanDetailsFailed, [clan](const Reply& reply) {
        // Everyone who holds this clan sees the new values, not just the listeners of the event.
        clan->update(reply["clan"]);
        return clan;
      });
}
// The constructor throws std::invalid_argument for a bad id. That reaches the caller directly,
// before there is a request, and not through OnClanDetailsFailed.
void Manager::GetClanDetails(const std::string& clan_id, const std::string& TAG) {
  GetClanDetails(std::make_shared<FNClan>(clan_id), TAG);
}

// The owner must not be null, since his mode and id are part of the path. The event brings him
// back together with a clan made from the reply.
void Manager::CreateClan(const SharedUser& owner, const JsonValue::Map& attributes, const std::string& TAG) {
  BaseRequest request(REQ_TYPE::HTTP_POST, "groups/clan/user/{0}/{1}/new", {owner->mode, owner->id}, TAG);
  AddAttributes(request, attributes);
  request.Execute(Hub::OnClanCreated, Hub::OnClanCreationFailed,
                  [owner](const Reply& reply) { return std::tuple(owner, ReadClan(reply["clan"])); });
}

// The text in the event tells the outcome apart: it is empty when the reply has no
// "membership_request_id", and otherwise holds that id. The user must not be null.
void Manager::JoinClan(const SharedClan& clan, const SharedUser& user, const std::string& invite_id,
                       const std::string& TAG) {
  BaseRequest request(REQ_TYPE::HTTP_POST, "groups/clan/{0}/user/{1}/{2}/join", {clan->id, user->mode, user->id}, TAG);
  if (!invite_id.empty()) {
    const auto digits = GuidDigits(invite_id);
    if (!digits) request.Refuse(fmt::format("\"{}\" is no id of an invitation", invite_id));
    // A refused id still passes through here, and dereferencing the empty optional would be
    // undefined. value_or puts in an empty text instead.
    request.AddField("invite_id", digits.value_or(""));
  }
  request.Execute(Hub::OnClanJoined, Hub::OnClanJoinFailed, [user, clan](const Reply& reply) {
    const auto asked = reply.Find("membership_request_id");
    return std::tuple(user, clan, asked ? asked->AnyText() : std::string());
  });
}

// Nothing is read from the reply, so member_count in the clan object keeps its old value until
// GetClanDetails or another update.
void Manager::LeaveClan(const SharedClan& clan, const SharedUser& user, const std::string& TAG) {
  BaseRequest(REQ_TYPE::HTTP_POST, "groups/clan/{0}/user/{1}/{2}/leave", {clan->id, user->mode, user->id}, TAG)
      .Execute(Hub::OnClanLeft, Hub::OnClanLeaveFailed, [user, clan](const Reply&) { return std::tuple(user, clan); });
}

void Manager::ListClanMembers(const SharedClan& clan, const std::string& TAG) {
  BaseRequest("groups/clan/{0}/members", {clan->id}, TAG)
      .Execute(Hub::OnClanMemberListRetrieved, Hub::OnClanMemberListFailed, [clan](const Reply& reply) {
        std::vector<SharedUser> members;
        for (const Reply& data : reply["members"].List()) {
          members.push_back(ReadUser(data));
          // These lie beside the attributes and may be missing. The user just added then keeps the
          // scores he was made with.
          if (const auto scores = data.Find("profile_scores")) members.back()->profile_scores.set(*scores);
        }
        return std::tuple(clan, std::move(members));
      });
}

void Manager::ListClanAdmins(const SharedClan& clan, const std::string& TAG) {
  BaseRequest("groups/clan/{0}/admins", {clan->id}, TAG)
      .Execute(Hub::OnClanAdminListRetrieved, Hub::OnClanAdminListFailed,
               [clan](const Reply& reply) { return std::tuple(clan, ReadAdmins(reply)); });
}

void Manager::FetchClanActivities(const SharedClan& clan, unsigned start, unsigned limit, const std::string& TAG) {
  BaseRequest request("groups/clan/{0}/activities", {clan->id}, TAG);
  // Both numbers go out as given, without a check of their range: a start of 20 and a limit of 10
  // become "20" and "10".
  request.AddField("start", std::to_string(start));
  request.AddField("limit", std::to_string(limit));
  request.Execute(Hub::OnClanActivityFeedRetrieved, Hub::OnClanActivityFeedFailed, [clan](const Reply& reply) {
    return std::tuple(clan, FNActivityRecord::ReadAll(reply["activities"]));
  });
}

void Manager::PostClanActivity(const SharedClan& clan, const SharedUser& user, const Activity& activity,
                               const std::string& TAG) {
  BaseRequest request(REQ_TYPE::HTTP_POST, "groups/clan/{0}/activities", {clan->id}, TAG);
  AddIdentity(request, user);
  // The activity writes its fields before Execute and isn't captured for the reply, so the
  // caller's object need not outlive this call.
  activity.AddTo(request);
  request.Execute(Hub::OnClanActivityPosted, Hub::OnClanActivityPostFailed,
                  [user, clan](const Reply&) { return std::tuple(user, clan); });
}

void Manager::PostClanMessage(const SharedClan& clan, const SharedUser& user, const JsonValue::Map& msg,
                              const std::string& TAG) {
  BaseRequest request(REQ_TYPE::HTTP_POST, "groups/clan/{0}/msg/post", {clan->id}, TAG);
  // The user is dereferenced without the null check of AddIdentity, so he must not be null here.
  // The names of the fields have the prefix "sender:", unlike the plain "mode" and "id" of the
  // other calls.
  request.AddField("sender:mode", user->mode);
  request.AddField("sender:id", user->id);
  // The message is one field with a JSON map in it, whereas AddAttributes makes a field of each
  // entry.
  request.AddField("msg", JsonValue(msg).ToJson());
  request.Execute(Hub::OnClanMsgPosted, Hub::OnClanMsgPostFailed,
                  [user, clan](const Reply&) { return std::tuple(user, clan); });
}

void Manager::DeleteClan(const SharedClan& clan, const SharedUser& user, bool force, const std::string& TAG) {
  BaseRequest request(REQ_TYPE::HTTP_POST, "groups/clan/{0}/delete", {clan->id}, TAG);
  AddIdentity(request, user);
  // Without force the field is left out rather than sent as "0".
  if (force) request.AddField("force", "1");
  request.Execute(Hub::OnClanDeleted, Hub::OnClanDeletionFailed,
                  [user, clan, force](const Reply&) { return std::tuple(user, clan, force); });
}

void Manager::UpdateClan(const SharedClan& clan, const SharedUser& user, const JsonValue::Map& new_attribs,
                         const std::string& TAG) {
  BaseRequest request(REQ_TYPE::HTTP_POST, "groups/clan/{0}", {clan->id}, TAG);
  AddIdentity(request, user);
  AddAttributes(request, new_attribs);
  request.Execute(Hub::OnClanUpdated, Hub::OnClanUpdateFailed, [user, clan](const Reply& reply) {
    // The clan changes here, when the reply is read, and not when the call is made. If the reply
    // can't be read, the old values stay.
    clan->update(reply["clan"]);
    return std::tuple(user, clan);
  });
}

void Manager::AddClanAdmins(const SharedClan& clan, const SharedUser& user, const PlayerList& new_admins,
                            const std::string& TAG) {
  ChangeAdmins(clan, user, new_admins, TAG);
}
void Manager::RemoveClanAdmins(const SharedClan& clan, const SharedUser& user, const PlayerList& admins_to_remove,
                               const std::string& TAG) {
  ChangeAdmins(clan, user, admins_to_remove, TAG);
}

void Manager::ListClanMembershipRequests(const SharedClan& clan, const SharedUser& user, const std::string& TAG) {
  BaseRequest request("groups/clan/{0}/membership/requests", {clan->id}, TAG);
  AddIdentity(request, user);
  request.Execute(Hub::OnClanMembershipRequestsRetrieved, Hub::OnClanMembershipReqListingFailed,
                  [clan](const Reply& reply) {
                    MembershipRequests requests;
                    for (const Reply& data : reply["membership_requests"].List()) {
                      // The id is kept in the form that GuidDigits gives, and
                      // UpdateClanMemberships later sends it back just so. One bad id ends the
                      // whole list.
                      const auto id = GuidDigits(data["request_id"].Text());
                      if (!id) throw BadReply("\"request_id\" is no id");
                      requests.push_back({.request_id = *id, .user = ReadUser(data["user"]), .expiry = {}});
                    }
                    return std::tuple(clan, std::move(requests));
                  });
}

// Sends one entry for each answer. With the requests A and B accepted and C rejected, the list has
// a first map with "accept" true and the ids A and B, and a second with "accept" false and the id
// C. Just the request_id of each request is used.
void Manager::UpdateClanMemberships(const SharedClan& clan, const SharedUser& user, const MembershipRequests& accepted,
                                    const MembershipRequests& rejected, const std::string& TAG) {
  JsonValue::List answers;
  // The pairs hold pointers, so neither list of requests is copied for the loop.
  for (const auto& [requests, isAccepted] : {std::pair(&accepted, true), std::pair(&rejected, false)}) {
    // A list without requests gets no entry. If both are empty, the field "requests" is sent with
    // an empty list.
    if (requests->empty()) continue;
    JsonValue::List ids;
    for (const FNClanMembershipRequest& request : *requests) ids.emplace_back(request.request_id);
    JsonValue::Map answer;
    answer["accept"] = isAccepted;
    answer["request_ids"] = std::move(ids);
    answers.emplace_back(std::move(answer));
  }
  BaseRequest request(REQ_TYPE::HTTP_POST, "groups/clan/{0}/membership/requests", {clan->id}, TAG);
  AddIdentity(request, user);
  request.AddField("requests", JsonValue(std::move(answers)).ToJson());
  request.Execute(Hub::OnClanMembershipsUpdated, Hub::OnClanMembershipUpdateFailed,
                  [user, clan](const Reply&) { return std::tuple(user, clan); });
}

void Manager::SendClanInvites(const SharedClan& clan, const SharedUser& user, const PlayerList& invitees,
                              const std::string& TAG) {
  BaseRequest request(REQ_TYPE::HTTP_POST, "groups/clan/{0}/invites", {clan->id}, TAG);
  // This also adds the identity of the user who invites and refuses invitees without a mode or an
  // id.
  AddPlayers(request, user, invitees);
  request.Execute(Hub::OnClanInvitesSent, Hub::OnClanInvitesFailed,
                  [user, clan](const Reply&) { return std::tuple(user, clan); });
}

}  // namespace Fenwright::Groups

/*
 * Carries out the faction operations of Manager and reads factions from the replies. Each
 * operation builds a request below groups/faction and gives Execute its two events and a function
 * that reads the reply and holds the faction and user until then. GetFactionDetails writes into
 * the faction it was given, while ListFactions makes new ones. Joining, leaving and posting read
 * nothing from the reply and hand back the objects of the call.
 */
#include "game/backend/groups/faction.h"

#include "game/backend/framework/base_request.h"
#include "game/backend/framework/guid.h"
#include "game/backend/player/fn_user.h"

namespace Fenwright::Groups {

using Hub = Events::Groups::Faction;

// The values are read into a copy that replaces this faction at the end, so a throw on the way
// changes nothing.
void FNFaction::update(const Reply& data) {
  FNFaction read = *this;
  read.Take(data);
  read.member_count = static_cast<uint64_t>(data["member_count"].Int());
  // The reply has a number here, not a truth value: 1 gives true, 0 and -1 give false.
  read.geo_auto_allocate = data["geo_auto_allocate"].Int() > 0;
  *this = std::move(read);
}

void Manager::ListFactions(const std::string& TAG) {
  BaseRequest("groups/faction/list", {}, TAG)
      .Execute(Hub::OnFactionListRetrieved, Hub::OnFactionListFailed, [](const Reply& reply) {
        std::vector<SharedFaction> factions;
        for (const Reply& data : reply["factions"].List()) {
          // The faction is in the list before it is read. That does no harm if update throws, as
          // the whole list is then dropped.
          factions.push_back(std::make_shared<FNFaction>());
          factions.back()->update(data);
        }
        return factions;
      });
}

void Manager::GetFactionDetails(const SharedFaction& faction, const std::string& TAG) {
  // This path takes the id with hyphens, while the other faction requests here put in faction->id
  // as it is.
  BaseRequest("groups/faction/{0}", {GuidWithHyphens(faction->id)}, TAG)
      .Execute(Hub::OnFactionDetailsRetrieved, Hub::OnFactionDetailsFailed, [faction](const Reply& reply) {
        faction->update(reply["faction"]);
        return faction;
      });
}
// The event hands back the object made here, filled from the reply.
void Manager::GetFactionDetails(const std::string& faction_id, const std::string& TAG) {
  GetFactionDetails(std::make_shared<FNFaction>(faction_id), TAG);
}

// The user must not be null. The member_count of the faction stays as it was until the next
// update.
void Manager::JoinFaction(const SharedFaction& faction, const SharedUser& user, const std::string& TAG) {
  BaseRequest(REQ_TYPE::HTTP_POST, "groups/faction/{0}/user/{1}/{2}/join", {faction->id, user->mode, user->id}, TAG)
      .Execute(Hub::OnFactionJoined, Hub::OnFactionJoinFailed,
               [user, faction](const Reply&) { return std::tuple(user, faction); });
}

void Manager::LeaveFaction(const SharedFaction& faction, const SharedUser& user, const std::string& TAG) {
  BaseRequest(REQ_TYPE::HTTP_POST, "groups/faction/{0}/user/{1}/{2}/leave", {faction->id, user->mode, user->id}, TAG)
      .Execute(Hub::OnFactionLeft, Hub::OnFactionLeaveFailed,
               [user, faction](const Reply&) { return std::tuple(user, faction); });
}

void Manager::FetchFactionActivities(const SharedFaction& faction, unsigned start, unsigned limit,
                                     const std::string& TAG) {
  BaseRequest request("groups/faction/{0}/activities", {faction->id}, TAG);
  // Sent as decimal text without a check of the range.
  request.AddField("start", std::to_string(start));
  request.AddField("limit", std::to_string(limit));
  request.Execute(Hub::OnFactionActivityFeedRetrieved, Hub::OnFactionActivityFeedFailed, [faction](const Reply& reply) {
    return std::tuple(faction, FNActivityRecord::ReadAll(reply["activities"]));
  });
}

void Manager::PostFactionActivity(const SharedFaction& faction, const SharedUser& user, const Activity& activity,
                                  const std::string& TAG) {
  BaseRequest request(REQ_TYPE::HTTP_POST, "groups/faction/{0}/activities", {faction->id}, TAG);
  // Read directly from the user, without a null check, so the caller must pass one.
  request.AddField("mode", user->mode);
  request.AddField("id", user->id);
  // The activity adds its own fields now and isn't needed once this call returns.
  activity.AddTo(request);
  request.Execute(Hub::OnFactionActivityPosted, Hub::OnFactionActivityPostFailed,
                  [user, faction](const Reply&) { return std::tuple(user, faction); });
}

void Manager::PostFactionMessage(const SharedFaction& faction, const SharedUser& user, const JsonValue::Map& msg,
                                 const std::string& TAG) {
  BaseRequest request(REQ_TYPE::HTTP_POST, "groups/faction/{0}/msg/post", {faction->id}, TAG);
  request.AddField("sender:mode", user->mode);
  request.AddField("sender:id", user->id);
  // The whole map travels as JSON in a single field, so its keys can't clash with those of the
  // sender.
  request.AddField("msg", JsonValue(msg).ToJson());
  request.Execute(Hub::OnFactionMsgPosted, Hub::OnFactionMsgPostFailed,
                  [user, faction](const Reply&) { return std::tuple(user, faction); });
}

}  // namespace Fenwright::Groups

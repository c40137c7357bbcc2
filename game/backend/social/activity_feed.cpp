#include "game/backend/social/activity_feed.h"

#include "engine/core/text.h"
#include "game/backend/fn_manager.h"
#include "game/backend/framework/base_request.h"
#include "game/backend/player/fn_user.h"

namespace Fenwright {

using Hub = Events::ActivityFeed;

namespace {

const char* NameOf(ActivityScope scope) {
  switch (scope) {
    case ActivityScope::APP:
      return "app";
    case ActivityScope::FRIENDS:
      return "friends";
    case ActivityScope::USER:
      return "user";
    default:
      return "all";
  }
}

void Fetch(BaseRequest request, unsigned start, unsigned limit, const HubEvent<Hub::Records>& succeeded,
           const HubEvent<FNException>& failed) {
  request.AddField("start", std::to_string(start));
  request.AddField("limit", std::to_string(limit));
  request.Execute(succeeded, failed, [](const Reply& reply) { return FNActivityRecord::ReadAll(reply["activities"]); });
}

}  // namespace

FNActivityRecord FNActivityRecord::Read(const Reply& data) {
  FNActivityRecord record;
  record.id = data["activity_id"].TextOrNull();
  record.activity_type = data["activity_type"].TextOrNull();
  record.source = data["source"].TextOrNull();
  if (const Reply extra = data["extra_data"]; !extra.IsNull()) record.extra_data = extra.Map();
  const Reply creator = data["creator"];
  record.creator = std::make_shared<FNUser>();
  record.creator->update_attribs(creator["attribs"]);
  record.creator->is_bot = false;
  record.creator->update_is_bot(creator);
  record.creation_time = data["creation_time"].UtcTime();
  record.creation_ts = static_cast<uint64_t>(std::max(record.creation_time.UnixSeconds(), 0.0));
  return record;
}

std::vector<FNActivityRecord> FNActivityRecord::ReadAll(const Reply& activities) {
  std::vector<FNActivityRecord> records;
  for (const Reply& data : activities.List()) records.push_back(Read(data));
  return records;
}

void FNManager::FetchAppActivityFeed(unsigned start, unsigned limit, const std::string& TAG) {
  Fetch({"activity", {}, TAG}, start, limit, Hub::OnAppActivityFeedRetrieved, Hub::OnAppActivityFeedFailed);
}
void FNManager::FetchUserActivityInbox(const SharedUser& user, unsigned start, unsigned limit, const std::string& TAG) {
  Fetch({"activity/{0}/{1}/inbox", {user->mode, user->id}, TAG}, start, limit, Hub::OnUserActivityInboxRetrieved,
        Hub::OnUserActivityInboxRetrievalFailed);
}
void FNManager::FetchUserActivityOutbox(const SharedUser& user, unsigned start, unsigned limit,
                                        const std::string& TAG) {
  Fetch({"activity/{0}/{1}/outbox", {user->mode, user->id}, TAG}, start, limit, Hub::OnUserActivityOutboxRetrieved,
        Hub::OnUserActivityOutboxRetrievalFailed);
}

void Activity::AddTo(BaseRequest& request) const {
  request.AddField("type", ToUpper(activity_type));
  if (!extra_data.IsNull()) request.AddField("extra_data", extra_data.ToJson());
  if (!scopes) return;
  std::string names;
  for (const ActivityScope scope : *scopes) names += (names.empty() ? "" : ",") + std::string(NameOf(scope));
  request.AddField("scopes", names);
}

void FNManager::PostActivity(const SharedUser& user, const Activity& activity, const std::string& TAG) {
  BaseRequest request(REQ_TYPE::HTTP_POST, "activity/{0}/{1}/post", {user->mode, user->id}, TAG);
  Activity posted = activity;
  if (!posted.scopes) posted.scopes = {ActivityScope::ALL};
  posted.AddTo(request);
  request.Execute(Hub::OnActivityPostSucceeded, Hub::OnActivityPostFailed);
}

}  // namespace Fenwright

#include "game/backend/player/user_profile.h"

#include "engine/app/platform.h"
#include "game/backend/fn_manager.h"
#include "game/backend/framework/base_request.h"
#include "game/backend/player/fn_user.h"

namespace Fenwright {

using Hub = Events::UserProfile;

namespace {

BaseRequest::Queue s_updates;  // or an earlier value might arrive after a later one, and replace it

void FetchProfile(const SharedUser& user, const std::string& TAG, const HubEvent<SharedUser>& succeeded) {
  BaseRequest("profile/{0}/{1}", {user->mode, user->id}, TAG)
      .Execute(succeeded, Hub::OnProfileRetrievalFailed, [user](const Reply& reply) {
        user->update(reply);
        return user;
      });
}

void AddAttributes(BaseRequest& request, const FNUser::Attributes& attributes) {
  for (const auto& [name, value] : attributes) request.AddField("attrib:" + name, value);
}

uint64_t TimestampOf(DateTime time) { return static_cast<uint64_t>(std::max(time.UnixSeconds(), 0.0)); }

JsonValue CustomData(const Reply& extra) {
  const auto custom = extra.IsNull() ? std::nullopt : extra.Find("custom");
  return custom ? custom->Map() : JsonValue();
}

}  // namespace

void FNUser::Create(const std::string& mode, const std::string& id, const Attributes& attrs, const std::string& TAG) {
  const auto user = std::make_shared<FNUser>(mode, id);
  BaseRequest request(REQ_TYPE::HTTP_POST, "profile/{0}/{1}/new", {mode, id}, TAG);
  AddAttributes(request, user->m_attribs);
  AddAttributes(request, attrs);
  for (const auto& [name, value] : attrs) user->m_attribs[name] = value;
  request.Execute(Hub::OnProfileCreated, Hub::OnProfileCreationFailed, [user](const Reply&) { return user; });
}

void FNUser::Login(const std::string& TAG) {
  const SharedUser user = shared_from_this();
  BaseRequest("profile/{0}/{1}/login", {mode, id}, TAG).Execute(Hub::OnLoginFailed, [user, TAG](const Reply&) {
    FNManager::User = user;
    FetchProfile(user, TAG, Hub::OnLoginSucceeded);
  });
}

void FNUser::RefreshProfile(const std::string& TAG) { FetchProfile(shared_from_this(), TAG, Hub::OnProfileRetrieved); }

void FNUser::Logout(const std::string& TAG) {
  BaseRequest("profile/{0}/{1}/logout", {mode, id}, TAG)
      .Execute(Hub::OnLogoutSucceeded, Hub::OnLogoutFailed, [user = shared_from_this()](const Reply&) { return user; });
}

bool FNUser::UpdateProfile(const std::string& TAG) {
  if (m_changedAttribs.IsEmpty()) return false;
  BaseRequest request(REQ_TYPE::HTTP_POST, "profile/{0}/{1}", {mode, id}, TAG);
  AddAttributes(request, m_changedAttribs);
  request.WaitIn(s_updates);
  request.OnError([user = shared_from_this(), sent = m_changedAttribs](const FNException& error) {
    if (error.err_str == "E_PROFILE_EXISTS") user->TakeBackName(sent);
  });
  request.Execute(Hub::OnProfileUpdated, Hub::OnProfileUpdateFailed,
                  [user = shared_from_this(), sent = m_changedAttribs](const Reply&) {
                    user->NoteSent(sent);
                    return user;
                  });
  return true;
}

void FNUser::NoteSent(const Attributes& sent) {
  const std::string* newId = sent.Find(getModeForService(mode));
  if (newId && !newId->empty()) id = *newId;
  // What was set since then goes with the next update.
  m_changedAttribs.EraseIf([&](const auto& attribute) {
    const std::string* value = sent.Find(attribute.first);
    return value && *value == attribute.second;
  });
}

/// Somebody else has this name. Sent again with each update, it would keep all others from arriving.
void FNUser::TakeBackName(const Attributes& sent) {
  constexpr std::string_view kName = "username";
  const std::string *refused = sent.Find(kName), *wanted = m_changedAttribs.Find(kName);
  if (!refused || !wanted || *refused != *wanted) return;
  m_changedAttribs.Erase(kName);
  if (mode == kName) m_attribs[kName] = id;
}

void FNUser::Search(const Attributes& queries, const std::string& TAG) {
  BaseRequest request(REQ_TYPE::HTTP_POST, "profile/search", {}, TAG);
  for (const auto& [name, value] : queries) {
    request.AddField("query", name + "=" + value);
    if (Platform::kIsDevelopmentBuild) LogInfo("Search Request : key= query,Value={}={}", name, value);
  }
  request.Execute(Hub::OnProfileSearchCompleted, Hub::OnProfileSearchFailed, [](const Reply& reply) {
    std::vector<SharedUser> users;
    if (reply["count"].Int() == 0) return users;
    for (const Reply& profile : reply["profiles"].List()) {
      const auto user = std::make_shared<FNUser>();
      user->update_is_bot(profile);
      user->update_attribs(profile["attribs"]);
      users.push_back(user);
    }
    return users;
  });
}

void FNManager::SearchProfiles(const OrderedMap<std::string>& queries, const std::string& TAG) {
  FNUser::Search(queries, TAG);
}

void FNUser::FetchHistory(int64_t start, int64_t limit, SortOrder order, const std::string& TAG) {
  BaseRequest request("profile/{0}/{1}/history", {mode, id}, TAG);
  request.AddField("start", std::to_string(start));
  request.AddField("limit", std::to_string(limit));
  request.AddField("order", NameOf(order));
  request.Execute(Hub::OnHistoryRetrieved, Hub::OnHistoryRequestFailed,
                  [user = shared_from_this()](const Reply& reply) {
                    const Reply paging = reply["paging"], history = reply["history"];
                    const int64_t next = paging.IsNull() ? 0 : paging["next"]["start"].Int();
                    std::vector<FNHistoryRecord> records;
                    if (history["count"].Int() >= 1) {
                      for (const Reply& record : history["data"].List()) {
                        records.push_back(FNHistoryRecord::Read(user, record));
                      }
                    }
                    return std::tuple(user, std::move(records), next);
                  });
}

FNHistoryRecord FNHistoryRecord::Read(const SharedUser& owner, const Reply& record) {
  FNHistoryRecord read{.owner = owner};
  read.result = record["result"].TextOrNull();
  read.sess_id = record["sess_id"].TextOrNull();
  if (const auto league = record.Find("league_id")) read.league_id = std::to_string(league->Int());
  if (const auto score = record.Find("score")) read.my_score = score->Number();
  if (const auto score = record.Find("oppn_score")) read.oppn_score = score->Number();
  read.my_custom_data = CustomData(record["extra"]);
  read.oppn_custom_data = CustomData(record["oppn_extra"]);
  if (const auto time = record.Find("start_time")) {
    read.start_time = time->UtcTime();
    read.start_time_timestamp = TimestampOf(read.start_time);
  }
  if (const auto time = record.Find("end_time")) {
    read.end_time = time->UtcTime();
    read.end_time_timestamp = TimestampOf(read.end_time);
  }
  read.oppn = std::make_shared<FNUser>();
  read.oppn->update_attribs(record["oppn"]);
  if (const auto isOwner = record.Find("creator")) read.creator = isOwner->Bool() ? owner : read.oppn;
  return read;
}

}  // namespace Fenwright

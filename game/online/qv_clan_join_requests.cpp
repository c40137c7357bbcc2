/*
 * Reads requests to join a clan into records, keeps them in a list and turns them back into the
 * backend's form for the answer. IsWhole guards the way in, so reading, adding and finding agree
 * on which requests count. On the way back the id must also yield GUID digits.
 */
#include "game/online/qv_clan_join_requests.h"

#include "game/backend/framework/guid.h"

namespace QV_Async {

namespace {

// The methods below dereference the user without another test and rely on this one.
bool IsWhole(const QV_ClanJoinRequest::FNRequest& r) { return !r.request_id.empty() && r.user; }

}  // namespace

std::shared_ptr<QV_ClanJoinRequest> QV_ClanJoinRequest::Create(const FNRequest& r) {
  return IsWhole(r) ? MakeFrom<QV_ClanJoinRequest>(r) : nullptr;
}

void QV_ClanJoinRequest::CopyFrom(const FNRequest& r) {
  if (!IsWhole(r)) return;
  id = r.request_id;
  ReadExpiry(r.expiry);
  ReadPerson(r.user->attribs(), r.user);
}

std::optional<QV_ClanJoinRequest::FNRequest> QV_ClanJoinRequest::Create(
    const std::shared_ptr<QV_ClanJoinRequest>& request) {
  // The id goes back in the form that GuidDigits gives, not as it is stored. If that gives
  // nothing, or the request or its user is null, there is no answer to send.
  const auto digits = request ? Fenwright::GuidDigits(request->id) : std::nullopt;
  if (!digits || !request->user) return std::nullopt;
  // The expiry is left out on the way back, even if the record has one.
  return FNRequest{.request_id = *digits, .user = request->user->GetFNUser(), .expiry = std::nullopt};
}

void QV_ClanJoinRequest::Describe(Members& m) {
  m("type", type)("id", id)("userName", userName)("uType", uType)("name", name)("picUrl", picUrl);
  m("firstName", firstName)("lastName", lastName)("email", email)("bAccepted", bAccepted)("bExpired", bExpired);
  m("bReplied", bReplied)("expiresAt", expiresAt)("user", user);
}

// An incomplete request answers -1 and leaves the list untouched.
int QV_ClanJoinRequests::AddRequest(const FNRequest& r) { return IsWhole(r) ? Add(r.request_id, r) : -1; }

std::shared_ptr<QV_ClanJoinRequest> QV_ClanJoinRequests::GetClanJoinRequest(const FNRequest& r) const {
  return IsWhole(r) ? Find(r.request_id) : nullptr;
}

void QV_ClanJoinRequests::Update() {
  for (const auto& request : requestList) request->Update();
}

void QV_ClanJoinRequests::Describe(Members& m) {
  m("type", type)("userName", userName);
  m.ReadOnly("count", [&] { return count(); });
  m("PendingReplies", m_pendingReplies)("requestList", requestList);
}

}  // namespace QV_Async

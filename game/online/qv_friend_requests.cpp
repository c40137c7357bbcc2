/*
 * Reads friend requests into records, lists them by request id and rebuilds the backend's form
 * when the player answers. A request needs an id and a sender to get in. To get out it needs an id
 * and a user name, since the sender is made anew from that name.
 */
#include "game/online/qv_friend_requests.h"

namespace QV_Async {

using Fenwright::FNFriendRequest;

namespace {

// CopyFrom reads the sender's attributes without testing the pointer again, so it must pass this
// check first.
bool IsWhole(const FNFriendRequest& r) { return !r.req_id.empty() && r.sender; }

}  // namespace

std::shared_ptr<QV_FriendRequest> QV_FriendRequest::Create(const FNFriendRequest& r) {
  return IsWhole(r) ? MakeFrom<QV_FriendRequest>(r) : nullptr;
}

void QV_FriendRequest::CopyFrom(const FNFriendRequest& r) {
  // An incomplete request leaves the record as it was, with no field half updated.
  if (!IsWhole(r)) return;
  id = r.req_id;
  ReadExpiry(r.expiry);
  ReadPerson(r.sender->attribs(), r.sender);
}

std::optional<FNFriendRequest> QV_FriendRequest::Create(const std::shared_ptr<QV_FriendRequest>& request) {
  if (!request || request->id.empty() || request->userName.empty()) return std::nullopt;
  QV_ExternDeclarations::NativeLog(fmt::format("expiresAt {}", request->expiresAt));
  // The sender sent back is a fresh user with nothing but the "username" attribute, which is why
  // an empty name was refused above. The expiry stays empty.
  return FNFriendRequest{.req_id = request->id,
                         .sender = std::make_shared<Fenwright::FNUser>("username", request->userName),
                         .expiry = std::nullopt};
}

void QV_FriendRequest::Describe(Members& m) {
  m("type", type)("id", id)("userName", userName)("uType", uType)("name", name)("source", source)("picUrl", picUrl);
  m("firstName", firstName)("lastName", lastName)("email", email)("bAccepted", bAccepted)("bExpired", bExpired);
  m("bReplied", bReplied)("expiresAt", expiresAt)("user", user);
}

// The request id is the key in the list. Without an id or a sender the answer is -1 and nothing is
// added.
int QV_FriendRequests::AddFriendRequest(const FNFriendRequest& r) { return IsWhole(r) ? Add(r.req_id, r) : -1; }

void QV_FriendRequests::Describe(Members& m) {
  m("type", type)("userName", userName);
  m.ReadOnly("count", [&] { return count(); });
  m("PendingReplies", m_pendingReplies)("requestList", requestList);
}

}  // namespace QV_Async

#pragma once
#include "game/backend/social/social_graph.h"
#include "game/online/request_box.h"

namespace QV_Async {

/// Somebody wants to be the player's friend.
class QV_FriendRequest : public Record<QV_FriendRequest>, public DatedRequest {
 public:
  std::string type = "QV_Async.QV_FriendRequest";

  using Record::Create;
  /// Null without an id or a sender.
  static std::shared_ptr<QV_FriendRequest> Create(const Fenwright::FNFriendRequest& r);
  void CopyFrom(const Fenwright::FNFriendRequest& r);
  /// The request as the backend wants it back with the player's answer; nothing for one without an id or a user name.
  static std::optional<Fenwright::FNFriendRequest> Create(const std::shared_ptr<QV_FriendRequest>& request);

  void Describe(Members& m);
};

/// Who wants to be the player's friend.
class QV_FriendRequests : public TaggedRecord<QV_FriendRequests>, public RequestBox<QV_FriendRequest> {
 public:
  static constexpr const char* kType = "QV_Async.QV_FriendRequests";
  std::string type = kType;

  /// Adds a request, or takes over what is new about it. Answers its place, or -1.
  int AddFriendRequest(const Fenwright::FNFriendRequest& r);

  void Describe(Members& m);
};

}  // namespace QV_Async

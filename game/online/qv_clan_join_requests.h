#pragma once
#include "game/backend/groups/clan.h"
#include "game/online/request_box.h"

namespace QV_Async {

/// A player wants to join a clan.
class QV_ClanJoinRequest : public Record<QV_ClanJoinRequest>, public DatedRequest {
 public:
  using FNRequest = Fenwright::Groups::FNClanMembershipRequest;
  std::string type = "QV_Async.QV_ClanJoinRequest";

  using Record::Create;
  /// Null without an id or a user.
  static std::shared_ptr<QV_ClanJoinRequest> Create(const FNRequest& r);
  void CopyFrom(const FNRequest& r);
  /// The request as the backend wants it back with the answer; nothing for one without an id or a user.
  static std::optional<FNRequest> Create(const std::shared_ptr<QV_ClanJoinRequest>& request);

  void Describe(Members& m);
};

/// Who wants to join a clan that the player runs.
class QV_ClanJoinRequests : public Record<QV_ClanJoinRequests>, public RequestBox<QV_ClanJoinRequest> {
 public:
  using FNRequest = QV_ClanJoinRequest::FNRequest;
  std::string type = "QV_Async.QV_ClanJoinRequests";

  /// Adds a request, or takes over what is new about it. Answers its place, or -1.
  int AddRequest(const FNRequest& r);
  /// Null when there is none.
  std::shared_ptr<QV_ClanJoinRequest> GetClanJoinRequest(const FNRequest& r) const;
  /// Notes whose time is over.
  void Update();

  void Describe(Members& m);
};

}  // namespace QV_Async

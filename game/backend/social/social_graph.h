#pragma once
#include <optional>
#include <vector>

#include "engine/core/date_time.h"
#include "game/backend/framework/fn_exception.h"
#include "game/backend/framework/hub_event.h"
#include "game/backend/framework/reply.h"
#include "game/backend/shared_user.h"

class Picture;

namespace Fenwright {

enum class FNFriendStatus { REGISTERED, UNREGISTERED };

/// Which friends a page shows: all, those who play this game, or the others.
enum class SocialFilterMode { ALL, REGISTERED, UNREGISTERED };

/// Somebody whom a player knows, from this game or from a social network.
struct FNFriend {
  std::string mode;
  std::string id;
  FNFriendStatus status = FNFriendStatus::UNREGISTERED;
  OrderedMap<std::string> attrs;  ///< with "picture_url", if he has a picture
  SharedUser user;                ///< when the backend tells more of him
  std::shared_ptr<Picture> picture;

  /// Blank at first; the picture comes when it is downloaded.
  void LoadPicture();

  /// `user` is the one whose friend he is. Throws BadReply.
  static FNFriend Read(const Reply& data, const FNUser& user);
};

/// Somebody wants to be a player's friend.
struct FNFriendRequest {
  std::string req_id;
  SharedUser sender;               ///< none when the backend doesn't tell
  std::optional<DateTime> expiry;  ///< universal time
};

namespace Events {
struct Social {
  static inline HubEvent<> OnTokenUpdateSuccess{"OnTokenUpdateSuccess"};
  static inline HubEvent<FNException> OnTokenUpdateFailed{"OnTokenUpdateFailed"};
  static inline HubEvent<std::vector<FNFriend>> OnFriendListRetrieved{"OnSocialGraphRetrieved"};
  static inline HubEvent<FNException> OnFriendListRetrievalFailed{"OnSocialGraphRetrievalFailed"};
  /// How many of them the backend has found.
  static inline HubEvent<int64_t> OnFriendRequestsSent{"OnFriendRequestsSent"};
  static inline HubEvent<FNException> OnFriendRequestSendFailed{"OnFriendRequestSendFailed"};
  static inline HubEvent<std::vector<FNFriendRequest>> OnFriendRequestsRetrieved{"OnFriendRequestsRetrieved"};
  static inline HubEvent<FNException> OnFriendRequestRetrievalFailed{"OnFriendRequestRetrievalFailed"};
  static inline HubEvent<> OnFriendRequestReplied{"OnFriendRequestReplied"};
  static inline HubEvent<FNException> OnFriendRequestReplyFailed{"OnFriendRequestReplyFailed"};
};
}  // namespace Events

}  // namespace Fenwright

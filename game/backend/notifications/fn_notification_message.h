#pragma once
#include <variant>

#include "engine/core/enum_names.h"
#include "game/backend/goals/achievements.h"
#include "game/backend/groups/clan.h"
#include "game/backend/groups/faction.h"
#include "game/backend/leagues/fn_league.h"
#include "game/backend/matches/fn_session.h"
#include "game/backend/player/user_profile.h"
#include "game/backend/social/gifts.h"
#include "game/backend/social/social_graph.h"

namespace Fenwright {

NAMED_ENUM(FNMsgType, MSG_TYPE_NONE, MSG_TYPE_SESSION_CLOSED, MSG_TYPE_USER_JOINED_SESSION, MSG_TYPE_USER_LEFT_SESSION,
           MSG_TYPE_USER_ACTION, MSG_TYPE_NEW_CHALLENGE, MSG_TYPE_CHALLENGE_REPLY, MSG_TYPE_NEW_COMPLETED_SESSION,
           MSG_TYPE_TIMER_COMPLETED, MSG_TYPE_TIMER_CANCELLED, MSG_TYPE_ACHIEVEMENT_COMPLETED,
           MSG_TYPE_LEAGUE_COMPLETED, MSG_TYPE_LEAGUE_UPCOMING, MSG_TYPE_LEAGUE_STARTED, MSG_TYPE_FRIEND_REQUEST,
           MSG_TYPE_GIFT_REQUEST_RECEIVED, MSG_TYPE_GIFT_RECEIVED, MSG_TYPE_GROUP_INVITE,
           MSG_TYPE_GROUP_MEMB_REQ_ACCEPTED, MSG_TYPE_GROUP_MEMB_REQ_REJECTED, MSG_TYPE_TEST)

/// Something that the backend tells a player at a poll: another one has fought against him, a league begins, a gift has
/// come. Whatever can't be read of it is logged, and it arrives with the rest.
struct FNNotificationMessage {
  using Data = std::variant<std::monostate, SharedSession, FNHistoryRecord, FNFriendRequest, Groups::FNGroupInvite,
                            Groups::SharedClan, Groups::SharedFaction, FNLeague, FNGiftRequest>;
  using Goals = OrderedMap<std::vector<Achievements::Goal>>;

  SharedUser receiver;
  FNMsgType type = FNMsgType::MSG_TYPE_NONE;
  JsonValue::Map custom_attrs;   ///< what else it tells
  OrderedMap<SharedUser> users;  ///< the players among it: "oppn", who sent it, "user" or "by_user"
  Goals goals;                   ///< those that were reached, by the achievement's id
  Data data;
  JsonValue raw_msg;

  static std::shared_ptr<FNNotificationMessage> Read(const Reply& message, const SharedUser& receiver);
};

using NotificationMessages = std::vector<std::shared_ptr<FNNotificationMessage>>;

}  // namespace Fenwright

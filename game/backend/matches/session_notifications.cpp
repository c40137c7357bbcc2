/*
 * Listens for polled notifications and brings the matches of FNManager::User in line with them. A
 * message names its match by "sessid", under which Apply looks in the player's active_sessions;
 * without a player or an id the message is passed over. Closures and turns touch a match that is
 * listed already, while a new challenge may also add one. Challenges are worked out on a copy that
 * replaces the match at the end, so one that can't be read leaves the match as it was.
 */
#include "game/backend/matches/session_notifications.h"

#include "engine/core/text.h"
#include "game/backend/fn_manager.h"
#include "game/backend/notifications/notifications.h"
#include "game/backend/player/fn_user.h"

namespace Fenwright {

namespace {

void Close(FNSession& session, const SharedUser& player, const JsonValue::Map& told) {
  if (!told.Has("states")) session.users[player] = "game_over";
  if (const JsonValue* time = told.Find("time")) {
    session.end_time_timestamp = static_cast<uint64_t>(Reply(*time, "time").Int());
  }
  if (const JsonValue* time = told.Find("time_str")) session.end_time = Reply(*time, "time_str").TextOrNull();
}

/// Others who hear of the message find the action's name and data there too.
void NameAction(JsonValue::Map& told) {
  const JsonValue* found = told.Find("action");
  if (!found || found->IsNull()) return;
  // `found` points into `told`, which gets new entries below, so the action is copied first.
  const JsonValue action = *found;
  told["action_str"] = action["action"];
  if (!action["params"].IsNull()) told["action_custom_data"] = action["params"]["extra"]["custom"];
}

void PassTurn(FNSession& session, const JsonValue::Map& told) {
  const JsonValue* next = told.Find("next_turn");
  if (!next || next->IsNull()) return;
  const auto player = std::make_shared<FNUser>();
  player->update_attribs(Reply(*next, "next_turn")["attribs"]);
  session.PassTurnTo(*player);
}

void Challenge(FNSession& session, const SharedUser& player, const SharedUser& oppn, const JsonValue::Map& attributes) {
  const JsonValue json(attributes);
  const Reply told(json, "challenge"), states = told["states"], scores = told["sess_scores"];
  FNSession updated = session;
  updated.users[player] = states["you"].Text();
  updated.users[oppn] = states["oppn"].Text();
  updated.session_scores[player].score = static_cast<float>(scores["you"].Number());
  updated.session_scores[oppn].score = static_cast<float>(scores["oppn"].Number());
  RoundScore& round = updated.round_scores[oppn];
  round.score = static_cast<float>(told["score"].Number());
  // Written in lower case, as keys are lowered before the comparison. With "score" 12 and "map"
  // "x", 12 becomes the round's score and only "map" goes into `extra`.
  static constexpr std::string_view kReadAbove[] = {"sess_scores", "time_str", "sessid",
                                                    "timestamp",   "states",   "score"};
  for (const auto& [key, value] : attributes) {
    if (std::ranges::find(kReadAbove, ToLower(key)) == std::end(kReadAbove)) {
      round.extra[key] = Reply(value, key).AnyText();
    }
  }
  // Assigning leaves the link of enable_shared_from_this alone, so shared_from_this() goes on
  // working for this object.
  session = std::move(updated);
}

void TakeChallenge(const SharedUser& player, const std::string& id, const FNNotificationMessage& message) {
  const SharedUser* sender = message.users.Find("oppn");
  if (!sender || !*sender) return;
  if (const SharedSession* known = player->active_sessions.Find(id)) {
    // The tables compare players as objects, so the sender is replaced by the match's own object
    // for him. If it has none, the message is dropped.
    const SharedUser oppn = (*known)->find_user_with_id(**sender);
    if (oppn) Challenge(**known, player, oppn, message.custom_attrs);
    return;
  }
  const auto session = std::make_shared<FNSession>(id, player);
  session->Enter(player, "");
  session->Enter(*sender, "");
  // The match is listed after this, so a challenge that throws leaves no half-filled one behind.
  Challenge(*session, player, *sender, message.custom_attrs);
  player->active_sessions[id] = session;
}

void Apply(FNNotificationMessage& message) {
  const SharedUser player = FNManager::User;
  const JsonValue* found = message.custom_attrs.Find("sessid");
  const std::string* id = found ? found->AsText() : nullptr;
  if (!player || !id || id->empty()) return;
  const SharedSession* session = player->active_sessions.Find(*id);
  switch (message.type) {
    case FNMsgType::MSG_TYPE_SESSION_CLOSED:
      if (session) Close(**session, player, message.custom_attrs);
      break;
    case FNMsgType::MSG_TYPE_USER_ACTION:
      // Runs even when the match isn't listed, for the sake of other listeners.
      NameAction(message.custom_attrs);
      if (session) PassTurn(**session, message.custom_attrs);
      break;
    case FNMsgType::MSG_TYPE_NEW_CHALLENGE:
      TakeChallenge(player, *id, message);
      break;
    default:
      break;
  }
}

}  // namespace

void RegisterNotificationHandlers() {
  // Once for the whole process, however many managers there will be.
  static const auto token = Events::Notifications::OnNotificationMsgsReceived.Add(
      [](const NotificationMessages& messages, const std::string&) {
        for (const auto& message : messages) {
          Guarded("notification of a match", [&] { Apply(*message); });
        }
      });
  (void)token;
}

}  // namespace Fenwright

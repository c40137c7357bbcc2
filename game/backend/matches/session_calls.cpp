// What players ask the backend about matches that they play in turns.
#include "game/backend/framework/base_request.h"
#include "game/backend/matches/session_events.h"
#include "game/backend/player/fn_user.h"

namespace Fenwright {

using Hub = Events::Sessions;

namespace {

const char* Flag(bool value) { return value ? "1" : "0"; }

// The operation becomes part of the address template: "update" gives "session/{0}/{1}/{2}/update",
// filled with the match's id and the mode and id of the player who asks. The braces build the
// request directly in the caller, without a copy or move.
BaseRequest RequestAbout(const FNSession& session, const FNUser& user, const std::string& operation,
                         const std::string& TAG) {
  return {REQ_TYPE::HTTP_POST, "session/{0}/{1}/{2}/" + operation, {session.sess_id, user.mode, user.id}, TAG};
}

}  // namespace

void FNSession::Create(const SharedUser& owner, const Fields& sess_attrs, bool turn_based, bool auto_switch_turn,
                       const std::string& league_id, const std::string& TAG) {
  BaseRequest request(REQ_TYPE::HTTP_POST, "session/{0}/{1}/new", {owner->mode, owner->id}, TAG);
  request.AddField("turn_based", Flag(turn_based));
  request.AddField("has_rounds", "1");
  request.AddField("auto_switch_turn", Flag(auto_switch_turn));
  // A match without a league is sent without the field, not with an empty one.
  if (!league_id.empty()) request.AddField("league_id", league_id);
  request.AddFields("attrib:", sess_attrs);
  request.Execute(Hub::OnNewSessionCreated, Hub::OnNewSessionFailed, [owner](const Reply& reply) {
    const Reply data = reply["session"];
    const auto session = std::make_shared<FNSession>(data["sess_id"].Text(), owner);
    // The match is listed only after update() has accepted the reply. If that throws, the new
    // object is dropped and the owner's matches stay as they were.
    session->update(data);
    owner->active_sessions[session->sess_id] = session;
    return std::tuple(owner, session->sess_id, session);
  });
}

void FNSession::UpdateAttribs(const SharedUser& sender, const Fields& changed, bool send_notification,
                              const std::string& TAG) {
  BaseRequest request = RequestAbout(*this, *sender, "update", TAG);
  if (send_notification) request.AddField("send_notification", "1");
  request.AddFields("attrib:", changed);
  // The attributes change once the answer is read, and names that aren't in `changed` keep their
  // values. The function has its own copy of `changed`, because the caller's may be gone by then.
  request.Execute(Hub::OnSessionAttribsUpdated, Hub::OnSessionAttribsUpdateFailed,
                  [session = shared_from_this(), changed](const Reply&) {
                    for (const auto& [name, value] : changed) session->attribs[name] = value;
                    return session;
                  });
}

void FNSession::JoinSession(const SharedUser& player, const std::string& TAG) {
  RequestAbout(*this, *player, "join", TAG)
      .Execute(Hub::OnSessionJoined, Hub::OnSessionJoinFailed,
               [session = shared_from_this(), player](const Reply& reply) {
                 // Without "session" in the reply the join still counts as done, but the match is
                 // neither updated nor listed here.
                 if (const auto data = reply.Find("session")) {
                   session->update(*data);
                   if (!player->active_sessions.Has(session->sess_id)) {
                     player->active_sessions[session->sess_id] = session;
                   }
                 }
                 return std::tuple();
               });
}

void FNSession::LeaveSession(const SharedUser& player, const std::string& TAG) {
  // OnSessionLeft carries no values, so no reading function is given.
  RequestAbout(*this, *player, "leave", TAG).Execute(Hub::OnSessionLeft, Hub::OnSessionLeaveFailed);
}

void FNSession::PostAction(const SharedUser& player, const Action& action, const std::string& TAG) {
  BaseRequest request = RequestAbout(*this, *player, "action", TAG);
  request.AddField("action", action.action);
  // Unset and 0 differ: a score of 0 is sent, while an unset score or result is left out.
  if (action.score) request.AddField("score", fmt::to_string(*action.score));
  if (action.result) request.AddField("result", *action.result);
  request.AddField("switch_turn", Flag(action.switch_turn));
  request.AddField("send_notification", Flag(action.send_notification));
  request.AddFields("custom:", action.custom_data);
  request.Execute(Hub::OnUserActionSubmitted, Hub::OnUserActionFailed,
                  [session = shared_from_this(), action](const Reply& reply) {
                    SharedUser next;
                    // Without "next_turn" the event gets a null player and the turn stays where it
                    // was. Otherwise the player is a new object made from the reply, not one of
                    // those in the match's tables, so he can't be looked up there as an object.
                    if (const auto described = reply.Find("next_turn")) {
                      next = std::make_shared<FNUser>();
                      next->update_attribs((*described)["attribs"]);
                      session->PassTurnTo(*next);
                    }
                    return std::tuple(action.action, next, action.custom_data);
                  });
}

void FNSession::SwitchTurn(const SharedUser& player, const SharedUser& next, const std::string& TAG) {
  BaseRequest request = RequestAbout(*this, *player, "switch_turn", TAG);
  if (next) {
    request.AddField("next:mode", next->mode);
    request.AddField("next:id", next->id);
  }
  request.Execute(Hub::OnSwitchTurnSuccess, Hub::OnSwitchTurnFailed,
                  [session = shared_from_this(), next](const Reply& reply) {
                    // A player named by the caller takes the reply's attributes in his own object,
                    // and the event hands back that same object; otherwise a new one is filled.
                    // This comes before PassTurnTo, which would otherwise get a new player without
                    // attributes.
                    const SharedUser described = next ? next : std::make_shared<FNUser>();
                    described->update_attribs(reply["next"]["attribs"]);
                    session->PassTurnTo(*described);
                    return std::tuple(session, described);
                  });
}

void FNSession::Close(const SharedUser& player, const std::string& TAG) {
  RequestAbout(*this, *player, "delete", TAG)
      .Execute(Hub::OnSessionClosed, Hub::OnSessionCloseFailed, [session = shared_from_this(), player](const Reply&) {
        // The captured pointer keeps the match alive even if the list held the last other one, so
        // the event can still deliver it.
        player->active_sessions.Erase(session->sess_id);
        return session;
      });
}

void FNSession::BulkClose(const SharedUser& player, const std::vector<std::string>& sess_ids, const std::string& TAG) {
  BaseRequest request(REQ_TYPE::HTTP_POST, "session/{0}/{1}/bulk_delete", {player->mode, player->id}, TAG);
  request.AddField("sessions", JsonValue(JsonValue::List(sess_ids.begin(), sess_ids.end())).ToJson());
  request.Execute(Hub::OnBulkSessionsClosed, Hub::OnBulkSessionsCloseFailed, [player, sess_ids](const Reply& reply) {
    std::vector<std::string> closed;
    // Each id counts once as closed until a failure names it: asked for a, b, a with b failing,
    // `closed` goes from a, b to a, and b ends up in `failures`.
    for (const std::string& id : sess_ids) {
      if (std::ranges::find(closed, id) == closed.end()) closed.push_back(id);
    }
    Hub::Failures failures;
    if (const auto failed = reply.Find("failed_requests")) {
      for (const Reply& data : failed->List()) {
        const Reply error = data["error"];
        failures.emplace_back(data["sess_id"].Text(), FNException(static_cast<int32_t>(error["code"].Int()),
                                                                  error["code_str"].Text(), error["message"].Text()));
        std::erase(closed, failures.back().first);
      }
    }
    // The player's list changes last, so an exception while the failures are read leaves it
    // untouched. A match that failed to close stays listed.
    for (const std::string& id : closed) player->active_sessions.Erase(id);
    return std::tuple(std::move(closed), std::move(failures));
  });
}

}  // namespace Fenwright

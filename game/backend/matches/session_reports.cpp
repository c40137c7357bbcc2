// What players report to the backend: fights that are over, and challenges with their answers.
#include <charconv>

#include "game/backend/framework/base_request.h"
#include "game/backend/matches/session_events.h"
#include "game/backend/player/fn_user.h"

namespace Fenwright {

using Hub = Events::Sessions;

namespace {

// Adds to what the round already has: names from the reply overwrite their old values, others
// stay, and without "custom" nothing changes.
void TakeExtra(const Reply& reply, RoundScore& round) {
  if (const auto custom = reply.Find("custom")) {
    for (const auto& [name, value] : custom->Map()) round.extra[name] = Reply(value, name).AnyText();
  }
}

float ReadScore(const Reply& value) { return static_cast<float>(value.Number()); }

/// Challenges write these numbers also as texts; one that can't be read is 0.
template <class Number>
void TakeNumber(const Reply& data, const char* name, Number& number) {
  // A number that isn't in the reply keeps its old value.
  const auto value = data.Find(name);
  if (!value) return;
  const std::string text = value->AnyText();
  // The whole text has to be a number of the target's type: "12" gives xp 12, while "12.5" stops
  // at the point and gives 0, though the float score takes it as 12.5. An empty text or one out of
  // range also gives 0.
  const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), number);
  if (error != std::errc() || end != text.data() + text.size()) number = 0;
}

void TakeNumbers(const Reply& data, SessionScore& score) {
  TakeNumber(data, "xp", score.xp);
  TakeNumber(data, "hp", score.hp);
  TakeNumber(data, "rp", score.rp);
  TakeNumber(data, "score", score.score);
}

/// What a challenge's reply tells of both players.
void TakeNumbers(const Reply& scores, FNSession& session, const SharedUser& sender, const SharedUser& oppn) {
  // The match may hold the opponent as another object, and its tables compare objects. Using
  // `oppn` directly could add a second row for the same player; it is used when the match doesn't
  // know him.
  const SharedUser known = session.find_user_with_id(*oppn);
  TakeNumbers(scores["you"], session.session_scores[sender]);
  TakeNumbers(scores["oppn"], session.session_scores[known ? known : oppn]);
}

// Builds a new match from the reply. The caller passes it on through the event and doesn't add it
// to the sender's active_sessions.
SharedSession ReadCompleted(const FNSession::Completed& fight, const Reply& reply) {
  const SharedUser &sender = fight.sender, &oppn = fight.oppn;
  const auto session = std::make_shared<FNSession>(reply["sess_id"].Text(), sender);
  const Reply states = reply["states"], total = reply["sess_scores"], score = reply["score"];
  session->Enter(sender, states["you"].TextOrNull());
  session->Enter(oppn, states["oppn"].TextOrNull());
  session->current_initiator = sender;
  if (const auto league = reply.Find("league_id")) session->league_id = league->AnyText();

  // Both rows must exist before these references are taken, which the calls to Enter see to. Were
  // the second lookup to add a row, the table's vector could move and leave `mine` dangling.
  RoundScore &mine = session->round_scores[sender], &his = session->round_scores[oppn];
  // The result comes from the reply, not from what was reported. If it is neither "win" nor
  // "loss", both rounds are ties.
  mine.result = ResultNamed(reply["result"].TextOrNull());
  his.result = Opposite(mine.result);
  session->session_scores[sender].score = ReadScore(total["you"]);
  session->session_scores[oppn].score = ReadScore(total["oppn"]);
  mine.score = ReadScore(score["you"]);
  // If the reply doesn't give it, the score stays as Enter left it.
  if (const auto value = score.Find("oppn")) his.score = ReadScore(*value);
  TakeExtra(reply, mine);

  if (const auto value = reply.Find("sess_attribs")) session->sess_attribs = value->Map();
  if (const auto value = reply.Find("start_time")) session->start_time = value->Text();
  if (const auto value = reply.Find("end_time")) session->end_time = value->Text();
  if (const auto value = reply.Find("start_time_timestamp")) session->start_time_timestamp = value->Int();
  if (const auto value = reply.Find("end_time_timestamp")) session->end_time_timestamp = value->Int();
  return session;
}

void AddChallengeFields(BaseRequest& request, const SharedUser& oppn, float score, const FNSession::Fields& custom,
                        bool generate_notification) {
  request.AddField("oppn:mode", oppn->mode);
  request.AddField("oppn:id", oppn->id);
  request.AddField("score", fmt::to_string(score));
  if (generate_notification) request.AddField("send_notification", "1");
  request.AddFields("custom:", custom);
}

}  // namespace

void FNSession::NewCompletedSession(const Completed& fight, const std::string& TAG) {
  BaseRequest request(REQ_TYPE::HTTP_POST, "session/{0}/{1}/new_completed", {fight.sender->mode, fight.sender->id},
                      TAG);
  request.AddField("oppn:mode", fight.oppn->mode);
  request.AddField("oppn:id", fight.oppn->id);
  request.AddField("my_score", fmt::to_string(fight.my_score));
  request.AddField("result", NameOf(fight.result));
  // An opponent's score of 0 goes out as the text "null", and 2.5 as "2.5"; the sender's own 0 is
  // sent as a number.
  request.AddField("oppn_score", fight.oppn_score == 0 ? "null" : fmt::to_string(fight.oppn_score));  // so it wants it
  if (fight.generate_notification) request.AddField("send_notification", "1");
  if (fight.is_reply) request.AddField("reply", "1");
  if (!fight.league_id.empty()) request.AddField("league_id", fight.league_id);
  request.AddFields("custom:", fight.custom_attribs);
  // The copy of `fight` keeps both players alive until the answer. The profile scores are set
  // after the match has been read, so a reply that fails there leaves them unchanged.
  request.Execute(Hub::OnNewCompletedSessionSent, Hub::OnNewCompletedSessionFailed, [fight](const Reply& reply) {
    const SharedSession session = ReadCompleted(fight, reply);
    fight.sender->profile_scores.set(reply["your_profile_scores"]);
    return std::tuple(session, fight.sender, session->round_scores[fight.sender].result, fight.is_reply);
  });
}

void FNSession::NewChallenge(const SharedUser& sender, const SharedUser& oppn, float score,
                             const Fields& custom_attribs, bool generate_notification, const std::string& TAG) {
  BaseRequest request(REQ_TYPE::HTTP_POST, "session/challenge/{0}/{1}/new", {sender->mode, sender->id}, TAG);
  AddChallengeFields(request, oppn, score, custom_attribs, generate_notification);
  request.Execute(Hub::OnNewChallengeSent, Hub::OnNewChallengeFailed, [sender, oppn, score](const Reply& reply) {
    const std::string& id = reply["sess_id"].Text();
    const Reply states = reply["states"];
    const SharedSession* known = sender->active_sessions.Find(id);
    // Everything is written to a copy, or to a new match, so an exception on the way leaves the
    // listed match as it was.
    FNSession updated = known ? **known : FNSession(id, sender);
    // A listed match keeps its players and their states; a new one needs both players entered.
    if (!known) {
      updated.Enter(sender, states["you"].TextOrNull());
      updated.Enter(oppn, states["oppn"].TextOrNull());
    }
    TakeNumbers(reply["sess_scores"], updated, sender, oppn);
    // This is the score that was sent with the request, not one read from the reply.
    updated.round_scores[sender].score = score;
    TakeExtra(reply, updated.round_scores[sender]);
    sender->profile_scores.set(reply["your_profile_scores"]);
    // A listed match is overwritten in its own object, so whoever holds it sees the change, and
    // its ownership link survives the assignment.
    const SharedSession session = known ? *known : std::make_shared<FNSession>(id, sender);
    *session = std::move(updated);
    sender->active_sessions[id] = session;
    return std::tuple(session, sender);
  });
}

void FNSession::ReplyChallenge(const SharedUser& oppn, float score, const Fields& custom_attribs,
                               bool generate_notification, const std::string& TAG) {
  // The match holds its player weakly. If he is gone, or none was given, this throws before a
  // request is made.
  const SharedUser sender = user.lock();
  if (!sender) throw std::logic_error("A challenge is answered by the player whom it reached");
  BaseRequest request(REQ_TYPE::HTTP_POST, "session/challenge/{0}/{1}/{2}/reply", {sess_id, sender->mode, sender->id},
                      TAG);
  AddChallengeFields(request, oppn, score, custom_attribs, generate_notification);
  request.Execute(Hub::OnChallengeReplied, Hub::OnChallengeReplyFailed,
                  [session = shared_from_this(), sender, oppn](const Reply& reply) {
                    const std::string result = reply["result"].TextOrNull();
                    const Reply points = reply["score"];
                    FNSession updated = *session;
                    TakeNumbers(reply["sess_scores"], updated, sender, oppn);
                    RoundScore& mine = updated.round_scores[sender];
                    mine.score = ReadScore(points["you"]);
                    TakeExtra(reply, mine);
                    const SharedUser known = updated.find_user_with_id(*oppn);
                    if (const auto value = points.Find("oppn")) {
                      // `mine` mustn't be used after this, since a row added for the opponent can
                      // move the others.
                      updated.round_scores[known ? known : oppn].score = ReadScore(*value);
                    }
                    sender->profile_scores.set(reply["your_profile_scores"]);
                    *session = std::move(updated);
                    return std::tuple(session, sender, result);
                  });
}

}  // namespace Fenwright

/*
 * Keeps a match between players: their states, their scores for the match and the round, and the
 * match's own data. The three tables are keyed by the same user objects, so replies, which
 * describe players anew, are first matched to the users already known. An update runs on a copy,
 * takes the players before the scores that refer to them, and replaces the match once everything
 * is read. Lookups for a player go by his id, not by the object passed in.
 */
#include "game/backend/matches/fn_session.h"

#include <strings.h>

#include "game/backend/player/fn_user.h"

namespace Fenwright {

namespace {

// The position is the value of SessionResult, in both directions, so this must keep the enum's
// order.
constexpr const char* kResults[] = {"win", "loss", "tie"};

/// Looks for "xp", "hp", "rp" and "score": what isn't there stays 0.
template <class Score>
Score ReadNumbers(const Reply& data) {
  Score score;
  const std::pair<const char*, int32_t*> numbers[] = {{"xp", &score.xp}, {"hp", &score.hp}, {"rp", &score.rp}};
  for (const auto& [name, number] : numbers) {
    if (const auto value = data.Find(name)) *number = static_cast<int32_t>(value->Int());
  }
  if (const auto value = data.Find("score")) score.score = static_cast<float>(value->Number());
  return score;
}

FNSession::Fields ReadTexts(const Reply& data) {
  FNSession::Fields texts;
  for (const auto& [name, value] : data.Map()) texts[name] = Reply(value, name).AnyText();
  return texts;
}

/// They share a name, device or account, and none differs.
bool AreSame(const FNUser& one, const FNUser& other) {
  // Two users with the same device but different accounts aren't the same, nor are two with no
  // attribute in common. An attribute that just one of them has decides nothing.
  bool isShared = false;
  for (const char* name : FNUser::ID_ATTRS) {
    const std::string *id = one.attribs().Find(name), *otherId = other.attribs().Find(name);
    if (!id || !otherId) continue;
    if (*id != *otherId) return false;
    isShared = true;
  }
  return isShared;
}

uint64_t TimestampOf(const Reply& value) { return value.IsNull() ? 0 : static_cast<uint64_t>(value.Int()); }

}  // namespace

const char* NameOf(SessionResult result) { return kResults[static_cast<int>(result)]; }

// Compares with regard to case, and an unknown name becomes a tie. TakeRoundScores is stricter
// with unknown names and throws, but ignores case.
SessionResult ResultNamed(std::string_view name) {
  const auto known = std::ranges::find(kResults, name);
  return known == std::end(kResults) ? SessionResult::TIE : static_cast<SessionResult>(known - kResults);
}

SessionResult Opposite(SessionResult result) {
  if (result == SessionResult::TIE) return result;
  return result == SessionResult::WIN ? SessionResult::LOSS : SessionResult::WIN;
}

FNSession::FNSession(std::string sess_id, const SharedUser& user)
    : user(user), sess_id(std::move(sess_id)), users(user), session_scores(user), round_scores(user) {}

const std::string* FNSession::getStateForUser(const FNUser& player) const {
  return users.Find(find_user_with_id(player));
}
// Don't hold the result across update(), which assigns the tables anew.
SessionScore* FNSession::getSessScoreForUser(const FNUser& player) {
  return session_scores.Find(find_user_with_id(player));
}
RoundScore* FNSession::getRoundScoreForUser(const FNUser& player) {
  return round_scores.Find(find_user_with_id(player));
}

// Finds the first player whom no id attribute contradicts. One that is missing on either side
// doesn't count, so empty attributes yield the first player there is. AreSame asks for more: at
// least one match.
SharedUser FNSession::find_user_with_attribs(const Fields& attrs) const {
  for (const auto& row : users) {
    const SharedUser player = row.Player();
    const bool isRuledOut = !player || std::ranges::any_of(FNUser::ID_ATTRS, [&](const char* name) {
      const std::string *wanted = attrs.Find(name), *known = player->attribs().Find(name);
      return wanted && known && *wanted != *known;
    });
    if (!isRuledOut) return player;
  }
  return nullptr;
}

SharedUser FNSession::find_user_with_id(const FNUser& wanted) const {
  // The mode of the wanted user tells which attribute holds his id, so a player is found under any
  // mode whose attribute the match knows.
  const char* name = FNUser::getModeForService(wanted.mode);
  for (const auto& row : users) {
    const SharedUser player = row.Player();
    const std::string* id = player ? player->attribs().Find(name) : nullptr;
    if (id && *id == wanted.id) return player;
  }
  return nullptr;
}

void FNSession::Enter(const SharedUser& player, const std::string& state) {
  // The tables get their rows together. For a player who is already in, the state changes but his
  // scores stay.
  users[player] = state;
  session_scores[player].user = player;
  round_scores[player].user = player;
}

void FNSession::PassTurnTo(const FNUser& next) {
  for (auto& row : users) {
    // This must come before the next line. If the player whose turn it is gets it again, his row
    // goes from "play" to "waiting" and back to "play"; in the opposite order he would end up
    // waiting. Other states, such as "unknown", stay unless the row is that of the next player.
    if (row.value == "play") row.value = "waiting";
    if (next.Equals(row.Player().get())) row.value = "play";
  }
}

void FNSession::update(const Reply& data) {
  FNSession updated = *this;
  updated.Take(data);
  *this = std::move(updated);
}

void FNSession::Take(const Reply& data) {
  if (const auto value = data.Find("has_rounds")) has_rounds = value->Bool();
  if (const auto value = data.Find("is_turn_based")) is_turn_based = value->Bool();
  // An empty id counts as none and leaves the earlier league in place.
  if (const auto id = data.Find("league_id"); id && !id->Text().empty()) league_id = id->Text();
  start_time = data["start_time"].TextOrNull();
  end_time = data["end_time"].TextOrNull();
  start_time_timestamp = TimestampOf(data["start_time_timestamp"]);
  end_time_timestamp = TimestampOf(data["end_time_timestamp"]);
  if (const Reply values = data["attribs"]; !values.IsNull()) {
    // Merged by name: attributes that the reply doesn't mention stay.
    for (const auto& [name, value] : ReadTexts(values)) attribs[name] = value;
  }
  // Scores name their players by attributes, which are looked up among the users, so these come
  // first. Without users no score could be assigned, hence the return.
  if (const Reply list = data["users"]; !list.IsNull()) TakeUsers(list);
  if (users.IsEmpty()) return;
  if (const Reply list = data["session_scores"]; !list.IsNull()) TakeSessionScores(list);
  if (const Reply list = data["round_scores"]; !list.IsNull()) TakeRoundScores(list);
}

void FNSession::TakeUsers(const Reply& list) {
  for (const Reply& data : list.List()) {
    const auto player = std::make_shared<FNUser>();
    player->update_attribs(data["attribs"]);
    player->profile_scores.set(data["profile_scores"]);
    const Reply state = data["state"];
    // Using the known object as the key updates the existing row; the new one would add the same
    // player a second time.
    users[KnownAs(player)] = state.IsNull() ? "unknown" : state.Text();
  }
}

/// The match's own object for a player of whom a reply has made another one.
SharedUser FNSession::KnownAs(const SharedUser& player) const {
  // The match doesn't keep its owner alive, so he may be gone. He is tried first, so that his own
  // object stays in use.
  const SharedUser owner = user.lock();
  if (owner && owner->Equals(player.get())) return owner;
  for (const auto& row : users) {
    const SharedUser known = row.Player();
    if (known && AreSame(*known, *player)) return known;
  }
  return player;
}

void FNSession::TakeSessionScores(const Reply& list) {
  // The list replaces all earlier scores: a player who isn't in it has no row afterwards.
  session_scores.Clear();
  for (const Reply& data : list.List()) {
    auto score = ReadNumbers<SessionScore>(data);
    const SharedUser player = find_user_with_attribs(ReadTexts(data["user"]));
    // A score whose player can't be found is skipped, and the rest are still read.
    if (!player) continue;
    score.user = player;
    session_scores[player] = score;
  }
}

void FNSession::TakeRoundScores(const Reply& list) {
  round_scores.Clear();
  for (const Reply& data : list.List()) {
    auto score = ReadNumbers<RoundScore>(data);
    if (const auto result = data.Find("result"); result && !result->Text().empty()) {
      // "WIN" and "win" both give position 0 and so the first result. A missing or empty text
      // leaves the default.
      const auto known = std::ranges::find_if(
          kResults, [&](const char* name) { return strcasecmp(name, result->Text().c_str()) == 0; });
      if (known == std::end(kResults)) throw BadReply(fmt::format("\"{}\" is no result", result->Text()));
      score.result = static_cast<SessionResult>(known - kResults);
    }
    const Reply described = data["user"];
    // Here the attributes lie one level deeper than in the session scores, beside "creator".
    const SharedUser player = find_user_with_attribs(ReadTexts(described["attribs"]));
    if (!player) continue;
    if (const auto creator = described.Find("creator")) score.creator = creator->Bool();
    // If several rows are marked as creator, the last one stands.
    if (score.creator) current_initiator = player;
    score.user = player;
    round_scores[player] = score;
  }
}

}  // namespace Fenwright

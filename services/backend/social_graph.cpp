// Who is whose friend. There is no social network behind it: friends are players who have asked each other.
#include "services/backend/owners.h"
#include "services/backend/players.h"
#include "services/request_json.h"

namespace {

constexpr int64_t kRequestLife = 30 * 86'400;  // seconds

BackendJson Friends(const BackendCall& call) {
  const int64_t player = Owners::Caller(call);
  BackendJson friends = BackendJson::array();
  // Who doesn't play this game is unknown here.
  const int64_t limit = call.Field("show") == "unregistered" ? 0 : call.Number("limit", 100);
  Rows rows = call.database.Query("SELECT friend FROM friendships WHERE player = ? ORDER BY rowid LIMIT ? OFFSET ?",
                                  player, std::max<int64_t>(limit, 0), call.Number("start", 0));
  while (rows.Next()) {
    const BackendJson attributes = Players::Attributes(call.database, rows.Int(0));
    friends.push_back({{"mode", "username"},
                       {"id", attributes.value("username", "")},
                       {"status", "registered"},
                       {"picture", {{"data", {{"url", attributes.value("picture_url", "")}}}}},
                       {"attribs", attributes},
                       {"profile_scores", Players::Scores(call.database, rows.Int(0))}});
  }
  return {{"friends", std::move(friends)}};
}

/// The field "friends" is a list of objects with "mode" and "id".
BackendJson AskForFriendship(const BackendCall& call) {
  const int64_t player = Owners::Caller(call);
  int found = 0;
  for (const BackendJson& asked : ReadRequest<BackendJson>(call.Field("friends"))) {
    const std::string attribute = Players::IdentityName(asked.at("mode").get<std::string>());
    const int64_t receiver = Players::Find(call.database, attribute, asked.at("id").get<std::string>());
    if (!receiver || receiver == player) continue;
    ++found;
    call.database.Run(
        "INSERT INTO friend_requests (sender, receiver, expires) SELECT ?1, ?2, ?3 WHERE NOT EXISTS (SELECT 1 FROM "
        "friendships WHERE player = ?1 AND friend = ?2) ON CONFLICT DO UPDATE SET expires = excluded.expires",
        player, receiver, call.now + kRequestLife);
  }
  return {{"found", found}};
}

BackendJson Requests(const BackendCall& call) {
  BackendJson requests = BackendJson::array();
  Rows rows = call.database.Query(
      "SELECT id, sender, expires FROM friend_requests WHERE receiver = ? AND expires > ? ORDER BY id",
      Owners::Caller(call), call.now);
  while (rows.Next()) {
    requests.push_back({{"id", std::to_string(rows.Int(0))},
                        {"expiry", BackendTime(rows.Int(2))},
                        {"sender", {{"attribs", Players::Attributes(call.database, rows.Int(1))}}}});
  }
  const size_t count = requests.size();
  return {{"count", count}, {"requests", std::move(requests)}};
}

BackendJson AnswerRequest(const BackendCall& call) {
  const int64_t player = Owners::Caller(call);
  Rows request =
      call.database.Query("DELETE FROM friend_requests WHERE id = ? AND receiver = ? AND expires > ? RETURNING sender",
                          call.Number("req_id", 0), player, call.now);
  if (!request.Next()) throw BackendError(-80001, "E_NO_FRIEND_REQUEST", "This request is answered or has lapsed");
  const int64_t sender = request.Int(0);
  if (call.Field("reply") != "accept") return {};
  call.database.Run("INSERT OR IGNORE INTO friendships VALUES (?1, ?2), (?2, ?1)", player, sender);
  call.database.Run("DELETE FROM friend_requests WHERE sender = ? AND receiver = ?", player, sender);
  return {};
}

/// The key to a social network, which nobody here needs: it isn't kept.
BackendJson TakeToken(const BackendCall& call) {
  Owners::Caller(call);
  return {};
}

const BackendService s_socialGraph(
    [](Database& database) {
      database.Run(
          "CREATE TABLE IF NOT EXISTS friendships (player INTEGER, friend INTEGER, PRIMARY KEY (player, friend))");
      database.Run(
          "CREATE TABLE IF NOT EXISTS friend_requests (id INTEGER PRIMARY KEY, sender INTEGER, receiver INTEGER, "
          "expires INTEGER, UNIQUE (sender, receiver))");
    },
    {{"GET social/graph/{mode}/{id}", &Friends},
     {"POST social/graph/{mode}/{id}/token", &TakeToken},
     {"POST social/graph/{mode}/{id}/friend_requests", &AskForFriendship},
     {"GET social/graph/{mode}/{id}/friend_requests", &Requests},
     {"POST social/graph/{mode}/{id}/friend_requests/reply", &AnswerRequest}});

}  // namespace

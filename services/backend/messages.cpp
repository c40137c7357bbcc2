#include "services/backend/messages.h"

#include "services/backend/leagues.h"
#include "services/backend/owners.h"

namespace {

/// Each message is handed out once.
BackendJson TakeMessages(const BackendCall& call) {
  const int64_t player = Owners::Caller(call), limit = std::max<int64_t>(call.Number("limit", 100), 0);
  Leagues::GoOn(call.database, call.now);
  BackendJson messages = BackendJson::array();
  int64_t last = 0;
  Rows rows = call.database.Query("SELECT id, message FROM player_messages WHERE receiver = ? ORDER BY id LIMIT ?",
                                  player, limit);
  while (rows.Next()) {
    last = rows.Int(0);
    const BackendJson message = BackendJson::parse(rows.Text(1));
    const auto ended = message.find("ended_league");
    messages.push_back(ended == message.end() ? message : Leagues::EndFor(call.database, *ended, player, call.now));
  }
  call.database.Run("DELETE FROM player_messages WHERE receiver = ? AND id <= ?", player, last);
  const size_t count = messages.size();
  return {{"notifications", {{"count", count}, {"msgs", std::move(messages)}}}};
}

/// Nothing can be pushed to a device from here, so its token isn't kept.
BackendJson NoteDevice(const BackendCall& call) {
  Owners::Caller(call);
  return {};
}

const BackendService s_messages(
    [](Database& database) {
      database.Run(
          "CREATE TABLE IF NOT EXISTS player_messages (id INTEGER PRIMARY KEY AUTOINCREMENT, receiver INTEGER, "
          "message TEXT)");
      database.Run("CREATE INDEX IF NOT EXISTS messages_by_receiver ON player_messages (receiver)");
    },
    {{"GET notifications/{mode}/{id}", &TakeMessages},
     {"POST notifications/push/{mode}/{id}/register", &NoteDevice},
     {"POST notifications/push/{mode}/{id}/unregister", &NoteDevice}});

}  // namespace

void Messages::Send(Database& database, int64_t receiver, const BackendJson& message) {
  database.Run(
      "INSERT INTO player_messages (receiver, message) SELECT ?1, ?2 WHERE ?1 NOT IN (SELECT player FROM rivals)",
      receiver, message.dump());
}

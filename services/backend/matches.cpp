// Fights between players: one of them fights against the other's robots and reports how it went.
#include <algorithm>

#include "services/backend/leaderboards.h"
#include "services/backend/leagues.h"
#include "services/backend/messages.h"
#include "services/backend/owners.h"
#include "services/backend/players.h"

namespace {

constexpr const char* kState = "game_over";  // of both players, once a fight is reported

std::string ResultOfOther(const std::string& result) {
  if (result == "tie") return result;
  return result == "win" ? "loss" : "win";
}

/// What the game has sent along, by the names without "custom:".
BackendJson CustomData(const BackendCall& call) {
  constexpr std::string_view kPrefix = "custom:";
  constexpr size_t kMost = 100'000;  // bytes, some dozen times what the game sends; the opponent gets it, too
  BackendJson custom = BackendJson::object();
  size_t size = 0;
  for (const auto& [field, value] : call.fields) {
    if (!field.starts_with(kPrefix)) continue;
    custom[field.substr(kPrefix.size())] = value;
    size += field.size() + value.size();
  }
  if (size > kMost) throw BackendError(-50004, "E_INVALID_DATA", "No fight has so much to tell");
  return custom;
}

void Count(Database& database, int64_t player, const std::string& result, const std::string& side) {
  Players::ChangeScore(database, player, "played", 1);
  if (result == "tie") return;
  const std::string score = result == "win" ? "wins" : "losses";
  Players::ChangeScore(database, player, score, 1);
  Players::ChangeScore(database, player, side + "_" + score, 1);
}

/// What the opponent hears of it. Result and scores are his, what the game has sent along is the sender's.
BackendJson Message(const BackendCall& call, int64_t sender, const BackendJson& reply) {
  BackendJson from = Players::Attributes(call.database, sender);
  from.erase(Players::IdentityName(call.places[0]));  // the game files him under it by himself
  from["mode"] = call.places[0];
  from["id"] = call.places[1];
  from["profile_scores"] = Players::Scores(call.database, sender);

  const auto turned = [](const BackendJson& both) { return BackendJson{{"you", both["oppn"]}, {"oppn", both["you"]}}; };
  BackendJson message = reply["custom"];
  message["from"] = from;
  message["result"] = ResultOfOther(reply["result"]);
  message["sessid"] = reply["sess_id"];
  message["sess_scores"] = turned(reply["sess_scores"]);
  message["score"] = turned(reply["score"]);
  message["states"] = reply["states"];
  message["time_str"] = reply["end_time"];
  message["timestamp"] = reply["end_time_timestamp"];
  if (reply.contains("league_id")) message["league_id"] = reply["league_id"];
  return {{"msg", "new_completed_session"}, {"custom", message}};
}

/// Some series in a row, each at the highest price, stay far below the limit.
double PointsIn(const BackendCall& call, std::string_view name) {
  constexpr double kMost = 100'000;
  const std::string_view sent = call.Field(name);
  const double points = sent.empty() || sent == "null" ? 0 : call.Real(name, -1);
  if (points < 0 || points > kMost) throw BackendError(-50003, "E_INVALID_SCORE", "No fight brings such a score");
  return points;
}

BackendJson Report(const BackendCall& call) {
  const int64_t sender = Owners::Caller(call);
  const BackendJson custom = CustomData(call);
  const std::string mark = custom.value("customData", "");
  // The game reports a fight again when the answer was lost.
  Rows known = call.database.Query("SELECT reply FROM reported_fights WHERE player = ? AND mark = ?", sender, mark);
  if (!mark.empty() && known.Next()) return BackendJson::parse(known.Text(0));

  const int64_t opponent =
      Players::Find(call.database, Players::IdentityName(call.Field("oppn:mode")), call.Field("oppn:id"));
  if (!opponent || opponent == sender) throw BackendError(-50001, "E_NO_OPPONENT", "There is no such opponent");
  const std::string result(call.Field("result")), league(call.Field("league_id"));
  if (result != "win" && result != "loss" && result != "tie") {
    throw BackendError(-50002, "E_INVALID_RESULT", "A fight ends with win, loss or tie");
  }
  if (!league.empty() && !Leagues::IsRunning(call.database, league, call.now)) {
    throw BackendError(-60002, "E_LEAGUE_NOT_RUNNING", "This league is over or hasn't begun");
  }
  const double points = PointsIn(call, "my_score"), opponentPoints = PointsIn(call, "oppn_score");

  Rows added = call.database.Query(
      "INSERT INTO finished_sessions (creator, opponent, result, league_id, creator_score, opponent_score, custom, "
      "started, ended) VALUES (?, ?, ?, nullif(?, ''), ?, ?, ?, ?, ?) RETURNING id",
      sender, opponent, result, league, points, opponentPoints, custom.dump(), call.now, call.now);
  added.Next();
  Count(call.database, sender, result, "active");
  Count(call.database, opponent, ResultOfOther(result), "passive");
  Leaderboards::AddPoints(call.database, league.empty() ? Leaderboards::GlobalBoard() : league, sender, points);

  const BackendJson scores = {{"you", points}, {"oppn", opponentPoints}};
  BackendJson reply = {{"sess_id", std::to_string(added.Int(0))},
                       {"result", result},
                       {"states", {{"you", kState}, {"oppn", kState}}},
                       {"your_profile_scores", Players::Scores(call.database, sender)},
                       {"sess_scores", scores},
                       {"score", scores},
                       {"custom", custom},
                       {"start_time", BackendTime(call.now)},
                       {"start_time_timestamp", call.now},
                       {"end_time", BackendTime(call.now)},
                       {"end_time_timestamp", call.now}};
  if (!league.empty()) reply["league_id"] = league;
  if (call.Field("send_notification") == "1") Messages::Send(call.database, opponent, Message(call, sender, reply));
  if (!mark.empty()) call.database.Run("INSERT INTO reported_fights VALUES (?, ?, ?)", sender, mark, reply.dump());
  return reply;
}

BackendJson History(const BackendCall& call) {
  const int64_t player = Owners::Caller(call), start = std::max<int64_t>(call.Number("start", 0), 0);
  const int64_t limit = std::clamp<int64_t>(call.Number("limit", 20), 0, 100);
  const std::string order = call.Field("order") == "asc" ? "ASC" : "DESC";
  BackendJson records = BackendJson::array();
  Rows rows = call.database.Query(
      "SELECT id, creator, opponent, result, league_id, creator_score, opponent_score, custom, started, ended "
      "FROM finished_sessions WHERE ? IN (creator, opponent) ORDER BY ended " +
          order + ", id " + order + " LIMIT ? OFFSET ?",
      player, limit + 1, start);
  bool hasMore = false;
  while (rows.Next()) {
    if (hasMore = static_cast<int64_t>(records.size()) == limit; hasMore) break;
    const bool isCreator = rows.Int(1) == player;
    const BackendJson custom = {{"custom", BackendJson::parse(rows.Text(7))}};
    records.push_back({{"sess_id", std::to_string(rows.Int(0))},
                       {"result", isCreator ? rows.Text(3) : ResultOfOther(rows.Text(3))},
                       {"league_id", rows.IsInt(4) ? BackendJson(rows.Int(4)) : BackendJson()},
                       {"score", rows.Real(isCreator ? 5 : 6)},
                       {"oppn_score", rows.Real(isCreator ? 6 : 5)},
                       {"extra", isCreator ? custom : BackendJson()},
                       {"oppn_extra", isCreator ? BackendJson() : custom},
                       {"start_time", BackendTime(rows.Int(8))},
                       {"end_time", BackendTime(rows.Int(9))},
                       {"oppn", Players::Attributes(call.database, rows.Int(isCreator ? 2 : 1))},
                       {"creator", isCreator}});
  }
  const BackendJson next = {{"next", {{"start", start + limit}}}};
  return {{"paging", hasMore ? next : BackendJson()},
          {"history", {{"count", records.size()}, {"data", std::move(records)}}}};
}

const BackendService s_matches(
    [](Database& database) {
      // Result and custom data (a JSON object) are those of the player who reported the match.
      database.Run(
          "CREATE TABLE IF NOT EXISTS finished_sessions (id INTEGER PRIMARY KEY, creator INTEGER, opponent INTEGER, "
          "result TEXT, league_id INTEGER, creator_score REAL, opponent_score REAL, custom TEXT DEFAULT '{}', "
          "started INTEGER, ended INTEGER)");
      database.Run(
          "CREATE TABLE IF NOT EXISTS reported_fights (player INTEGER, mark TEXT, reply TEXT, PRIMARY KEY (player, "
          "mark))");
    },
    {{"POST session/{mode}/{id}/new_completed", &Report}, {"GET profile/{mode}/{id}/history", &History}});

}  // namespace

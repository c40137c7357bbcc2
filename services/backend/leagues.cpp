// The leagues that run for some time, made from content/backend/leagues.txt. They never run out: when none of a kind is
// left, the next one begins.
#include "services/backend/leagues.h"

#include <algorithm>

#include "engine/content/content_files.h"
#include "engine/content/text_lines.h"
#include "services/backend/leaderboards.h"
#include "services/backend/players.h"
#include "services/backend/rivals.h"

namespace {

constexpr int64_t kDay = 24 * 60 * 60;  // seconds

/// What all leagues of a kind have in common.
struct Kind {
  std::string description;
  int64_t days = 0;
  std::string name;
  std::string game, device;
  std::vector<std::pair<std::string, std::string>> ranks;  // places, and what they pay
  BackendJson custom = BackendJson::object();
};

struct Plan {
  std::vector<Kind> kinds;
  std::vector<std::pair<std::string, int64_t>> first;  // a kind, and in how many days it starts

  const Kind* Find(std::string_view description) const {
    const auto found = std::ranges::find(kinds, description, &Kind::description);
    return found == kinds.end() ? nullptr : &*found;
  }
};

Plan ReadPlan() {
  Plan plan;
  Kind common;
  const char* path = "backend/leagues.txt";
  ReadLines({.path = path, .bytes = ContentFiles::Read(path).value_or("")}, [&](const std::string& line) {
    Words words(line);
    Kind& kind = plan.kinds.empty() ? common : plan.kinds.back();
    if (words.Take("kind")) {
      Kind& next = plan.kinds.emplace_back(common);  // in a broken line, too: the settings below it are no other kind's
      const std::string description = words.Next("a description");
      next.days = static_cast<int64_t>(words.Number("days"));
      if (next.days < 1) throw std::runtime_error("a league lasts a day or longer");
      next.name = words.Rest();
      next.description = description;
    } else if (words.Take("league")) {
      const std::string description = words.Next("a description");
      if (!plan.Find(description)) throw std::runtime_error("there is no such kind above");
      plan.first.emplace_back(description, static_cast<int64_t>(words.Number("a day")));
    } else if (words.Take("platform")) {
      kind.game = words.Next("a game");
      kind.device = words.Next("a device");
    } else if (words.Take("rank")) {
      const std::string places = words.Next("places");
      kind.ranks.emplace_back(places, words.Rest());
    } else {
      const std::string key = words.Next("a setting");
      kind.custom[key] = words.Rest();
    }
  });
  std::erase_if(plan.kinds, [](const Kind& kind) { return kind.description.empty(); });
  return plan;
}

/// The first object pays for single places, each further one for a share of the players.
BackendJson Rewards(const Kind& kind) {
  BackendJson single = BackendJson::object(), shares = BackendJson::array();
  std::string places;
  int count = 0;
  for (const auto& [place, reward] : kind.ranks) {
    if (place.find_first_not_of("0123456789") == place.npos) {
      places += (places.empty() ? "" : ",") + place;
      single["RankRewards" + std::to_string(++count)] = reward;
    } else {
      shares.push_back({{"Rank", place}, {"RankRewards", reward}});
    }
  }
  single["Rank"] = places;
  BackendJson rewards = BackendJson::array({single});
  rewards.insert(rewards.end(), shares.begin(), shares.end());
  return rewards;
}

void Make(Database& database, const Kind& kind, int64_t now, int64_t starts) {
  // Ids are whole numbers, as the history of the matches wants them. None comes again when the server begins anew: the
  // game remembers by them which leagues it has paid for.
  Rows next = database.Query("SELECT max(coalesce(max(CAST(id AS INTEGER)), 0) + 1, ?) FROM leagues", now);
  next.Next();
  const std::string id = std::to_string(next.Int(0));
  const int64_t ends = starts + kind.days * kDay;
  const auto config = [](const char* type, BackendJson data) {
    return BackendJson{{"config_type", type}, {"config_data", std::move(data)}};
  };
  const BackendJson board = {{"lb_id", id}, {"lb_name", kind.name}, {"lb_save_order", "add"}, {"lb_ordering", "desc"}};
  const BackendJson league = {
      {"league_id", id},
      {"name", kind.name},
      {"description", kind.description},
      {"start_time_timestamp", starts},
      {"start_time", BackendTime(starts)},
      {"end_time_timestamp", ends},
      {"end_time", BackendTime(ends)},
      {"config",
       BackendJson::array(
           {config("platform", BackendJson::array({BackendJson{{"game_id", kind.game}, {"device", kind.device}}})),
            config("custom", BackendJson::array({kind.custom})), config("rewards", Rewards(kind)),
            config("leaderboards", BackendJson::array({board}))})}};
  database.Run("INSERT INTO leagues VALUES (?, ?)", id, league.dump());
}

std::vector<BackendJson> All(Database& database) {
  std::vector<BackendJson> leagues;
  Rows rows = database.Query("SELECT league FROM leagues ORDER BY CAST(id AS INTEGER)");
  while (rows.Next()) leagues.push_back(BackendJson::parse(rows.Text(0)));
  return leagues;
}

int64_t EndOf(const BackendJson& league) { return league.value("end_time_timestamp", int64_t{0}); }

bool IsRunningAt(const BackendJson& league, int64_t now) {
  return league.value("start_time_timestamp", int64_t{0}) <= now && EndOf(league) > now;
}

/// All leagues, with one of each kind that runs or is to come.
std::vector<BackendJson> AllWithNext(Database& database, int64_t now) {
  const Plan plan = ReadPlan();
  if (All(database).empty()) {
    for (const auto& [kind, day] : plan.first) Make(database, *plan.Find(kind), now, now + day * kDay);
  }
  // After the clock was put back, leagues may lie years ahead. They count as none.
  int64_t lastStart = now + kDay;
  for (const auto& [kind, day] : plan.first) lastStart = std::max(lastStart, now + (day + 1) * kDay);
  const auto known = [&] {
    std::vector<BackendJson> leagues = All(database);
    std::erase_if(leagues, [&](const BackendJson& league) {
      return league.value("start_time_timestamp", int64_t{0}) > lastStart;
    });
    return leagues;
  };
  const std::vector<BackendJson> before = known();
  for (const Kind& kind : plan.kinds) {
    const bool isLeft = std::ranges::any_of(before, [&](const BackendJson& league) {
      return league["description"] == kind.description && EndOf(league) > now;
    });
    if (!isLeft) Make(database, kind, now, now);
  }
  return known();
}

/// The time by the server's clock: -2 before the start, -1 after the end.
void AddTime(BackendJson& league, int64_t now) {
  if (league.contains("time_remaining")) return;
  const int64_t left = EndOf(league) - now;
  const int64_t seconds = league["start_time_timestamp"] > now ? -2 : left > 0 ? left : -1;
  league["time_remaining"] = {{"total_seconds", seconds}};
}

void AddPlaceOf(int64_t player, BackendJson& league, Database& database) {
  for (BackendJson& config : league["config"]) {
    if (config["config_type"] != "leaderboards") continue;
    for (BackendJson& board : config["config_data"]) {
      const BackendJson entry = Leaderboards::Entry(database, board["lb_id"].get<std::string>(), player);
      if (!entry["you"].empty()) board["user_rank"] = entry["you"];
      board["total_entries"] = entry["total_entries"];
    }
  }
}

template <class IsWanted>
BackendJson List(Database& database, int64_t now, int64_t player, IsWanted isWanted) {
  BackendJson list = BackendJson::array();
  for (BackendJson& league : AllWithNext(database, now)) {
    if (!isWanted(league)) continue;
    AddTime(league, now);
    AddPlaceOf(player, league, database);
    list.push_back(std::move(league));
  }
  return list;
}

BackendJson Running(const BackendCall& call) {
  const BackendJson list = Leagues::Running(call.database, call.now, Players::Of(call));
  return {{"count", list.size()}, {"leagues", list}};
}

BackendJson Future(const BackendCall& call) {
  const BackendJson list = Leagues::Future(call.database, call.now, Players::Of(call));
  const auto count = static_cast<int64_t>(list.size());
  const int64_t start = std::clamp<int64_t>(call.Number("start", 0), 0, count);
  const int64_t end = start + std::clamp<int64_t>(call.Number("limit", 5), 0, count - start);
  return {{"count", end - start}, {"leagues", BackendJson(list.begin() + start, list.begin() + end)}};
}

BackendJson Details(const BackendCall& call) {
  Rows found = call.database.Query("SELECT league FROM leagues WHERE id = ?", call.places[0]);
  if (!found.Next()) throw BackendError(-60001, "E_NO_LEAGUE", "There is no such league");
  BackendJson league = BackendJson::parse(found.Text(0));
  AddTime(league, call.now);
  return {{"league", league}};
}

/// A message for everybody who has points in it. It only names the league, and `EndFor` tells him the rest when he
/// asks: written out for 100,000 players it would hold up all others.
void TellOfEnd(Database& database, const std::string& id) {
  database.Run(
      "INSERT INTO player_messages (receiver, message) SELECT player, ? FROM board_scores "
      "WHERE board = ? AND player NOT IN (SELECT player FROM rivals)",
      BackendJson{{"ended_league", id}}.dump(), id);
}

const BackendService s_leagues(
    [](Database& database) {
      // A league is JSON, as game/backend/leagues/fn_league.cpp reads it.
      database.Run("CREATE TABLE IF NOT EXISTS leagues (id TEXT PRIMARY KEY, league TEXT)");
      database.Run("CREATE TABLE IF NOT EXISTS ended_leagues (id TEXT PRIMARY KEY)");  // the points are final
    },
    {{"GET leagues/{id}", &Details},
     {"GET leagues/{mode}/{id}/running", &Running},
     {"GET leagues/{mode}/{id}/future", &Future}});

}  // namespace

BackendJson Leagues::Running(Database& database, int64_t now, int64_t player) {
  return List(database, now, player, [&](const BackendJson& league) { return IsRunningAt(league, now); });
}

BackendJson Leagues::Future(Database& database, int64_t now, int64_t player) {
  return List(database, now, player, [&](const BackendJson& league) { return league["start_time_timestamp"] > now; });
}

BackendJson Leagues::EndFor(Database& database, const std::string& id, int64_t player, int64_t now) {
  Rows found = database.Query("SELECT league FROM leagues WHERE id = ?", id);
  if (!found.Next()) return BackendJson::object();
  BackendJson league = BackendJson::parse(found.Text(0));
  AddTime(league, now);
  AddPlaceOf(player, league, database);
  return {{"event", {{"type", "league_completed"}, {"event", {{"league", std::move(league)}}}}}};
}

bool Leagues::IsRunning(Database& database, std::string_view id, int64_t now) {
  Rows found = database.Query("SELECT league FROM leagues WHERE id = ?", id);
  return found.Next() && IsRunningAt(BackendJson::parse(found.Text(0)), now);
}

bool Leagues::IsKnown(Database& database, std::string_view id) {
  return database.Query("SELECT 1 FROM leagues WHERE id = ?", id).Next();
}

void Leagues::GoOn(Database& database, int64_t now) {
  Rivals::Enter(database, now);
  for (const BackendJson& league : All(database)) {
    const std::string id = league["league_id"];
    const int64_t start = league["start_time_timestamp"], end = EndOf(league);
    if (start > now || database.Query("SELECT 1 FROM ended_leagues WHERE id = ?", id).Next()) continue;
    Rivals::FightIn(database, id, std::min(now, end) - start);
    if (end > now) continue;
    database.Run("INSERT INTO ended_leagues VALUES (?)", id);
    TellOfEnd(database, id);
  }
}

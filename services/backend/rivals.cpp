#include "services/backend/rivals.h"

#include "engine/content/content_files.h"
#include "engine/content/text_lines.h"
#include "services/backend/players.h"
#include "services/service_content.h"

namespace {

int64_t MakePlayer(Database& database, int64_t joined, const std::string& name, Words& words) {
  const std::string firstName = words.Next("a first name"), country = words.Next("a country");
  const std::string type = words.Next("a type of account");
  const double level = words.Number("a level"), wins = words.Number("wins"), losses = words.Number("losses");
  const std::string robot = words.IsEmpty() ? "" : words.Next("a robot");

  const int64_t player = Players::Add(database, joined);
  const std::pair<const char*, const std::string&> attributes[] = {
      {"username", name}, {"first_name", firstName}, {"country", country}, {"uType", type}};
  for (const auto& [attribute, value] : attributes) Players::SetAttribute(database, player, attribute, value);
  if (!robot.empty()) {
    Players::SetAttribute(database, player, "picture_url", PictureAddress("byor/legend_thumbnails/" + robot));
  }
  const std::pair<const char*, double> scores[] = {
      {"level", level}, {"wins", wins}, {"losses", losses}, {"played", wins + losses}};
  for (const auto& [score, number] : scores) Players::SetScore(database, player, score, number);
  return player;
}

const BackendService s_rivals(
    [](Database& database) { database.Run("CREATE TABLE IF NOT EXISTS rivals (player INTEGER PRIMARY KEY)"); }, {});

}  // namespace

void Rivals::Enter(Database& database, int64_t now) {
  const AssetFile file{.path = "backend/rivals.txt", .bytes = ContentFiles::Read("backend/rivals.txt").value_or("")};
  ReadLines(file, [&](const std::string& line) {
    Words words(line);
    const std::string name = words.Next("a user name");
    const int64_t known = Players::Find(database, "username", name);
    const int64_t player = known ? known : MakePlayer(database, now, name, words);
    // Somebody who plays may have taken the name before.
    database.Run(
        "INSERT OR IGNORE INTO rivals SELECT ?1 "
        "WHERE NOT EXISTS (SELECT 1 FROM player_attributes WHERE player = ?1 AND name = 'device_id')",
        player);
  });
}

void Rivals::FightIn(Database& database, std::string_view league, int64_t seconds) {
  constexpr int64_t kDay = 24 * 60 * 60;
  Rows rivals = database.Query("SELECT player FROM rivals");
  while (rivals.Next()) {
    // Each has another pace in each league, so that not always the same ones lead.
    const size_t pace = std::hash<std::string>()(fmt::format("{} in {}", rivals.Int(0), league));
    const int64_t fightsADay = 1 + static_cast<int64_t>(pace % 6),
                  points = 80 + static_cast<int64_t>(pace / 6 % 11) * 10;
    const int64_t fights = seconds * fightsADay / kDay;
    if (fights < 1) continue;
    database.Run(
        "INSERT INTO board_scores VALUES (?, ?, ?) ON CONFLICT (board, player) DO UPDATE SET score = excluded.score",
        league, rivals.Int(0), fights * points);
  }
}

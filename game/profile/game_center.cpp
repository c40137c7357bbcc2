#include "game/profile/game_center.h"

#include "device/games_account.h"
#include "engine/content/content_check.h"
#include "engine/content/text_file.h"
#include "engine/core/log.h"
#include "game/assets/asset_bundles.h"
#include "game/profile/achievement.h"
#include "game/state/game_debug.h"
#include "game/state/table_lines.h"

namespace {

// The service's own ids.
constexpr const char* kAchievementTable = "data/profile_screen/gpgs_achievement_data";
constexpr const char* kLeaderboardTable = "data/profile_screen/gpgs_leaderboard_data";

std::string TextOf(const char* table) {
  const auto text = AssetBundles::LoadResource<TextFile>(table);
  return text ? text->Text() : "";
}

std::map<eAchievement, std::string> ReadAchievementIds() {
  std::map<eAchievement, std::string> ids;
  ReadTable(kAchievementTable, TextOf(kAchievementTable), [&ids](const TableLine& line) {
    const std::string& id = line.Text(1);
    if (!ids.emplace(line.SavedEnum<eAchievement>(0), id).second) throw std::runtime_error("it stands there twice");
  });
  return ids;
}
const std::map<eAchievement, std::string>& AchievementIds() {
  static const auto ids = ReadAchievementIds();
  return ids;
}

/// In the order of their lines.
std::vector<std::string> ReadLeaderboardIds() {
  std::vector<std::string> ids;
  ReadTable(kLeaderboardTable, TextOf(kLeaderboardTable), [&ids](const TableLine& line) {
    ids.emplace_back();  // also for a broken line, so that the others keep their places
    ids.back() = line.Text(1);
  });
  return ids;
}
const std::vector<std::string>& LeaderboardIds() {
  static const auto ids = ReadLeaderboardIds();
  return ids;
}

const ContentQuestions s_questions([](ContentCheck& check) {
  ReadAchievementIds();
  const size_t wanted = NamesOf(eLeaderBoard{}).All().size();
  if (const size_t count = ReadLeaderboardIds().size(); count != wanted) {
    check.Complain(fmt::format("there are {} leaderboards in place of {}", count, wanted), {kLeaderboardTable, 1});
  }
});

void SignIn(bool isVisible) {
  GamesAccount::SignIns().Ask({isVisible}, [](GamesAccount::SignIn result) {
    LogInfo("Signing in to the games service: {}", NameOf(result));
    static bool wasAsked = false;
    if (result == GamesAccount::SignIn::INTERNAL_ERROR && !std::exchange(wasAsked, true)) SignIn(true);
  });
}

void LogReport(const std::string& id, bool isTaken) {
  QV::Debug::Debug::Log(isTaken ? "The games service took {0}" : "The games service didn't take {0}", id);
}

}  // namespace

void GameCenter::InitGpgs() { SignIn(false); }
bool GameCenter::IsUserLoggedIn() { return GamesAccount::IsSignedIn(); }

void GameCenter::UnlockAchievement(eAchievement achievement) {
  const auto found = AchievementIds().find(achievement);
  if (!IsUserLoggedIn() || found == AchievementIds().end()) return;
  const std::string& id = found->second;
  GamesAccount::AchievementReports().Ask({id}, [id](bool isTaken) { LogReport(id, isTaken); });
}

void GameCenter::SubmitDatatoLeaderboard(eLeaderBoard leaderboard, int score) {
  const auto place = static_cast<size_t>(leaderboard);
  if (place >= LeaderboardIds().size() || LeaderboardIds()[place].empty()) return;
  const std::string& id = LeaderboardIds()[place];
  GamesAccount::ScoreReports().Ask({id, score}, [id](bool isTaken) { LogReport(id, isTaken); });
}

void GameCenter::SyncAchievementsWithGameCenter() {
  for (const eAchievement achievement : Achievement::All()) {
    if (Achievement::Instance().isAchieved(achievement)) UnlockAchievement(achievement);
  }
}

#include "device/games_account.h"

#include "device/phone_memory.h"
#include "engine/app/window.h"
#include "engine/net/network.h"

using namespace GamesAccount;

namespace {

// Ids, and "id=score", with blanks between them.
constexpr const char* kAchievements = "games_achievements";
constexpr const char* kScores = "games_scores";

bool s_isSignedIn = false;

std::set<std::string> Kept(const char* key) {
  std::istringstream words(PhoneMemory().GetString(key));
  return {std::istream_iterator<std::string>(words), {}};
}

bool Keep(const AchievementReport& report) {
  std::set<std::string> reached = Kept(kAchievements);
  const bool isNew = report.percent >= 100 && reached.insert(report.id).second;
  if (isNew) PhoneMemory().SetString(kAchievements, fmt::format("{}", fmt::join(reached, " ")));
  return true;
}

bool Keep(const ScoreReport& report) {
  std::map<std::string, int64_t> scores = Scores();
  const auto [best, isFirst] = scores.emplace(report.leaderboard, report.score);
  if (!isFirst && best->second >= report.score) return true;
  best->second = report.score;
  std::string kept;
  for (const auto& [leaderboard, score] : scores) kept += fmt::format("{}={} ", leaderboard, score);
  PhoneMemory().SetString(kScores, kept);
  return true;
}

/// Only for those who are signed in.
template <class Report>
std::optional<bool> Take(const Report& report) {
  return IsSignedIn() && Keep(report);
}

}  // namespace

bool GamesAccount::IsSignedIn() { return s_isSignedIn; }

PhoneService<SignInRequest, SignIn>& GamesAccount::SignIns() {
  static PhoneService<SignInRequest, SignIn> service([](const SignInRequest&) {
    s_isSignedIn = NetworkReachability() != Reachability::None;
    return s_isSignedIn ? SignIn::SUCCESS : SignIn::INTERNAL_ERROR;
  });
  return service;
}

// ---- Who he is ----

std::string GamesAccount::PlayerId() { return IsSignedIn() ? "player_one" : ""; }

PhoneService<ProfileRequest, std::string>& GamesAccount::Profiles() {
  static PhoneService<ProfileRequest, std::string> service([](const ProfileRequest&) {
    return IsSignedIn() ? fmt::format(R"({{"id":"{}","displayName":"Player One"}})", PlayerId()) : std::string();
  });
  return service;
}

// ---- What it keeps ----

PhoneService<AchievementReport, bool>& GamesAccount::AchievementReports() {
  static PhoneService<AchievementReport, bool> service(&Take<AchievementReport>);
  return service;
}
PhoneService<ScoreReport, bool>& GamesAccount::ScoreReports() {
  static PhoneService<ScoreReport, bool> service(&Take<ScoreReport>);
  return service;
}

std::set<std::string> GamesAccount::Achievements() { return Kept(kAchievements); }

std::map<std::string, int64_t> GamesAccount::Scores() {
  std::map<std::string, int64_t> scores;
  for (const std::string& entry : Kept(kScores)) {
    const size_t sign = entry.rfind('=');
    if (sign != entry.npos) scores[entry.substr(0, sign)] = std::strtoll(entry.c_str() + sign + 1, nullptr, 10);
  }
  return scores;
}

// ---- Its pages ----

PhoneService<Page, Left>& GamesAccount::Pages() {
  static PhoneService<Page, Left> service(
      [](const Page&) { return Window::IsOpen() ? std::nullopt : std::optional(Left()); });
  return service;
}

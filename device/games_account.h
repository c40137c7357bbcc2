#pragma once
#include <cstdint>
#include <map>
#include <set>
#include <string>

#include "device/phone_service.h"
#include "engine/core/enum_names.h"

/// The player's account at the phone's games service, which keeps his achievements and scores and shows them on pages
/// of its own. In this stand-in everybody signs in who is online.
namespace GamesAccount {

NAMED_ENUM(SignIn, SUCCESS, INTERNAL_ERROR, CANCELED)

bool IsSignedIn();
struct SignInRequest {
  bool isVisible = false;  ///< the service may ask the player; else it only tries
};
PhoneService<SignInRequest, SignIn>& SignIns();

// ---- Who he is there, while he is signed in; else empty ----

std::string PlayerId();
struct ProfileRequest {};
/// As JSON: "id", "displayName" and more.
PhoneService<ProfileRequest, std::string>& Profiles();

// ---- What it keeps, by ids of its own. The answer to a report is whether it was taken ----

struct AchievementReport {
  std::string id;
  double percent = 100;
};
PhoneService<AchievementReport, bool>& AchievementReports();
struct ScoreReport {
  std::string leaderboard;
  int64_t score = 0;
};
PhoneService<ScoreReport, bool>& ScoreReports();

/// Those that are reached.
std::set<std::string> Achievements();
/// The player's best one on each leaderboard.
std::map<std::string, int64_t> Scores();

// ---- Its pages ----

NAMED_ENUM(Page, ACHIEVEMENTS, LEADERBOARDS)
struct Left {};
/// In front of the game. Answered when the player has left it, which he does at once where there is no window.
PhoneService<Page, Left>& Pages();

}  // namespace GamesAccount

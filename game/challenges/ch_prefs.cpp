#include "game/challenges/ch_prefs.h"

#include "game/challenges/challenges_info.h"
#include "game/state/labels/globals_text.h"
#include "game/state/save/custom_player_pref.h"

namespace {

constexpr int kAll = 7;
constexpr int BitOf(int reward) { return reward >= 0 && reward < 3 ? 4 >> reward : 0; }

/// As the save has them.
std::vector<int> Saved(const std::string& challenge) {
  std::vector<int> fights;
  const std::string record = CustomPlayerPref::GetString(challenge);
  if (record.empty()) return fights;
  for (const std::string& digit : Globals::Split(record, ',')) fights.push_back(Globals::ConvertToInt(digit) & kAll);
  return fights;
}

/// For the fights that there are.
std::vector<int> Fights(const std::string& challenge) {
  std::vector<int> fights = Saved(challenge);
  fights.resize(static_cast<size_t>(ChallengesInfo::Instance().GetTotalFights(challenge)));
  return fights;
}

int Fight(const std::string& challenge, int fight) {
  const std::vector<int> fights = Fights(challenge);
  return fight >= 0 && fight < std::ssize(fights) ? fights[static_cast<size_t>(fight)] : 0;
}

int Count(int met) { return std::popcount(static_cast<unsigned>(met)); }

}  // namespace

bool ChPrefs::HasPlayerWonRewardFor(const std::string& challenge, int fight, int reward) {
  return (Fight(challenge, fight) & BitOf(reward)) != 0;
}
int ChPrefs::RewardsWonForFight(const std::string& challenge, int fight) { return Count(Fight(challenge, fight)); }
bool ChPrefs::HaveWonAllRewardsFor(const std::string& challenge, int fight) { return Fight(challenge, fight) == kAll; }

bool ChPrefs::HasPlayerWonAllRewardsFor(const std::string& challenge) {
  const std::vector<int> fights = Fights(challenge);
  return !fights.empty() && std::ranges::all_of(fights, [](int met) { return met == kAll; });
}

int ChPrefs::TotalRewardsWonFor(const std::string& challenge) {
  int total = 0;
  for (const int met : Fights(challenge)) total += Count(met);
  return total;
}

int ChPrefs::FightIndexNeedToWin(const std::string& challenge) {
  const std::vector<int> fights = Fights(challenge);
  const auto open = std::ranges::find(fights, 0);
  return open == fights.end() ? -1 : static_cast<int>(open - fights.begin());
}

void ChPrefs::ModifyChFtRecord(const std::string& challenge, int fight, int reward) {
  std::vector<int> fights = Saved(challenge);  // also those that the challenge has no more
  const int count = ChallengesInfo::Instance().GetTotalFights(challenge);
  if (fight < 0 || fight >= count) return;
  fights.resize(std::max(fights.size(), static_cast<size_t>(count)));
  fights[static_cast<size_t>(fight)] |= BitOf(reward);
  CustomPlayerPref::SetString(challenge, fmt::format("{}", fmt::join(fights, ",")), true);
  ChallengesInfo::Instance().GetChallenge(challenge)->ReadWonRewards();
}

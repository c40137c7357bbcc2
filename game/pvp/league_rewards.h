#pragma once
#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "game/pvp/league_terms.h"

/// What a league pays beside steel, as its own settings list it: for milestones of the player's score, for the points
/// of a day, and for his place at the end. The last two come into the inbox.
namespace LeagueRewards {

using QV_Async::QV_League;
using RewardConfigs = std::vector<std::shared_ptr<QV_Async::QV_RewardConfig>>;

/// Rewards as leagues write them, "Steel;steel;20|Currency;cash;5". One that can't be read is left out.
RewardBox GetRewardBox(const std::string& text);

// ---- Milestones ----
/// One whose reward the league lacks has an empty box.
std::vector<Milestone> ParseMileStoenRewards(const LeagueTerms::CustomConfigs& list);
/// The first one above the score; null when there is none.
const Milestone* FindNext(const std::vector<Milestone>& milestones, int score);
/// How many the score has reached; -1 for all, also when there are none.
int GetCompleatedMileStoneNumber(const QV_League& league, int score);
/// The score has reached as many as the league asks for before it pays for a place.
bool IsEligibleForRankedRwd(const QV_League& league, int score);

// ---- Days ----
/// From how many points of a day on it pays what, lowest first.
std::vector<Milestone> GetDailyRewads(const QV_League& league);
/// The one that so many points bring: only the last that they reach is paid. Null when they reach none.
const Milestone* FindReached(const std::vector<Milestone>& rewards, int score);
/// Delivers the reward for a day's points, once for each day. Answers its number in the list above, or -1 for a score
/// below all.
int PushDailyRewardToInbox(const QV_League& league, int score, int day);
/// Delivers those of all earlier days that are still due: also to who was away for some days. False: there were none.
bool PayForDaysBefore(const QV_League& league, int day);
/// The same up to yesterday. `upload` sends the marks to the backend at once.
void CheckForPreviousDayReward(const QV_League& league, bool upload);

// ---- Places ----
/// Nothing when there is no such record or key.
std::optional<std::string> GetRewardConfig(const RewardConfigs& list, size_t index, std::string_view key);
/// First those of single places, "Rank1" and so on, then those of shares of all players: "per10" for the best tenth,
/// "10-50" for those from there to the middle.
std::vector<RewardBox> ParseRankRewards(const RewardConfigs& list);
/// "Place 3", "Top 10%" and "10 to 50%", in the player's language.
std::string GetRankRewardHeadingText(const RewardBox& box);
/// The same for analytics, in one language for all players: "Rank 3", "TOP10" and "10 To 50".
std::string GetRankRewardName(const RewardBox& box);
/// Behind which place such a share of so many players begins, and with which one it ends. 0 and 0 for a single place.
std::pair<int64_t, int64_t> PlacesOf(const RewardBox& box, int64_t players);
/// How many single places are paid.
int GetMaxTopEntriesInLeaderboard(const std::vector<RewardBox>& rankRewards);
std::optional<RewardBox> GetRankRewardBoxItemByRank(int64_t rank, int64_t totalEntries, const QV_League& league);

// ---- The inbox ----
/// Puts rewards there once for all time. `id` names them in the save, since the backend may never hear that they are
/// paid: a league's own id stands for its place, with "_3" for that day. Cores get their robot now. `source` is for
/// analytics, title and text for the player.
void PushToInboxOnce(const std::string& id, const char* source, const std::string& title, const std::string& text,
                     std::vector<RewardItem> items);

}  // namespace LeagueRewards

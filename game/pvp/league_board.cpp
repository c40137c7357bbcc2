#include "game/pvp/league_board.h"

#include <algorithm>

#include "game/online/qv_game_scores.h"
#include "game/online/qv_league.h"
#include "game/online/qv_player.h"
#include "game/pvp/league_rewards.h"

LeagueBoard::LeagueBoard(const LeagueView& view) {
  if (!view.scores || view.scores->global.empty() || view.IsOver()) return;
  const QV_Async::QV_GameScores& page = *view.scores;
  const auto row = [](const auto& score, int64_t place) {
    const auto& player = QV_AsyncMultiplayer::CurrentPlayer;
    return Row{score, place, player && score->userName == player->userName};
  };

  const int64_t singlePlaces = std::min<int64_t>(
      LeagueRewards::GetMaxTopEntriesInLeaderboard(LeagueRewards::ParseRankRewards(view.league->rewardConfigs)),
      std::ssize(page.global));
  for (int64_t i = 0; i < singlePlaces; ++i) {
    const auto& score = page.global[static_cast<size_t>(i)];
    best.push_back(row(score, score->rank));
  }

  if (!page.you) return;
  const int64_t players = page.you->totalEntries;
  const auto reward = LeagueRewards::GetRankRewardBoxItemByRank(page.you->rank, players, *view.league);
  if (!reward) return;
  heading = LeagueRewards::GetRankRewardHeadingText(*reward);
  if (std::ranges::any_of(best, &Row::isOwn)) return;
  const auto [before, last] = LeagueRewards::PlacesOf(*reward, players);
  placesBefore = before;
  for (const auto& score : page.nearBy) {
    if (score->rank > std::max(before, singlePlaces) && score->rank <= last) {
      neighbours.push_back(row(score, score->rank - before));
    }
  }
}

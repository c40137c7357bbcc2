#include "game/pvp/league_board.h"

#include "game/menu/base_screen.h"
#include "tests/game/pvp/pvp_league.h"

namespace {

class LeagueBoardTest : public PvPLeagueTest {
 protected:
  LeagueBoardTest() { BaseScreen::SelectDefaultLangauge(); }
  /// The first `single` places pay one by one, then that share of the players.
  void SetRewards(int single, const char* band) {
    league->rewardConfigs = {std::make_shared<QV_Async::QV_RewardConfig>(),
                             std::make_shared<QV_Async::QV_RewardConfig>()};
    std::string places;
    for (int place = 1; place <= single; ++place) {
      places += fmt::format("{}{}", place > 1 ? "," : "", place);
      league->rewardConfigs[0]->data[fmt::format("RankRewards{}", place)] = std::string("Currency;cash;20");
    }
    league->rewardConfigs[0]->data["Rank"] = places;
    league->rewardConfigs[1]->data["Rank"] = std::string(band);
    league->rewardConfigs[1]->data["RankRewards"] = std::string("Currency;cash;9");
  }
  /// As the backend sends it: the first five, and five on each side of the player.
  LeagueView Page(int own, int players) const {
    const auto scores = std::make_shared<QV_Async::QV_GameScores>();
    const auto row = [&](int rank) {
      const auto score = std::make_shared<QV_Async::QV_GameScore>();
      score->userName = rank == own ? "rosa" : fmt::format("player{}", rank);
      score->rank = rank;
      score->totalEntries = players;
      return score;
    };
    for (int rank = 1; rank <= std::min(5, players); ++rank) scores->global.push_back(row(rank));
    for (int rank = std::max(own - 5, 1); rank <= std::min(own + 5, players); ++rank) {
      scores->nearBy.push_back(row(rank));
    }
    scores->you = row(own);
    return {league, scores};
  }
  /// "1 2 | 45 46! 47"
  static std::string Places(const LeagueBoard& board) {
    std::string text;
    for (const auto* rows : {&board.best, &board.neighbours}) {
      if (rows == &board.neighbours) text += "|";
      for (const auto& row : *rows) text += fmt::format(" {}{}", row.place, row.isOwn ? "!" : "");
    }
    return text;
  }
};

TEST_F(LeagueBoardTest, ShowsTheBestAndWhoSharesTheReward) {
  const struct {
    int singlePlaces;
    const char* band;
    int own, players;
    const char *places, *heading;
    int before;
  } cases[] = {{3, "20-30", 250, 1000, " 1 2 3| 45 46 47 48 49 50! 51 52 53 54 55", "20 to 30%", 200},
               {3, "20-30", 203, 1000, " 1 2 3| 1 2 3! 4 5 6 7 8", "20 to 30%", 200},
               {10, "per50", 3, 1000, " 1 2 3! 4 5|", "Place 3", 0},
               {3, "10per", 6, 1000, " 1 2 3| 4 5 6! 7 8 9 10 11", "Top 10%", 0},
               {3, "per10", 900, 1000, " 1 2 3|", "", 0},
               {3, "per10", 0, 0, "|", "", 0}};
  for (const auto& c : cases) {
    SetRewards(c.singlePlaces, c.band);
    const LeagueBoard board(Page(c.own, c.players));
    EXPECT_EQ(Places(board), c.places) << c.own;
    EXPECT_EQ(board.heading, c.heading);
    EXPECT_EQ(board.placesBefore, c.before);
  }
}

TEST_F(LeagueBoardTest, TellsWhatBecomesOfTheDaysPoints) {
  Set("DPRrange", "100|500|1000");
  std::map<int, int>& days = Player().LeagueData[league->id].DailyScore;
  const LeagueView view{league, nullptr};
  const std::string nothing = view.AboutDailyReward();
  EXPECT_NE(nothing, "");
  days[0] = 99;
  EXPECT_EQ(view.AboutDailyReward(), nothing);
  days[0] = -2;
  EXPECT_EQ(view.AboutDailyReward(), BaseScreen::GetValueText("daily_reward_won_msg", 2));
  QV_AsyncMultiplayer::currentTimeInSeconds = kStart;
  EXPECT_EQ(view.AboutDailyReward(), BaseScreen::GetValueText("daily_reward_inbox_msg")) << "there was no day before";
  league->SetStatus(QV_AsyncMultiplayer::QV_LeagueStatus::UpComing);
  EXPECT_EQ(view.AboutDailyReward(), "");
}

}  // namespace

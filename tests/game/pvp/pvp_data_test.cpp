#include "game/pvp/pvp_data.h"

#include "game/backend/leagues/fn_league.h"
#include "game/backend/player/user_profile.h"
#include "game/online/qv_leagues.h"
#include "game/online/qv_player.h"
#include "game/pvp/league_rewards.h"
#include "tests/game/backend/backend_test.h"

using namespace QV_Async;

namespace {

TEST(PvPData, StreaksAndDaysSurviveTheBackend) {
  PvPData& data = PvPData::Instance();
  for (const auto& [text, wanted] : {std::pair("L1_3_0,250;1,-2|L2_0_", "L1_3_0,250;1,-2|L2_0_"),
                                     {"", ""},
                                     {"A", "A_0_"},
                                     {" A _ 2 ", "A_2_"},
                                     {"A_x_1,5;2;3,y;4,-3_more", "A_0_1,5;4,-3"},
                                     {"A_1_0,1;0,2|B_5_|A_2_", "A_2_|B_5_"}}) {
    data.ParseLeagueData(text);
    EXPECT_EQ(data.ConvertLeagueDataToStr(), wanted) << text;
  }
}

TEST(PvPData, AsksForEachLeagueThatIsOverOnce) {
  PvPData& data = PvPData::Instance();
  data.CompletedLeagueList = {"1", "2", "3"};
  for (const char* id : {"1", "2", "3"}) {
    const auto league = std::make_shared<QV_League>();
    league->id = id;
    league->endTimeStamp = 100;
    if (*id != '2') league->leaderboardConfigs.push_back(std::make_shared<QV_LeaderboardConfig>());
    data.CompletedLeagueInfo.push_back(league);
  }
  const auto row = [](int64_t timestamp) {
    auto score = std::make_shared<QV_GameScore>();
    score->timestamp = timestamp;
    return score;
  };
  EXPECT_EQ(data.GetNextCompletedLeagueInfoIndex(0), -1);
  data.TakeNewerScore("1", row(50));
  EXPECT_EQ(data.GetNextCompletedLeagueGameScoreIndex(0), 0) << "its row is from before the end";
  data.TakeNewerScore("1", row(150));
  data.TakeNewerScore("1", row(60));
  EXPECT_EQ(data.GetNextCompletedLeagueGameScoreIndex(0), 2) << "the second one has no board";
  data.CompletedLeagueInfo[2]->leaderboardConfigs[0]->you = row(101);
  EXPECT_EQ(data.GetNextCompletedLeagueGameScoreIndex(0), -1);
  EXPECT_EQ(data.m_objLeagueGameScores["3"]->timestamp, 101);
}

class LeaguesOfTheServer : public BackendTest {};

TEST_F(LeaguesOfTheServer, CanBePlayed) {
  const auto rosa = std::make_shared<Fenwright::FNUser>("username", "Rosa");
  bool isThere = false;
  Fenwright::Events::UserProfile::OnProfileCreated.Add([&](auto&&...) { isThere = true; });
  Fenwright::FNUser::Create("username", "Rosa", {}, "t");
  RunFramesUntil([&] { return isThere; });
  std::vector<Fenwright::FNLeague> leagues;
  Fenwright::Events::Leagues::OnRunningLeaguesRetrieved.Add([&](const auto& read, const auto&) { leagues = read; });
  Fenwright::FNManager::FetchRunningLeagues(rosa, "t");
  RunFramesUntil([&] { return !leagues.empty(); });
  EXPECT_EQ(leagues.size(), 3u);
  for (const auto& each : leagues) {
    const SharedLeague league = QV_League::Create(each);
    EXPECT_TRUE(LeagueTerms::Read(*league)) << league->name;
    for (const char* key : {"EntryCondition", "LeagueImage", "ScoreMultiplier", "MultiplierCap", "BaseScore",
                            "PerfectionPoints", "EnergyCore", "RewardEligibility"}) {
      EXPECT_TRUE(LeagueTerms::GetCustomConfig(league->customConfigs, key)) << league->name << " " << key;
    }
    EXPECT_EQ(LeagueRewards::ParseRankRewards(league->rewardConfigs).size(), 6u) << league->name;
    EXPECT_FALSE(LeagueRewards::GetDailyRewads(*league).empty());
  }
}

}  // namespace

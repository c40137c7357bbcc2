#include "game/menu/base_screen.h"
#include "tests/game/pvp/pvp_league.h"

namespace {

using Status = QV_AsyncMultiplayer::QV_LeagueStatus;

TEST_F(PvPLeagueTest, ListsRunningLeaguesByTheNumberOfFights) {
  auto& leagues = QV_AsyncMultiplayer::CurrentPlayer->leagues->leagueList;
  leagues.clear();
  for (const char* kind : {"festival", " 3vs3", "1vs1", "festival", "2vs2 ", "1vs1"}) {
    auto& added = *leagues.emplace_back(std::make_shared<QV_Async::QV_League>(*league));
    added.description = kind;
  }
  std::vector<std::string> kinds;
  for (const auto& shown : PvPController::SortedRunningLeagues()) kinds.push_back(shown->description);
  EXPECT_EQ(kinds, (std::vector<std::string>{"1vs1", "1vs1", "2vs2 ", " 3vs3", "festival"}));
}

TEST_F(PvPLeagueTest, KeepsOutWhoCantFightThere) {
  const auto lock = [this] { return Rules().LockOf(*league); };
  Set("EntryCondition", "2");
  Rules().m_lstOwnedRobots.assign(2, Robot<PlayerRobotInfo>(300));
  EXPECT_EQ(lock(), BaseScreen::GetValueText("le_ec_4_text", 3)) << "robots count first";
  Rules().m_lstOwnedRobots.push_back(Robot<PlayerRobotInfo>(300));
  EXPECT_EQ(lock(), BaseScreen::GetValueText("le_uc_1_text", 2));
  Set("EntryCondition", "1");
  EXPECT_EQ(lock(), "");
  Set("FightWinSteel", "much");
  EXPECT_EQ(lock(), BaseScreen::GetValueText("unplayable_league_text"));
}

}  // namespace

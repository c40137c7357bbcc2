#include "game/pvp/opponent_search.h"

#include "game/menu/upper_menu.h"
#include "game/state/purse/user_data.h"
#include "game/state/save/custom_player_pref.h"
#include "tests/game/online/async_account_test.h"
#include "tests/game/pvp/pvp_league.h"

namespace {

using enum OpponentSearch::Kind;
using enum OpponentSearch::Obstacle;

class OpponentSearchTest : public AsyncAccount {
 protected:
  struct League : PvPLeagueTest {
    League() {
      Rules().currentFightData.selectedRobots = {Robot<PlayerRobotInfo>(60), Robot<PlayerRobotInfo>(60),
                                                 Robot<PlayerRobotInfo>(60)};
    }
    void TestBody() override {}
  };

  OpponentSearchTest() {
    Create("ann");
    UserData::Instance().m_objBalance.AddCoins(100);
    UserData::Instance().m_objBalance.AddCash(9);
    UserData::Instance().BatteryOf(eGameModes::PVP).FillFullBattery();
    search.OnEnded.Add([this](const OpponentSearch::Bill* bill) { ended = bill ? "found" : "nobody"; });
  }
  /// What the player is left with: coins, cash and energy.
  static std::string Left() {
    const UserData& user = UserData::Instance();
    return fmt::format("{} {} {}", user.m_objBalance.Coins(), user.m_objBalance.Cash(),
                       UserData::Instance().BatteryOf(eGameModes::PVP).BatteryLevel());
  }
  std::string Search(OpponentSearch::Kind kind) {
    ended.clear();
    EXPECT_EQ(search.Begin(kind), None);
    RunFramesUntil([this] { return !ended.empty(); });
    return ended;
  }

  League league;
  OpponentSearch& search = OpponentSearch::Instance();
  std::string ended;
};

TEST_F(OpponentSearchTest, TakesPriceAndEnergyOnlyForOpponents) {
  QV_AsyncEvents::OnGetUsersSuccessEvent({std::make_shared<QV_Async::QV_User>()}, "GET_USERS");
  EXPECT_EQ(Left(), "100 9 10") << "nobody has asked for these";
  for (const auto& [reply, status] : {std::pair(kRefused, 200), {"", 503}}) {
    Choose("lobby/*", reply, status);
    EXPECT_EQ(Search(First), "nobody");
  }
  EXPECT_EQ(Left(), "100 9 10");
  EXPECT_EQ(Search(First), "found");
  EXPECT_EQ(Left(), "0 9 7");
  EXPECT_EQ(PvPController::Instance().oppSlots[2].size(), 3u);
  EXPECT_EQ(search.Begin(First), TooLittleMoney);

  for (const char* left : {"0 8 7", "0 7 7", "0 6 7", "0 4 7"}) {
    EXPECT_EQ(Search(OthersForMoney), "found");
    EXPECT_EQ(Left(), left) << "the fourth time costs one more";
  }
  EXPECT_EQ(PvPController::Instance().easeFactor, 8);
}

TEST_F(OpponentSearchTest, TheEnergyComesBackWhenTheGameEndsBeforeTheFight) {
  for (const auto& [isTurnedDown, left] : {std::pair(false, "0 9 10"), {true, "0 9 7"}}) {
    EXPECT_EQ(Search(First), "found");
    if (isTurnedDown) UpperMenu::OnStarted();
    CustomPlayerPref::OnSaveReplaced();  // the game starts again with what is saved
    UpperMenu::OnStarted();
    EXPECT_EQ(Left(), left);
    UserData::Instance().m_objBalance.AddCoins(100);
  }
}

TEST_F(OpponentSearchTest, AVideoIsGoodUntilItHasBroughtOpponents) {
  Choose("lobby/*", "", 503);
  EXPECT_EQ(Search(OthersForVideo), "nobody");
  EXPECT_TRUE(search.IsVideoLeft());
  EXPECT_EQ(Search(OthersForVideo), "found");
  EXPECT_FALSE(search.IsVideoLeft());
  EXPECT_EQ(PvPController::Instance().easeFactor, 3);
  EXPECT_EQ(Left(), "100 9 10");

  PvPController::Instance().currentFightData.selectedRobots.pop_back();
  EXPECT_EQ(search.Begin(First), TooFewRobots);
}

}  // namespace

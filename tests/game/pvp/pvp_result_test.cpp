#include "game/pvp/pvp_result.h"

#include "device/native_library.h"
#include "engine/storage/preferences.h"
#include "game/analytics/player_wallet_qva.h"
#include "game/arena/fight_mode.h"
#include "game/fight/perks/mod_system.h"
#include "game/menu/upper_menu.h"
#include "game/online/qv_user.h"
#include "game/pvp/pvp_events.h"
#include "game/pvp/pvp_fight.h"
#include "game/state/fight_analysis_data.h"
#include "game/state/purse/user_data.h"
#include "game/state/upper_game.h"
#include "tests/game/life.h"
#include "tests/game/pvp/pvp_league.h"

namespace {

class PvPResultTest : public PvPLeagueTest {
 protected:
  PvPResultTest() {
    for (const char* name : {"max", "ida", "tom"}) {
      Rules().sortedUser[0].push_back(std::make_shared<QV_Async::QV_User>());
      Rules().sortedUser[0].back()->userName = name;
    }
  }
  /// Fights between equals are worth 100 points each. Answers where the player goes then.
  static std::string Fight(std::initializer_list<bool> results) {
    PvPFight::Begin();
    FightMode& mode = FightMode::Current();
    auto next = FightMode::Next::Series;
    for (const bool isWon : results) next = mode.FightEnded(isWon);
    if (next == FightMode::Next::Series) return mode.GiveUp().screen;
    mode.Settle();
    return mode.ResultScreen().screen;
  }
  static PvPResult& Result() { return PvPResult::Instance(); }
  static int Steel() { return UserData::Instance().m_objBalance.Steel(); }
  static std::string Experience() {
    std::string got;
    Result().GiveExperience([&](UserLevel::eXPCategory category) { got += NameOf(category) + " "; });
    return got;
  }
};

TEST_F(PvPResultTest, ASeriesCountsOnceHoweverOftenItIsShown) {
  EXPECT_EQ(Fight({true, false, true}), "pvp_result_screen");
  EXPECT_EQ(Steel(), 5 + 1 + 13);
  EXPECT_EQ(Experience(), "PVP_WIN PVP_WIN PVP_LOSE ");
  EXPECT_EQ(Experience(), "");
  EXPECT_EQ(Result().Bonus(), 5);
  Result().GiveBonus();
  Result().GiveBonus();
  EXPECT_EQ(Steel(), 19 + 5);
  EXPECT_EQ(Player().ConvertLeagueDataToStr(), "7_1_1,200");
  EXPECT_EQ(Rules().GetScore(), 200) << "a new player's row is made";

  const SeriesReport* report = Result().NextReport();
  ASSERT_TRUE(report);
  EXPECT_EQ(report->opponent, "max");
  const std::string id = report->id;
  const auto reward = Result().ReportAccepted(id);
  ASSERT_TRUE(reward);
  EXPECT_EQ(reward->number, 1);
  EXPECT_EQ(Steel(), 24 + 20);
  EXPECT_FALSE(Result().ReportAccepted(id));
  EXPECT_FALSE(Result().NextReport());

  EXPECT_EQ(Fight({true}), "pvp_result_screen") << "he gives up";
  EXPECT_EQ(Rules().currentFightData.eResult, ePvPResult::LOST);
  EXPECT_EQ(Player().ConvertLeagueDataToStr(), "7_0_1,200");
  EXPECT_EQ(Result().Bonus(), 0);
}

TEST_F(PvPResultTest, TellsAnalyticsWhatTheSeriesHasBrought) {
  const auto events = [](std::string_view name) {
    std::string found;
    for (const auto& call : NativeLibrary::Calls()) {
      if (call.operation == "_SendEvent" && call.arguments[0] == name) found += call.arguments[1] + "\n";
    }
    return found;
  };
  PlayerWalletQVA::FightModePlayed = eGameModes::PVP;  // as the leagues' scene leaves it
  Fight({true, false, true});
  EXPECT_EQ(events("Wallet"),
            "FIGHT_END;PvP;3V3_7;1;WON;legend_hexley;;-1;-1;-1;-1;EASY;WON|LOST|WON;;1;Source;8;19;19;1|0|200|--;1;"
            "Region1;0;NPU;legend_hexley;Stage0_300;\n");
  Result().ReportAccepted(Result().NextReport()->id);
  EXPECT_EQ(events("Milestone_Reward"), "7;1;Steel;steel;;;;;;;Source\n");
  EXPECT_EQ(events("PVP_WON"), "7;1;1.25;200;50;200;2;;Start_1086400;;;\n");
}

TEST_F(PvPResultTest, AStepOverSeveralMilestonesPaysThemAll) {
  SetScore(250);
  Fight({true, true, true});  // 300 points, and 50
  const auto reward = Result().ReportAccepted(Result().NextReport()->id);
  ASSERT_TRUE(reward);
  EXPECT_EQ(reward->box.m_rewardItems.size(), 3u) << "those of 300 and 600 points";
  EXPECT_EQ(reward->number, 2);
}

TEST_F(PvPResultTest, ARefusedSeriesLeavesItsMilestonesToTheNext) {
  Fight({true, true, true});  // 300 points, and 50
  const std::string refused = Result().NextReport()->id;
  Fight({true, true, true});  // times 1.25
  EXPECT_EQ(Result().ReportRefused(refused), "7");
  EXPECT_EQ(Player().ConvertLeagueDataToStr(), "7_2_1,775") << "his streak and the day";
  const auto reward = Result().ReportAccepted(Result().NextReport()->id);
  ASSERT_TRUE(reward);
  EXPECT_EQ(reward->box.m_rewardItems.size(), 3u) << "those of 100 and 300 points";
}

/// The game is killed twice, and each start hears from the backend only what that knows.
class Lives : public PvPResultTest {
 public:
  Lives() {
    Player().ParseLeagueData("7_2_0,-1");
    Result().EnterUnsentSeries();
  }
  void TestBody() override {}
  static void Die() {
    Preferences::Shared().Save();  // as it does by itself a moment later
    Kill();
  }
  static void EndSeriesAndDie() {
    Fight({true, true, true});  // 300 points, times 1.5, and 50
    Die();
  }
  static void GoOnAndDie() {
    EXPECT_EQ(Steel(), 5 + 9 + 13);
    EXPECT_EQ(Experience(), "PVP_WIN PVP_WIN PVP_WIN ");
    EXPECT_EQ(Player().ConvertLeagueDataToStr(), "7_3_0,-1;1,500");
    Fight({true, true, false});  // 200 points, times 1.75
    EXPECT_EQ(Result().NextReport()->newScore, 500);
    EXPECT_TRUE(Result().ReportAccepted(Result().NextReport()->id));
    Die();
  }
  static void WinTwoFightsAndDie() {
    PvPFight::Begin();
    FightMode::Current().FightEnded(true);
    FightMode::Current().Foresee(true);  // the second one's last moves are still to come
    EXPECT_EQ(Steel(), 0);
    Die();
  }
  static void FindThemCounted() {
    UpperMenu::OnStarted();
    UpperMenu::OnStarted();
    EXPECT_EQ(Steel(), 5 + 9);
    EXPECT_EQ(Player().ConvertLeagueDataToStr(), "7_3_0,-1;1,300") << "200 points, times 1.5";
    ASSERT_TRUE(Result().NextReport());
    EXPECT_EQ(Result().NextReport()->result, ePvPResult::WON);
  }
  static void SendTheRest() {
    EXPECT_EQ(Player().ConvertLeagueDataToStr(), "7_4_0,-1;1,850");
    const SeriesReport* report = Result().NextReport();
    ASSERT_TRUE(report);
    EXPECT_EQ(report->previousScore, 500);
    const auto reward = Result().ReportAccepted(report->id);
    ASSERT_TRUE(reward);
    EXPECT_EQ(reward->box.m_boxID, "600") << "the others are paid";
  }
};

TEST(PvPSeries, IsNotLostWhenTheGameEndsBeforeTheReport) {
  EXPECT_EQ(Live([] { Lives().EndSeriesAndDie(); }), SIGKILL);
  EXPECT_EQ(Live([] { Lives().GoOnAndDie(); }), SIGKILL);
  EXPECT_EQ(Live([] { Lives().SendTheRest(); }), 0);
}

TEST(PvPSeries, KeepsTheFightsBeforeTheGameEnds) {
  EXPECT_EQ(Live([] { Lives().WinTwoFightsAndDie(); }), SIGKILL);
  EXPECT_EQ(Live([] { Lives().FindThemCounted(); }), 0);
}

TEST_F(PvPResultTest, ALaterFightThatCannotTakePlaceLeavesWhatWasWon) {
  EnergyBattery& battery = FightMode::Of(eGameModes::PVP).Battery();
  battery.ConsumeBatteryLevelByValue(3, false);
  const int left = battery.BatteryLevel();
  PvPFight::Begin();
  FightMode::Current().FightEnded(true);
  FightMode::Current().CalledOff();
  EXPECT_EQ(Steel(), 5);
  EXPECT_EQ(battery.BatteryLevel(), left);
  EXPECT_FALSE(Result().NextReport()) << "one of three would be a defeat";
  PvPFight::Begin();
  FightMode::Current().CalledOff();
  EXPECT_EQ(battery.BatteryLevel(), left + 3);
}

TEST_F(PvPResultTest, ALeagueThatIsOverPaysSteelAndExperienceAlone) {
  Fight({true, true, true});
  league->timeRemaining = 299;
  EXPECT_FALSE(Result().ReportAccepted(Result().NextReport()->id)) << "the last minutes pay no milestones";

  Fight({true, true, true});
  league->SetStatus(QV_AsyncMultiplayer::QV_LeagueStatus::Completed);
  const auto next = std::make_shared<QV_Async::QV_League>();
  next->SetStatus(QV_AsyncMultiplayer::QV_LeagueStatus::Started);
  next->bIsEligible = true;
  QV_AsyncMultiplayer::CurrentPlayer->leagues->leagueList.push_back(next);
  EXPECT_FALSE(Result().NextReport());
  const int steel = Steel();
  Fight({true, true, true});
  EXPECT_GT(Steel(), steel);
  EXPECT_NE(Experience(), "");
  EXPECT_FALSE(Result().NextReport());
}

TEST_F(PvPResultTest, AnalyticsHearWhoMeetsWhom) {
  Rules().currentFightData.m_eSelectedPVPMode = ePVPMode::TWO_VS_TWO;
  ModSystem::Instance().m_arrPlayerSelMods[1] = {eMods::PERFECT_BLOCK, ePotency::POTENCY_2};
  Rules().AssingModsToRobots();
  static std::string sent;
  UpperGame::SendEvent = [](const std::string& event, const std::string& details, const std::string&,
                            const std::string&, const std::string&) {
    if (event == "PVP_Fight_Start") sent = details;
  };
  PvPFight::Begin();
  EXPECT_EQ(sent,
            "7;Player_Robot1_300.NoBuff;Player_Robot2_300.PERFECT_BLOCK;;Opponent_Robot1_300.NoBuff;"
            "Opponent_Robot2_300.NoBuff;;;" +
                Rules().currentFightData.timeStamp + ";;");
  ModSystem::Instance().m_arrPlayerSelMods[1] = {};
  Rules().AssingModsToRobots();
  EXPECT_FALSE(Rules().currentFightData.selectedRobots[1]->m_objModValues) << "it has moved to another place";
}

}  // namespace

#pragma once
#include <utility>

#include "game/online/qv_leagues.h"
#include "game/online/qv_player.h"
#include "game/pvp/pvp_controller.h"
#include "game/pvp/pvp_data.h"
#include "game/robots/player_robot_info.h"
#include "tests/game/robots/catalogue.h"

/// A league that has run for a day, and the player in it: a series of three fights, each between equals.
class PvPLeagueTest : public CatalogueTest {
 protected:
  static constexpr int64_t kStart = 1'000'000, kDay = 86'400;

  PvPLeagueTest() {
    Catalogue();
    QV_AsyncMultiplayer::currentTimeInSeconds = kStart + kDay;
    league->id = "7";
    league->name = "Triple";
    league->startTimeStamp = kStart;
    league->endTimeStamp = kStart + 14 * kDay;
    league->timeRemaining = 13 * kDay;
    league->SetStatus(QV_AsyncMultiplayer::QV_LeagueStatus::Started);
    league->customConfigs = {std::make_shared<QV_Async::QV_CustomConfig>()};
    const std::pair<const char*, const char*> settings[] = {{"PvPMode", "3"},
                                                            {"ScoreMultiplier", "0.25"},
                                                            {"MultiplierCap", "2"},
                                                            {"BaseScore", "100"},
                                                            {"PerfectionPoints", "50"},
                                                            {"EnergyCore", "3"},
                                                            {"FindOppCost", " coin | 100"},
                                                            {"FindNewOppCost", "cash|1"},
                                                            {"FightWinSteel", "5;6;7;8|9;10;11;12|13;14;15;16"},
                                                            {"FightLoseSteel", "1;1;1;2|1;1;1;1|1;1;1;1"},
                                                            {"MilestonePoints", "100|300|600"},
                                                            {"Milestone1Rewards", "Steel;steel;20"},
                                                            {"Milestone2Rewards", "Steel;steel;40|Currency;cash;5"},
                                                            {"Milestone3Rewards", "Core;core;10"},
                                                            {"DPRrange", "0|500|1000"},
                                                            {"DPRreward1", "Currency;coin;300"},
                                                            {"DPRreward2", "Steel;steel;10"},
                                                            {"DPRreward3", "Core;core;5"},
                                                            {"RewardEligibility", "2"}};
    for (const auto& [key, value] : settings) Set(key, value);
    league->bIsEligible = true;
    QV_AsyncMultiplayer::CurrentPlayer = std::make_shared<QV_Async::QV_Player>();
    QV_AsyncMultiplayer::CurrentPlayer->userName = "rosa";
    QV_AsyncMultiplayer::CurrentPlayer->Initialize();
    QV_AsyncMultiplayer::CurrentPlayer->leagues->leagueList.push_back(league);
    Player().SetCurrentLeagueId(league->id);
    EXPECT_TRUE(Rules().LoadLeaguePrams(*league));
    Rules().aiBehaviorPercent = {};
    for (int fight = 0; fight < 3; ++fight) {
      Rules().currentFightData.selectedRobots.push_back(Robot<PlayerRobotInfo>(300));
      Rules().oppSlots[0].push_back(Robot<RobotInfo>(300));
    }
  }
  ~PvPLeagueTest() override { QV_AsyncMultiplayer::CurrentPlayer.reset(); }

  void Set(const char* key, const char* value) { league->customConfigs[0]->data[key] = std::string(value); }
  template <class Kind>
  static std::shared_ptr<Kind> Robot(int rank) {
    auto robot = std::make_shared<Kind>("hexley");
    robot->SetMyAPS(APS(0, static_cast<float>(2 * rank), 0));
    return robot;
  }
  static PvPController& Rules() { return PvPController::Instance(); }
  static PvPData& Player() { return PvPData::Instance(); }
  void SetScore(double score) const {
    const auto row = std::make_shared<QV_Async::QV_GameScore>();
    row->score = score;
    Player().m_objLeagueGameScores[league->id] = row;
  }

  const std::shared_ptr<QV_Async::QV_League> league = std::make_shared<QV_Async::QV_League>();
};

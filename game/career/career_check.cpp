// What the tables of the career must keep, beyond what their readers notice. Runs with the tests.
#include "engine/content/content_check.h"
#include "game/career/career_fight.h"
#include "game/career/free_sparring.h"
#include "game/career/free_sparring_rewards.h"
#include "game/career/ladder.h"
#include "game/career/legend_robots.h"
#include "game/career/push_reward_data.h"
#include "game/career/reward_data.h"
#include "game/career/smart_reward_system.h"
#include "game/career/tier_complete_reward_data.h"
#include "game/career/tournament.h"
#include "game/robots/robots_info.h"
#include "game/robots/robots_name_info_in_all_tiers.h"
#include "game/state/globals.h"
#include "game/state/labels/globals_text.h"
#include "game/state/table_lines.h"
#include "game/state/utility_tables.h"

namespace {

constexpr int kTiers = Globals::TOTAL_TIERS;
constexpr int kTournamentFights = 5;  // places on the map, and in the records of robots
constexpr const char* kBoxes = "tag_rewards.txt";

class CareerCheck {
 public:
  explicit CareerCheck(ContentCheck& check) : m_check(check) {
    ReadTable(kBoxes, [this](const TableLine& line) {
      Money& money = m_boxes[line.Text(0)];
      for (size_t item = 2; item + 2 < line.Count(); item += 3) {  // kind, what, how many
        if (line.Text(item) != "Currency") continue;
        if (line.Text(item + 1) == "cash") money.cash += line.Int(item + 2);
        if (line.Text(item + 1) == "coin") money.coins += line.Int(item + 2);
      }
    });
  }

  void CheckTournament() {
    const Tournament& tournament = Tournament::Instance();
    int lastRank = 0;
    for (int tier = 0; tier < kTiers; ++tier) {
      m_table = fmt::format("game_modes/story_t{}.txt", tier + 1);
      if (tournament.GetTotalFights(tier) != kTournamentFights) {
        Complain(fmt::format("a tournament has {} fights", kTournamentFights));
      }
      std::set<std::string> robots;
      ReadTable(m_table, [&](const TableLine& line) {
        CheckFight(line, {.robot = 1, .box = 4, .arena = 5, .code = 9});
        if (!robots.insert(line.Text(1)).second) Complain(line.Text(1) + " stands here twice", line);
      });
      for (int fight = 0; fight < tournament.GetTotalFights(tier); ++fight) {
        const int rank = tournament.GetTournamentFightInfo(tier, fight).Strength().Rank();
        if (rank <= lastRank) Complain(fmt::format("fight {} is not harder than the one before", fight + 1));
        lastRank = rank;
        WantsCriticalHits(fmt::format("critical_damage_{}F{}", tier, fight));
      }
    }
  }

  void CheckLadders() {
    const int length = LadderHandler::Instance().Of(0).GetMaxLadderFights();
    for (int tier = 0; tier < kTiers; ++tier) {
      m_table = fmt::format("game_modes/ladder_t{}.txt", tier);
      int number = 0;
      ReadTable(m_table, [&](const TableLine& line) {
        if (line.Number() == 1) return;
        CheckFight(line, {.robot = 1, .box = 7, .arena = 8, .code = 12});
        WantsCriticalHits(line.Text(18));
        if (line.Int(0) != ++number) Complain(fmt::format("fight {} is missing", number), line);
      });
      if (number != length) Complain(fmt::format("it has {} fights, and ladder_t0.txt {}", number, length));
    }
  }

  void CheckSparring() {
    for (int tier = 0; tier < kTiers; ++tier) {
      m_table = fmt::format("game_modes/freesparring{}.txt", tier);
      int lines = 0, lastRank = 0;
      ReadTable(m_table, [&](const TableLine& line) {
        if (++lines <= 3) {
          OpponentSettings settings;
          settings.Read(line, 5, 10);
          const int rank = settings.Strength().Rank();
          if (rank <= lastRank) Complain("this difficulty is not harder than the one before", line);
          lastRank = rank;
          WantsCriticalHits(line.Text(9));
          const int newRobot =
              CRobotsInfo::Instance().GetRobotAPS("hexley", eLeague::BRONZE, eUpgradeStage::Base).Rank();
          if (tier == 0 && lines == 1 && rank >= newRobot) Complain("a new robot can't win the easiest fight", line);
        } else if (lines == 4) {
          for (const size_t arena : {0, 1}) WantsArena(line.Text(arena), line);
        } else {
          for (size_t column = 1; column < line.Count(); ++column) WantsRobot(line.Text(column), line);
        }
      });
      if (lines != 6) Complain("it needs six lines");
      const std::vector<std::string> names = FreeSparring(tier).GetFreesparringRobotlist();
      const auto isFree = [tier](const std::string& name) {
        return !RobotsNameInfoInAllTiers::IsChampionRobot(name) &&
               !Globals::Equals(name, RobotsNameInfoInAllTiers::GetBossName(tier));
      };
      if (std::ranges::count_if(names, isFree) < 2) Complain("it needs two names that are neither champion nor boss");
    }
    m_table = "game_modes/freesparring_rewards.txt";
    ReadTable(m_table, [this](const TableLine& line) {
      for (size_t tier = 1; tier <= kTiers; ++tier) WantsBox(line.Text(tier), line);
    });
  }

  /// The menu promises what the last fight of each tier and its box bring.
  void CheckPromises() {
    m_table = "game_modes/career_variables.txt";
    const Tournament& tournament = Tournament::Instance();
    for (int tier = 0; tier < kTiers; ++tier) {
      const auto at = static_cast<size_t>(tier);
      const CareerFight& boss = tournament.GetTournamentFightInfo(tier, tournament.GetTotalFights(tier) - 1);
      const Money box = MoneyIn(boss.m_fRewardBox);
      Compare(tier, "cash in the tournament", tournament.tournamentRewards[0][at], box.cash);
      Compare(tier, "coins in the tournament", tournament.tournamentRewards[1][at], boss.m_fFightReward + box.coins);
      const Ladder& ladder = LadderHandler::Instance().Of(tier);
      const int last = ladder.GetMaxLadderFights() - 1;
      Compare(tier, "coins on the ladder", tournament.timeAttackRewards[at],
              ladder.GetFightRewards(last) + MoneyIn(ladder.GetRewardBox(last)).coins);
    }
  }

  void CheckRobotsForCores() {
    m_table = "srs_data/srs_data.txt";
    const std::vector<std::string>& robots = SmartRewardSystem::Instance().m_listRobots;
    for (const std::string& robot : robots) m_check.Wants("robot", robot, {m_table, 0});
    if (std::set(robots.begin(), robots.end()).size() != robots.size()) Complain("each robot belongs to one group");
    int lastScore = std::numeric_limits<int>::max();
    for (const auto& row : SmartRewardSystem::Instance().m_listSRSInfo) {
      if (row.m_arrGrpProb.back() != 100) Complain(fmt::format("the chances from {} points make no 100", row.m_iScore));
      if (row.m_iScore >= lastScore) Complain(fmt::format("nobody comes to the line of {} points", row.m_iScore));
      lastScore = row.m_iScore;
    }
  }

  void CheckFinishes() {
    m_table = "byor/legend_robots.txt";
    for (const auto& robot : LegendRobots::Instance().GetLegendRobotList()) {
      m_check.Wants("robot", robot.m_sRobotName, {m_table, 0});
    }
    for (const auto& [name, robot] : CRobotsInfo::Instance().m_robot_info) {
      if (name != "ruvuzod" && !LegendRobots::Instance().IsLegendRobot(name)) Complain(name + " is missing");
    }
  }

 private:
  void Complain(const std::string& what) { m_check.Complain(what, {m_table, 0}); }
  void Complain(const std::string& what, const TableLine& line) { m_check.Complain(what, {m_table, line.Number()}); }

  struct Money {
    int cash = 0, coins = 0;
  };
  Money MoneyIn(const std::string& box) const {
    const auto found = m_boxes.find(box);
    return found == m_boxes.end() ? Money() : found->second;
  }
  void Compare(int tier, const char* what, int promised, int brought) {
    if (promised == brought) return;
    Complain(fmt::format("tier {} pays {} {}, not {}", tier + 1, brought, what, promised));
  }

  struct Columns {
    size_t robot, box, arena, code;
  };
  void CheckFight(const TableLine& line, const Columns& columns) {
    m_check.Wants("robot", line.Text(columns.robot), {m_table, line.Number()});
    if (IsBuiltRobotCode(line.Text(columns.code))) WantsRobot(line.Text(columns.code), line);
    WantsArena(line.Text(columns.arena), line);
    WantsBox(line.Text(columns.box), line);
  }
  void WantsRobot(const std::string& name, const TableLine& line) {
    m_check.Wants(IsBuiltRobotCode(name) ? "built robot" : "robot", name, {m_table, line.Number()});
  }
  void WantsArena(const std::string& arena, const TableLine& line) {
    if (std::ranges::find(Globals::arenaNames, arena) == Globals::arenaNames.end()) {
      Complain("there is no arena " + arena, line);
    }
  }
  void WantsBox(const std::string& box, const TableLine& line) {
    if (!m_boxes.empty() && box != "none" && !m_boxes.contains(box)) Complain("there is no reward box " + box, line);
  }
  void WantsCriticalHits(const std::string& name) {
    const std::string table = "critical_damage/" + name + ".txt";
    if (!Utility::GetFileData(table)) Complain("there is no " + table);
  }

  ContentCheck& m_check;
  std::string m_table;  ///< which is looked at
  std::map<std::string, Money> m_boxes;
};

const ContentQuestions s_questions([](ContentCheck& check) {
  CRobotsInfo::Instance().LoadNow();
  // Whatever they log is a complaint.
  Tournament::Instance().Init();
  FreeSparringRewards::Instance();
  RewardData::Instance();
  TierCompleteRewardData::Instance();
  PushRewardData::Instance();
  CareerCheck career(check);
  career.CheckTournament();
  career.CheckLadders();
  career.CheckPromises();
  career.CheckSparring();
  career.CheckRobotsForCores();
  career.CheckFinishes();
});

}  // namespace

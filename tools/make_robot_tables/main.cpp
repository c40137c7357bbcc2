// Writes the long tables of robots, parts, their upgrades and moves from robots.txt and moments.txt beside this file
// and the prices below:
//
//     tools/build Release make_robot_tables && build/make_robot_tables
//
// The tables are committed, so building and playing don't need this program. Everything in them follows a few rules,
// and the tests hold them to these rules, whoever changed a table.
#include <fmt/format.h>
#include <fmt/ranges.h>

#include "engine/content/asset.h"
#include "engine/content/text_lines.h"
#include "engine/storage/files.h"
#include "game/fight/move_tables.h"
#include "game/robots/robot_rules.h"
#include "game/state/game_enums.h"
#include "game/state/labels/globals_text.h"

namespace {

constexpr size_t kLeagues = 5;
constexpr size_t kStages = 7;
constexpr int kCoinsForCash = 666;

// ---- Strength, as a rank ----

constexpr double kRankOfNewRobot[kLeagues] = {38, 55, 80, 112, 152};
constexpr double kRankOfStage[kLeagues] = {2, 3, 4, 5, 6};
constexpr double kStrengthOfCategory[] = {1, 1.05, 1.1, 1.15};

// ---- Prices, in coins. What is paid in cash costs as much, rounded up ----

constexpr int kPercentOfCategory[] = {0, 10, 20, 35};  // on top
constexpr int kCoinRobot[kLeagues] = {20000, 41000, 102000, 258000, 614000};
constexpr int kStarterRobot[kLeagues] = {12000, 33000, 94000, 250000, 606000};
constexpr int kCashRobot[kLeagues] = {60, 100, 190, 420, 960};  // in cash; 5 shards for each where they are asked for
constexpr int kUpgrade[kLeagues][kStages] = {{250, 310, 390, 490, 610, 760, 950},
                                             {700, 880, 1100, 1380, 1720, 2150, 2700},
                                             {2000, 2450, 3000, 3700, 4500, 5500, 6800},
                                             {5000, 6000, 7200, 8700, 10500, 12600, 15000},
                                             {10000, 12000, 14000, 17000, 20000, 24000, 28000}};
constexpr int kSeconds[kLeagues][kStages] = {{60, 90, 120, 180, 240, 300, 300},
                                             {300, 420, 600, 900, 900, 1200, 1200},
                                             {900, 1200, 1800, 2700, 3600, 3600, 5400},
                                             {1800, 3600, 5400, 7200, 7200, 10800, 10800},
                                             {3600, 7200, 10800, 14400, 14400, 18000, 21600}};
constexpr int kSecondsForCash = 600;                                 // of waiting
constexpr int kTransform[kLeagues] = {1500, 4500, 11000, 24000, 0};  // out of that league
constexpr int kRobotUpgrade = 5;                                     // as many heads does a whole robot's upgrade cost
constexpr int kDiscountOnLeagues = 20;
/// Modules that the stages of a stock robot are worth when it comes twice.
constexpr int kModulesOfRobot[kLeagues][kStages] = {{1, 1, 2, 2, 3, 3, 4},
                                                    {2, 2, 3, 3, 4, 5, 6},
                                                    {3, 4, 5, 6, 7, 8, 9},
                                                    {5, 6, 7, 8, 9, 10, 12},
                                                    {8, 9, 10, 11, 12, 14, 16}};

// A head; the other parts cost a share of it.
constexpr int kHead[kLeagues] = {6000, 10500, 24000, 59000, 139000};
constexpr int kCores[kLeagues] = {10, 20, 40, 80, 150};
constexpr int kSteel[kLeagues] = {20, 50, 120, 300, 700};
constexpr int kModules[kStages] = {6, 8, 10, 12, 15, 18, 22};  // in the elemental league
constexpr int kShardsToTransform = 20;                         // for CAT_4

struct Part {
  const char* name;
  double strength;  // share of the whole robot
  double price;
  double upgrade;
};
constexpr Part kParts[] = {{"HEAD", 0.16, 1, 1},       {"TORSO", 0.24, 1.5, 1.4},   {"R_HANDS", 0.17, 0.85, 1},
                           {"L_HANDS", 0.17, 0.85, 1}, {"R_LEGS", 0.13, 0.65, 0.8}, {"L_LEGS", 0.13, 0.65, 0.8}};

constexpr std::string_view kOnlyWonParts = "daraz";

/// Armor, power and speed in shares of what the rank gives.
using Build = std::array<double, 3>;
constexpr Build kEvenBuild = {1, 1, 1};

/// How a robot shines until its player paints it, and how polished its three materials are.
struct Finish {
  std::string name = "METALLIC";
  double polish = 1;
};

struct Robot {
  std::string id, abbreviation, category, tier, reach, behaviour, sheet, sold, ability, badge;
  Build build = kEvenBuild;
  bool hasParts = false;
  std::array<std::string, kLeagues> abilityValues;
  Finish finish;

  size_t Category() const { return static_cast<size_t>(*NamesOf(eRobotCategory()).Value(category)); }
  double Strength() const { return kStrengthOfCategory[Category()]; }
  int Percent() const { return kPercentOfCategory[Category()]; }
};

void ReadLinesOf(const std::string& path, const std::function<void(const std::string& line)>& read) {
  ReadLines({path, ReadFile(path).value_or("")}, read);
}

/// So much armor and power; speed makes up for it, so that the rank stays.
Build BuildOf(double bulk) {
  const double speed = Globals::kStrengthOfRank[2] * RankWeights().criticalFact;  // its share of the rank
  return {bulk, bulk, (1 - (1 - speed) * bulk) / speed};
}

std::vector<Robot> ReadRobots() {
  std::vector<Robot> robots;
  ReadLinesOf("tools/make_robot_tables/robots.txt", [&](const std::string& line) {
    Words words(line);
    const std::string id = words.Next("robot");
    if (id.starts_with('+')) {
      const size_t league = static_cast<size_t>(EnumOf<eLeague>(id.substr(1)).value());
      robots.back().abilityValues[league] = words.Next("numbers of the ability");
      return;
    }
    if (id == "finish") {
      const std::string name = words.Next("the finish");
      const double polish = words.Percent("how polished it is") / 100;
      while (!words.IsEmpty()) {
        const std::string owner = words.Next("a robot");
        const auto robot = std::ranges::find(robots, owner, &Robot::id);
        if (robot == robots.end()) throw std::runtime_error("there is no robot " + owner);
        robot->finish = {name, polish};
      }
      return;
    }
    Robot robot;
    robot.id = id;
    for (std::string* word : {&robot.abbreviation, &robot.category, &robot.tier, &robot.reach}) {
      *word = words.Next("column");
    }
    robot.build = BuildOf(words.Percent("the build") / 100);
    for (std::string* word : {&robot.behaviour, &robot.sheet, &robot.sold}) *word = words.Next("column");
    robot.hasParts = words.Next("parts") == "yes";
    robot.ability = words.Next("ability");
    robot.abilityValues.fill(words.Next("numbers of the ability"));
    robot.badge = words.Next("badge");
    robots.push_back(robot);
  });
  return robots;
}

std::string LeagueName(size_t league) { return NameOf(static_cast<eLeague>(league)); }

/// Armor, power and speed for so much rank. What a robot adds to others' strength is `less` than its own by their rank.
std::string Strength(double rank, const Build& build = kEvenBuild, double less = 0) {
  std::string text;
  for (size_t i = 0; i < build.size(); ++i) {
    std::string number = fmt::format("{:.3f}", Globals::kStrengthOfRank[i] * (rank * build[i] - less));
    number.erase(number.find_last_not_of('0') + 1);
    if (number.ends_with('.')) number.pop_back();
    text += (text.empty() ? "" : ",") + number;
  }
  return text;
}

int Whole(double amount) { return static_cast<int>(std::lround(amount)); }
int Cash(int coins) { return (coins + kCoinsForCash - 1) / kCoinsForCash; }
int WithPercent(int coins, int percent) { return Whole(coins * (1 + percent / 100.0)); }

/// What a robot's dearer upgrades cost more in cash, on the average of a league.
int ExtraCash(size_t league, int percent, double factor) {
  const int sum = std::accumulate(std::begin(kUpgrade[league]), std::end(kUpgrade[league]), 0);
  return Whole(sum * factor * percent / 100 / kStages / kCoinsForCash);
}

class TableFile {
 public:
  TableFile(const std::string& name, const char* columns,
            const std::string& folder = "content/HalvaneGamesData/game_variable_api_files/cdn_files/")
      : m_file(folder + name) {
    if (!m_file) throw std::runtime_error("start this in the project's root: can't write " + name);
    m_file << "# Made by tools/make_robot_tables. Change the rules there, or this here and don't run it again.\n"
           << "# " << columns << "\n";
  }
  template <class... Args>
  void Line(fmt::format_string<Args...> format, Args&&... args) {
    m_file << fmt::format(format, std::forward<Args>(args)...) << "\n";
  }

 private:
  std::ofstream m_file;
};

// ---- Robots ----

void WriteRobots(const std::vector<Robot>& robots) {
  TableFile table("parts_info/robots_information.txt",
                  "robot, abbreviation in saves (never change one), tier, category");
  for (const Robot& robot : robots) table.Line("{},{},{},{}", robot.id, robot.abbreviation, robot.tier, robot.category);
  table.Line("# the common moves, which saves name like a robot\nruvuzod,RU,UW1,CAT_1");
}

/// "cash,coins,shards"
std::string Price(const Robot& robot, size_t league) {
  const int cash = kCashRobot[league];
  if (robot.sold == "shards") return fmt::format("{},0,{}", cash, cash * 5);
  if (robot.sold != "coins" && robot.sold != "starter") return fmt::format("{},0,0", cash);
  const int coins = (robot.sold == "coins" ? kCoinRobot : kStarterRobot)[league];
  return fmt::format("{},{},0", Cash(coins), coins);
}

void WriteStockRobots(const std::vector<Robot>& robots) {
  TableFile table(
      "parts_info/Legendary_Info.txt",
      "robot, league, abbreviation, region, fight sheet, reach, behaviour, ability, its numbers, victory, armor, "
      "power, speed, -, price in cash, coins, shards, percent off, transform for cash, coins, shards, hot, new, "
      "percent off a way into this league, in the store, sold for, product");
  const auto write = [&](const Robot& robot, const std::string& id, size_t league) {
    const int transform = kTransform[league] * kRobotUpgrade;
    const bool isForMoney = robot.badge == LeagueName(league);
    table.Line("{},{},{},US,{},{},{},{},{},{},{},0,{},0,{},{},{},{},{},{},{},{}", id, LeagueName(league),
               robot.abbreviation, robot.sheet, robot.reach, robot.behaviour, robot.ability,
               robot.abilityValues[league], id == "pellor" ? "PELLOR" : "NONE",
               Strength(kRankOfNewRobot[league] * robot.Strength(), robot.build), Price(robot, league), Cash(transform),
               transform, robot.sold == "shards" ? Cash(transform) * 5 : 0, robot.badge == "hot" ? 'Y' : 'N',
               robot.badge == "new" ? 'Y' : 'N', league == 0 ? 0 : kDiscountOnLeagues,
               robot.sold == "won" || id == "custom" ? 'N' : 'Y',
               isForMoney ? "IAP,com.halvanegames.kdmarena.lrobot_" + id : "GAME_CURRENCY");
  };
  for (const Robot& robot : robots) {
    for (size_t league = 0; league < kLeagues; ++league) write(robot, robot.id, league);
  }
  table.Line(
      "# stands for every robot that is built from parts; opponents of each tier fight by the sheet of its league");
  Robot custom = *std::find_if(robots.begin(), robots.end(), [](const Robot& robot) { return robot.id == "hexley"; });
  custom.abbreviation = "CU";
  custom.behaviour = "AGGDEF";
  custom.build = kEvenBuild;
  custom.ability = "None";
  custom.abilityValues.fill("0|0");
  constexpr std::array<const char*, kLeagues> kSheets = {"AIEasy", "AIMid", "AINew", "AIHard", "AIHard"};
  for (size_t league = 0; league < kLeagues; ++league) {
    custom.sheet = kSheets[league];
    write(custom, "custom", league);
  }
}

void WriteStockUpgrades(const std::vector<Robot>& robots) {
  TableFile stages(
      "parts_info/Legend-CAT_3.txt",
      "stage, what it adds to armor, power, speed, coins, cash, seconds of delivery, cash to have it at once, "
      "modules when the robot comes twice");
  for (size_t league = 0; league < kLeagues; ++league) {
    stages.Line("{}", LeagueName(league));
    for (size_t stage = 0; stage < kStages; ++stage) {
      const int coins = kUpgrade[league][stage] * kRobotUpgrade;
      const int seconds = kSeconds[league][stage];
      stages.Line("stage{},{},{},{},{},{},{}", stage + 1, Strength(kRankOfStage[league]), coins, Cash(coins), seconds,
                  (seconds + kSecondsForCash - 1) / kSecondsForCash, kModulesOfRobot[league][stage]);
    }
  }
  TableFile robotsOwn(
      "parts_info/Legendary_Upgrade.txt",
      "robot, league, what it changes in each stage: percent on coins, cash, cash to have it at once, armor, "
      "power, speed");
  for (const Robot& robot : robots) {
    for (size_t league = 0; league < kLeagues; ++league) {
      robotsOwn.Line("{},{},{},{},0,{}", robot.id, LeagueName(league), robot.Percent(),
                     ExtraCash(league, robot.Percent(), kRobotUpgrade),
                     Strength(kRankOfStage[league] * robot.Strength(), robot.build, kRankOfStage[league]));
    }
  }
}

// ---- Paint ----

/// Glossiness, strength of highlights and of reflections, for METALLIC, GLOSSY and MATTE.
using Shine = std::array<double, 9>;
constexpr Shine kShine[] = {{0.55, 1, 1, 0.95, 1.35, 1.3, 0.1, 0.35, 0.3},
                            {0.45, 0.9, 0.85, 0.8, 1.15, 1.1, 0.1, 0.35, 0.3},
                            {0.65, 1.1, 1.15, 0.75, 1.2, 1.25, 0.3, 0.6, 0.55}};

void WriteFinishes(const std::vector<Robot>& robots) {
  TableFile first("byor/legend_robots.txt", "the finish of each stock robot until the player paints it");
  for (const Robot& robot : robots) first.Line("{},{}", robot.id, robot.finish.name);

  TableFile table(
      "paint_shop/materialpropertiesdata.txt",
      "how the three finishes reflect the light: glossiness (0 rough to 1 polished), strength of the "
      "highlights, strength of the\n# reflections; for METALLIC, GLOSSY and MATTE. u0 is the outer paint, u1 "
      "and u2 are the materials of meshes with \"_1\"\n# and \"_2\" in their names. \"custom_robot\" are all "
      "that are built from parts.");
  const auto write = [&](const std::string& robot, double polish) {
    table.Line("\nrobot_name_start,{}", robot);
    for (size_t material = 0; material < std::size(kShine); ++material) {
      std::string line = fmt::format("u{}", material);
      for (size_t i = 0; i < kShine[material].size(); ++i) {
        const double value = kShine[material][i];
        const double polished = i % 3 == 0 ? std::clamp(value + polish - 1, 0.05, 1.0) : value * polish;
        line += fmt::format(",{}", std::stod(fmt::format("{:.2f}", polished)));
      }
      table.Line("{}", line);
    }
    table.Line("robot_name_end");
  };
  write("custom_robot", 1);
  for (const Robot& robot : robots) write(robot.id, robot.finish.polish);
}

// ---- Opponents ----

/// The numbers that the robot's ability has at a rank.
const std::string& AbilityValues(const Robot& robot, double rank) {
  const auto league = std::ranges::upper_bound(kRankOfNewRobot, std::max(rank, kRankOfNewRobot[0])) - 1;
  return robot.abilityValues[static_cast<size_t>(league - kRankOfNewRobot)];
}

/// Rewrites each line of a table that is written by hand.
void Rewrite(const std::string& name, const std::function<void(std::vector<std::string>& fields)>& change) {
  const std::string path = "content/HalvaneGamesData/game_variable_api_files/cdn_files/game_modes/" + name;
  std::string table;
  std::ifstream file(path);
  for (std::string line; std::getline(file, line);) {
    if (!line.starts_with('#')) {
      std::vector<std::string> fields = Globals::Split(line, ',');
      change(fields);
      line = fmt::format("{}", fmt::join(fields, ","));
    }
    table += line + "\n";
  }
  if (table.empty()) throw std::runtime_error("can't read " + path);
  std::ofstream(path) << table;
}

/// The career's fights are written by hand. Their stock robots keep the rank that stands there, and get their own build
/// and the numbers that their ability has at that rank.
void BuildOpponents(const std::vector<Robot>& robots, const std::string& name) {
  constexpr size_t kRobot = 1;
  constexpr double kRounding = 0.1;
  Rewrite(name, [&](std::vector<std::string>& fields) {
    const auto stock = std::ranges::find(fields, "robot");  // and not the code of a built one; strength follows soon
    const auto robot = fields.size() > kRobot ? std::ranges::find(robots, fields[kRobot], &Robot::id) : robots.end();
    if (robot == robots.end() || fields.end() - stock <= 4) return;
    const RankWeights weights;
    const double rank = std::stod(stock[2]) / weights.armorFact + std::stod(stock[3]) / weights.powerFact +
                        std::stod(stock[4]) * weights.criticalFact;
    const std::string built = Strength(std::round(rank), robot->build);
    if (std::abs(std::stod(built) - std::stod(stock[2])) > kRounding) {  // both begin with the armor
      stock[2] = built;
      fields.erase(stock + 3, stock + 5);
    }
    if (fields[fields.size() - 2] == robot->ability) fields.back() = AbilityValues(*robot, rank);
  });
}

/// Teams of stock robots are as strong as the player's, between two ranks. Their abilities have the numbers of the
/// middle.
void BuildTeams(const std::vector<Robot>& robots, const std::string& name) {
  constexpr size_t kLowest = 8, kHighest = 9;  // ranks of the whole team
  constexpr size_t kAbility = 5;               // from the robot's name; its numbers follow
  constexpr int kTeam = 3;
  Rewrite(name, [&](std::vector<std::string>& fields) {
    for (size_t i = kHighest + 1; i + kAbility + 1 < fields.size(); ++i) {
      const auto robot = std::ranges::find(robots, fields[i], &Robot::id);
      if (robot == robots.end() || fields[i + kAbility] != robot->ability) continue;
      const double rank = (std::stod(fields[kLowest]) + std::stod(fields[kHighest])) / 2 / kTeam;
      fields[i + kAbility + 1] = AbilityValues(*robot, rank);
    }
  });
}

// ---- Parts ----

void WriteParts(const std::vector<Robot>& robots) {
  TableFile table(
      "parts_info/Parts_Info.txt",
      "robot, part, league, armor, power, speed, -, price in cash, coins, percent off, transform for shards, "
      "coins, cards, can be had, crafted from cores, steel");
  for (const Robot& robot : robots) {
    for (const Part& part : kParts) {
      for (size_t league = 0; league < kLeagues; ++league) {
        const int coins = WithPercent(Whole(kHead[league] * part.price), robot.Percent());
        const bool canTransform = league + 1 < kLeagues;
        table.Line("{},{},{},{},0,{},{},0,{},{},0,{},{},{}", robot.id, part.name, LeagueName(league),
                   Strength(kRankOfNewRobot[league] * robot.Strength() * part.strength), Cash(coins), coins,
                   canTransform && robot.category == "CAT_4" ? kShardsToTransform : 0,
                   Whole(kTransform[league] * part.upgrade), robot.id == kOnlyWonParts ? 'N' : 'Y',
                   Whole(kCores[league] * part.price), Whole(kSteel[league] * part.price));
      }
    }
  }
}

/// New ones, as robots are built from at first.
void WritePartOffers(const std::vector<Robot>& robots) {
  TableFile table("byor/byor_parts.txt",
                  "a robot, then its parts: armor, power, speed, price in coins, cash, unlock condition, percent off "
                  "(-1: none), hot, new. An empty line ends the robot");
  for (const Robot& robot : robots) {
    table.Line("\n{}", robot.id);
    for (const Part& part : kParts) {
      const int coins = WithPercent(Whole(kHead[0] * part.price), robot.Percent());
      table.Line("{},{},{},{},None,-1,{},{}", part.name,
                 Strength(kRankOfNewRobot[0] * robot.Strength() * part.strength), coins, Cash(coins),
                 robot.badge == "hot" ? 'Y' : 'N', robot.badge == "new" ? 'Y' : 'N');
    }
  }
}

void WritePartUpgrades(const std::vector<Robot>& robots) {
  TableFile own(
      "parts_info/BYOR_Upgrade.txt",
      "T_ and a league: the table of stages for the next lines. Robot, league, what it changes in each stage: "
      "percent on coins, cash, cash to have it at once, then armor, power, speed for each part");
  for (size_t league = 0; league < kLeagues; ++league) {
    own.Line("T_{}", LeagueName(league));
    for (const Robot& robot : robots) {
      std::string line = fmt::format("{},{},{},{},0", robot.id, LeagueName(league), robot.Percent(),
                                     ExtraCash(league, robot.Percent(), 1));
      for (const Part& part : kParts) {
        line += "," + Strength(kRankOfStage[league] * (robot.Strength() - 1) * part.strength);
      }
      own.Line("{}", line);
    }

    TableFile stages(fmt::format("parts_info/T_{}.txt", LeagueName(league)),
                     "stage, what it adds to armor, power, speed, coins, cash, seconds of delivery, cash to have it at "
                     "once, modules of its element");
    for (const Part& part : kParts) {
      stages.Line("{}", part.name);
      for (size_t stage = 0; stage < kStages; ++stage) {
        const int coins = Whole(kUpgrade[league][stage] * part.upgrade);
        const int seconds = kSeconds[league][stage];
        const bool needsModules = league + 1 == kLeagues;
        stages.Line("stage{},{},{},{},{},{},{}", stage + 1, Strength(kRankOfStage[league] * part.strength), coins,
                    Cash(coins), seconds, (seconds + kSecondsForCash - 1) / kSecondsForCash,
                    needsModules ? Whole(kModules[stage] * part.upgrade) : 0);
      }
    }
  }
}

// ---- Moves ----

/// The robot whose moves every built robot begins with.
const std::string kCommonMoves = "ruvuzod";

/// How near the other robot must be for special moves and finishers, so that the clips of both meet when the fight has
/// added the robot's reach.
struct Reach {
  std::string_view name;
  double special;
  double finisher;
};
constexpr Reach kReaches[] = {{"Short", 2.53, 1.79}, {"Medium", 2.31, 1.57}, {"Long", 2.17, 1.43}};
constexpr int kSpecialDamage[] = {18, 24, 30};

void WriteOwnMoves(const std::vector<Robot>& robots) {
  TableFile table("unique_framedata.txt",
                  "clip, next state, hit range, hit frame (-1: none), hit distance, damage, damage when blocked, ready "
                  "again at frame (slow robot, fast robot; 999: not before the end), can be hit from frame, points for "
                  "the gauge, stamina, speed, smaller capsule, shares of damage for six parts",
                  "content/data/anim_frame/");
  const auto line = [&](const std::string& clip, std::string_view next, double distance, int damage,
                        std::string_view frames, int points, bool isNarrow) {
    table.Line("{},{},{},-1,{},{},0,{},{},0,1,{},0,0,0,0,0,0", clip, next, distance, distance, damage, frames, points,
               isNarrow ? "True" : "False");
  };
  constexpr std::string_view kToTheEnd = "999,999,999";  // ready, ready when fast, can be hit
  const auto robotLines = [&](const std::string& robot, std::string_view reachName) {
    const Reach& reach = *std::ranges::find(kReaches, reachName, &Reach::name);
    line(robot + "_intro", "None", 0, 0, kToTheEnd, 0, false);
    line(robot + "_win", "None", 0, 0, kToTheEnd, 0, robot == "zerog");  // which flies over the loser
    for (int level = 1; level <= 3; ++level) {
      const std::string move = fmt::format("{}_specialmove{}", robot, level);
      line(move, "Stance", reach.special, kSpecialDamage[level - 1], kToTheEnd, 0, true);
      line(move + "fail", "Stance", 0, 0, "44,24,12", 0, false);
      line(move + "reaction", "GetUp", 0, 0, kToTheEnd, 20, true);
      line(move + "blockreaction", "Stance", 0, 0, "36,20,6", 30, false);
    }
    // Morvath's victim stands at less than half of it; all others nearly at its end.
    const double finisher = robot == "morvath" ? reach.finisher * 2 : reach.finisher;
    line(robot + "_ripoff", "Win", finisher, 0, kToTheEnd, 0, true);
    line(robot + "_ripofffail", "Stance", 0, 0, "44,24,12", 0, false);
    line(robot + "_ripoffreaction", "None", 0, 0, kToTheEnd, 0, true);
  };
  for (const Robot& robot : robots) robotLines(robot.id, robot.reach);
  robotLines(kCommonMoves, "Medium");
}

/// What a clip shows at its frames, by its name. Robots that move like others have theirs at their own speed, and what
/// a line with "+" adds.
class Moments {
 public:
  Moments() {
    ReadLinesOf("tools/make_robot_tables/moments.txt", [this](const std::string& line) {
      const std::vector<std::string> fields = Globals::Split(line, ',');
      for (size_t i = 1; i < fields.size(); i += 3) {
        m_moments[fields[0]].push_back({fields[i], fields.at(i + 1), std::stoi(fields.at(i + 2))});
      }
    });
    ReadLinesOf("content/robots/animation/sets.txt", [this](const std::string& line) {
      Words words(line);
      const std::string robot = words.Next("a robot");
      const std::string model = words.Next("the robot whose clips it uses");
      m_models[robot] = {model, words.Percent("the speed")};
    });
  }

  /// ",FallImpact,Root,30"
  std::string Of(const std::string& robot, const std::string& move) const {
    return Usual(robot, move, 1) + Line("+" + robot + "_" + move, 1);
  }

 private:
  std::string Usual(const std::string& robot, const std::string& move, double speed) const {
    const std::string own = Line(robot + "_" + move, speed);
    const auto model = m_models.find(robot);
    if (!own.empty() || model == m_models.end()) return own;
    return Usual(model->second.first, move, speed * model->second.second / 100);
  }
  std::string Line(const std::string& name, double speed) const {
    std::string text;
    const auto line = m_moments.find(name);
    if (line == m_moments.end()) return text;
    for (const auto& [operation, argument, frame] : line->second) {
      text += fmt::format(",{},{},{}", operation, argument, Whole(frame / speed));
    }
    return text;
  }

  struct Moment {
    std::string operation, argument;
    int frame;
  };
  std::map<std::string, std::vector<Moment>> m_moments;
  std::map<std::string, std::pair<std::string, double>> m_models;
};

void WriteMoments(const std::vector<Robot>& robots) {
  const Moments moments;
  TableFile table("unique_animevents.txt", "clip, then for each event: operation, its text or nothing, frame",
                  "content/data/anim_events/");
  const auto write = [&](const std::string& robot) {
    for (const char* move : MoveTables::kOwnMoves) {
      const std::string events = moments.Of(robot, move);
      if (!events.empty()) table.Line("{}_{}{}", robot, move, events);
    }
  };
  for (const Robot& robot : robots) write(robot.id);
  write(kCommonMoves);
}

/// The special camera films the great moments of a robot, mostly in two clips when it shows itself and in three when it
/// strikes.
void WriteFlights(const std::vector<Robot>& robots) {
  TableFile table("spcam_animfile.txt", "moment, the clips in which the special camera films it",
                  "content/data/special_camera_data/");
  const auto write = [&](const std::string& robot) {
    for (const std::string moment : {"intro", "win", "specialmove1", "specialmove2", "specialmove3", "ripoff"}) {
      const bool isShow = moment == "intro" || moment == "win";
      const std::string third =
          fmt::format("content/robots_ab/{}/animation/specialcamera/spcam@{}_3.clip", robot, moment);
      table.Line("{0}_{1},{1}_1,{1}_2{2}", robot, moment,
                 isShow && !std::filesystem::exists(third) ? "" : "," + moment + "_3");
    }
  };
  for (const Robot& robot : robots) write(robot.id);
  write(kCommonMoves);
}

}  // namespace

int main() {
  const std::vector<Robot> robots = ReadRobots();
  WriteRobots(robots);
  WriteOwnMoves(robots);
  WriteMoments(robots);
  WriteFlights(robots);
  WriteStockRobots(robots);
  WriteStockUpgrades(robots);
  WriteFinishes(robots);
  for (size_t tier = 0; tier < kLeagues; ++tier) {
    BuildOpponents(robots, fmt::format("story_t{}.txt", tier + 1));
    BuildOpponents(robots, fmt::format("ladder_t{}.txt", tier));
  }
  BuildTeams(robots, "tag_ladder_2.txt");

  // In the order of the shop: the cheapest first, so that a new player can pay the first two.
  std::vector<Robot> withParts;
  std::ranges::copy_if(robots, std::back_inserter(withParts), &Robot::hasParts);
  std::ranges::stable_sort(withParts, {}, &Robot::Category);
  WriteParts(withParts);
  WritePartOffers(withParts);
  WritePartUpgrades(withParts);
}

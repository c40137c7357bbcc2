// Lets the computer fight itself many times and prints how long that takes and who wins, to tune the tables of moves
// and the sheets of the computer's fighters:
//
//     tools/build Release tune_fights && build/tune_fights [--wild] [--fights N] [--seed N] [PLAYER OPPONENT]...
//     build/tune_fights --robots "80 AIMid" --fights 5
//     build/tune_fights --robots "100 AIHard GOLD able" --fights 5
//
// With `--robots` all stock robots of that strength and sheet fight each other, each pair N times in each corner. Each
// should win between 40 and 60 %, and also when all are "able" to use their abilities. The builds and numbers in
// tools/make_robot_tables/robots.txt balance them.
//
// With `--wild` it plays fights as rough as can be, with all abilities, random buttons and pauses, to find out whether
// each one comes to its end: see wild_fights.h.
//
// Fighters are described as in the gallery's scenes, and several robots take turns: "vantor,dunmere 50 AIMid". Without
// any, each sheet fights itself, with equal robots and with a player's robot that is 15 % stronger. Between equals a
// fight should last 35 to 50 seconds, and the stronger robot should win about two of three.
#include "engine/core/object.h"
#include "game/fight/animation_controller.h"
#include "game/robots/robots_info.h"
#include "tools/fight_trials.h"
#include "tools/tune_fights/wild_fights.h"

namespace {

constexpr const char* kRobots = "hexley,dunmere,razuvad,vantor,selkhorn,quillon";

struct Wish {
  bool isWild = false;
  std::string robots;  // rank and sheet of all
  size_t fights = 108;
  uint64_t seed = 1;
  std::vector<std::string> fighters;  // in pairs

  explicit Wish(const std::vector<std::string>& arguments) {
    for (size_t i = 0; i < arguments.size(); ++i) {
      if (arguments[i] == "--wild") {
        isWild = true;
      } else if (arguments[i] == "--robots") {
        robots = arguments.at(++i);
      } else if (arguments[i] == "--fights") {
        fights = std::max<size_t>(1, std::stoul(arguments.at(++i)));
      } else if (arguments[i] == "--seed") {
        seed = std::stoull(arguments.at(++i));
      } else {
        fighters.push_back(arguments[i]);
      }
    }
    if (fighters.size() % 2) throw std::runtime_error("the last fighter has no opponent");
    if (!fighters.empty()) return;
    for (const auto& [sheet, rank] : {std::pair("AIEasy", 40), {"AIMid", 80}, {"AIHard", 140}, {"AINew", 80}}) {
      const std::string opponent = fmt::format("{} {} {}", kRobots, rank, sheet);
      fighters.insert(fighters.end(), {opponent, opponent});
      fighters.insert(fighters.end(), {fmt::format("{} {} {}", kRobots, rank * 115 / 100, sheet), opponent});
    }
  }
};

/// What the robots spend their time with, in frames.
struct Pastimes {
  int blows = 0, reeling = 0, blocks = 0, steps = 0, standing = 0, staged = 0;

  void Count(CharacterState state) {
    using namespace FightStates;
    ++(IsAction(state)                               ? blows
       : IsReaction(state) || IsBlockReaction(state) ? reeling
       : IsBlock(state)                              ? blocks
       : IsStep(state)                               ? steps
       : state == Stance                             ? standing
                                                     : staged);
  }
  void operator+=(const Pastimes& other) {
    blows += other.blows;
    reeling += other.reeling;
    blocks += other.blocks;
    steps += other.steps;
    standing += other.standing;
    staged += other.staged;
  }
  std::string Shares() const {
    const double all = (blows + reeling + blocks + steps + standing + staged) / 100.0;
    return fmt::format("blows {:.0f}, reeling {:.0f}, blocks {:.0f}, steps {:.0f}, standing {:.0f}, staged {:.0f} %",
                       blows / all, reeling / all, blocks / all, steps / all, standing / all, staged / all);
  }
};

struct Result {
  double seconds = 0;
  bool hasPlayerWon = false;
  int blows = 0, landed = 0, specials = 0;  // the player's
  Pastimes pastimes;
};

Result Fight() {
  FightTrials::Begin();
  Result result;
  const std::vector<AnimationController*> robots = FindComponents<AnimationController>();  // they stay to the end
  result.seconds = FightTrials::RunToTheEnd([&] {
    for (const AnimationController* robot : robots) result.pastimes.Count(robot->GetState());
  });
  for (const AnimationController* robot : robots) {
    if (robot->m_ePlayerType != ePlayerType::OPPONENT_ROBOT) continue;
    result.hasPlayerWon = !FightStates::IsOneOf(robot->GetState(), CharacterState::Win, CharacterState::RipOff);
  }
  const RobotFightAnalysis& player = FightAnalysisData::Instance().m_objUserRobotAnalysisData;
  result.blows = player.m_iTotalHits;
  result.landed = player.m_iTotalHitsLanded;
  result.specials = player.TotalSPPerformed();
  GameStateMachine::SetState(GameState::Init);
  return result;
}

void Try(const std::string& player, const std::string& opponent, size_t fights, uint64_t seed) {
  std::vector<double> seconds;
  int won = 0, landed = 0, blows = 0, specials = 0;
  Pastimes pastimes;
  for (const Result& result : FightTrials::Hold(player, opponent, fights, seed, [](size_t) { return Fight(); })) {
    seconds.push_back(result.seconds);
    won += result.hasPlayerWon;
    blows += result.blows;
    landed += result.landed;
    specials += result.specials;
    pastimes += result.pastimes;
  }
  std::ranges::sort(seconds);
  const auto part = [&](double share) {
    return seconds[static_cast<size_t>(share * static_cast<double>(seconds.size() - 1))];
  };
  const auto each = [&](int sum) { return sum / static_cast<double>(fights); };
  fmt::print("{} - {}: {:.0f} s ({:.0f} to {:.0f}), player wins {:.0f} %\n", player, opponent, part(0.5), part(0.1),
             part(0.9), 100 * each(won));
  fmt::print("    {:.0f} blows, {:.0f} land, {:.1f} special moves; {}\n", each(blows), each(landed), each(specials),
             pastimes.Shares());
  std::fflush(stdout);
}

/// Who wins how often when all fight each other.
void TryRobots(const std::string& strength, size_t fights, uint64_t seed) {
  struct Robot {
    std::string name, reach;
    int fought = 0, won = 0;
    double Share() const { return 100.0 * won / fought; }
  };
  std::vector<Robot> robots;
  for (const auto& [key, record] : CRobotsInfo::Instance().m_dictRobots) {
    const bool isBuilt = record.m_sRobotName == "custom";  // stands for all that are built from parts
    if (isBuilt || record.m_eLeague != eLeague::BRONZE) continue;
    robots.push_back({record.m_sRobotName, NameOf(record.m_eHitReach)});
  }
  std::vector<std::pair<Robot*, Robot*>> pairs;
  for (Robot& player : robots) {
    for (Robot& opponent : robots) {
      if (&player != &opponent) pairs.push_back({&player, &opponent});
    }
  }
  const auto results = SideBySide(pairs.size() * fights, [&](size_t i) {
    const auto& [player, opponent] = pairs[i % pairs.size()];
    GalleryFight::s_nextFighters = {player->name + " " + strength, opponent->name + " " + strength};
    Random::SetSeed(seed + i);
    return Fight();
  });
  std::vector<double> seconds;
  for (size_t i = 0; i < results.size(); ++i) {
    const auto& [player, opponent] = pairs[i % pairs.size()];
    ++(results[i].hasPlayerWon ? player : opponent)->won;
    ++player->fought;
    ++opponent->fought;
    seconds.push_back(results[i].seconds);
  }
  std::ranges::sort(robots, std::greater(), &Robot::Share);
  for (const Robot& robot : robots) {
    fmt::print("{:12} {:7} wins {:.0f} % of {}\n", robot.name, robot.reach, robot.Share(), robot.fought);
  }
  fmt::print("half of the fights last more than {:.0f} s\n", FightTrials::Median(seconds));
}

}  // namespace

int main(int count, char** arguments) try {
  const Wish wish({arguments + 1, arguments + count});
  if (wish.isWild) return RunWildFights(static_cast<int>(wish.fights), wish.seed) > 0;
  FightTrials::Begin();  // what all fights need is then loaded once
  if (!wish.robots.empty()) {
    TryRobots(wish.robots, wish.fights, wish.seed);
    return 0;
  }
  for (size_t i = 0; i < wish.fighters.size(); i += 2) {
    Try(wish.fighters[i], wish.fighters[i + 1], wish.fights, wish.seed);
  }
} catch (const std::exception& error) {
  fmt::print("{}\nusage: see tools/tune_fights/tune_fights.cpp\n", error.what());
  return 2;
}

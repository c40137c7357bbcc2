// Plays whole fights against the computer as a person would, with the game's keys and a person's reaction time, and
// prints how often each way to fight wins and how long that takes, to tune the tables of moves and the sheets:
//
//     tools/build Release play_fights && build/play_fights [--fights N] [--seed N] [PLAYERS OPPONENTS]...
//
// Fighters are described as in the gallery's scenes, and several robots take turns: "vantor,dunmere 50" against
// "grimbolt,skelder 50 AIMid". Without any, players of each reach meet each sheet and then the opponents of a career,
// always with a robot of the same rank. Whoever boxes well should win: mixed play most fights and half of them against
// the hardest sheet, mashing one button less than a third from the fourth tier on. The guarded masher also holds
// block and steps back: long arms could win that way without a look at the fight. Beginners should win most of the
// first tier.
//
// With --career they meet each opponent of the tournament with a robot of the same rank: none should be a wall among
// the others. With --chances it prints how often each way wins against the career's ranks with weaker and stronger
// robots, for play_career.
#include "engine/app/input_events.h"
#include "engine/core/object.h"
#include "engine/scene/template.h"
#include "game/career/tournament.h"
#include "game/fight/animation_controller.h"
#include "game/fight/battle_gauge.h"
#include "game/fight/controls/action_button.h"
#include "tools/fight_trials.h"

namespace {

// In frames.
constexpr size_t kReaction = 8;        // 0.27 s
constexpr size_t kFirstReaction = 15;  // of who still looks for the keys
constexpr int kHeld = 2;               // how long a finger stays on a key
constexpr int kRhythm = 8;             // from one blow of a combination to the next
constexpr int kPatience = 25;          // before he strikes first
/// Six times a second, but nobody is a clock: an even beat meets the robot in the same frame of each blow, and whether
/// it is ready just then would decide all fights.
constexpr int kMashing[] = {4, 6};

// Metres up to where short and long blows land.
constexpr float kNear = 2.15f;
constexpr float kFar = 2.7f;

enum class Way { QuickMasher, HeavyMasher, GuardedMasher, Beginner, BlockAndCounter, Mixed };
constexpr std::pair<Way, const char*> kWays[] = {
    {Way::QuickMasher, "quick masher"},       {Way::HeavyMasher, "heavy masher"},
    {Way::GuardedMasher, "guarded masher"},   {Way::Beginner, "beginner"},
    {Way::BlockAndCounter, "counterpuncher"}, {Way::Mixed, "mixed play"}};

// Equal robots with each sheet, and then a way through the career, where robots have sheets of their own.
constexpr const char* kPlayers = "hexley,dunmere,razuvad,vantor";
constexpr std::pair<int, const char*> kOpponents[] = {{80, "vantor,selkhorn,quillon AIEasy"},
                                                      {80, "vantor,selkhorn,quillon AIMid"},
                                                      {80, "vantor,selkhorn,quillon AIHard"},
                                                      {80, "vantor,selkhorn,quillon AINew"},
                                                      {35, "hexley,dunmere,razuvad"},
                                                      {50, "vantor,grimbolt,razuvad"},
                                                      {60, "marrowick,ravelin,hestor,brackmoor SILVER able"},
                                                      {75, "skelder,tundrel,quillon,ormund SILVER able"},
                                                      {90, "selkhorn,quillon,pellor,velkanor GOLD able"},
                                                      {110, "harrowgate,pyrrhon,kordath,chiller GOLD able"},
                                                      {130, "vexmoor,zaroriz,gemstone,quantum PLATINUM able"},
                                                      {150, "daraz,zozav,vesuvius,ironchord PLATINUM able"}};

// Of the player's robot, in percent of its opponent's rank.
constexpr int kStrengths[] = {60, 75, 90, 100, 115, 135, 160};

/// What a person sees of the fight.
struct Sight {
  CharacterState own{}, other{};
  float distance = 0;
  bool hasSpecial = false;
};

class Person {
 public:
  Person(Way way, const AnimationController& robot) : m_way(way), m_robot(robot) { Tap("L"); }
  ~Person() {
    for (const std::string& key : m_held) Send(key, InputEvent::Kind::KeyUp);
  }

  /// Once a frame.
  void Act() {
    ++m_frame;
    m_seen.push_back({m_robot.GetState(), m_robot.opponentAnimController->GetState(),
                      glm::distance(m_robot.object->Position(), m_robot.opponent->Position()),
                      m_robot.battleGauge->IsInSpecial()});
    MoveFingers();
    if (m_seen.size() <= (m_way == Way::Beginner ? kFirstReaction : kReaction)) return;
    const Sight sight = m_seen.front();
    m_seen.pop_front();
    if (m_way < Way::Beginner) {
      if (m_frame < m_busyUntil) return;
      for (const char* key : {"L", "A"}) Hold(key, m_way == Way::GuardedMasher);
      Tap(m_way == Way::QuickMasher ? "J" : "K");
      Rest(Random::Range(kMashing[0], kMashing[1] + 1));
    } else if (m_way == Way::Beginner) {
      if (m_frame >= m_busyUntil) Learn(sight);
    } else {
      Box(sight);
    }
  }

 private:
  struct Touch {
    int frame;
    std::string key;
    bool isDown;
  };

  static void Send(const std::string& key, InputEvent::Kind kind) { QueueInputEvent({.kind = kind, .text = key}); }
  void Tap(const std::string& key, int delay = 0) {
    m_plan.push_back({m_frame + delay, key, true});
    m_plan.push_back({m_frame + delay + kHeld, key, false});
  }
  void Hold(const std::string& key, bool isHeld) {
    if (m_held.contains(key) != isHeld) m_plan.push_back({m_frame, key, isHeld});
  }
  void MoveFingers() {
    std::erase_if(m_plan, [this](const Touch& touch) {
      if (touch.frame > m_frame) return false;
      if (touch.isDown ? m_held.insert(touch.key).second : m_held.erase(touch.key) > 0) {
        Send(touch.key, touch.isDown ? InputEvent::Kind::KeyDown : InputEvent::Kind::KeyUp);
      }
      return true;
    });
  }
  static bool Chance(int percent) { return Random::Range(0, 100) < percent; }

  /// Walks up, punches two or three times a second, and blocks late, if at all.
  void Learn(const Sight& sight) {
    Hold("L", false);
    Hold("D", sight.distance > kFar);
    if (sight.distance > kFar) return;
    if (FightStates::IsAction(sight.other) && Chance(30)) {
      Hold("L", true);
      return Rest(Random::Range(15, 30));
    }
    const bool isSpecial = sight.hasSpecial && Chance(30);
    Tap(isSpecial ? "Space" : Chance(75) ? "J" : "K", 1);
    Rest(Random::Range(9, 16));
  }

  /// Guards against what he sees coming, answers when the other one is open, and strikes first when nothing happens.
  void Box(const Sight& sight) {
    using namespace FightStates;
    const bool isMixed = m_way == Way::Mixed;
    const bool isStruckAt = IsAction(sight.other) && sight.distance < kFar;
    const bool wasStruckAt = std::exchange(m_wasStruckAt, isStruckAt);
    if (m_frame < m_busyUntil) return;
    const bool isReeling = IsReaction(sight.other) && sight.distance < kFar;
    const bool hasSpentItsBlow = IsBlockReaction(sight.own);
    if (isMixed && sight.hasSpecial && sight.distance < kNear && (isReeling || hasSpentItsBlow))
      return Strike({"Space"}, 10);
    if (isReeling) return Strike({isMixed ? "K" : "J"}, 10);
    if (hasSpentItsBlow) return Strike({"J", "J"}, 16);
    if (isStruckAt) {
      if (!wasStruckAt && isMixed && Chance(5)) return Dash("A");
      Hold("D", false);
      return Hold("L", true);
    }
    if (sight.distance > kFar) {
      const bool isSafe = IsReaction(sight.other) || IsBlock(sight.other);
      if (isMixed && isSafe && Chance(10)) return Dash("D");
      Hold("L", true);
      return Hold("D", true);
    }
    Hold("D", sight.distance > kNear);
    if (++m_waited < kPatience) return Hold("L", true);
    Strike({"J", "J"}, 16);
  }
  void Strike(std::initializer_list<const char*> keys, int rest) {
    m_waited = 0;
    Hold("L", false);
    Hold("D", false);
    int delay = 1;  // after he has let go
    for (const char* key : keys) Tap(key, std::exchange(delay, delay + kRhythm));
    Rest(rest);
  }
  void Dash(const std::string& way) {
    Hold("L", false);
    Hold(way, false);
    Tap(way, 1);
    Tap(way, 5);
    Rest(14);
  }
  void Rest(int frames) { m_busyUntil = m_frame + frames; }

  Way m_way;
  const AnimationController& m_robot;
  std::deque<Sight> m_seen;
  std::vector<Touch> m_plan;
  std::set<std::string> m_held;
  int m_frame = 0;
  int m_busyUntil = 0;
  int m_waited = 0;
  bool m_wasStruckAt = false;
};

struct Result {
  double seconds = 0;
  bool isWon = false;
};

Result Fight(Way way) {
  FightTrials::Begin();
  Object* controls = MakeFromTemplate("ingame_menuprefabs/controls/controls");
  controls->SetParent(FindObject("ingame_menu"), false);
  for (ActionButton* button : controls->GetAllBelow<ActionButton>()) button->bIsControlEnabled = true;
  const AnimationController* player = nullptr;
  for (const AnimationController* robot : FindComponents<AnimationController>()) {
    if (robot->m_ePlayerType == ePlayerType::USER_ROBOT) player = robot;
  }
  Person person(way, *player);
  const double seconds = FightTrials::RunToTheEnd([&person] { person.Act(); });
  const bool isWon = FightStates::IsOneOf(player->GetState(), CharacterState::Win, CharacterState::RipOff);
  GameStateMachine::SetState(GameState::Init);
  return {seconds, isWon};
}

void Try(const std::string& players, const std::string& opponents, size_t fights, uint64_t seed) {
  fmt::print("{:44}", opponents);
  for (const auto& [way, name] : kWays) {
    const auto results = FightTrials::Hold(players, opponents, fights, seed, [&](size_t) { return Fight(way); });
    std::vector<double> seconds;
    for (const Result& result : results) seconds.push_back(result.seconds);
    const auto won = static_cast<double>(std::ranges::count(results, true, &Result::isWon));
    fmt::print("{:6.0f} % {:4.0f} s", 100 * won / static_cast<double>(fights), FightTrials::Median(seconds));
    std::fflush(stdout);
  }
  fmt::print("\n");
}

void AddCareer(std::vector<std::string>& fighters) {
  const Tournament& tournament = Tournament::Instance();
  for (int tier = 0; tier < Tournament::GetTierCount(); ++tier) {
    for (int fight = 0; fight < tournament.GetTotalFights(tier); ++fight) {
      const int rank = tournament.GetTournamentFightInfo(tier, fight).Strength().Rank();
      fighters.push_back(fmt::format("{} {}", kPlayers, rank));
      fighters.push_back(fmt::format("fight{}.{}", tier + 1, fight + 1));
    }
  }
}

void PrintChances(size_t fights, uint64_t seed) {
  fmt::print("opponent's rank, player's in percent of it");
  for (const auto& [way, name] : kWays) fmt::print(", {}", name);
  fmt::print("\n");
  for (const auto& [rank, opponent] : kOpponents) {
    if (std::string_view(opponent).find("AI") != std::string_view::npos) continue;
    for (const int strength : kStrengths) {
      fmt::print("{}, {}", rank, strength);
      const std::string players = fmt::format("{} {}", kPlayers, rank * strength / 100);
      for (const auto& [way, name] : kWays) {
        const auto results = FightTrials::Hold(players, fmt::format("{} {}", opponent, rank), fights, seed,
                                               [&](size_t) { return Fight(way); });
        fmt::print(", {}", 100 * std::ranges::count(results, true, &Result::isWon) / static_cast<int64_t>(fights));
      }
      fmt::print("\n");
      std::fflush(stdout);
    }
  }
}

}  // namespace

int main(int count, char** arguments) try {
  size_t fights = 48;
  uint64_t seed = 1;
  bool areChancesWanted = false;
  std::vector<std::string> fighters;  // in pairs
  const std::vector<std::string> words(arguments + 1, arguments + count);
  for (size_t i = 0; i < words.size(); ++i) {
    if (words[i] == "--fights") {
      fights = std::max<size_t>(1, std::stoul(words.at(++i)));
    } else if (words[i] == "--seed") {
      seed = std::stoull(words.at(++i));
    } else if (words[i] == "--career") {
      AddCareer(fighters);
    } else if (words[i] == "--chances") {
      areChancesWanted = true;
    } else {
      fighters.push_back(words[i]);
    }
  }
  if (fighters.size() % 2) throw std::runtime_error("the last fighter has no opponent");
  if (fighters.empty()) {
    for (const auto& [rank, opponent] : kOpponents) {
      fighters.insert(fighters.end(), {fmt::format("{} {}", kPlayers, rank), fmt::format("{} {}", opponent, rank)});
    }
  }
  FightTrials::Begin();  // what all fights need is then loaded once
  if (areChancesWanted) return PrintChances(fights, seed), 0;
  fmt::print("{:44}", "");
  for (const auto& [way, name] : kWays) fmt::print("{:>15}", name);
  fmt::print("\n");
  for (size_t i = 0; i < fighters.size(); i += 2) Try(fighters[i], fighters[i + 1], fights, seed);
} catch (const std::exception& error) {
  fmt::print("{}\nusage: see tools/play_fights.cpp\n", error.what());
  return 2;
}

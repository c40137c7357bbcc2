/*
 * Plays whole fights frame by frame with random input and checks each robot's states against rules
 * for how a fight may run and end. RunWildFights() seeds Random, fills the globals and the
 * FightAnalysisData record, and only then calls Fight(), which loads the arena. There WildPlayer
 * queues input, World runs one frame, and a Referee per side judges the result. Complaints travel
 * back as strings, where an empty one means nothing was wrong. The draws here share one random
 * sequence, so adding, dropping or reordering one changes what a known seed plays.
 */
#include "tools/tune_fights/wild_fights.h"

#include "engine/app/input_events.h"
#include "engine/core/clock.h"
#include "engine/core/object.h"
#include "engine/core/random.h"
#include "engine/core/world.h"
#include "engine/input/input.h"
#include "engine/scene/scenes.h"
#include "game/arena/fight_mode.h"
#include "game/arena/in_game_controller.h"
#include "game/arena/pause_menu_screen.h"
#include "game/fight/animation_controller.h"
#include "game/fight/critical_damage_system.h"
#include "game/fight/game_state_machine.h"
#include "game/fight/robot_health_system.h"
#include "game/fight/tag_team_controller.h"
#include "game/gallery/lone_start.h"
#include "game/menu/i_screen.h"
#include "game/robots/robot_info.h"
#include "game/robots/robots_info.h"
#include "game/state/fight_analysis_data.h"
#include "game/state/globals.h"

using enum CharacterState;
using FightStates::IsOneOf;

namespace {

constexpr const char* kArena = "port_ellery";
constexpr const char* kCriticalHits = "critical_damage/sparring.txt";
// A fixed step instead of measured time lets fights run as fast as the machine can, and lets a
// seed repeat the same steps.
constexpr double kFrame = 1.0 / 30;

// Seconds of game time after which something is wrong.
constexpr float kLongestFight = 900;
constexpr float kMayStandWithoutHealth = 8;  // special moves and stuns end first
constexpr float kMayMoveAfterTheEnd = 1;

constexpr float kTimeLimit = 25;  // of each third fight

// The pointers lead into m_dictRobots and own nothing, so they hold only while that dictionary
// keeps its entries.
std::vector<const CRobot*> StockRobots() {
  std::vector<const CRobot*> all;
  for (const auto& [name, robot] : CRobotsInfo::Instance().m_dictRobots) {
    const bool isBuilt = robot.m_sRobotName == "custom";  // stands for all that are built from parts
    // A name can be found in several leagues, as the lookup in Abilities() shows; taking the
    // bronze entry alone picks robots by their lowest form.
    if (!isBuilt && robot.m_eLeague == eLeague::BRONZE) all.push_back(&robot);
  }
  return all;
}

struct Ability {
  eRobotAbility kind;
  std::string numbers;
};

/// None, and those of all stock robots as they are in the highest league.
const std::vector<Ability>& Abilities() {
  // Built at the first call and kept for the run. It draws nothing from Random, so the fight that
  // happens to build it plays no differently when repeated alone. Two robots with the same ability
  // give two entries.
  static const std::vector<Ability> abilities = [] {
    std::vector<Ability> all = {{eRobotAbility::None, ""}};
    for (const CRobot* robot : StockRobots()) {
      // Each bronze robot needs an ELEMENTAL entry too, since the result is used at once.
      const CRobot* best = CRobotsInfo::Instance().GetRobotInfo(robot->m_sRobotName, eLeague::ELEMENTAL);
      all.push_back({best->m_eAbility, best->m_AbilityValue});
    }
    return all;
  }();
  return abilities;
}

// Draws robot, rank and special level in this order. The ability comes from the caller and
// replaces the robot's own, so any body can carry any ability.
std::shared_ptr<RobotInfo> MakeFighter(const Ability& ability, int lowestRank, int highestRank) {
  const std::vector<const CRobot*> robots = StockRobots();
  const auto chosen = static_cast<size_t>(Random::Range(0, static_cast<int>(robots.size())));
  auto fighter = std::make_shared<RobotInfo>(robots[chosen]->m_sRobotName);
  // The upper bound is left out: 60 and 300 give ranks 60 to 299. Rank 100 then becomes the values
  // 725, 62 and 10 below.
  const auto rank = static_cast<float>(Random::Range(lowestRank, highestRank));
  fighter->SetOverriddenAPS({7.25f * rank, 0.62f * rank, 0.1f * rank}, fighter->MyTier());
  fighter->eSpLevel = static_cast<eSP_LEVEL>(Random::Range(0, 3));
  fighter->m_eRobotAbility = ability.kind;
  fighter->m_RobotAbilityValues.LoadValues(ability.numbers, ability.kind);
  return fighter;
}

/// Each fifth fight is one of teams of one to three robots.
class WildTeams final : public FightMode {
 public:
  WildTeams() : FightMode({eGameModes::TAG_MODE}) {}
  FightTeams Teams() override {
    FightTeams teams;
    for (auto* team : {&teams.players, &teams.opponents}) {
      const bool isPlayers = team == &teams.players;
      // Range(1, 4) yields 1, 2 or 3, so a team is never empty. It is drawn for each side
      // separately, so teams may differ in size.
      for (int i = Random::Range(1, 4); i > 0; --i)
        team->push_back({MakeMember(isPlayers ? 60 : 40, isPlayers ? 300 : 100)});
    }
    return teams;
  }
  Next FightEnded(bool) override { return Next::Result; }

 private:
  static std::shared_ptr<RobotInfo> MakeMember(int lowestRank, int highestRank) {
    static constexpr AI_Type kParts[] = {AI_Type::NONE, AI_Type::TANK, AI_Type::DPS, AI_Type::NIGHT_WATCHMAN,
                                         AI_Type::NORMAL};
    const auto& abilities = Abilities();
    const auto robot = MakeFighter(abilities[static_cast<size_t>(Random::Range(0, static_cast<int>(abilities.size())))],
                                   lowestRank, highestRank);
    robot->m_tagTypeInitial = kParts[Random::Range(0, 5)];
    robot->m_tagTypeAfter = kParts[Random::Range(0, 5)];
    return robot;
  }
};

// ---- The player ----

void Key(const char* name, bool isDown) {
  QueueInputEvent({.kind = isDown ? InputEvent::Kind::KeyDown : InputEvent::Kind::KeyUp, .text = name});
}

/// Holds and lets go of keys without any plan.
class WildPlayer {
 public:
  // Called once before each frame. At 30 frames per second, one chance in 10 flips a key about
  // three times a second, so keys stay down for random spans and several may be held together.
  void Act() {
    if (Random::Range(0, 10) == 0) {
      const auto key = static_cast<size_t>(Random::Range(0, static_cast<int>(kKeys.size())));
      Key(kKeys[key], m_isDown[key] = !m_isDown[key]);
    }
    // During a fight this comes about every ten seconds, but in a pause about every third of a
    // second, so that a paused fight soon goes on and doesn't use up its time.
    if (Random::Range(0, IsPaused() ? 10 : 300) == 0) PressBack();
    if (Random::Range(0, 900) == 0) {  // somebody calls
      World::Get().Pause(true);
      World::Get().Pause(false);
    }
    // The pause menu has the ways out of the fight where he taps, so no tap may wait until it opens.
    if (IsPaused() || !Input::Touches().empty()) return;
    // Where a bubble is shown but the draw fails, the branches below still get their chance in the
    // same frame.
    if (const auto bubble = FindTapPoint("ripoff_bubble(Clone)"); bubble && Random::Range(0, 8) == 0) {
      Tap(*bubble);
    } else if (Globals::isTagMode && Random::Range(0, 40) == 0) {
      Tap({0.05f, Random::Range(0, 2) ? 0.7f : 0.59f});  // on a team-mate
    } else if (Random::Range(0, 15) == 0) {
      // Braces evaluate their two draws from left to right, so x and y come out the same for a
      // seed with any compiler.
      Tap({Random::Range(0.3f, 0.7f), Random::Range(0.3f, 0.7f)});
    }
  }
  // Sends a key-up only for keys that are still held. Each fight has a new WildPlayer that
  // believes all keys are up, so a key left down would turn the meaning of its flips around.
  void LetGo() {
    for (size_t i = 0; i < kKeys.size(); ++i) {
      if (std::exchange(m_isDown[i], false)) Key(kKeys[i], false);
    }
  }
  static bool IsPaused() { return GameStateMachine::GetState() == GameState::GamePaused; }
  static void Tap(glm::vec2 place) {
    QueueInputEvent({.kind = InputEvent::Kind::TouchBegan, .position = place});
    QueueInputEvent({.kind = InputEvent::Kind::TouchEnded, .position = place});
  }
  static void PressBack() {
    Key("Escape", true);
    Key("Escape", false);
  }

 private:
  // Stick, both punches, block, special move.
  static constexpr std::array kKeys = {"A", "D", "W", "S", "J", "K", "L", "Space"};
  std::array<bool, kKeys.size()> m_isDown{};
};

// ---- What must not be ----

/// Follows one robot to the end of its fight. In a team the next one takes its place.
class Referee {
 public:
  explicit Referee(const AnimationController& robot) : m_robot(&robot) {}

  /// Empty, or what is wrong with the one that is in the ring now.
  std::string Judge(const AnimationController& inRing) {
    // A team-mate starts with no last state and both timers at zero; otherwise the fall of the
    // robot before it would make the newcomer seem to rise.
    if (&inRing != m_robot) *this = Referee(inRing);
    const CharacterState state = m_robot->GetState();
    // Stores the new state and yields the one from the frame before, so the checks below compare
    // two successive looks.
    const CharacterState last = std::exchange(m_last, state);
    // Once time is up only the game state counts, and robots may stand, step or block as they
    // like, so the checks below are left out.
    if (IsTimeUp()) return GameStateMachine::GetState() == GameState::GameOver ? "" : "fights on after the time";
    if (IsDown(last) && !IsDown(state)) return fmt::format("rises from {} to {}", NameOf(last), NameOf(state));
    if (last == Win && state != Win) return fmt::format("breaks its victory off for {}", NameOf(state));
    // WeakStance is let through because a robot may stand in it without health for as long as it
    // likes.
    const bool isBeaten = m_robot->m_objHealthSystem->CurrentHealth() <= 0 && !IsDown(state) && state != WeakStance;
    if (Lasts(m_beaten, isBeaten) > kMayStandWithoutHealth) return "doesn't fall without health";
    const bool isOver = GameStateMachine::GetState() == GameState::Win_Animation;
    // Blocks and steps count only during the victory animation, and have one second to run out.
    const bool isBusy = isOver && (FightStates::IsStep(state) || FightStates::IsBlock(state));
    if (Lasts(m_busy, isBusy) > kMayMoveAfterTheEnd) return fmt::format("stays in {} after the end", NameOf(state));
    return "";
  }
  // For a fight that reached the result screen: unless time ran out, a robot must be in its
  // victory or down.
  std::string JudgeEnd() const {
    const CharacterState state = m_robot->GetState();
    return IsTimeUp() || state == Win || IsDown(state) ? "" : fmt::format("ends in {}", NameOf(state));
  }

 private:
  static bool IsTimeUp() { return FightAnalysisData::Instance().m_bIsTimeUp; }
  static bool IsDown(CharacterState state) { return IsOneOf(state, FallDown, Corpse, RipOffReaction); }
  // Measures an unbroken stretch: 0.5 seconds so far become 0 at the first frame in which isSo is
  // false. At 30 frames per second, eight seconds take about 240 frames in a row.
  static float Lasts(float& seconds, bool isSo) { return seconds = isSo ? seconds + Time::Frame() : 0; }

  // Not owned. It is a pointer because Judge() assigns a whole new Referee, which a reference
  // member would forbid.
  const AnimationController* m_robot;
  CharacterState m_last = None;
  float m_beaten = 0;
  float m_busy = 0;
};

/// Empty, or what is wrong.
std::string Fight(WildPlayer& hands) {
  Scenes::Load(kArena);
  World::Get().RunFrame(kFrame);
  World::Get().RunFrame(kFrame);
  const Ref<InGameController> menu = FindComponent<InGameController>();
  if (!menu || !menu->m_acPlayer || !menu->m_acOpponent) return "there is no fight";
  struct {
    std::string name;
    // Refers to the controller's own field, so a change of robots in a team shows here without any
    // update. It may be read only while menu exists.
    const Ref<AnimationController>& inRing;
    Referee referee;
  } sides[] = {{"the player's robot ", menu->m_acPlayer, Referee(*menu->m_acPlayer)},
               {"the opponent ", menu->m_acOpponent, Referee(*menu->m_acOpponent)}};
  const double start = Time::Game();
  while (!menu->m_objWinScreen || menu->m_objCurrentScreen.Get() != menu->m_objWinScreen.Get()) {
    // Counts game time, not real time, so a slow machine doesn't cause this complaint.
    if (Time::Game() - start > kLongestFight) {
      return fmt::format("no end: {} with {:.1f} health against {} with {:.1f}", NameOf(menu->m_acPlayer->GetState()),
                         menu->m_acPlayer->m_objHealthSystem->CurrentHealth(), NameOf(menu->m_acOpponent->GetState()),
                         menu->m_acOpponent->m_objHealthSystem->CurrentHealth());
    }
    hands.Act();
    World::Get().RunFrame(kFrame);
    // Must come right after the frame and before the referees, since the sides refer to fields of
    // the controller. A recorded winner tells a closed result from a fight that was left.
    if (!menu) {  // a press of the back key can close the result at once
      const bool isJudged = FightAnalysisData::Instance().m_ePlayerWon != ePlayerType::NONE;
      return isJudged ? "" : "somebody left it for " + Scenes::CurrentName();
    }
    // The player's side is judged first and the first complaint ends the fight, so one line is
    // printed even when both sides are wrong.
    for (auto& [name, inRing, referee] : sides) {
      if (const std::string wrong = referee.Judge(*inRing); !wrong.empty()) return name + wrong;
    }
  }
  for (auto& [name, inRing, referee] : sides) {
    if (const std::string wrong = referee.JudgeEnd(); !wrong.empty()) return name + wrong;
  }
  for (int i = 0; i < 3; ++i) World::Get().RunFrame(kFrame);  // the result leads on, or offers another try
  return "";
}

}  // namespace

int RunWildFights(int fights, uint64_t seed) {
  LoneStart::Run();
  static WildTeams s_teams;
  FightAnalysisData& record = FightAnalysisData::Instance();
  int wrong = 0, won = 0;
  for (int i = 0; i < fights; ++i) {
    // A printed seed repeats its fight alone when passed with a count of 1, because own is then
    // the same number.
    const uint64_t own = seed + static_cast<uint64_t>(i);
    Random::SetSeed(own);
    record.ResetAnalysisData();
    Globals::isTagMode = own % 5 == 0;
    // Team fights come first: seed 15 is one although 3 divides it, seed 9 has the limit and seed
    // 7 is free sparring. Of 15 successive seeds, 3 are team fights, 4 have the limit and 8 are
    // free.
    const bool hasLimit = !Globals::isTagMode && own % 3 == 0;
    record.m_eFightModePlayed = Globals::isTagMode ? eGameModes::TAG_MODE
                                : hasLimit         ? eGameModes::LADDER
                                                   : eGameModes::FREESPARRING;
    record.m_fTimeLimit = hasLimit ? kTimeLimit : 0;
    record.m_CriticalDamageFileName = kCriticalHits;
    CriticalDamageSystem::Instance().ReadCriticalDamageData(kCriticalHits);
    const auto& abilities = Abilities();
    // The two indices work like digits of own: with 10 abilities, seed 37 gives the player number
    // 7 and the opponent number 3. A run of size times size seeds goes through all pairs.
    Globals::playerRobot = MakeFighter(abilities[own % abilities.size()], 60, 300);  // nobody wins so
    Globals::opponentRobot = MakeFighter(abilities[own / abilities.size() % abilities.size()], 40, 100);
    WildPlayer hands;
    const std::string complaint = Fight(hands);
    hands.LetGo();
    // Counts a victory even if the fight also drew a complaint, so won may exceed the number of
    // proper ends.
    won += record.m_ePlayerWon == ePlayerType::USER_ROBOT;
    // The state is shared by all fights, so the last one's end must not be what the next one's
    // referees see.
    GameStateMachine::SetState(GameState::Init);
    if (complaint.empty()) continue;
    ++wrong;
    fmt::print("seed {}, {} ({}) - {} ({}): {}\n", own, Globals::playerRobot->m_strRobotName,
               NameOf(Globals::playerRobot->m_eRobotAbility), Globals::opponentRobot->m_strRobotName,
               NameOf(Globals::opponentRobot->m_eRobotAbility), complaint);
    // Keeps the line from being lost in the buffer if a later fight crashes.
    std::fflush(stdout);
  }
  fmt::print("{} of {} fights came to a proper end, {} were won\n", fights - wrong, fights, won);
  return wrong;
}

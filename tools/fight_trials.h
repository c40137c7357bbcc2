#pragma once
#include "engine/core/clock.h"
#include "engine/core/random.h"
#include "engine/core/world.h"
#include "engine/scene/scenes.h"
#include "engine/storage/preferences.h"
#include "game/fight/game_state_machine.h"
#include "game/gallery/gallery_fight.h"
#include "game/state/fight_analysis_data.h"
#include "game/state/globals_saved.h"
#include "game/state/labels/globals_text.h"
#include "tools/side_by_side.h"

/// What play_fights and tune_fights share: many fights of described robots, without a picture and faster than they
/// last.
namespace FightTrials {

constexpr double kFrame = 1.0 / 30;
constexpr double kLongest = 240;  // seconds; the fight hangs then

/// "vantor,dunmere 50" are two robots of that rank.
inline std::vector<std::string> EachOf(const std::string& fighters) {
  const size_t end = std::min(fighters.find(' '), fighters.size());
  std::vector<std::string> all = Globals::Split(fighters.substr(0, end), ',');
  for (std::string& fighter : all) fighter += fighters.substr(end);
  return all;
}

inline void Begin() {
  // Or a process that is forked while the store's own thread writes would wait for it for ever.
  static const Preferences::Hold nothingToWrite(Preferences::Shared());
  Globals::DISABLEDFTUE();  // until the first tutorial is over, each built opponent is the same one
  FightAnalysisData::Instance().ResetAnalysisData();
  Scenes::Load("fight_trial");
  World::Get().RunFrame(kFrame);
}

/// Runs the fight that has begun to its end and calls `eachFrame` before each frame. Answers the seconds.
template <class EachFrame>
double RunToTheEnd(const EachFrame& eachFrame) {
  const double start = Time::Game();
  while (GameStateMachine::GetState() != GameState::Win_Animation && Time::Game() - start < kLongest) {
    eachFrame();
    World::Get().RunFrame(kFrame);
  }
  return Time::Game() - start;
}

/// `fight(i)` for each i below `count`, between players and opponents that take turns until all pairs have met.
template <class Fight>
auto Hold(const std::string& players, const std::string& opponents, size_t count, uint64_t seed, const Fight& fight) {
  const std::vector<std::string> own = EachOf(players), others = EachOf(opponents);
  return SideBySide(count, [&](size_t i) {
    GalleryFight::s_nextFighters = {own[i % own.size()], others[i / own.size() % others.size()]};
    Random::SetSeed(seed + i);
    return fight(i);
  });
}

inline double Median(std::vector<double> seconds) {
  std::ranges::sort(seconds);
  return seconds[seconds.size() / 2];
}

}  // namespace FightTrials

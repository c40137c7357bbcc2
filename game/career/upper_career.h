#pragma once
#include <memory>
#include <vector>

class Texture;

/// What the hub of all modes asks of those that stand above the career. They put their own answers in place before
/// `main`, as game/state/upper_game.h tells; without them there are no events. Main thread only.
namespace UpperCareer {

/// A live event in the hub's list.
struct LiveEvent {
  std::shared_ptr<Texture> picture;
  bool isRunning = false;
  bool isUpcoming = false;
  bool isLocked = false;  ///< the player has yet to come far enough, or has no robot for it
};
/// Those that are on or come soon; none without a connection.
inline std::vector<LiveEvent> (*GetLiveEvents)() = [] { return std::vector<LiveEvent>(); };

/// Leagues are only for players with an account.
inline void (*LogInForLeagues)() = [] {};

}  // namespace UpperCareer

#pragma once
#include <string>

/// What rewards ask of the modes that stand above them. They put their own answers in place before `main`, as
/// game/state/upper_game.h tells. Main thread only.
namespace UpperRewards {

/// The fight of the teams after which boxes are opened, for analytics.
struct TeamFight {
  std::string ladder;  ///< "TAG_LADDER_0"
  std::string number;
};
inline TeamFight (*GetTeamFight)() = [] { return TeamFight(); };

}  // namespace UpperRewards

#pragma once
#include <memory>

#include "game/state/purse/boost_system.h"

class AnimationController;
class NewAIController;
class RobotConfig;
class SpecialCamera;
class TappableBuffSystem;

/// Puts a fight together, for arenas and shows alike. Each robot is made, then prepared, and then two of them are
/// paired:
///
///     AnimationController& player = Fighters::Make(USER_ROBOT, model);
///     ...
///     for (AnimationController* robot : {&player, &opponent}) Fighters::Prepare(*robot);
///     Fighters::Pair(player, opponent);
///
/// What a mode changes about a robot's health (`CHIncreasedHealth`) comes between the first two steps. A robot that
/// waits outside the ring can be made and prepared without an opponent. Main thread only.
namespace Fighters {

/// Makes a model, which has its `Torso`, a fighter of that side: gives it a name, a body, and all that fights and moves
/// with it. From here on everybody knows whose robot it is.
AnimationController& Make(ePlayerType side, std::shared_ptr<RobotConfig> model);
/// Gives it health, gauge and moves of its robot's record, and the bars of its side if the scene has them.
void Prepare(AnimationController& robot);
/// Turns two prepared robots against each other.
void Pair(AnimationController& player, AnimationController& opponent);

/// Lets the computer lead it, by its own sheet; the second one is for practice.
NewAIController& AddComputer(AnimationController& robot);
/// What its side can tap once each during the fight, below its bars. The computer decides for the opponent. None in a
/// scene without bars.
TappableBuffSystem* AddBoosts(AnimationController& robot, const BoostSystem::Slots& boosts);
/// That films its intro, its special moves and its finisher.
SpecialCamera* AddSpecialCamera(AnimationController& robot);

}  // namespace Fighters

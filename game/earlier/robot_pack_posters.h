#pragma once
#include "game/state/catalogue/in_app_data.h"

class InAppScreen_Old;
class Object;

/// The posters of the robot packs in the store of "InappScene".
namespace RobotPackPosters {

Object* Make(InAppScreen_Old& screen, const InAppData::RobotPackData& pack);
/// Behind them: it brings back what was bought for good.
Object* MakeRestore();

}  // namespace RobotPackPosters

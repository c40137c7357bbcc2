#pragma once
#include <memory>

#include "game/state/utility_pictures.h"

class Object;
class RobotInfo;

/// Photos of the robots that the player has built.
namespace RobotPhotos {

/// Null when there is none. Who came with a save from another device is photographed when a menu first wants to show
/// him.
std::shared_ptr<Picture> Of(const RobotInfo& robot, eSnapshotType type);
/// Photographs the robot in that slot of the save, who need not be on show. Only menus have the cameras for it.
void TakeNow(int slot);
/// Takes both for the robot in that slot. Its model stands where menus show robots.
void Take(Object& model, int slot);

}  // namespace RobotPhotos

#pragma once
#include <memory>

#include "game/state/utility_pictures.h"

class Object;
class RobotInfo;

/// Photos of the robots that the player has built.
namespace RobotPhotos {

/// As the robot looks now. Null when there is none.
std::shared_ptr<Picture> Of(const RobotInfo& robot, eSnapshotType type);
/// Photographs the robot in that slot of the save, who need not be on show, when its photos are missing or show other
/// paint or parts: it may have come with a save from another device. Only menus have the cameras for it.
void Renew(int slot);
/// Takes both for the robot in that slot. Its model stands where menus show robots.
void Take(Object& model, int slot);

}  // namespace RobotPhotos

#pragma once
#include <memory>

#include "game/state/utility_pictures.h"

class Object;

/// Photos of the robots that the player has built. They are missing or show other paint or parts when a save comes from
/// another device. Each takes up to a quarter of a second, so menus, which alone have the cameras, take one at a time.
namespace RobotPhotos {

/// Of the robot in that slot of the save; a portrait is cut out for cards. If there is none, it is `untilThen`. The
/// picture changes by itself when a photo that it lacks has been taken.
std::shared_ptr<Picture> Of(int slot, eSnapshotType type, const std::shared_ptr<Picture>& untilThen);
/// Both are there, though perhaps of an earlier look.
bool AreThere(int slot);
/// Has new ones taken soon of the robot in that slot, who need not be on show. False if it needs none, or none can be.
bool Renew(int slot);
/// Takes both for the robot in that slot. Its model stands where menus show robots.
void Take(Object& model, int slot);

}  // namespace RobotPhotos

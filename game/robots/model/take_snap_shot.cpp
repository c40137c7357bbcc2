/*
 * Has the camera on the component's own object take one picture and saves it under the robot's
 * slot, as a square portrait or as an icon of configurable size.
 */
#include "game/robots/model/take_snap_shot.h"

#include "engine/render/camera.h"
#include "game/state/globals.h"
#include "game/state/utility_pictures.h"

namespace {

const RegisterComponent<TakeSnapShot> s_class;
const RegisterComponent<TakeIconSnapShot> s_iconClass;

void Photograph(const Object& camera, int slot, eSnapshotType type, int width, int height) {
  // If no picture comes back, nothing is saved for the slot.
  if (const auto picture = Ref(camera.Get<Camera>())->TakePicture(width, height)) {
    Utility::SaveRobotSnapshot(slot, type, *picture);
  }
}

}  // namespace

void TakeSnapShot::TakeSnap(int slot_no) {
  const int size = Globals::gIsLDBuild ? 256 : 512;
  Photograph(*object, slot_no, eSnapshotType::PORTRAIT, size, size);
}

void TakeIconSnapShot::Describe(Members& m) { m("snapshot_width", snapshot_width)("snapshot_height", snapshot_height); }

void TakeIconSnapShot::TakeSnap(int slot_no) {
  Photograph(*object, slot_no, eSnapshotType::ICON, snapshot_width, snapshot_height);
}

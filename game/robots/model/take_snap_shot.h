#pragma once
#include "engine/core/component.h"

/// Photographs the player's built robot for its card. It stands on the camera "RobotSnapshotCamera", which draws
/// for nothing else and sees only the layer "ROBOT". `Utility::GetRobotSnapshot` finds the pictures.
class TakeSnapShot final : public Component {
 public:
  /// For the robot of that slot, in place of its earlier picture.
  void TakeSnap(int slot_no);
};

/// The same for the small picture, on "RobotIconSnapshotCamera".
class TakeIconSnapShot final : public Component {
 public:
  void TakeSnap(int slot_no);
  void Describe(Members& m) override;

 private:
  int snapshot_width = 128;
  int snapshot_height = 128;
};

#pragma once
#include <glm/vec3.hpp>
#include <vector>

#include "engine/core/enum_names.h"

NAMED_ENUM(eSnapshotPos, NONE, STANCE_1, STANCE_2, STANCE_3, STANCE_4)

/// How a built robot can pose for its picture, by the slot of the save in which it stands, and where the camera stands
/// for each pose. From byor/byor_snapshot_poses.txt and byor/camera_positon.txt. Main thread only.
class SnapshotPoses {
 public:
  static const SnapshotPoses& Instance();

  eSnapshotPos GetSnapshotPose(int slot) const;
  // For a pose without a line these are 0 0 0 and 28 degrees.
  glm::vec3 GetCameraPositon(eSnapshotPos pose) const { return CameraFor(pose).m_vPositon; }
  float GetCameraFOV(eSnapshotPos pose) const { return CameraFor(pose).m_fFov; }

 private:
  struct Snapshots {
    int m_iSlotIndex;
    eSnapshotPos m_eSnapshotPose;
  };
  struct CameraPos {
    eSnapshotPos m_eSnapshotPose = eSnapshotPos::NONE;
    glm::vec3 m_vPositon{0};
    float m_fFov = 28;
  };
  SnapshotPoses();
  CameraPos CameraFor(eSnapshotPos pose) const;

  // The first line for a slot or pose counts.
  std::vector<Snapshots> m_lSnapshotPoses;
  std::vector<CameraPos> m_lCameraPoses;
};

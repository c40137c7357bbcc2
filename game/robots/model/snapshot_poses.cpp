/*
 * Reads two tables once, when Instance is first called, and then answers by searching their lines
 * from the top. Slots and poses without a line get defaults, so no caller has to handle a failed
 * search.
 */
#include "game/robots/model/snapshot_poses.h"

#include "game/state/table_lines.h"

const SnapshotPoses& SnapshotPoses::Instance() {
  static const SnapshotPoses instance;
  return instance;
}

SnapshotPoses::SnapshotPoses() {
  ReadTable("byor/byor_snapshot_poses.txt", [this](const TableLine& line) {
    m_lSnapshotPoses.push_back({line.Int(0), line.Enum<eSnapshotPos>(1)});
  });
  ReadTable("byor/camera_positon.txt", [this](const TableLine& line) {
    m_lCameraPoses.push_back(
        {line.Enum<eSnapshotPos>(0), {line.Float(1), line.Float(2), line.Float(3)}, line.Float(4)});
  });
}

eSnapshotPos SnapshotPoses::GetSnapshotPose(int slot) const {
  const auto found = std::ranges::find(m_lSnapshotPoses, slot, &Snapshots::m_iSlotIndex);
  // A slot without a line gives STANCE_1, not NONE.
  return found == m_lSnapshotPoses.end() ? eSnapshotPos::STANCE_1 : found->m_eSnapshotPose;
}

SnapshotPoses::CameraPos SnapshotPoses::CameraFor(eSnapshotPos pose) const {
  const auto found = std::ranges::find(m_lCameraPoses, pose, &CameraPos::m_eSnapshotPose);
  return found == m_lCameraPoses.end() ? CameraPos{} : *found;
}

#pragma once
#include <map>
#include <memory>
#include <string>

#include "engine/animation/figure.h"
#include "engine/content/text_lines.h"

/// The poses of one figure, from which its clips are written. A text file, see content/robots/animation/robot.poses.
class PoseBook : public Asset {
 public:
  std::unique_ptr<Figure> figure;
  std::map<std::string, Pose, std::less<>> poses;

  /// "fistL .7 -.7 .2  head 0 10 0": changes these channels, and tells which.
  static std::vector<PoseChannel> ReadChanges(Words& words, Pose& pose);
};

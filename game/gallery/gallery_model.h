#pragma once
#include <memory>
#include <string>

#include "engine/animation/clip.h"
#include "engine/core/object.h"
#include "engine/core/routine.h"

class RobotConfig;

/// Shows the model of a fighting robot: it plays its stance, and then all its blows and special moves. With a pose it
/// only stands in that clip.
class GalleryModel final : public Component {
 public:
  std::string robot = "vantor";  ///< see `DescribeRobot`
  std::string clips;             ///< only these, with blanks between them
  std::shared_ptr<ClipHolder> pose;
  float time = 0;        ///< seconds into the pose at the start
  bool suitsUp = false;  ///< puts on its parts during the first one

  void Describe(Members& m) override;
  void Start() override;

 private:
  Routine PlayAll();

  std::shared_ptr<RobotConfig> m_model;
};

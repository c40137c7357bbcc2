#pragma once
#include <memory>
#include <string>

#include "engine/core/object.h"
#include "engine/core/routine.h"

class RobotConfig;

/// Shows the model of a fighting robot: it plays its stance, and then all its blows and special moves.
class GalleryModel final : public Component {
 public:
  std::string robot = "vantor";  ///< see `DescribeRobot`
  std::string clips;             ///< only these, with blanks between them
  bool suitsUp = false;          ///< puts on its parts during the first one

  void Describe(Members& m) override;
  void Start() override;

 private:
  Routine PlayAll();

  std::shared_ptr<RobotConfig> m_model;
};

#pragma once
#include <string>
#include <vector>

#include "engine/core/object.h"

/// A part of a prop that its robot holds for a while: a hammer in the fist, a guitar before the chest. Before and after
/// that the prop's clip moves it. `ShowEvents` lets it follow the robot.
class HeldProp final : public Component {
 public:
  struct Hold {
    std::string bone;
    glm::vec3 position{0};  // as seen from the bone
    glm::vec3 angles{0};
    // Frames of the robot's clip. Taking and letting go last `fade` of them.
    float from = 0;
    float to = 100000;
    float fade = 0;
    void Describe(Members& m);
    float GripAt(float frame) const;
  };
  std::vector<Hold> holds;

  void Follow(const Object& robot, float frame);

  void Describe(Members& m) override;
};

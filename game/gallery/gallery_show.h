#pragma once
#include <string>

#include "engine/core/object.h"
#include "engine/core/routine.h"
#include "game/state/game_enums.h"

class AnimationController;

/// A robot's great moments one after the other, staged and filmed as in an arena: to judge clips, cameras, props and
/// effects of a show.
class GalleryShow final : public Component {
 public:
  // See `DescribeRobot`.
  std::string robot = "ironchord";
  std::string victim = "vantor";
  /// States, with blanks between them. After `RipOff` comes the victory.
  std::string moves = "Intro SpecialMove1 SpecialMove2 SpecialMove3 RipOff";
  bool isOpponents = false;  ///< the robot fights against the player

  void Describe(Members& m) override;
  void Start() override;

 private:
  Routine PlayAll();

  Ref<AnimationController> m_robot;
  Ref<AnimationController> m_victim;
};

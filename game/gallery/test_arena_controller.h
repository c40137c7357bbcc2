#pragma once
#include <string>

#include "engine/core/object.h"

class Control;
class Label;

/// Developers choose a stock robot and an arena here, to look at one in the other: the scene "test_arena".
class TestArenaController final : public Component {
 public:
  void Start() override;

 private:
  void RobotChangeOccur(Control& button);
  void ArenaChangeOccur(Control& button);
  void GotoArenaScene(Control& button);
  void ShowChoice();

  Child<Label> m_objRobotName{this, "roboname"};
  Child<Label> m_objArenaName{this, "arenaname"};
  Child<Label> m_objNew_robot_title{this, "new_robot_title"};
  Child<Label> m_objNew_Arena_title{this, "new_Arena_title"};
  // They outlive the scene, so that the last choice is there after a visit.
  static inline int m_objRoboIndex = 0;
  static inline int m_objArenaIndex = 0;
};

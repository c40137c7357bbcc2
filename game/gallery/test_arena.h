#pragma once
#include <string>

#include "engine/core/object.h"

class Control;

/// Puts the chosen robot into an arena, on the object "robopos", with a camera that swipes turn around it. Its scenes
/// are named like those of the arenas, and " 1": "roof_top 1".
class TestArena final : public Component {
 public:
  static inline std::string TestArenaRobotName = "grimbolt";

  void Start() override;

 private:
  static void BackToMenu(Control& button);
};

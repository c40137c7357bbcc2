#pragma once
#include <memory>
#include <string>
#include <vector>

#include "engine/core/object.h"

class Control;
class Label;
class RobotInfo;

/// Developers dress a robot here, in the scene "character_customization": with the parts that the game gives one of its
/// built opponents, and in any colours, finish and pose.
class CharacterCustomization final : public Component {
 public:
  /// By the code of a row in game_modes/customrobot.txt. What is up to chance there is drawn anew.
  void GenerateRandomRobot(const std::string& robotKey);

  void Start() override;

 private:
  /// All buttons; each goes on to the next choice, and after the last to the first.
  void Choose(Control& button);
  void RefreshShaders();
  void RefreshAnimation();

  std::vector<std::string> robotKeys;
  size_t m_robotIndex = 0;
  size_t m_poseIndex = 0;
  std::shared_ptr<RobotInfo> m_robot;
  Ref<Object> m_model;
  Child<Label> m_robotName{this, "robot"};
  Child<Label> m_colorName{this, "colors"};
  Child<Label> m_finishName{this, "finish"};
};

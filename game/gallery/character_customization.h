#pragma once
#include <memory>
#include <string>
#include <vector>

#include "engine/core/object.h"
#include "engine/render/color.h"
#include "game/robots/robot_enums.h"

class Control;
class Label;
class RobotInfo;
class Slider;

/// Developers dress a robot here, in the scene "character_customization": with the parts that the game gives one of its
/// built opponents, and in any colours, finish and pose.
class CharacterCustomization final : public Component {
 public:
  /// By the code of a row in game_modes/customrobot.txt. What is up to chance there is drawn anew.
  void GenerateRandomRobot(const std::string& robotKey);

  void Start() override;

 private:
  /// One of the robot's three colours: from a pack, or any other under DEFAULT_COLOR.
  struct Paint {
    COLOR_PACK_ID pack = COLOR_PACK_ID::DEFAULT_COLOR;
    int index = 1;  // in the pack, 1 to 3
    Color color;
  };
  /// All buttons; each goes on to the next choice, and after the last to the first.
  void Choose(Control& button);
  void MixColor(Control& slider);
  void RefreshShaders();
  void RefreshAnimation();

  std::vector<std::string> robotKeys;
  size_t m_robotIndex = 0;
  size_t m_poseIndex = 0;
  std::array<Paint, 3> m_paints;
  size_t m_paint = 0;  // the one that is being chosen
  eTextureType m_finish = eTextureType::METALLIC;
  std::shared_ptr<RobotInfo> m_robot;
  Ref<Object> m_model;
  Child<Label> m_robotName{this, "robot"};
  Child<Label> m_paintName{this, "paint"};
  Child<Label> m_packName{this, "pack"};
  Child<Slider> m_red{this, "red"};
  Child<Slider> m_green{this, "green"};
  Child<Slider> m_blue{this, "blue"};
  Child<Label> m_finishName{this, "finish"};
};

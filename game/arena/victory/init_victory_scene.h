#pragma once
#include <memory>

#include "engine/core/object.h"

class RobotConfig;
class VictoryMenuController;

/// Lets the player's robot celebrate the tier that it has won, in the arena of its last fight. The reward follows in
/// the menu; it is in the save already. Each victory scene has one, on the object "InitVictoryScene"; the rest of such
/// a scene stands in content/arenas/victory.xml.
class InitVictoryScene final : public Component {
 public:
  static constexpr int kOrder = -1;  // it asks for messages before the back key closes them

  void GotoRewardScreenFromVictoryScene();

  void Created() override;
  void Start() override;
  void Update() override;

 private:
  void PlaceRobot();
  void PauseVictoryAnimationAtEnd();

  std::shared_ptr<RobotConfig> m_robot;
  Ref<VictoryMenuController> m_objVictoryMenuHandler;
  bool m_bVictoryAnimBeingPlayed = false;
  bool m_isLeaving = false;
};

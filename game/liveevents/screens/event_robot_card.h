#pragma once
#include <memory>

#include "engine/ui/controls/progress_bar.h"
#include "engine/ui/image.h"
#include "engine/ui/label.h"
#include "game/state/game_enums.h"

class PlayerRobotInfo;
class RobotInfo;

/// A robot on the screens of live events: its picture, name and rank, and for one of the player's its event health,
/// which follows while it heals. `<eventrobot>` and `<eventrobottile>` (content/ui/live_events.xml) are its looks.
class EventRobotCard final : public Component {
 public:
  /// With the health that the save has.
  void ShowOwn(std::shared_ptr<const PlayerRobotInfo> robot);
  void ShowOpponent(const RobotInfo& robot);
  /// Percent, of one of the player's.
  float Health() const { return m_health; }

  /// Of a built robot with elemental parts.
  eElement Element() const { return m_element; }
  /// What it does to the robot's blows against this opponent: with an advantage above 0 that is good, below 0 bad.
  void CompareElement(const std::string& text, float advantage);
  static std::string TextOfDamage(float percent);

  void Describe(Members& m) override;
  void LateUpdate() override;

 private:
  void ShowStrength(const RobotInfo& robot);
  void ShowElement(const RobotInfo& robot);
  void ShowHealth(float percent);

  bool m_isSmall = false;  // its face alone
  std::shared_ptr<const PlayerRobotInfo> m_robot;
  eElement m_element = eElement::NONE;
  float m_health = 100;
  int m_turn = 0;  // the last one in which it was healed

  Child<Image> robot_img{this, "robot_img"};
  Child<Label> robot_name{this, "robot_name"};
  Child<Label> robot_rank{this, "robot_rank"};
  Child<ProgressBar> health_fill{this, "health_fill"};
  Child<Label> health_txt{this, "health_txt"};
  Child<Object> regen_effect{this, "regen_effect"};
  Child<Object> low_health{this, "low_health"};
  Child<Object> rps_info{this, "rps_info"};
  Child<Image> rps_arrow{this, "rps_arrow"};
  Child<Label> rps_element{this, "rps_element"};
  Child<Label> rps_desc{this, "rps_desc"};
};

#pragma once
#include "engine/core/routine.h"
#include "engine/ui/label.h"
#include "game/tagteam/screens/tag_robot_card.h"

/// The panel of the screen before a fight of the teams in which the player watches a video to heal one of his robots.
/// The video's reward comes here by name.
class TagAdMonetization final : public Component {
 public:
  void ShowScreen();
  void HideScreen() { object->SetActive(false); }
  /// The video is over: gives the robot so many percent of its full health, also when the panel was closed meanwhile.
  void EnableRewardPopup(int percentageIncrease);

  void Start() override;

 private:
  void PopulateTeam();
  void OnClickAdRobot(size_t place);
  Routine Warn();

  std::string m_chosenRobot;  // for whom the video is

  Child<Object> user_roster_robots{this, "user_roster_robots"};
  Child<TagRobotCard> regen_robot{this, "regen_robot"};
  Child<Label> ad_header_text{this, "ad_header_text"};
  Child<Label> ad_sub_header{this, "ad_sub_header"};
  Child<Label> ad_optional_text{this, "ad_optional_text"};
  Child<Label> ad_health_regenrated{this, "ad_health_regenrated"};
};

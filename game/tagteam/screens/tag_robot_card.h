#pragma once
#include "engine/ui/controls/progress_bar.h"
#include "engine/ui/controls/scroll_list.h"
#include "engine/ui/image.h"
#include "engine/ui/label.h"

class PlayerRobotInfo;
class RobotInfo;

/// A robot on the screens of the teams: its picture, name and rank, and for one of the player's roster a bar with its
/// health, which follows while it heals. `<teamcard>` and `<benchcard>` (content/ui/tag_fights.xml) are its looks.
class TagRobotCard final : public Component {
 public:
  /// One more on a screen's bench; null without the layout.
  static TagRobotCard* AddTo(ScrollList& bench, const char* layout, const PlayerRobotInfo& robot);

  void ShowOwn(const PlayerRobotInfo& robot);
  /// As `TagProgressionController::GetTagOpponentRobots` makes it.
  void ShowOpponent(const RobotInfo& robot);
  /// Of the cards "robotcard_0" to "_2" below a section `show` fills one for each of the team; the others are hidden.
  template <class Robots, class Show>
  static void ShowTeam(const Object& section, const Robots& robots, const Show& show) {
    for (size_t i = 0; i < 3; ++i) {
      auto& card = section.Need<TagRobotCard>(fmt::format("robotcard_{}", i));
      card.object->SetActive(i < robots.size());
      if (i < robots.size()) show(card, *robots[i]);
    }
  }
  /// It was healed at once: that is seen for a moment.
  void FlashHealing();
  /// The player's robot; empty for an opponent.
  const std::string& RobotName() const { return m_robotName; }

  void Describe(Members& m) override;
  void LateUpdate() override;

 private:
  void ShowStrength(const RobotInfo& robot);
  void ShowHealth(float share);

  bool m_isSmall = false;  // its face alone
  std::string m_robotName;
  float m_health = 1;
  double m_flashEnd = 0;

  Child<Image> robot_img{this, "robot_img"};
  Child<Label> robot_name{this, "robot_name"};
  Child<Label> robot_rank{this, "robot_rank"};
  Child<ProgressBar> health_fill{this, "health_fill"};
  Child<Label> health_txt{this, "health_txt"};
  Child<Object> regen_effect{this, "regen_effect"};
};

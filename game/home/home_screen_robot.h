#pragma once
#include "engine/ui/controls/progress_bar.h"
#include "engine/ui/label.h"
#include "game/home/plain_panels.h"

/// What the home screen tells of the selected robot beside its model: the league, and how strong it is in each way.
class HomeScreen2DRobot_UGUI final : public PlainPanel<eUGUIScreenPanels::HomeScreen2DRobot> {
 public:
  void ShowPanel() override;

 private:
  void ShowLeague(const std::string& robotName);

  Child<Label> m_league{this, "league"};
  Child<Label> m_armor{this, "armor_value"};
  Child<Label> m_power{this, "power_value"};
  Child<Label> m_speed{this, "speed_value"};
  Child<ProgressBar> m_armorBar{this, "armor_bar"};
  Child<ProgressBar> m_powerBar{this, "power_bar"};
  Child<ProgressBar> m_speedBar{this, "speed_bar"};
};

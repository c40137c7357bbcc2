#include "game/home/home_screen_robot.h"

#include "engine/ui/skins.h"
#include "game/menu/base_screen.h"
#include "game/robots/owned_robots_info.h"
#include "game/robots/player_robot_info.h"
#include "game/robots/robot_rules.h"
#include "game/state/labels/globals_text.h"
#include "game/state/purse/user_data.h"

static const RegisterComponent<HomeScreen2DRobot_UGUI> s_class;

namespace {

/// Of the best robots there are; the bars show a robot's share of it.
constexpr float kBestRank = 225;

void Show(Label& label, ProgressBar& bar, float value, float best) {
  label.SetText(fmt::format("{:.0f}", value));
  bar.SetValue(value / best);
}

}  // namespace

/// A built robot has parts of several.
void HomeScreen2DRobot_UGUI::ShowLeague(const std::string& robotName) {
  const COwnedRobotsInfo& robots = COwnedRobotsInfo::Instance();
  const auto robot = robots.IsRobotOwned(robotName) ? robots.GetOwnedRobotInfo(robotName) : nullptr;
  m_league->object->SetActive(robot != nullptr);
  if (!robot) return;
  const std::string league = Globals::ToLower(NameOf(robot->m_eCurrLeague));
  m_league->SetText(BaseScreen::GetValueText(league + "_text"));
  Skins::Apply(*m_league->object, league + "tag");
}

void HomeScreen2DRobot_UGUI::ShowPanel() {
  const std::shared_ptr<PlayerRobotInfo> robot = UserData::Instance().m_objSelectedRobot;
  object->SetActive(robot != nullptr);
  if (!robot) return;
  BaseScreen::ChangSpriteTextObject(object);
  ShowLeague(robot->m_strRobotName);
  const APS strength = robot->MyAPS(), best = Globals::GetAPSFromRank(kBestRank);
  Show(*m_armor, *m_armorBar, strength.Armor(), best.Armor());
  Show(*m_power, *m_powerBar, strength.Power(), best.Power());
  Show(*m_speed, *m_speedBar, strength.Speed(), best.Speed());
}
